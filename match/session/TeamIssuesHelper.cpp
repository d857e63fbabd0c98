#include "match/session/TeamIssuesHelper.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/HighlightFrameData.h"
#include "match/simulation/SimulationManager.h"

namespace {

using Area = TeamIssue::Area;
using Category = TeamIssue::Category;

constexpr int noRemedy = -1;

struct Kind {
    Category category;
    Area area;
    const char* description;
    int mentality = noRemedy; // that the coach proposes
    const char* solution = "";
};
constexpr Kind kinds[] = {
    {Category::LowForm, Area::Form, "{}'s form is really low. ({:.1f})"},
    {Category::LowStamina, Area::Stamina, "{}'s stamina is really low. ({:.0f} %)"},
    {Category::OpponentChancesHigh, Area::Defence, "The opposition are creating lots of chances!", 4,
     "Park the Bus"},
    {Category::LowChances, Area::Midfield, "Our team is not creating many chances!", 0, "All Out Attack"},
    {Category::WeakMidfield, Area::Midfield, "We’re looking weak in midfield!"},
    {Category::WeakWideArea, Area::Defence, "We’re looking weak in wide areas!"},
    {Category::WeakToLongBalls, Area::Defence, "We’re looking weak to long balls!"},
    {Category::LowShotConversion, Area::Attack, "Our shot conversion is terrible!"},
};

const Kind& GetKind(Category inCategory) {
    for (const Kind& kind : kinds)
        if (kind.category == inCategory) return kind;
    throw std::out_of_range("The coach knows nothing of " + NameOf(inCategory));
}

}

Area TeamIssue::GetArea() const { return GetKind(category).area; }

std::string TeamIssue::GetDescription(const Team& inTeam) const {
    const char* description = GetKind(category).description;
    if (!IsAboutFootballer()) return description;
    return fmt::format(fmt::runtime(description), inTeam.GetFootballer(footballerID)->GetFullName(),
                       category == Category::LowForm ? formValue : staminaValue * 100);
}

std::string TeamIssue::GetSolutionHeader() const {
    if (IsAboutFootballer()) return "Substitute";
    return GetKind(category).mentality == noRemedy ? "" : "Mentality";
}

std::string TeamIssue::GetSolutionCurrentStateDescription(const MatchManager& inMatch) const {
    const Team& team = inMatch.GetPlayerTeam();
    if (IsAboutFootballer()) return "Out: " + team.GetFootballer(footballerID)->GetLastName();
    if (GetKind(category).mentality == noRemedy) return "";
    auto teamData = inMatch.GetLatestTeamData(team);
    const Mentality* mentality =
        teamData ? Databases::Get().mentalitiesDatabase->GetData(teamData->GetMentalityID()) : nullptr;
    return mentality ? mentality->name : "";
}

std::string TeamIssue::GetSolutionDescription(const Team& inTeam) const {
    if (IsAboutFootballer()) return "In: " + inTeam.GetFootballer(targetSubID)->GetLastName();
    return GetKind(category).solution;
}

std::string TeamIssue::GetButtonActionDescription() const { return IsAboutFootballer() ? "Sub" : "Change"; }

void TeamIssue::OnClick(MatchManager& ioMatch) const {
    Team& team = ioMatch.GetPlayerTeam();
    if (IsAboutFootballer()) {
        if (!team.squadManager.HasSubsRemaining()) return;
        auto order = std::make_shared<SubstitutionOrder>();
        order->teamID = ioMatch.GetTeamID(team);
        order->targetDatabaseID = footballerID;
        order->newDatabaseID = targetSubID;
        ioMatch.AddOrder(std::move(order));
        team.squadManager.RemoveMatchSub(targetSubID);
    } else if (int mentality = GetKind(category).mentality; mentality != noRemedy) {
        auto order = std::make_shared<TacticsChangeOrder>();
        order->teamID = ioMatch.GetTeamID(team);
        order->id = mentality;
        ioMatch.AddOrder(std::move(order));
    }
}

namespace {

constexpr MatchEventSet shots = {MatchEvent::Shot, MatchEvent::ShotOnTarget};
constexpr MatchEventSet chances = {MatchEvent::Shot, MatchEvent::ShotOnTarget, MatchEvent::Assist};
constexpr MatchEventSet groundPasses = {MatchEvent::Pass, MatchEvent::Cross, MatchEvent::ThroughtPass};

// The footballer in the worst form, if it is low and there is somebody better on the bench.
void AddFormIssue(const HighlightFrameData& inFrame, int inTeamID, const Team& inTeam,
                  std::vector<TeamIssue>& outIssues) {
    if (!inTeam.squadManager.HasSubsRemaining()) return;
    const PlayerData* lowest = nullptr;
    for (const FootballerController& footballer : inFrame.footballers[inTeamID])
        if (!footballer.playerData.IsOutOfTheMatch() &&
            (!lowest || footballer.playerData.form < lowest->form))
            lowest = &footballer.playerData;
    if (!lowest || lowest->form >= Fix(TeamIssuesHelper::formWarningLevel)) return;
    std::vector<int32_t> substitutes;
    for (const auto& substitute : inTeam.squadManager.GetMatchSubFootballers())
        substitutes.push_back(substitute->databaseId);
    int substitute = inFrame.GetSuggestedSub(inTeamID, lowest->footballerDatabaseID, substitutes);
    if (substitute < 0) return;
    outIssues.push_back(
        {Category::LowForm, lowest->footballerDatabaseID, lowest->form.ToFloat(), substitute});
}

// The passes before the opponent's chances.
struct BuildUp {
    int central = 0, wide = 0, longBalls = 0;
};

BuildUp GetBuildUp(const SharedList<SimulationData>& inEvents, int inFirst, int inEnd, int inOpponent) {
    auto isInMiddle = [](Fix inPlace) { return inPlace > 0.3 && inPlace < 0.7; };
    BuildUp buildUp;
    for (int i = inFirst; i < std::min(inEnd, inEvents.Size() - 1); i++) {
        const SimulationData& event = inEvents[i];
        if (event.team != inOpponent || !chances.Contains(inEvents[i + 1].matchEvent)) continue;
        if (event.matchEvent == MatchEvent::LongBall) buildUp.longBalls++;
        if (groundPasses.Contains(event.matchEvent) && isInMiddle(event.ballPosition.x))
            (isInMiddle(event.ballPosition.z) ? buildUp.central : buildUp.wide)++;
    }
    return buildUp;
}

}

std::vector<TeamIssue> TeamIssuesHelper::GetCurrentTeamIssues(const MatchManager& inMatch,
                                                              const Team& inTeam) {
    constexpr int minutes = 30;
    std::vector<TeamIssue> issues;
    FramePtr frame = inMatch.GetCurrentFrame();
    if (!frame) return issues;
    const SimulatedMatch& match = inMatch.GetSimulationManager().GetMatch();
    int team = inMatch.GetTeamID(inTeam), opponent = 1 - team;
    Fix now = frame->timeStamp, start = now - minutes;

    AddFormIssue(*frame, team, inTeam, issues);
    if (match.GetMatchEventCount(opponent, start, now, shots) > 3)
        issues.push_back({Category::OpponentChancesHigh});
    if (match.GetMatchEventCount(team, start, now, shots) <= 1 && now >= minutes)
        issues.push_back({Category::LowChances});
    BuildUp buildUp = GetBuildUp(match.events, match.FindEvent(start), match.FindEvent(now), opponent);
    if (buildUp.central > 3) issues.push_back({Category::WeakMidfield});
    if (buildUp.wide > 3) issues.push_back({Category::WeakWideArea});
    if (buildUp.longBalls >= 2) issues.push_back({Category::WeakToLongBalls});
    return issues;
}
