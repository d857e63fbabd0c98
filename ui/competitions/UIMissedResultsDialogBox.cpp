#include "ui/competitions/UIMissedResultsDialogBox.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/App.h"
#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/UISetters.h"
#include "backend/PlayfabAccountManager.h"
#include "competitions/LeagueManager.h"
#include "ui/club/UITeamData.h"
#include "ui/competitions/CompetitionScreen.h"
#include "ui/competitions/PenaltiesText.h"
#include "ui/competitions/RoundText.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIHomeScreenMatchHistoryEntry.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UIMissedResultsFixtureEntry)
COMPONENT_TYPE(UIMissedResultsDialogBox)

using PlayFabInterfaces::MatchRewardsData;
using PlayFabInterfaces::RevealMatchResultsData;

namespace {

constexpr int32_t groupStageText = 10001340;

const std::string& GetUser() { return App::instance->playfabAccountManager->clientPlayfabID; }

}

// A match

void UIMissedResultsFixtureEntry::Setup(const MatchData& inData, int32_t inMaxRound, bool isGroupStage,
                                        bool showHeader) {
    GetObject().SetActive(true);
    const std::string* clubs[] = {&inData.x, &inData.y};
    for (size_t i = 0; i < 2 && i < teamData.size(); i++) {
        teamData[i]->Setup(*clubs[i], i == 0);
        GameUtility::SetActive(teamData[i], !clubs[i]->empty());
    }
    for (size_t i = 0; i < 2 && i < resultsLabel.size(); i++)
        resultsLabel[i]->SetText(std::to_string(inData.h->GetGoals(i == 0)));
    if (matchResult) matchResult->Setup(inData.GetResult(GetUser()));
    GameUtility::SetActive(roundLabel, showHeader);
    GameUtility::SetTextOptional(roundLabel, isGroupStage ? Localisation::Localise(groupStageText)
                                                          : GetRoundText(inData.r, inMaxRound));
    mPenalties = ShowPenalties(inData, penaltyScore);
}

// The dialog

void UIMissedResultsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    claimRewardsButton->onClick.ListenAlways([this] { OnClaimRewardsButton(); });
}

void UIMissedResultsDialogBox::Show() {
    UIDialogBox::Show();
    mScrollTarget = Competition::Count;
    mRevealData.clear();
    mMatchRewardsData.clear();
    using enum Competition;
    // The first one that is over leads the player on.
    for (Competition cup : {VIPLeague, SuperLeagueCup, EliteLeague, ChampionsCup, SuperCup, Cup})
        ShowCompetition(cup);
}

void UIMissedResultsDialogBox::ShowCompetition(Competition inCompetition) {
    auto index = static_cast<size_t>(inCompetition);
    if (index >= competitionsData.size() || !competitionsData[index]) return;
    auto cup = Game::instance->leagueManager->GetCompetition(inCompetition);
    std::vector<MatchData> results = cup ? cup->GetAllUnseenMatchResults() : std::vector<MatchData>();
    GameUtility::SetActive(competitionsData[index], !results.empty());
    if (results.empty()) return;
    competitionsData[index]->Setup(inCompetition);
    if (mScrollTarget == Competition::Count || cup->IsFinishedForPlayer()) mScrollTarget = inCompetition;
    ShowResults(*cup, results);
    ShowStatus(*cup, results.back());
}

void UIMissedResultsDialogBox::ShowResults(const CompetitionDataBase& inCup,
                                           const std::vector<MatchData>& inResults) {
    constexpr int32_t wholeGroupStage = INT32_MAX;
    const LeagueData* group = inCup.HasGroupStage() ? inCup.GetPlayerGroupStage() : nullptr;
    auto isInGroup = [&](const MatchData& inMatch) { return group && group->Contains(inMatch); };
    GridList& list = *competitionRounds.at(static_cast<size_t>(inCup.GetCompetition()));
    list.HideAllEntries();
    // The next rounds that the user has yet to see.
    int32_t groupRound = 0, knockoutRound = 0;
    for (const MatchData& match : inResults) {
        bool isGroupMatch = isInGroup(match);
        bool isFirst = list.NextIndex() == 0;
        list.GetOrCreateNextItem<UIMissedResultsFixtureEntry>()->Setup(match, inCup.GetMaxRoundNumber(), isGroupMatch,
                                                                       isFirst || !isGroupMatch);
        int32_t& round = isGroupMatch ? groupRound : knockoutRound;
        round = std::max(round, match.r + 1);
    }
    if (knockoutRound > 0) groupRound = wholeGroupStage;

    mRevealData.push_back({.competition = inCup.GetCompetition(),
                           .friendCompetitionIndex = -1,
                           .knockoutRound = knockoutRound,
                           .groupStageRound = groupRound});
    for (const MatchData& match : inResults)
        mMatchRewardsData.push_back(
            {.competition = inCup.GetCompetition(),
             .matchData = PlayFabInterfaces::RequestMatchRewards::Data(match),
             .playfabIds = isInGroup(match) ? group->playfabIDs : inCup.GetUnseenMatchResults().playfabIDs,
             .knockoutRound = knockoutRound,
             .groupStageRound = groupRound});
}

void UIMissedResultsDialogBox::ShowStatus(const CompetitionDataBase& inCup, const MatchData& inLast) {
    using Classification = CompetitionsDatabase::Classification;
    constexpr int32_t championText = 10001355, outInGroupText = 10001356, outText = 10001357;
    constexpr int32_t inGroupText = 10001359, nextText = 10001360;
    auto index = static_cast<size_t>(inCup.GetCompetition());
    if (index >= statusContainers.size() || !statusContainers[index]) return;
    Label& status = *statusContainers[index];
    status.SetColour(Tint(Ink::Text));
    if (inCup.IsFinishedForPlayer()) {
        Classification place = inCup.GetClassification();
        if (place != Classification::Champion) status.SetColour(Tint(Ink::Loss));
        return status.SetText(Localisation::Localise(place == Classification::Champion     ? championText
                                                     : place == Classification::GroupStage ? outInGroupText
                                                                                           : outText));
    }
    const LeagueData* group = inCup.HasGroupStage() ? inCup.GetPlayerGroupStage() : nullptr;
    if (group && group->Contains(inLast)) {
        auto table = group->BuildStandingsData({}, GetUser());
        auto row = std::ranges::find(table, GetUser(), &LeagueStandingsEntry::playfabID);
        return status.SetText(Localisation::Localise(inGroupText) + " " +
                              GameUtility::FormatPosition(static_cast<int32_t>(row - table.begin()) + 1));
    }
    status.SetText(Localisation::Localise(nextText) + " " + GetRoundText(inLast.r + 1, inCup.GetMaxRoundNumber()));
}

// Paid first: what is marked as seen doesn't come back here, so it must not be lost if the second call fails.
void UIMissedResultsDialogBox::OnClaimRewardsButton() {
    Game::instance->leagueManager->RequestMatchRewards(mMatchRewardsData, [self = Ref(*this)](int32_t) {
        if (self) self->RevealResults();
    });
}

void UIMissedResultsDialogBox::RevealResults() {
    Game::instance->leagueManager->RequestRevealRound(mRevealData, [self = Ref(*this)] {
        if (self) self->OnComplete();
    });
}

void UIMissedResultsDialogBox::OnComplete() {
    Hide();
    UIManager& ui = *UIManager::instance;
    const UIScreen* hub = ui.GetScreen<CompetitionScreen>();
    if (hub && ui.CurrentScreen() == hub) return ui.RefreshCurrentScreen(true);
    ui.ChangeScreen<CompetitionScreen>(true, nullptr, [target = mScrollTarget](CompetitionScreen& screen) {
        screen.ScrollToCompetition(target);
    });
}
