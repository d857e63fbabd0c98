/*
 * Reveals the footballers of a pack one by one, or the footballer of a store bundle. One of the
 * Add methods must name the content before OnEnter, which starts a chain of states: Start picks
 * the pack or the bundle, PackReveal gets the result, Revealing steps through the cards, and
 * RevealAll shows them together. Taps drive it through ContinueRevealSequence. mOpenPackResult is
 * null until the pack is open, and OnExit clears it with the other content for the next visit.
 * Footballers that wait for an advert must be settled, by watching it or by giving them up, before
 * the screen may change.
 */
#include "ui/economy/PackRevealScreen.h"

#include "Code/Criteria/StringVariableParser.h"
#include "analytics/TrevastManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackManager.h"
#include "club/Team.h"
#include "competitions/TweetManager.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/NumberFormat.h"
#include "data/StoreDesignData.h"
#include "economy/AdvertisementManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/Shown.h"
#include "economy/StoreManager.h"
#include "platform/base/Log.h"
#include "platform/base/RandomUtility.h"
#include "ui/economy/UIPackRevealScreenFootballerCard.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/economy/UIStoreBundleEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(PackRevealScreen)
SHOWS(PackToReveal, inPack) {
    UIManager::instance->ChangeScreen<PackRevealScreen>(
        true, [=](PackRevealScreen& screen) { screen.AddFootballerPackReveal(inPack.pack, inPack.result); });
}

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using UI = UIManager::Screen;

namespace {

constexpr int32_t cardNumberTextID = 10013001; // "Card 4 of 8"

SquadManager& GetSquad() { return BaseGameManager::GetTeam().squadManager; }

// A footballer as he was before he got `inCards` cards.
SquadManager::FootballerPtr GetBefore(const SquadManager::FootballerPtr& inAfter, int32_t inCards,
                                      bool inIsNewPro) {
    // Clone and record are copies, so the squad's own footballer keeps his values. With 7
    // duplicates and 3 new cards the earlier record has 4; with 2 and 3 it stops at 0.
    auto before = inAfter->Clone();
    auto record = std::make_shared<FootballerUserData>(*inAfter->GetUserData());
    record->dupls = std::max(0, record->dupls - inCards);
    // A pro unlocked by this pack is locked again in the copy, so the card has a difference to
    // show.
    if (inIsNewPro) record->pState = ProState::Locked;
    before->SetupFromUserData(record, record->seed);
    return before;
}

// Sets or clears the mark, so one left from earlier doesn't survive. Leave reads it to decide
// about the post.
void MarkAsNew(int32_t inID, bool inIsNew) {
    if (inIsNew)
        GetSquad().AddNewFootballerStatus(inID);
    else
        GetSquad().RemoveNewFootballerStatus(inID);
}

}

// With a result the pack counts as opened, and the screen just shows it. If it is null, OpenPack
// opens the pack by its id.
void PackRevealScreen::AddFootballerPackReveal(const std::string& inPackID,
                                               std::shared_ptr<Result> inResult) {
    mFootballerPackID = inPackID;
    mOpenPackResult = std::move(inResult);
}

// The store item makes OpenPack buy the pack instead of opening one the club has.
void PackRevealScreen::AddStorePurchase(const std::string& inStoreItemID,
                                        const std::string& inFootballerPackID) {
    mStoreItemID = inStoreItemID;
    mFootballerPackID = inFootballerPackID;
}

// No pack is opened for a bundle. Having any ids here is what makes the Start state choose the
// bundle, and ShowBundle presents the first of them.
void PackRevealScreen::AddStoreBundlePurchase(const std::string& inStoreItemID,
                                              const std::vector<int32_t>& inFootballerIDs) {
    mStoreItemID = inStoreItemID;
    mBundleFootballerIDs = inFootballerIDs;
}

void PackRevealScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(revealSequenceButtons, [this] { OnContinueRevealSequence(); });
    GameUtility::AddOnClickListener(watchAdButtons, [this] { WatchAdvert(); });
    // Skipping needs cards to show, so the button does nothing until a result is there.
    skipButton->onClick.ListenAlways([this] {
        if (mOpenPackResult && !mOpenPackResult->packResult.empty()) SetState(State::RevealAll);
    });
}

void PackRevealScreen::OnEnter() {
    UIScreen::OnEnter();
    const StoreProduct* product =
        mStoreItemID.empty() ? nullptr : Game::instance->storeManager->GetStoreProductById(mStoreItemID);
    mFootballerPack = Databases::Get().footballerPackDatabase->GetFootballerPack(mFootballerPackID);
    // The name of the store product goes first, then that of the pack. Without either the label is
    // emptied.
    SetTextOptional(packNameLabel, product           ? product->GetName()
                                   : mFootballerPack ? Localisation::Localise(mFootballerPack->nameID)
                                                     : "");
    GameUtility::SetSpriteOptional(packImage, GameUtility::GetFootballerPackSprite(mFootballerPackID));
    if (mFootballerPack)
        GameUtility::SetPackColors(*mFootballerPack, lightColorBackings, regularColorBackings, {});
    // These defaults must be set before SetState below. It can run straight on to ShowBundle,
    // which shows or hides some of the same objects.
    SetActive(adLockFootballerContainer, false);
    SetActive(storeBundleEntry, false);
    SetActive(cardsRemaining, true);
    SetActive(proContainers, false);
    SetActive(noProPlayerFoundContainer, false);
    SetState(State::Start);
}

void PackRevealScreen::OnExit() {
    UIScreen::OnExit();
    // OpenPack may still be waiting for its turn. It reads the ids at each try, so if it went on
    // it would try with the ones cleared below.
    StopRoutines();
    mStoreItemID.clear();
    mFootballerPackID.clear();
    mBundleFootballerIDs.clear();
    mFootballerPack = nullptr;
    // A reply to an advert that comes later finds no result and stops there.
    mOpenPackResult = nullptr;
    mTokenRevealIndex = -1;
    mIsOpeningWished = mHasUnlockedPro = mIsAdlockSettled = false;
}

// Nobody joins the squad unseen.
UIManager::NavigationResult PackRevealScreen::OnBackButton() {
    // With unseen cards, back leads to the overview of all of them, and pressing it again leaves.
    // While the pack is still opening there is nothing to show, so back leaves at once.
    bool isHidden = mCurrentState == State::PackReveal || mCurrentState == State::Revealing;
    if (!isHidden || !mOpenPackResult || mOpenPackResult->packResult.empty()) return UIScreen::OnBackButton();
    SetState(State::RevealAll);
    return UIManager::NavigationResult::HandledByScreen;
}

void PackRevealScreen::SetState(State inState) {
    Log::Info(fmt::format("Set State: {}. current footballer packID:{}", NameOf(inState), mFootballerPackID));
    // The state and the views are set before the switch, because its cases may call SetState again
    // or change the screen. Start, for example, goes on to PackReveal within this call, and the
    // inner call has to have the last word.
    mCurrentState = inState;
    packView->SetActive(inState == State::PackReveal);
    revealingView->SetActive(inState == State::Revealing || inState == State::StoreBundleReveal);
    revealAllView->SetActive(inState == State::RevealAll);
    SetActive(skipButton, inState == State::Revealing);
    SetActive(wholeScreenButton, inState != State::RevealAll);
    switch (inState) {
    case State::Start:
        // There is nothing to show if the back button has led here.
        if (mBundleFootballerIDs.empty() && !mFootballerPack)
            return UIManager::instance->ChangeScreen(UI::HomeScreen, false);
        return SetState(mBundleFootballerIDs.empty() ? State::PackReveal : State::StoreBundleReveal);
    case State::PackReveal:
        SetActive(openingContainer, false);
        if (mOpenPackResult) return OnPackOpened(*mOpenPackResult);
        StartRoutine(OpenPack());
        return;
    case State::Revealing:
        return Reveal(0);
    case State::RevealAll:
        return RevealAll();
    case State::StoreBundleReveal:
        return ShowBundle();
    case State::Count:
        return;
    }
}

Routine PackRevealScreen::OpenPack() {
    auto onOpened = [self = Ref(*this)](const Result& result) {
        if (self) self->OnPackOpened(result);
    };
    auto tryOpen = [&] {
        FootballerPackManager& packs = *Game::instance->footballerPackManager;
        if (mStoreItemID.empty()) return packs.OpenFootballerPacks(mFootballerPackID, onOpened);
        // The item id is copied into the callback, as OnExit may have cleared the member when the
        // reply comes. The purchase is reported before onOpened looks at the screen, so it is
        // counted even if the user has left.
        return packs.PurchaseFootballerPack(
            mStoreItemID, mFootballerPackID, [onOpened, item = mStoreItemID](const Result& result) {
                const StoreProduct* product = Game::instance->storeManager->GetStoreProductById(item);
                if (product && !result.packResult.empty()) TrevastManager::OnStorePurchase(*product);
                onOpened(result);
            });
    };
    // An earlier pack that the user didn't wait for may still be opening. This one has to wait for it.
    while (!tryOpen())
        co_await NextFrame();
}

void PackRevealScreen::OnPackOpened(const Result& inResult) {
    if (UIManager::instance->CurrentScreen() != this) return; // the user didn't want to wait
    // Without cards there is nothing to reveal, so the user goes home.
    if (inResult.packResult.empty()) {
        mOpenPackResult = nullptr;
        return UIManager::instance->ChangeScreen(UI::HomeScreen, false);
    }
    mOpenPackResult = std::make_shared<Result>(inResult);
    // If more footballers join for an advert, this is only reported at the end.
    if (inResult.adlockPackResult.empty())
        TrevastManager::OnOpenPack(mFootballerPackID, inResult.packResult,
                                   mFootballerPackID.find("Video") != mFootballerPackID.npos, false);
    // Hides the superstar tokens behind a random card of the pack. -1 matches no card and means
    // that there are none, or that they were already shown.
    mTokenRevealIndex = inResult.superstarTokenEarned > 0
                            ? EngineRandom::Range(0, static_cast<int32_t>(inResult.packResult.size()))
                            : -1;
    SetupCards();
    // The user has tapped before the pack was ready, so the cards start without a second tap.
    if (mIsOpeningWished) SetState(State::Revealing);
}

// A lone card has a view of its own. For more, the index picks one from the list, and `at` throws
// if the pack has more cards than there are views. There must be a result.
PackRevealScreen::Card& PackRevealScreen::GetCard(size_t inIndex) const {
    return mOpenPackResult->packResult.size() == 1 ? *singleRevealPlayerData
                                                   : *revealAllPlayerData.at(inIndex);
}

// Fills the cards of the overview ahead of time. Reveal takes the footballers before and after
// from them, so this has to run before the first card is shown.
void PackRevealScreen::SetupCards() {
    const auto& cards = mOpenPackResult->packResult;
    SetActive(singleRevealPlayerData, cards.size() == 1);
    // With 3 cards and 8 views, the first 3 are shown. With a single card all of these are hidden,
    // and the view for one card is used instead.
    for (size_t i = 0; i < revealAllPlayerData.size(); i++)
        SetActive(revealAllPlayerData[i], cards.size() > 1 && i < cards.size());
    for (size_t i = 0; i < cards.size(); i++)
        SetupCard(GetCard(i), cards[i]);
    auto adlocked = static_cast<int32_t>(mOpenPackResult->adlockPackResult.size());
    SetTextOptional(adlockFootballer, Localisation::Localise(10001534, {.intValue1 = adlocked}));
    SetTextOptional(superstarTokenEarned,
                    "+" + GameUtility::ConvertToNumberWithCommas(mOpenPackResult->superstarTokenEarned));
    SetActive(superstarTokenContainers, mOpenPackResult->superstarTokenEarned > 0);
}

void PackRevealScreen::SetupCard(Card& outCard, const Entry& inEntry) const {
    // The squad already includes the new cards at this point, so what it returns is the later
    // state, and the earlier one is worked back from it.
    auto after = GetSquad().GetFootballer(inEntry.footballerID);
    MarkAsNew(inEntry.footballerID, inEntry.isNewFootballer);
    outCard.Setup(GetBefore(after, inEntry.cardCount, inEntry.shouldUpgradePro), after, inEntry.cardCount,
                  inEntry.shouldUpgradePro);
}

void PackRevealScreen::ShowBundle() {
    int32_t cards = PlayFabInterfaces::StoreDesignData::Instance().storeBundleFootballerDuplicates;
    auto after = GetSquad().GetFootballer(mBundleFootballerIDs.front());
    // A footballer who isn't in the squad can't be shown, so the user returns to the store.
    if (!after) return UIManager::instance->ChangeScreen(UI::StoreScreen, false);
    auto before = GetBefore(after, cards, false);
    // The bundle brings no flag for a new footballer, so this is worked out from the duplicates.
    // If it gives 10 cards and he has 10 now, he had 0 before and is new. With 14 now he had 4,
    // and isn't.
    MarkAsNew(after->databaseId, before->GetUserData()->dupls == 0);
    SetActive(cardNumberText, false);
    SetActive(nextCardIsLegendaryContainers, false);
    SetActive(cardsRemaining, false);
    if (const StoreProduct* product = Game::instance->storeManager->GetStoreProductById(mStoreItemID);
        product && storeBundleEntry) {
        storeBundleEntry->Setup(*product);
        // The entry of the bundle appears only if it includes packs besides the footballer.
        SetActive(storeBundleEntry, !product->GetStoreBundleCustomData().footballerPacks.empty());
    }
    revealingPlayerData->Setup(before, after, cards, false);
    revealingPlayerData->OpenPack();
}

// An error in the show must not block the user: the footballers are already in the squad.
void PackRevealScreen::OnContinueRevealSequence() {
    try {
        ContinueRevealSequence();
    } catch (const std::exception& exception) {
        DebugUtility::LogExceptionSilent(exception);
        UIManager::instance->ChangeScreen(UI::HomeScreen, true);
    }
}

void PackRevealScreen::ContinueRevealSequence() {
    switch (mCurrentState) {
    case State::Start:
    case State::PackReveal:
        // Remembered for OnPackOpened, in case the pack is still opening. Until then the opening
        // container tells the user to wait.
        mIsOpeningWished = true;
        SetActive(openingContainer, !mOpenPackResult);
        if (mOpenPackResult) SetState(State::Revealing);
        return;
    case State::Revealing:
        // A tap during the animation just finishes it. The next one moves on, so no card is passed
        // by accident.
        if (revealingPlayerData->IsInAnimation()) return revealingPlayerData->SkipAnimateUpgradeBar();
        if (mTokenRevealIndex == static_cast<int32_t>(mCurrentCard)) {
            // The tokens take a tap of their own. If they are at index 2 of 4 cards, the tap after
            // that card opens them and resets the index, and the following tap reveals card 3.
            mTokenRevealIndex = -1;
            return revealingPlayerData->OpenToken();
        }
        // With 5 cards, index 3 still leads to 4. At index 4 the sum is 5, which is not below 5,
        // so the overview follows.
        if (mCurrentCard + 1 < mOpenPackResult->packResult.size()) return Reveal(mCurrentCard + 1);
        return SetState(State::RevealAll);
    case State::RevealAll:
        return Leave();
    case State::StoreBundleReveal:
        if (revealingPlayerData->IsInAnimation()) return revealingPlayerData->SkipAnimateUpgradeBar();
        UIManager::instance->OnBackButton();
        return;
    case State::Count:
        return;
    }
}

bool PackRevealScreen::IsLegendary(const Entry& inEntry) const {
    auto footballer = GetSquad().GetFootballer(inEntry.footballerID);
    // Tests for this rarity exactly. Higher ones don't count as legendary here, and RevealAll
    // looks for those separately.
    return footballer && footballer->GetData().rarity == Rarity::Legendary;
}

void PackRevealScreen::Reveal(size_t inCard) {
    // Set first, because ShowRemaining takes its numbers from it.
    mCurrentCard = inCard;
    const Entry& entry = mOpenPackResult->packResult.at(inCard);
    const Card& card = GetCard(inCard);
    // Gathered over all the cards, so that RevealAll knows whether any of them unlocked a pro.
    mHasUnlockedPro |= entry.shouldUpgradePro;
    SetActive(proContainers, entry.shouldUpgradePro);
    ShowRemaining();
    revealingPlayerData->Setup(card.BeforeFootballer(), card.AfterFootballer(), entry.cardCount,
                               entry.shouldUpgradePro);
    revealingPlayerData->OpenPack();
}

void PackRevealScreen::ShowRemaining() {
    const auto& cards = mOpenPackResult->packResult;
    SetActive(cardNumberText, true);
    SetTextOptional(
        cardNumberText,
        Localisation::Localise(cardNumberTextID, {.intValue1 = static_cast<int32_t>(mCurrentCard + 1),
                                                  .intValue2 = static_cast<int32_t>(cards.size())}));
    // The index counts from 0 and the text from 1. At index 3 of 8 cards the label says 4 of 8,
    // `next` is 4, and card backs are laid out for indexes 4 to 7.
    size_t next = mCurrentCard + 1;
    bool isNextLegendary = next < cards.size() && IsLegendary(cards[next]);
    SetActive(nextCardIsLegendaryContainers, isNextLegendary);
    if (!cardsRemaining) return;
    cardsRemaining->HideAllEntries();
    for (size_t i = next; i < cards.size(); i++) {
        auto* back = cardsRemaining->GetOrCreateNextItem<UIPackCardBack>();
        back->GetObject().SetActive(true);
        // Only the back of the very next card may hint at a legendary footballer. Later ones look
        // ordinary even if they hide one.
        SetActive(back->legendaryContainers, i == next && isNextLegendary);
    }
}

void PackRevealScreen::RevealAll() {
    for (size_t i = 0; i < mOpenPackResult->packResult.size(); i++) {
        // Repeated here because skipping can lead past cards that Reveal never showed. Doing it
        // twice for a card changes nothing.
        mHasUnlockedPro |= mOpenPackResult->packResult[i].shouldUpgradePro;
        GetCard(i).SkipAnimateUpgradeBar();
    }
    const auto& waiting = mOpenPackResult->adlockPackResult;
    // The offer needs footballers who wait, no decision about them yet, and an advert to play. A
    // rarity above legendary among them selects the other container, so at most one of the two is
    // visible.
    bool isOffered = !waiting.empty() && !mIsAdlockSettled && AdvertisementManager::HasRewardedVideos();
    bool hasSuperstar = std::ranges::any_of(waiting, [](const Entry& entry) {
        return Databases::Get().footballerDatabase->GetFootballerData(entry.footballerID).rarity >
               Rarity::Legendary;
    });
    SetActive(watchAdContainer, isOffered && !hasSuperstar);
    SetActive(watchAdSuperstarContainer, isOffered && hasSuperstar);
    // Said only for a pack that could have held a pro, and only if none was unlocked.
    SetActive(noProPlayerFoundContainer,
              mFootballerPack && mFootballerPack->proChance > 0 && !mHasUnlockedPro);
}

// Shows a post about the best new footballer, then leads to the squad, or back to the store or home screen.
void PackRevealScreen::Leave() {
    SquadManager::FootballerPtr best;
    auto getOverall = [](const auto& footballer) { return footballer->GetOverall01(OverallType::Database); };
    // Looks through the cards of the pack itself, without those offered for an advert. Among
    // equals the first one stays, as a later one must be strictly better.
    for (const Entry& entry : mOpenPackResult->packResult)
        if (auto footballer = GetSquad().GetFootballer(entry.footballerID);
            footballer && (!best || getOverall(footballer) > getOverall(best)))
            best = footballer;

    const auto& rewards = *BaseGameManager::GetTeam().data->freeRewardUserData;
    bool isInTutorial = Game::instance->tutorialManager->IsTutorialActive();
    // Unopened packs don't count during the tutorial, so they can't lead the user back to the home
    // screen then.
    bool hasMore = Game::instance->footballerPackManager->HasUnopenedPack() && !isInTutorial;
    bool hasPrize = rewards.matchPrizeCount >= rewards.matchPrizeTarget;
    UI previous = UIManager::instance->PreviousScreen();
    // From the store the way always leads back there. From the home screen it leads back if
    // another pack or a match prize is waiting, and otherwise to the squad, as it does from
    // elsewhere.
    UI target = previous == UI::StoreScreen                           ? UI::StoreScreen
                : previous == UI::HomeScreen && (hasMore || hasPrize) ? UI::HomeScreen
                                                                      : UI::SquadScreen;
    auto goOn = [target] { UIManager::instance->ChangeScreen(target, true); };
    // A post appears only for a footballer whom SetupCard marked as new. In the other cases the
    // screen changes right away, and with a post `goOn` does it afterwards.
    if (!best || isInTutorial || !GetSquad().IsNewFootballer(best->databaseId)) return goOn();
    StringVariableParser::subject = best.get();
    TweetManager::ShowTweet(SourceEnum::Source::NewPlayer, goOn);
}

void PackRevealScreen::WatchAdvert() {
    // Once the footballers have joined or been given up, another advert would bring nothing.
    if (mIsAdlockSettled) return;
    App::instance->advertisementManager->RequestAdvert(
        AdvertisementManager::AdPlacementType::DailyPackExtraPlayer,
        [self = Ref(*this)] {
            if (self) self->OnAdvertWatched();
        },
        -1);
}

void PackRevealScreen::OnAdvertWatched() {
    Game::instance->footballerPackManager->AddFootballersFromPack(
        mOpenPackResult->adlockPackResult, [self = Ref(*this)] {
            // The screen may have been left before this reply, in which case OnExit has cleared
            // the result.
            if (!self || !self->mOpenPackResult) return;
            // From now on AllowScreenChange lets the user go without telling the backend that they
            // were given up.
            self->mIsAdlockSettled = true;
            self->ReportAdlockPack(true);
            for (const Entry& entry : self->mOpenPackResult->adlockPackResult)
                if (self->adLockFootballerPlayerData && GetSquad().HasFootballer(entry.footballerID)) {
                    self->SetupCard(*self->adLockFootballerPlayerData, entry);
                    SetActive(self->adLockFootballerContainer, true);
                }
            SetActive(self->watchAdContainer, false);
            SetActive(self->watchAdSuperstarContainer, false);
        });
}

void PackRevealScreen::ReportAdlockPack(bool inIsAdvertWatched) const {
    if (!mOpenPackResult) return;
    // A copy, so that adding the others for the report doesn't change the cards on display.
    auto footballers = mOpenPackResult->packResult;
    if (inIsAdvertWatched)
        std::ranges::copy(mOpenPackResult->adlockPackResult, std::back_inserter(footballers));
    // Makes up for the report that OnPackOpened left out. Both callers mark the pack as settled
    // first, so it isn't reported again on the way out.
    TrevastManager::OnOpenPack(mFootballerPackID, footballers, false, inIsAdvertWatched);
}

// A user who leaves without watching the advert gives up its footballers. The backend is told before the
// screen changes.
bool PackRevealScreen::AllowScreenChange(std::function<void()> inOnAllowScreenChange) {
    // With nothing left to settle the change may go ahead at once. Otherwise false holds it back
    // until the callback below has run.
    if (!mOpenPackResult || mOpenPackResult->adlockPackResult.empty() || mIsAdlockSettled) return true;
    // An empty list means that none of the waiting footballers is taken.
    Game::instance->footballerPackManager->AddFootballersFromPack({}, [=, self = Ref(*this)] {
        if (self) {
            // Set before the change is allowed, so that asking here again gives true instead of a
            // second request.
            self->mIsAdlockSettled = true;
            self->ReportAdlockPack(false);
        }
        // Called even if this screen no longer exists, as the change that was held back depends on
        // it.
        inOnAllowScreenChange();
    });
    return false;
}
