/*
 * Fills the coach report for one team at a time. OnEnter finds the two teams of the current match,
 * and SetState picks one and fills the whole screen again through SetupTeam. Formation, talks and
 * substitutions are read from the match's latest team data and its strategy orders, which cover
 * both teams and are filtered by team ID. The line-up has to be shown before the substitutions,
 * because these mark footballers in the entries that the line-up has filled.
 */
#include "ui/match/PostMatchCoachReportScreen.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TeamStatisticsHelper.h"
#include "data/DebugUtility.h"
#include "data/TimeFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UIKitMakerWidget.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UITeamEmblemWidget.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIHalfTimeOptionEntry.h"
#include "ui/match/UIMatchScreenFootballerEntry.h"

COMPONENT_TYPE(UICoachReportSubEntry)
COMPONENT_TYPE(PostMatchCoachReportScreen)

void UICoachReportSubEntry::Setup(const Team& inTeam, const SubstitutionOrder& inSubOrder) {
    GetObject().SetActive(true);
    // Both footballers are looked up by database ID among all of the team's footballers, so inTeam
    // has to be the team that gave the order.
    for (const auto& footballer : inTeam.GetFootballers()) {
        if (footballer->databaseId == inSubOrder.targetDatabaseID) subbedOut->Setup(footballer);
        if (footballer->databaseId == inSubOrder.newDatabaseID) subbedIn->Setup(footballer);
    }
    // One that was ordered too late was never made: it gets the time of the final whistle.
    float time = inSubOrder.GetExecutedTimeStamp();
    if (time == 0)
        time = CurrentMatch::GetSimulated().frames.Last().data->halfTimeStamps.secondHalfEnd.ToFloat();
    timeLabel->SetText(GameUtility::FormatTimeToString(CurrentMatch::GetMinuteForUI(time)));
}

void PostMatchCoachReportScreen::OnStart() {
    UIScreen::OnStart();
    // Wired here and not in OnEnter, where another visit would add the same listeners again.
    leftButton->onClick.ListenAlways([this] { SetState(State::PlayerTeam); });
    rightButton->onClick.ListenAlways([this] { SetState(State::OpponentTeam); });
}

void PostMatchCoachReportScreen::OnEnter() {
    UIScreen::OnEnter();
    const MatchManager& match = CurrentMatch::Get();
    int player = match.GetTeamID(match.GetPlayerTeam());
    mPlayerTeam = match.GetTeams().at(static_cast<size_t>(player));
    // A match has team IDs 0 and 1, so 1 - player is the other side: 1 - 0 = 1 and 1 - 1 = 0.
    mOpponentTeam = match.GetTeams().at(static_cast<size_t>(1 - player));
    SetState(State::PlayerTeam);
}

// Needs the teams that OnEnter has set. The containers and buttons are switched before the team is
// filled in, so the user can still change to the other team if that fails.
void PostMatchCoachReportScreen::SetState(State inState) {
    GameUtility::SetActive(stateContainers, true, Number(inState));
    // The button of the team on show is disabled; only the other one can be pressed.
    leftButton->SetInteractable(inState == State::OpponentTeam);
    rightButton->SetInteractable(inState == State::PlayerTeam);
    try {
        SetupTeam(inState == State::OpponentTeam ? *mOpponentTeam : *mPlayerTeam);
    } catch (const std::exception& exception) {
        // An error ends the filling at the point where it occurred, but the screen stays open with
        // what was set up until then.
        DebugUtility::LogExceptionSilent(exception);
    }
}

void PostMatchCoachReportScreen::SetupTeam(Team& inTeam) {
    GameUtility::SetName(teamName, inTeam.GetName());
    bool isVip = TeamStatisticsHelper::HasVIPPass(&inTeam);
    const auto& looks = inTeam.data->teamCustomisationUserData;
    // Without customisation data neither the emblem nor the kit is set up.
    if (looks) {
        uiTeamEmblemWidget->Setup(*looks, isVip, TeamStatisticsHelper::GetCompetitionsWon(&inTeam));
        if (kitWidget) kitWidget->Setup(looks.get(), inTeam.WearsHomeKit(), isVip);
    }
    UIMatchScreenFootballerEntry::ShowEleven(inTeam, pitchPositionsWidget, footballerRectTransforms,
                                             footballerEntries);
    ShowFormation(inTeam);
    int team = CurrentMatch::Get().GetTeamID(inTeam);
    ShowTalks(team);
    ShowSubstitutions(inTeam, team);
}

// The pitch shows the formation at the start; the name also tells the last one.
void PostMatchCoachReportScreen::ShowFormation(const Team& inTeam) {
    // Without tactics data the last formation counts as the first, and a single name is shown. A
    // change from 4-4-2 to 4-3-3 reads "4-4-2 → 4-3-3".
    auto tactics = CurrentMatch::Get().GetLatestTeamData(inTeam);
    std::string first = inTeam.GetFormation()->name, last = tactics ? tactics->GetFormation().name : first;
    formationName->SetText(first == last ? first : first + " → " + last);
}

void PostMatchCoachReportScreen::ShowTalks(int inTeam) {
    // Starts from "no talk given" in each place; every order found below then swaps one
    // placeholder for its talk.
    GameUtility::SetActive(teamTalk, false);
    GameUtility::SetActive(noTeamTalk, true);
    bool hasTalkedBefore = false;
    for (const auto& order :
         CurrentMatch::Get().GetStrategyOrderController()->GetAllOrders<HalfTimeTacticOrder>()) {
        if (order->teamID != inTeam) continue;
        hasTalkedBefore |= order->isFirstHalfPick;
        // Slot 0 is the talk before the match, slot 1 the one at half time.
        size_t index = order->isFirstHalfPick ? 0 : 1;
        // The two lists are checked separately, as either may have fewer slots than the other.
        if (index < noTeamTalk.size()) GameUtility::SetActive(noTeamTalk[index], false);
        if (index >= teamTalk.size()) continue;
        GameUtility::SetActive(teamTalk[index], true);
        teamTalk[index]->Setup(order->id);
    }
    GameUtility::SetActive(firstHalfTalk, hasTalkedBefore);
}

void PostMatchCoachReportScreen::ShowSubstitutions(const Team& inTeam, int inTeamID) {
    float now = CurrentMatch::Get().GetCurrentTime();
    // Entries are reused when the other team is shown. Hiding them also starts the count again
    // that decides about noSubsContainer below.
    subsGrid->HideAllEntries();
    auto orders = CurrentMatch::Get().GetStrategyOrderController()->GetAllOrders<SubstitutionOrder>();
    // In the order in which they were made; one that never was comes last.
    std::ranges::stable_sort(orders, {}, [](const auto& inOrder) {
        return inOrder->IsExecutedInSim() ? inOrder->GetExecutedTimeStamp()
                                          : std::numeric_limits<float>::max();
    });
    for (const auto& order : orders) {
        // The orders of both teams are in one list. Those that have failed by now are left out.
        if (order->teamID != inTeamID || order->HasFailed(now)) continue;
        subsGrid->GetOrCreateNextItem<UICoachReportSubEntry>()->Setup(inTeam, *order);
        // Marks the footballer who went off in the line-up; a slot may have no footballer.
        for (auto& entry : footballerEntries)
            if (entry->GetFootballer() && entry->GetFootballer()->databaseId == order->targetDatabaseID)
                entry->SetSwapping(true);
    }
    GameUtility::SetActive(noSubsContainer, subsGrid->NextIndex() == 0);
}
