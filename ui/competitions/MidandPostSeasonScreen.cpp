#include "ui/competitions/MidandPostSeasonScreen.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/Game.h"
#include "app/GameStateManager.h"
#include "app/UISetters.h"
#include "backend/contract/SquadFunctions.h"
#include "club/Footballer.h"
#include "club/Team.h"
#include "competitions/EndSeasonState.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "platform/ui/Methods.h"
#include "ui/club/UIPlayerData.h"

COMPONENT_TYPE(UIMidAndPostSeasonSelectionEntry)
COMPONENT_TYPE(MidandPostSeasonScreen)
COMPONENT_METHOD(MidandPostSeasonScreen, Leave)

using namespace PlayFabInterfaces;
using FootballerPtr = SquadManager::FootballerPtr;

namespace {

constexpr int32_t cardsText = 10012075, nobody = -1;

SquadManager& Squad() { return BaseGameManager::GetTeam().squadManager; }
GameStateManager& States() { return *Game::instance->gameStateManager; }
bool IsMidSeason() { return States().GetState() == GameState::State::FrontendState; }

int32_t GetCardCount(const Footballer& inFootballer) {
    const auto& counts = DesignData::Instance().midSeasonTrainingEntries;
    auto count = std::ranges::find(counts, inFootballer.GetData().rarity, &MidSeasonTrainingEntry::rarity);
    return count != counts.end() ? count->cardCount : 0;
}

}

void UIMidAndPostSeasonSelectionEntry::Created() {
    selectionButton->onClick.ListenAlways([this] {
        if (mOnPicked) mOnPicked();
    });
}

void UIMidAndPostSeasonSelectionEntry::Setup(const FootballerPtr& inFootballer, int32_t inCardAmount,
                                             OnPicked inOnPicked) {
    mOnPicked = std::move(inOnPicked);
    uiPlayerData->Setup(inFootballer);
    GameUtility::SetActive(amountOfCards, inCardAmount > 0);
    StringVariableParser::intValue1 = inCardAmount;
    GameUtility::SetTextOptional(amountOfCards, Localisation::Localise(cardsText));
}

void MidandPostSeasonScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(discardAllButton, [this] { PickTransfer(nobody, nobody); });
    GameUtility::AddOnClickListener(beginButton, [this] { SetState(InternalState::TransferOrTraining); });
}

void MidandPostSeasonScreen::OnEnter() {
    UIScreen::OnEnter();
    mIsTransferPick = Game::instance->leagueManager->GetLeagueData()->isSeasonEndReviewPending;
    GameUtility::SetActive(transferContainers, mIsTransferPick);
    GameUtility::SetActive(trainingContainers, !mIsTransferPick);
    GameUtility::SetActive(selectionEntries, false);
    GameUtility::SetActive(beginButton, false);
    SetState(InternalState::Enter);
    Squad().SetupMidSeasonFootballers(mIsTransferPick, [self = Ref(*this)](const auto& result) {
        if (self) self->OnPlayersSelected(result);
    });
}

void MidandPostSeasonScreen::SetState(InternalState inState) {
    mState = inState;
    if (inState == InternalState::Exit) return UIManager::instance->ChangeScreen(UIManager::Screen::HomeScreen, true);
    GameUtility::SetActive(stateContainers, true, Number(inState));
}

void MidandPostSeasonScreen::OnPlayersSelected(const SetupMidSeasonFootballersResult& inResult) {
    size_t entry = 0;
    if (mIsTransferPick)
        for (const EndSeasonTransferFootballerData& offer : inResult.transferFootballerIDs)
            Show(entry++, std::make_shared<Footballer>(offer.footballerID, offer.seed), 0,
                 [this, offer] { PickTransfer(offer.footballerID, offer.seed); });
    else
        for (int32_t id : inResult.trainingFootballerIDs)
            if (FootballerPtr footballer = Squad().GetFootballer(id)) {
                int32_t cards = GetCardCount(*footballer);
                Show(entry++, footballer, cards, [this, id, cards] { PickTraining(id, cards); });
            }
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

void MidandPostSeasonScreen::PickTransfer(int32_t inFootballerID, int32_t inSeed) {
    FootballerPtr footballer = inFootballerID >= 0 ? std::make_shared<Footballer>(inFootballerID, inSeed) : nullptr;
    Squad().ApplyTransferPick(inFootballerID, inSeed, IsMidSeason(), [self = Ref(*this), footballer] {
        if (States().GetState() == GameState::State::EndSeasonState)
            States().GetState<EndSeasonState>()->SaveTransferWindowFinished();
        if (self) self->OnPickApplied(footballer);
    });
}

void MidandPostSeasonScreen::PickTraining(int32_t inFootballerID, int32_t inCardAmount) {
    Squad().ApplyTrainingPick(inFootballerID, inCardAmount, IsMidSeason(), [self = Ref(*this), inFootballerID] {
        if (self) self->OnPickApplied(inFootballerID >= 0 ? Squad().GetFootballer(inFootballerID) : nullptr);
    });
}

void MidandPostSeasonScreen::OnPickApplied(const FootballerPtr& inFootballer) {
    if (!inFootballer) return SetState(InternalState::Exit);
    revealedPlayer->Setup(inFootballer);
    SetState(InternalState::Reveal);
}

void MidandPostSeasonScreen::Leave() { SetState(InternalState::Exit); }
