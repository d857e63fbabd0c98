/*
 * Leads the user through the half-time break as a state machine. OnEnterHalftime fills the summary
 * and starts in Regular; OnReadyButton goes on through SquadPanel and HalfTimeAction to
 * HalfTimeReveal, and OnBackButton goes back one step before the reveal. SetState switches the
 * containers, the bar and the panels, and entering HalfTimeReveal gives the talk as an order to
 * the match. OnUpdate ends the choice of a talk when the time is up, and later shows the other
 * manager's pick with a countdown.
 */
#include "ui/match/UIMatchScreenHalftimeWidget.h"

#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchStatistics.h"
#include "match/session/MatchTexts.h"
#include "match/session/ShownForm.h"
#include "match/session/TacticsDatabases.h"
#include "match/session/TeamIssuesHelper.h"
#include "platform/base/Log.h"
#include "platform/base/RandomUtility.h"
#include "platform/ui/Methods.h"
#include "platform/ui/Rectangle.h"
#include "stadium/world/GraphicsQualityManager.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIHalfTimeOptionEntry.h"
#include "ui/match/UIMatchOverviewWidget.h"
#include "ui/match/UIMatchScreenNavigationWidget.h"
#include "ui/match/UIMatchScreenSquadWidget.h"
#include "ui/match/UIMatchScreenTopBarWidget.h"
#include "ui/match/UITeamTalkSelectionEntry.h"
#include "ui/shell/tutorial/TutorialStep.h"

COMPONENT_TYPE(UIMatchScreenHalftimeWidget)
COMPONENT_METHOD(UIMatchScreenHalftimeWidget, OnEditTacticButton)

using GameUtility::SetActive;
using Panel = MatchScreen::Panel;

namespace {

constexpr int32_t continueText = 10001196, confirmText = 10001333, talkGivenText = 10001507,
                  waitingText = 10001582, secondHalfText = 10001508, liftsText = 10008011;

MatchScreen& Screen() { return *UIManager::instance->GetScreen<MatchScreen>(); }
UIMatchScreenNavigationWidget& Bar() { return *Screen().navigationWidget; }
const std::vector<HalfTimeTacticEntry>& Talks() { return Databases::Get().halfTimeTacticsDatabase->data; }

}

void UIMatchScreenHalftimeWidget::OnEnter() {
    MatchManager& match = CurrentMatch::Get();
    // This is set directly instead of through SetState, so neither the bar nor a panel is touched.
    // In None, OnUpdate and both button handlers do nothing.
    mState = State::None;
    Team& team = match.GetPlayerTeam();
    GameUtility::ForEach(playerTeam, [&](UITeamData& data) { data.Setup(team); });
    if (Team* opponent = match.GetOpponent(team))
        GameUtility::ForEach(opponentTeam, [&](UITeamData& data) { data.Setup(*opponent); });
}

void UIMatchScreenHalftimeWidget::OnEnterHalftime() {
    SetState(State::Regular);
    overviewWidget->Setup(false);
    if (auto entry = CurrentMatch::Get().GetCurrentMatchHistoryData(); entry && scoreLabel.size() == 2) {
        scoreLabel[0]->SetText(std::to_string(entry->homeScore));
        scoreLabel[1]->SetText(std::to_string(entry->awayScore));
    }
    ShowRemarks();
    SetupTalks();
    SetupTeamTalkUI();
    // The match was interrupted after the user's talk.
    if (auto given = FindPick(true)) {
        // This has to come after SetupTalks, which resets the choice to the first talk. GiveTalk
        // then finds the existing order and does not add a second one.
        mSelectedHalftimeOption = given->id;
        SetState(State::HalfTimeReveal);
    }
}

// Footballers whom the user may want to praise, or to take off.
void UIMatchScreenHalftimeWidget::ShowRemarks() {
    MatchManager& match = CurrentMatch::Get();
    FramePtr frame = match.GetCurrentFrame();
    if (!frame || remarkFootballers.size() < 2 || remarkLabels.size() < 2) return;
    Team& team = match.GetPlayerTeam();
    std::vector<const PlayerData*> playing;
    for (const FootballerController& footballer :
         frame->footballers.at(static_cast<size_t>(match.GetTeamID(team))))
        if (!footballer.playerData.IsOutOfTheMatch()) playing.push_back(&footballer.playerData);
    // Tuples are compared from the left, so the later figures only break ties: of two footballers
    // with the same shown form, one with 1 goal beats one with none, whatever their assists. If
    // everything is equal, the first in the list is taken.
    auto best = *std::ranges::max_element(playing, {}, [&](const PlayerData* data) {
        float form = ShownForm::GetForm(match, *team.GetFootballer(data->footballerDatabaseID), *data);
        return std::tuple(form, data->goalsScored, data->assists, data->shotsOnTarget, data->form);
    });
    // The weakest is found by GetWorth and not by the shown form, so the two remarks do not use
    // the same scale.
    auto worst = *std::ranges::min_element(
        playing, {}, [&](const PlayerData* data) { return TeamIssuesHelper::GetWorth(match, team, *data); });
    // The weakest one is only mentioned if his form is low and he hasn't scored.
    SetActive(remarkFootballers[1]->GetObject().Parent(),
              worst->goalsScored == 0 && TeamIssuesHelper::IsInLowForm(match, team, *worst));
    // Place 0 is the best and place 1 the weakest. The second card is filled even if its parent
    // was hidden above.
    for (auto [place, data] : {std::pair<size_t, const PlayerData*>(0, best), {1, worst}}) {
        remarkFootballers[place]->Setup(team.GetFootballer(data->footballerDatabaseID));
        // Shots on target are those that went in or were saved, as in the figures above.
        FootballerHandle handle{static_cast<int8_t>(match.GetTeamID(team)), data->footballerDatabaseID};
        // The cast narrows the count to 8 bits, which holds up to 255 events per footballer.
        auto count = [&](MatchEvent event) {
            return static_cast<uint8_t>(match.GetStatistics().GetCount(handle, event));
        };
        // The frame is only read, so the two shot figures are replaced in a copy, and the
        // description takes all other figures from the frame as they are.
        PlayerData counted = *data;
        counted.shots = count(MatchEvent::Shot);
        counted.shotsOnTarget = count(MatchEvent::ShotOnTarget);
        GameUtility::SetTextOptional(remarkLabels[place],
                                     MatchTexts::GetHalfTimeDescription(counted, place == 0));
    }
}

// The first talk counts if the user picks none, although none is selected at first.
void UIMatchScreenHalftimeWidget::SetupTalks() {
    // Entries are hidden and then reused, so entering another break does not pile up new ones.
    teamTalkGrid->HideAllEntries();
    for (const HalfTimeTacticEntry& talk : Talks()) {
        auto& entry = *teamTalkGrid->GetOrCreateNextItem<UITeamTalkSelectionEntry>();
        entry.Setup(talk, [this](int32_t id) { OnHalfTimeTacticSelected(id); });
        entry.toggleEntry->SetValueSilently(false);
    }
    // With no toggle on, this id is what GiveTalk orders when the time runs out. The database must
    // hold at least one talk.
    mSelectedHalftimeOption = Talks().front().id;
}

void UIMatchScreenHalftimeWidget::SetState(State inState) {
    Log::Info("HalfTime widget SetState: " + NameOf(inState));
    // The state is stored before anything else happens, so whatever is called from here on already
    // sees the new one.
    mState = inState;
    // The containers follow the numbers of the enum and not the order in which the user meets
    // them: HalfTimeAction is 0, Regular 1, HalfTimeReveal 2 and SquadPanel 3.
    SetActive(stateContainers, true, Number(inState));
    Screen().topBarWidget->GetObject().SetActive(inState == State::HalfTimeAction ||
                                                 inState == State::SquadPanel);
    Screen().topBarWidget->OnPanelChange(Panel::HalfTime); // it forgets its look while it is hidden
    switch (inState) {
    case State::Regular:
        stadiumArea->GetObject().SetActive(GraphicsQualityManager::use3DPlayers);
        SetActive(noStadiumContainer, !GraphicsQualityManager::use3DPlayers);
        Bar().EnableBackButton(false);
        Bar().SetSquadButtonActive(false);
        Bar().SetContinueButtonInteractive(true);
        Bar().SetContinueButtonLabel(Localisation::Localise(continueText));
        break;
    case State::SquadPanel:
        Screen().SetPanel(Panel::Squad);
        break;
    case State::HalfTimeAction:
        // The panel changes before the bar is set up, so the settings below have the last word.
        LeaveSquadPanel();
        Bar().EnableBackButton(true);
        Bar().SetSquadButtonActive(false);
        Bar().SetContinueButtonLabel(Localisation::Localise(confirmText));
        // Confirming stays locked until a toggle is on. A user who comes back from the squad with
        // a talk already picked can confirm at once.
        Bar().SetContinueButtonInteractive(HasPicked());
        SetupTeamTalkUI();
        // New users come here long before the other explanations.
        Game::instance->tutorialManager->TryShowTutorialBranch(TutorialManager::teamTalkBranch);
        break;
    case State::HalfTimeReveal:
        // The squad changes are handed over before GiveTalk reports that the user is ready,
        // because the second half may begin after that.
        LeaveSquadPanel();
        EndExplanation();
        GiveTalk();
        break;
    case State::None:
        break;
    }
}

// If the time was up, the changes made so far count, as they do during play.
void UIMatchScreenHalftimeWidget::LeaveSquadPanel() {
    // Coming straight from the summary through OnEditTacticButton, the squad panel is not active
    // and there is nothing to hand over.
    if (Screen().ActivePanel() != Panel::Squad) return;
    Screen().squadWidget->HandOver();
    Screen().SetPanel(Panel::HalfTime);
}

// If the break is limited, the second half may begin before the user has read about the talks.
void UIMatchScreenHalftimeWidget::EndExplanation() {
    const TutorialManager& tutorial = *Game::instance->tutorialManager;
    if (!tutorial.IsAnyTutorialShowing()) return;
    if (TutorialStep* step = tutorial.GetTutorialByID(tutorial.GetCurrentStepID()))
        step->OnTutorialComplete();
}

void UIMatchScreenHalftimeWidget::GiveTalk() {
    // The order itself is the record that a talk was given. After an interruption it is already
    // there, so only the display and the ready report are repeated.
    if (!FindPick(true)) {
        auto order = std::make_shared<HalfTimeTacticOrder>();
        order->id = mSelectedHalftimeOption;
        order->teamID = CurrentMatch::Get().GetTeamID(CurrentMatch::Get().GetPlayerTeam());
        CurrentMatch::Get().AddOrder(order);
    }
    Bar().SetContinueButtonInteractive(false);
    Bar().SetContinueButtonLabel(Localisation::Localise(waitingText));
    Bar().EnableBackButton(false);
    Bar().SetSquadButtonActive(false);
    GameUtility::ForEach(playerPickEntry,
                         [&](UIHalfTimeOptionEntry& entry) { entry.Setup(mSelectedHalftimeOption); });
    SetActive(noPickContainer, true);
    SetActive(opponentPickEntry, false);
    // OnUpdate sets this flag when it reveals the other manager's pick, so it has to be cleared
    // for each reveal.
    mHasShownPicks = false;
    ReportReady();
}

// A bot that passes for a person takes its time, too.
void UIMatchScreenHalftimeWidget::ReportReady() {
    MatchManager& match = CurrentMatch::Get();
    // When the time has run out, the state is already HalfTimeOver and there is nothing left to
    // report.
    if (match.GetMatchState() != MatchManager::MatchState::HalfTime) return;
    if (!match.IsPlayingBotInEvent()) return match.ReadyToStartSecondHalf();
    constexpr float shortest = 3, longest = 8;
    // The wait never outlasts the time that is left. With 20 seconds left, latest is 8 and the
    // wait is between 3 and 8; with 5 it is between 3 and 5; with 2 it is exactly 2, and a
    // negative timer gives 0.
    float latest = std::clamp(match.GetStateChangeTimer(), 0.0f, longest);
    float seconds = latest > shortest ? RandomUtility::GetRandomRange(shortest, latest) : latest;
    // The seconds are passed as a parameter and not captured: a coroutine keeps copies of its
    // parameters, but the lambda object and its captures are gone once this statement ends.
    match.StartRoutine([](float inSeconds) -> Routine {
        co_await Seconds(inSeconds);
        // The match is fetched and its state tested again, since the break may have ended during
        // the wait. The call for the server follows in either case.
        MatchManager& match = CurrentMatch::Get();
        if (match.GetMatchState() == MatchManager::MatchState::HalfTime) match.ReadyToStartSecondHalf();
        match.ReadyToStartSecondHalfFromServer();
    }(seconds));
}

// Buttons

void UIMatchScreenHalftimeWidget::OnReadyButton() {
    // In HalfTimeReveal no branch applies, so pressing again does not give the talk twice.
    if (mState == State::Regular)
        SetState(State::SquadPanel);
    else if (mState == State::SquadPanel)
        SetState(State::HalfTimeAction);
    else if (mState == State::HalfTimeAction) {
        Bar().SetContinueButtonInteractive(false);
        Bar().SetContinueButtonLabel(Localisation::Localise(talkGivenText));
        SetState(State::HalfTimeReveal);
    }
}

void UIMatchScreenHalftimeWidget::OnBackButton() {
    if (mState == State::SquadPanel)
        SetState(State::Regular);
    else if (mState == State::HalfTimeAction)
        SetState(State::SquadPanel);
}

// Talks

void UIMatchScreenHalftimeWidget::OnHalfTimeTacticSelected(int32_t inID) {
    // HasPicked looks at the toggles and not at this id, so the entry's toggle must already be on
    // when this is called, or the talk is shown as not picked.
    mSelectedHalftimeOption = inID;
    Bar().SetContinueButtonInteractive(true);
    SetupTeamTalkUI();
}

bool UIMatchScreenHalftimeWidget::HasPicked() const {
    // The id cannot answer this because SetupTalks presets it to the first talk. Entry i is read
    // for each talk, so SetupTalks must have run before.
    for (int32_t i = 0; i < std::ssize(Talks()); i++)
        if (teamTalkGrid->Get<UITeamTalkSelectionEntry>(i)->toggleEntry->Value()) return true;
    return false;
}

void UIMatchScreenHalftimeWidget::SetupTeamTalkUI() {
    bool hasPicked = HasPicked();
    SetActive(noSekectionContainer, !hasPicked);
    SetActive(activeSekectionContainer, hasPicked);
    // Without a pick this is the preset first talk, which is why the containers and the grid
    // depend on hasPicked as well.
    const HalfTimeTacticEntry& talk =
        Databases::Get().halfTimeTacticsDatabase->GetData(mSelectedHalftimeOption);
    // A talk without position effects lifts nobody in particular, so a note takes the place of the
    // cards.
    SetActive(noPlayerBoostContainer, hasPicked && talk.positionEffects.empty());
    GameUtility::SetTextOptional(activeSekectionLabel, Localisation::Localise(talk.nameID));
    if (!playerImpactGrid) return;
    playerImpactGrid->HideAllEntries();
    playerImpactGrid->GetObject().SetActive(hasPicked);
    FramePtr frame = CurrentMatch::Get().GetCurrentFrame();
    if (!hasPicked || !frame) return;
    auto lifted = Screen().squadWidget->GetFootballerIDsOfPositionType(*frame, talk.positionEffects);
    // Each lifted footballer gets a card, and the label gets their number: three footballers give
    // three cards and the value 3, none gives an empty text.
    for (const auto& footballer : lifted) {
        auto& card = *playerImpactGrid->GetOrCreateNextItem<UIPlayerData>();
        card.Setup(footballer);
        card.GetObject().SetActive(true);
    }
    GameUtility::SetTextOptional(
        activeSekectionCount,
        lifted.empty()
            ? ""
            : Localisation::Localise(liftsText, {.intValue1 = static_cast<int32_t>(lifted.size())}));
}

std::shared_ptr<HalfTimeTacticOrder> UIMatchScreenHalftimeWidget::FindPick(bool inIsOwn) {
    MatchManager& match = CurrentMatch::Get();
    int own = match.GetTeamID(match.GetPlayerTeam());
    // The two comparisons select the side: if the user's team is 1, an order of team 0 fits
    // inIsOwn false and an order of team 1 fits true. Orders marked as first-half picks are passed
    // over, and the first that fits is returned.
    for (const auto& order : match.GetStrategyOrderController()->GetAllOrders<HalfTimeTacticOrder>())
        if ((order->teamID == own) == inIsOwn && !order->isFirstHalfPick) return order;
    return nullptr;
}

void UIMatchScreenHalftimeWidget::OnUpdate() {
    using MatchState = MatchManager::MatchState;
    const MatchManager& match = CurrentMatch::Get();
    // The user's time is up, so the talk chosen last is given, or the preset first one if none was
    // picked.
    if (mState == State::HalfTimeAction && match.GetMatchState() == MatchState::HalfTimeOver &&
        match.GetStateChangeTimer() <= 0)
        return SetState(State::HalfTimeReveal);
    if (mState != State::HalfTimeReveal || match.GetMatchState() != MatchState::SecondHalfReveal) return;
    // The exchange lets this block run once per reveal, while the countdown below is renewed on
    // each update.
    if (!std::exchange(mHasShownPicks, true)) {
        auto order = FindPick(false);
        // If the other manager gave no talk, 0 is passed on as the pick.
        int32_t pick = order ? order->id : 0;
        GameUtility::ForEach(opponentPickEntry, [&](UIHalfTimeOptionEntry& entry) { entry.Setup(pick); });
        SetActive(opponentPickEntry, true);
        SetActive(noPickContainer, false);
    }
    // Rounding up shows 3 while 2.3 seconds are left, and 0 only once the time is over.
    Bar().SetContinueButtonLabel(Localisation::Localise(
        secondHalfText, {.intValue1 = static_cast<int32_t>(std::ceil(match.GetStateChangeTimer()))}));
}
