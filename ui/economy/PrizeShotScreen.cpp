/*
 * Runs a shooting game in which one tap wins one prize from a wall. SetupShot builds the wall for
 * the kind of shot that is open now, and ShowPotentialRewards shows the prizes, turns them face
 * down and lets the user tap. Shoot draws the prize, ShootBall flies the ball and requests the
 * reward, and ShowSelectedReward turns the wall up once the answer is there. Claiming leads
 * through GoOn to the next shot or the home screen. The wall keeps its first order in mWall for
 * the draw and the chances, while mPrizes holds the order on screen.
 */
#include "ui/economy/PrizeShotScreen.h"

#include "backend/PlayfabAccountManager.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/FootballerPackDatabase.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/base/RandomUtility.h"
#include "platform/device/Device.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Canvas.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/economy/UIBaseShopEntry.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UITextLinkOpener.h"

COMPONENT_TYPE(UIPrizeShotEntry)
COMPONENT_TYPE(UIPrizeShotDayData)
COMPONENT_TYPE(PrizeShotScreen)
COMPONENT_TYPE(UIPrizeShotWidget)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::FreeRewardDesignData;
using PrizeShot::Kind;

namespace {

// Localisation ids. The day text takes the day number, counted from one, as its intValue1.
constexpr int32_t shotText = 10000788, dayText = 10002002;

const SaveData& GetClub() { return *BaseGameManager::GetTeam().data; }

// The answer depends on the current time and on the user's data, so it can change while the screen
// is open. Shoot and GoOn ask again and compare it with mKind, the kind the wall was set up for.
Kind GetKind() {
    return PrizeShot::GetOpenKind(*GetClub().freeRewardUserData,
                                  FreeRewardDesignData::Instance().maxDailyPrizeShotCounter,
                                  TimeManager::UTCNow());
}

}

// A null footballer means a pack or money, shown with an icon and an amount in place of the player
// card.
void UIPrizeShotEntry::Setup(const PrizeShot::Prize& inPrize, float inChance,
                             const std::shared_ptr<Footballer>& inFootballer) {
    using enum PrizeShotRewardDatabase::RewardType;
    SetActive(playerData, inFootballer != nullptr);
    SetActive(icon, !inFootballer);
    SetActive(amountLabel, !inFootballer);
    if (inFootballer) playerData->Setup(inFootballer);
    bool isPack = inPrize.itemType == Pack;
    // Whatever is not cash counts as influence here. For a pack the currency is not used, as the
    // sprite comes from itemValue read as a pack type.
    Currency currency = inPrize.itemType == Cash ? Currency::Money : Currency::Influence;
    icon->SetPicture(isPack ? GameUtility::GetFootballerPackSprite(
                                  NameOf(static_cast<FootballerPackType>(inPrize.itemValue)))
                            : UIColors::Instance().GetCurrencySprite(currency));
    // A pack shows its quantity and money its value: three packs read "×3", and cash of 25000
    // reads "+25,000".
    amountLabel->SetText(isPack ? fmt::format("×{}", inPrize.itemQuantity)
                                : "+" + GameUtility::ConvertToNumberWithCommas(inPrize.itemValue));
    chanceLabel->SetText(GameUtility::FormatPercent(inChance));
    // Entries are reused for each shot, so the frame and veil of the last result have to go.
    // ShowSelectedReward therefore sets them after ShowPrizes, not before.
    SetActive(frameContainer, false);
    SetActive(veil, false);
}

// inDay counts from zero. With two days done and a shot open, days 0 and 1 are completed, day 2 is
// active and the later ones are locked. Without an open shot no day is active, so day 2 is locked
// too. A premium day shows none of these three states.
void UIPrizeShotDayData::Setup(int32_t inDay, int32_t inDaysDone, bool inHasShot, bool inIsPremium) {
    SetTextOptional(dayLabel, Localisation::Localise(dayText, {.intValue1 = inDay + 1}));
    SetActive(premiumContainers, inIsPremium);
    bool isNext = inHasShot && inDay == inDaysDone;
    SetActive(completedContainers, !inIsPremium && inDay < inDaysDone);
    SetActive(activeContainers, !inIsPremium && isNext);
    SetActive(lockedContainers, !inIsPremium && inDay >= inDaysDone && !isNext);
    // ShowDays hides the whole grid before it fills it, so a reused entry must be turned on again.
    GetObject().SetActive(true);
}

void PrizeShotScreen::OnStart() {
    UIScreen::OnStart();
    // The handler keeps the position, not the prize, because the prizes change places during a
    // shot.
    for (size_t i = 0; i < prizeShotEntries.size(); i++)
        prizeShotEntries[i]->selectButton->onClick.ListenAlways([this, i] { Shoot(i); });
    GameUtility::AddOnClickListener(
        viewOddsURLButton, [] { Device::OpenWebAddress(UITextLinkOpener::publisher + "/prize-shot"); });
    claimButton->onClick.ListenAlways([this] { OnClaimButton(); });
    retryButton->onClick.ListenAlways([] { Game::instance->freeRewardManager->RetryLuckyShot(); });
}

void PrizeShotScreen::OnEnter() {
    UIScreen::OnEnter();
    // Starts the count of the shot label again. SetupShot must not do this, as it runs again for
    // each further shot of the same visit.
    mPremiumShotsTaken = 0;
    teamData->Setup(BaseGameManager::GetTeam());
    SetupShot();
}

void PrizeShotScreen::SetupShot() {
    // An animation of the previous shot must not go on and open the new wall for tapping too
    // early.
    StopRoutines();
    mCanShoot = false;
    // The kind must be known before GetWall, which reads mKind to choose the wall.
    mKind = GetKind();
    mWall = mPrizes = GetWall();
    mWonPrize = nullptr;
    // The map is keyed by the prize's pointer, so a footballer stays with his prize however
    // mPrizes is reordered. Prizes without a footballer get no entry here; looking them up later
    // with [] gives null.
    mFootballers.clear();
    for (const PrizeShot::Prize* prize : mPrizes)
        if (auto footballer = GetFootballer(*prize)) mFootballers[prize] = footballer;
    ShowPrizes();
    for (auto& entry : prizeShotEntries)
        entry->animator->Play("Intro");
    claimButton->GetObject().SetActive(false);
    retryButton->GetObject().SetActive(false);
    SetActive(selectTargetContainer, false);
    SetActive(addToSquadContainer, false);
    SetActive(addToStackContainer, false);
    ball->SetShift({0, 0});
    ball->SetScale({1, 1});
    SetActive(ball, mKind != Kind::None);
    // Kept for the whole shot: ShowSelectedReward shows mDay + 1 days as done rather than reading
    // the day again after the reward.
    mDay = PrizeShot::GetDay(*GetClub().freeRewardUserData, TimeManager::UTCNow());
    ShowDays(mDay, true);
    ShowOffer();
    if (mKind != Kind::None) StartRoutine(ShowPotentialRewards());
}

// Without a shot left, shows the wall that a bought shot would be at.
std::vector<const PrizeShot::Prize*> PrizeShotScreen::GetWall() const {
    return PrizeShot::GetWall(
        *Databases::Get().prizeShotRewardDatabase, mKind == Kind::None || PrizeShot::IsPremium(mKind),
        GetClub().leagueUserData->careerLeagueData->leagueID,
        App::instance->playfabAccountManager->clientPlayfabID, *GetClub().freeRewardUserData);
}

// The footballer looks as he will in the squad.
std::shared_ptr<Footballer> PrizeShotScreen::GetFootballer(const PrizeShot::Prize& inPrize) const {
    const auto* entry = PrizeShot::GetFootballer(inPrize, *Databases::Get().footballerDatabase,
                                                 App::instance->playfabAccountManager->clientPlayfabID,
                                                 *GetClub().freeRewardUserData);
    return entry ? std::make_shared<Footballer>(*entry, entry->id) : nullptr;
}

void PrizeShotScreen::ShowPrizes() {
    // Entries beyond the number of prizes are hidden, so a target that can be tapped is a valid
    // index into mPrizes.
    for (size_t i = 0; i < prizeShotEntries.size(); i++) {
        SetActive(prizeShotEntries[i], i < mPrizes.size());
        if (i < mPrizes.size())
            prizeShotEntries[i]->Setup(*mPrizes[i], PrizeShot::GetChance(mWall, *mPrizes[i]),
                                       mFootballers[mPrizes[i]]);
    }
}

void PrizeShotScreen::ShowDays(int32_t inDaysDone, bool inHasShot) {
    int32_t days = FreeRewardDesignData::Instance().maxDailyPrizeShotCounter;
    SetActive(prizeShotDayContainer, mKind == Kind::Basic || mKind == Kind::Upgraded);
    prizeShotDayGrid->HideAllEntries();
    // The last day of the row is the premium one: with seven days, that is index 6.
    for (int32_t day = 0; day < days; day++)
        prizeShotDayGrid->GetOrCreateNextItem<UIPrizeShotDayData>()->Setup(day, inDaysDone, inHasShot,
                                                                           day == days - 1);
    SetActive(shotLabel, mKind == Kind::Bought);
    // The one that has just been taken is counted off already.
    int32_t left = GetClub().freeRewardUserData->premiumPrizeShotAccessCount + (inHasShot ? 0 : 1);
    // Example: with three bought shots the label reads 1/3 before the first. After it the count is
    // 2, and the added one keeps 1/3 on screen. For the next shot one is taken and two are left,
    // which gives 2/3.
    SetTextOptional(shotLabel, fmt::format("{}: {}/{}", Localisation::Localise(shotText),
                                           mPremiumShotsTaken + 1, mPremiumShotsTaken + left));
}

// Offers to buy a shot if there is none left.
void PrizeShotScreen::ShowOffer() {
    const StoreManager& store = *Game::instance->storeManager;
    SetActive(prizeShotShopEntry, false);
    if (mKind != Kind::None || !prizeShotShopEntry) return;
    for (const StoreProduct& product : store.GetStoreItems())
        if (product.IsTagged(StoreTag::prizeShot)) prizeShotShopEntry->Setup(product);
}

// Gives the user time to see the prizes, then hides them one after another. Tapping is opened at
// the very end, so no shot can start while entries are still turning.
Routine PrizeShotScreen::ShowPotentialRewards() {
    co_await Seconds(1.8f);
    // Only the list is shuffled. The entries keep their old contents until ShowPrizes fills them
    // again after the shot, while they are face down.
    GameUtility::RandomiseList(mPrizes, RandomUtility::GlobalRandom());
    for (auto& entry : prizeShotEntries) {
        entry->animator->Play("FaceDown");
        co_await Seconds(0.05f);
    }
    co_await Seconds(0.3f);
    mCanShoot = true;
    SetActive(selectTargetContainer, true);
}

void PrizeShotScreen::Shoot(size_t inTarget) {
    // Takes the permission away at once, so a second tap during the flight does nothing.
    if (!std::exchange(mCanShoot, false)) return;
    if (GetKind() != mKind) return SetupShot(); // midnight has changed the kind of shot, and the prizes
    SetActive(selectTargetContainer, false);
    // The target is not part of the draw. It only decides where the ball flies and where the prize
    // will appear.
    const PrizeShot::Prize* prize = PrizeShot::Draw(
        mWall, App::instance->playfabAccountManager->clientPlayfabID, *GetClub().freeRewardUserData);
    if (prize) StartRoutine(ShootBall(inTarget, prize));
}

Routine PrizeShotScreen::ShootBall(size_t inTarget, const PrizeShot::Prize* inPrize) {
    constexpr float seconds = 0.5f, farScale = 0.55f;
    Rectangle& target = Rectangle::Of(prizeShotEntries[inTarget]->GetObject());
    // The way is measured in world pixels but the ball's shift is in canvas units, hence the
    // division.
    glm::vec2 way = (target.PointToWorld(target.Own().Centre()) - ball->Position()) / Canvas::PixelsPerUnit();
    for (float time = 0; time < seconds; time += Clock::FrameSeconds()) {
        // Halfway, after 0.25 seconds, the ball has gone half the way and its scale is 0.775. The
        // share stays below one, and the ball is hidden as soon as the loop ends.
        float share = time / seconds;
        ball->SetShift(way * share);
        ball->SetScale(glm::vec2(Maths::Lerp(1, farScale, share)));
        co_await NextFrame();
    }
    SetActive(ball, false);
    auto footballer = mFootballers[inPrize];
    // Must be read before the reward is requested: afterwards a new footballer could not be told
    // from one who was there already. ShowSelectedReward and OnClaimButton both rely on it.
    mIsInSquad = footballer && GetClub().squadUserData->ContainsFootballer(footballer->databaseId);
    Game::instance->freeRewardManager->RequestPrizeShotReward(
        *inPrize, target, [self = Ref(*this), inTarget, inPrize] {
            // The screen may be gone when the answer comes, so the reference is checked first.
            if (self) self->StartRoutine(self->ShowSelectedReward(inTarget, inPrize));
        });
}

// The prize that was hit changes places with whatever lay there.
Routine PrizeShotScreen::ShowSelectedReward(size_t inTarget, const PrizeShot::Prize* inPrize) {
    // If the wall is A, B, C, the user hit the first place and won C, it becomes C, B, A. A prize
    // that already lies there changes places with itself.
    std::swap(*std::ranges::find(mPrizes, inPrize), mPrizes.at(inTarget));
    mWonPrize = inPrize;
    if (const auto& footballer = mFootballers[inPrize]; footballer && !mIsInSquad)
        BaseGameManager::GetTeam().squadManager.AddNewFootballerStatus(footballer->databaseId);
    // Fills the entries while they are still face down, so the exchange is not seen.
    ShowPrizes();
    ShowDays(mDay + 1, false);
    prizeShotEntries[inTarget]->animator->Play("FaceUp");
    SetActive(prizeShotEntries[inTarget]->frameContainer, true);
    co_await Seconds(0.8f);
    for (size_t i = 0; i < prizeShotEntries.size(); i++) {
        if (i == inTarget) continue;
        prizeShotEntries[i]->animator->Play("FaceUp");
        SetActive(prizeShotEntries[i]->veil, true);
    }
    co_await Seconds(0.4f);
    claimButton->GetObject().SetActive(true);
    // A retry needs a basic shot, an advert that can be shown and a retry that has not been used.
    retryButton->GetObject().SetActive(mKind == Kind::Basic && AdvertisementManager::HasRewardedVideos() &&
                                       !Game::instance->freeRewardManager->HasUsedLuckyShotRetry());
}

// After the day's free shot the user is offered to buy another. After the last premium one the home screen
// opens.
void PrizeShotScreen::GoOn() {
    // mKind is still the kind of the shot just taken, while GetKind tells what is open now.
    bool wasPremium = PrizeShot::IsPremium(mKind);
    if (wasPremium && GetKind() == Kind::None)
        return UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
    mPremiumShotsTaken += wasPremium;
    SetupShot();
}

// Tells where a footballer or a pack has gone. For money, its flight to the top bar is enough.
Routine PrizeShotScreen::ShowClaimedReward() {
    // Has to be read before GoOn, since SetupShot clears both the footballers and the won prize.
    bool isFootballer = mFootballers[mWonPrize] != nullptr;
    bool isPack = mWonPrize->itemType == PrizeShotRewardDatabase::RewardType::Pack;
    claimButton->GetObject().SetActive(false);
    retryButton->GetObject().SetActive(false);
    SetActive(addToSquadContainer, isFootballer);
    SetActive(addToStackContainer, isPack);
    if (isFootballer || isPack) co_await Seconds(2);
    GoOn();
}

// If the squad is full, a new footballer can only stay if somebody else is released. One who was already in
// the squad only brings a card.
void PrizeShotScreen::OnClaimButton() {
    // The claim button is hidden until ShowSelectedReward has set mWonPrize, so there is a prize
    // here.
    auto footballer = mFootballers[mWonPrize];
    if (!footballer || mIsInSquad || !BaseGameManager::GetTeam().squadManager.IsSquadFull()) {
        StartRoutine(ShowClaimedReward());
        return;
    }
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
    auto onReleased = [self = Ref(*this), dialog = Ref(*dialog)] {
        if (dialog) dialog->Hide();
        if (self) self->StartRoutine(self->ShowClaimedReward());
    };
    // The dialog cannot be closed, so the user has to decide. Skipping releases the new footballer
    // himself and goes on without the message that he joined the squad; releasing somebody else
    // keeps him and shows it.
    dialog->ShowFootballer({.footballer = footballer,
                            .canBeClosed = false,
                            .onSkip =
                                [self = Ref(*this), id = footballer->databaseId] {
                                    BaseGameManager::GetTeam().squadManager.ReleasePlayers({id}, [self] {
                                        if (self) self->GoOn();
                                    });
                                },
                            .onReleased = onReleased},
                           onReleased);
}

void UIPrizeShotWidget::Created() {
    button->onClick.ListenAlways([] { UIManager::instance->ChangeScreen<PrizeShotScreen>(true); });
}

void UIPrizeShotWidget::Setup() {
    claimContainer->SetActive(GetKind() != Kind::None);
    // Reads 1 even if several shots are left.
    claimLabel->SetText("1");
}
