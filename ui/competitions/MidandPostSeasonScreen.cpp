/*
 * Lets the user pick a new footballer at the end of a season, or one of the squad for training
 * cards, and then reveals him. OnEnter finds out which of the two is due and asks the squad
 * manager for candidates, and OnPlayersSelected gives each an entry with its own pick function.
 * PickTransfer and PickTraining send the choice to the squad manager, whose answer leads to
 * OnPickApplied. SetState switches the visible step, from Enter to TransferOrTraining to Reveal,
 * and Exit goes to the home screen.
 */
#include "ui/competitions/MidandPostSeasonScreen.h"

#include "app/EndSeasonState.h"
#include "backend/contract/SquadFunctions.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Footballer.h"
#include "club/FootballerPackDatabase.h"
#include "club/FootballerPackDropRateDatabase.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "data/DesignData.h"
#include "platform/ui/Methods.h"
#include "ui/club/UIFootballerUpgradeWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UIPlayerInfoDialogBox.h"
#include "ui/club/UISquadDialogBox.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/economy/UIPurchaseFootballerPackDialogBox.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIMidAndPostSeasonSelectionEntry)
COMPONENT_TYPE(MidandPostSeasonScreen)
COMPONENT_METHOD(MidandPostSeasonScreen, Leave)

using namespace PlayFabInterfaces;
using FootballerPtr = SquadManager::FootballerPtr;

namespace {

// `nobody` serves as footballer ID and as seed. A negative ID gives no footballer to reveal, so
// the screen closes once the pick is applied.
constexpr int32_t cardsText = 10012075, squadSizeText = 10025002, nobody = -1;

SquadManager& Squad() { return BaseGameManager::GetTeam().squadManager; }
GameStateManager& States() { return *Game::instance->gameStateManager; }
// Goes by the state of the game and not by mIsTransferPick. Both kinds of pick pass it on to the
// squad manager.
bool IsMidSeason() { return States().GetState() == GameState::State::FrontendState; }

// The number of cards depends on rarity alone. A rarity without an entry gives 0, and the upgrade
// widget is then hidden.
int32_t GetCardCount(const Footballer& inFootballer) {
    const auto& counts = DesignData::Instance().midSeasonTrainingEntries;
    auto count = std::ranges::find(counts, inFootballer.GetData().rarity, &MidSeasonTrainingEntry::rarity);
    return count != counts.end() ? count->cardCount : 0;
}

}

void UIMidAndPostSeasonSelectionEntry::Created() {
    // Connected once, while Setup may run many times. The listener reads mOnPicked when clicked,
    // so it uses the latest one.
    selectionButton->onClick.ListenAlways([this] {
        if (mOnPicked) mOnPicked();
    });
    GameUtility::AddOnClickListener(infoButton, [this] {
        UIManager::instance->dialogBoxManager->GetDialog<UIPlayerInfoDialogBox>()->Setup(mFootballer);
    });
}

// An amount of 0, as for a transfer, hides the upgrade widget.
void UIMidAndPostSeasonSelectionEntry::Setup(const FootballerPtr& inFootballer, int32_t inCardAmount,
                                             OnPicked inOnPicked) {
    mOnPicked = std::move(inOnPicked);
    mFootballer = inFootballer;
    uiPlayerData->Setup(inFootballer);
    if (statsData) statsData->Setup(inFootballer);
    GameUtility::SetActive(upgradeWidget, inCardAmount > 0);
    if (upgradeWidget && inCardAmount > 0) upgradeWidget->Setup(inFootballer, false);
    GameUtility::SetTextOptional(amountOfCards,
                                 Localisation::Localise(cardsText, {.intValue1 = inCardAmount}));
}

void MidandPostSeasonScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(discardAllButton, [this] {
        constexpr int32_t takeNobodyText = 10012074, whatIsLostText = 10012112;
        auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIConfirmDialogBox>();
        dialog->Setup(
            UIConfirmDialogBox::Icon::SquadWarning, Localisation::Localise(takeNobodyText),
            Localisation::Localise(whatIsLostText),
            [self = Ref(*this)] {
                // Taking nobody goes the same way as a real pick, so the squad manager is told and
                // the review ends.
                if (self) self->PickTransfer(nobody, nobody);
            },
            nullptr);
        dialog->Show();
    });
    GameUtility::AddOnClickListener(viewSquadButton, [] {
        UIManager::instance->dialogBoxManager->GetDialog<UISquadDialogBox>()->Show();
    });
    GameUtility::AddOnClickListener(beginButton, [this] { SetState(InternalState::TransferOrTraining); });
}

void MidandPostSeasonScreen::OnEnter() {
    UIScreen::OnEnter();
    // Read once per visit, so that the later steps agree on the kind of pick even if the flag
    // changes in between.
    mIsTransferPick = Game::instance->leagueManager->GetLeagueData()->isSeasonEndReviewPending;
    GameUtility::SetActive(transferContainers, mIsTransferPick);
    GameUtility::SetActive(trainingContainers, !mIsTransferPick);
    // Entries and button stay hidden until the candidates arrive; otherwise those of an earlier
    // visit could still be picked.
    GameUtility::SetActive(selectionEntries, false);
    GameUtility::SetActive(beginButton, false);
    ShowPackTier();
    if (const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry())
        GameUtility::ForEach(competitionsData, [&](UICompetitionsData& header) { header.Setup(*league); });
    ShowSquadSize();
    // Must come before the request. If the answer came at once, setting Enter afterwards would
    // hide a step that had already been reached.
    SetState(InternalState::Enter);
    Squad().SetupMidSeasonFootballers(mIsTransferPick, [self = Ref(*this)](const auto& result) {
        if (self) self->OnPlayersSelected(result);
    });
}

// Only after a promotion into a league that the user has never been in before.
bool MidandPostSeasonScreen::ShouldShowPackTierUnlock() {
    const LeagueUserData& league = *Game::instance->leagueManager->GetLeagueData();
    // With highestLeagueReached at 6, moving up into league 6 counts as new; with 8 it does not.
    return league.HasMovedUp() && league.careerLeagueData->leagueID >= league.highestLeagueReached &&
           !Game::instance->leagueManager->IsInSuperStarLeague();
}

void MidandPostSeasonScreen::ShowPackTier() {
    constexpr int32_t tierText = 10001527;
    bool isShown = mIsTransferPick && ShouldShowPackTierUnlock();
    GameUtility::SetActive(packTierUnlockContainer, isShown);
    Databases& databases = Databases::Get();
    const auto* basic =
        databases.footballerPackDatabase->GetFootballerPack(NameOf(FootballerPackType::Basic));
    if (!isShown || !basic) return;
    // The tier comes from the basic pack's drop table and the highest league reached, not the
    // current one. The premium pack only adds its picture.
    int32_t tier = databases.footballerPackDropRateDatabase->GetFootballerPackTier(
        basic->dropTable, Game::instance->leagueManager->GetLeagueData()->highestLeagueReached);
    GameUtility::SetTextOptional(packTierLabel,
                                 Localisation::Localise(tierText, {.stringValue1 = std::to_string(tier)}));
    auto show = [](const Ref<Image>& image, FootballerPackType type) {
        if (image) image->SetPicture(GameUtility::GetFootballerPackSprite(NameOf(type)));
    };
    show(basicPackImage, FootballerPackType::Basic);
    show(premiumPackImage, FootballerPackType::Premium);
}

void MidandPostSeasonScreen::SetState(InternalState inState) {
    // Exit has no container of its own: it leaves the screen. For the other states the number of
    // the state selects the container, so stateContainers must keep the order of InternalState.
    if (inState == InternalState::Exit)
        return UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
    GameUtility::SetActive(stateContainers, true, Number(inState));
}

void MidandPostSeasonScreen::ShowSquadSize() {
    GameUtility::SetTextOptional(
        squadSizeLabel,
        Localisation::Localise(squadSizeText, {.intValue1 = Squad().GetSquadSize(),
                                               .intValue2 = DesignData::Instance().maximumSquadCount}));
}

void MidandPostSeasonScreen::OnPlayersSelected(const SetupMidSeasonFootballersResult& inResult) {
    // Counts the candidates, and Show drops those for which the screen has no entry.
    size_t entry = 0;
    if (mIsTransferPick)
        for (const EndSeasonTransferFootballerData& offer : inResult.transferFootballerIDs)
            Show(entry++, std::make_shared<Footballer>(offer.footballerID, offer.seed), 0,
                 [this, offer] { OfferTransfer(offer.footballerID, offer.seed); });
    else
        for (int32_t id : inResult.trainingFootballerIDs)
            if (FootballerPtr footballer = Squad().GetFootballer(id)) {
                // A footballer who is no longer in the squad is skipped and takes up no entry, so
                // no gap is left.
                int32_t cards = GetCardCount(*footballer);
                Show(entry++, footballer, cards, [this, id, cards] { PickTraining(id, cards); });
            }
    // The begin button appears only now, so the user cannot reach the selection before it is
    // filled.
    if (entry > 0) return GameUtility::SetActive(beginButton, true);
    // Without anybody to pick the review is over.
    if (mIsTransferPick)
        PickTransfer(nobody, nobody);
    else
        PickTraining(nobody, 0);
}

void MidandPostSeasonScreen::Show(size_t inEntry, const FootballerPtr& inFootballer, int32_t inCardAmount,
                                  std::function<void()> inPick) {
    if (inEntry >= selectionEntries.size() || !selectionEntries[inEntry]) return;
    selectionEntries[inEntry]->Setup(inFootballer, inCardAmount, std::move(inPick));
    GameUtility::SetActive(selectionEntries[inEntry], true);
}

// If the squad is full, the user first has to make room in the offer's dialog.
void MidandPostSeasonScreen::OfferTransfer(int32_t inFootballerID, int32_t inSeed) {
    // With room in the squad the pick is applied at once, without a dialog.
    if (!Squad().IsSquadFull()) return PickTransfer(inFootballerID, inSeed);
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIPurchaseFootballerPackDialogBox>();
    // The first callback runs when somebody is released and updates the squad size behind the
    // dialog. The second one closes the dialog and makes the pick. Dialog and screen are checked
    // separately, as either may be gone without the other.
    dialog->ShowFootballer({.footballer = std::make_shared<Footballer>(inFootballerID, inSeed),
                            .onReleased =
                                [self = Ref(*this)] {
                                    if (self) self->ShowSquadSize();
                                }},
                           [self = Ref(*this), dialog = Ref(*dialog), inFootballerID, inSeed] {
                               if (dialog) dialog->Hide();
                               if (self) self->PickTransfer(inFootballerID, inSeed);
                           });
}

void MidandPostSeasonScreen::PickTransfer(int32_t inFootballerID, int32_t inSeed) {
    // Built from the same ID and seed as the offer, so that the one revealed is the one the user
    // has seen. The callback keeps him until the answer comes.
    FootballerPtr footballer =
        inFootballerID >= 0 ? std::make_shared<Footballer>(inFootballerID, inSeed) : nullptr;
    Squad().ApplyTransferPick(inFootballerID, inSeed, IsMidSeason(), [self = Ref(*this), footballer] {
        // This and the new status do not depend on `self`: they have to be done even if the screen
        // has gone. They also come before OnPickApplied, which may leave the screen.
        if (States().GetState() == GameState::State::EndSeasonState)
            States().GetState<EndSeasonState>()->SaveTransferWindowFinished();
        // He is marked as new only if the squad really has him after the pick.
        if (footballer && Squad().HasFootballer(footballer->databaseId))
            Squad().AddNewFootballerStatus(footballer->databaseId);
        if (self) self->OnPickApplied(footballer);
    });
}

void MidandPostSeasonScreen::PickTraining(int32_t inFootballerID, int32_t inCardAmount) {
    // The bar begins with the cards that he has had.
    if (FootballerPtr footballer = Squad().GetFootballer(inFootballerID); footballer && revealedUpgrade)
        revealedUpgrade->Setup(footballer, false);
    // Sent for nobody too, since only the answer leads on to OnPickApplied and out of the screen.
    // The footballer is fetched again there, so that he is shown as he is after the pick.
    Squad().ApplyTrainingPick(
        inFootballerID, inCardAmount, IsMidSeason(), [self = Ref(*this), inFootballerID] {
            if (self)
                self->OnPickApplied(inFootballerID >= 0 ? Squad().GetFootballer(inFootballerID) : nullptr);
        });
}

void MidandPostSeasonScreen::OnPickApplied(const FootballerPtr& inFootballer) {
    // With nobody picked there is nothing to reveal.
    if (!inFootballer) return SetState(InternalState::Exit);
    revealedPlayer->Setup(inFootballer);
    SetState(InternalState::Reveal);
    // The bar was set before the request in PickTraining and now runs from there to the current
    // count. A transfer has no cards to animate.
    if (!mIsTransferPick && revealedUpgrade && inFootballer->GetUserData())
        revealedUpgrade->AnimateUpgradeBar(inFootballer->GetUserData()->dupls, nullptr, 0.5f, 0);
}

void MidandPostSeasonScreen::Leave() { SetState(InternalState::Exit); }
