/*
 * Finds what goes wrong for a team from the current frame and the last 30 minutes of simulated
 * events, and turns each finding into texts and an order. GetCurrentTeamIssues builds the list; a
 * TeamIssue then looks up its area, text and remedy by category in one constant table. An issue
 * about a footballer is remedied by a substitution, the others by a change of mentality or not at
 * all. Orders go through the MatchManager, and only after CanHelp has agreed once more.
 */
#include "match/session/TeamIssuesHelper.h"

#include "club/FormationFit.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/session/ShownForm.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Numbers.h"

namespace {

using Area = TeamIssue::Area;
using Category = TeamIssue::Category;

// Negative because 0 is a real mentality: it is the remedy for LowChances.
constexpr int noRemedy = -1;

// A row that leaves out the last value has no mentality to propose. A new category needs a row
// here, or GetKind throws for it.
struct Kind {
    Category category;
    Area area;
    int32_t description;      // a text
    int mentality = noRemedy; // that the coach proposes
};
constexpr Kind kinds[] = {
    {Category::LowForm, Area::Form, 10017560},
    {Category::LowStamina, Area::Stamina, 10017561},
    {Category::OpponentChancesHigh, Area::Defence, 10017562, 4},
    {Category::LowChances, Area::Midfield, 10017563, 0},
    {Category::WeakMidfield, Area::Midfield, 10017564},
    {Category::WeakWideArea, Area::Defence, 10017565},
    {Category::WeakToLongBalls, Area::Defence, 10017566},
    {Category::LowShotConversion, Area::Attack, 10017567},
};

// Throws for a category without a row, such as the Count that a default TeamIssue holds.
const Kind& GetKind(Category inCategory) {
    for (const Kind& kind : kinds)
        if (kind.category == inCategory) return kind;
    throw std::out_of_range("The coach knows nothing of " + NameOf(inCategory));
}

std::string GetMentalityName(int inID) {
    const Mentality* mentality = Databases::Get().mentalitiesDatabase->GetData(inID);
    return mentality ? Localisation::Localise(mentality->nameID) : "";
}

}

Area TeamIssue::GetArea() const { return GetKind(category).area; }

// For an issue about a footballer, footballerID must belong to inTeam, as the result of the lookup
// is used unchecked.
std::string TeamIssue::GetDescription(const Team& inTeam) const {
    int32_t text = GetKind(category).description;
    if (!IsAboutFootballer()) return Localisation::Localise(text);
    std::string value = category == Category::LowStamina
                            ? GameUtility::FormatPercent(staminaValue)
                            : GameUtility::ToLanguage(Numbers::Format(formValue, "0.0"));
    return Localisation::Localise(
        text, {.stringValue1 = inTeam.GetFootballer(footballerID)->GetFullName(), .stringValue2 = value});
}

std::string TeamIssue::GetSolutionHeader() const {
    constexpr int32_t substitutionText = 10017568, mentalityText = 10017569;
    if (IsAboutFootballer()) return Localisation::Localise(substitutionText);
    return GetKind(category).mentality == noRemedy ? "" : Localisation::Localise(mentalityText);
}

// The state before the remedy: who would go off, or the mentality played now.
// GetSolutionDescription gives the other half, who comes on or the mentality proposed.
std::string TeamIssue::GetSolutionCurrentStateDescription(const MatchManager& inMatch) const {
    constexpr int32_t outText = 10017572;
    const Team& team = inMatch.GetPlayerTeam();
    if (IsAboutFootballer())
        return Localisation::Localise(outText,
                                      {.stringValue1 = team.GetFootballer(footballerID)->GetLastName()});
    if (GetKind(category).mentality == noRemedy) return "";
    return GetMentalityName(inMatch.GetMentality(team));
}

std::string TeamIssue::GetSolutionDescription(const Team& inTeam) const {
    constexpr int32_t inText = 10017573;
    if (IsAboutFootballer())
        return Localisation::Localise(inText,
                                      {.stringValue1 = inTeam.GetFootballer(targetSubID)->GetLastName()});
    int mentality = GetKind(category).mentality;
    return mentality == noRemedy ? "" : GetMentalityName(mentality);
}

// Doesn't look at whether there is a remedy; CanHelp tells that.
std::string TeamIssue::GetButtonActionDescription() const {
    constexpr int32_t changeText = 10017570, substituteText = 10017571;
    return Localisation::Localise(IsAboutFootballer() ? substituteText : changeText);
}

bool TeamIssue::CanHelp(const MatchManager& inMatch) const {
    const Team& team = inMatch.GetPlayerTeam();
    const SquadManager& squad = team.squadManager;
    if (IsAboutFootballer())
        return squad.HasSubsRemaining() && !squad.IsInSubstitution(footballerID) &&
               !squad.IsInSubstitution(targetSubID);
    int mentality = GetKind(category).mentality;
    // The checks run in this order so that the timer is only read with a real mentality and an
    // existing frame. A mentality whose time is used up, or which is already played, is no help.
    FramePtr frame = inMatch.GetCurrentFrame();
    return mentality != noRemedy && frame &&
           frame->GetMentalityTimer(mentality, inMatch.GetTeamID(team)).timeRemaining > 0 &&
           inMatch.GetMentality(team) != mentality;
}

void TeamIssue::OnClick(MatchManager& ioMatch) const {
    // The state may have changed since the issue was found, for instance if the footballer is
    // already being substituted.
    if (!CanHelp(ioMatch)) return;
    Team& team = ioMatch.GetPlayerTeam();
    if (IsAboutFootballer()) {
        auto order = std::make_shared<SubstitutionOrder>();
        order->teamID = ioMatch.GetTeamID(team);
        order->targetDatabaseID = footballerID;
        order->newDatabaseID = targetSubID;
        ioMatch.AddOrder(std::move(order));
        // The order only carries the two IDs, so the substitute is taken from the match subs here.
        team.squadManager.RemoveMatchSub(targetSubID);
    } else {
        auto order = std::make_shared<TacticsChangeOrder>();
        order->teamID = ioMatch.GetTeamID(team);
        order->id = GetKind(category).mentality;
        ioMatch.AddOrder(std::move(order));
    }
}

namespace {

constexpr MatchEventSet shots = {MatchEvent::Shot, MatchEvent::ShotOnTarget};
constexpr MatchEventSet chances = {MatchEvent::Shot, MatchEvent::ShotOnTarget, MatchEvent::Assist};
constexpr MatchEventSet groundPasses = {MatchEvent::Pass, MatchEvent::Cross, MatchEvent::ThroughtPass};

// Who should leave first of those in low form whom somebody on the bench can replace.
void AddFormIssue(const MatchManager& inMatch, const HighlightFrameData& inFrame, int inTeamID,
                  const Team& inTeam, std::vector<TeamIssue>& outIssues) {
    // Without substitutions left the remedy would be impossible, so low form isn't reported at
    // all.
    if (!inTeam.squadManager.HasSubsRemaining()) return;
    auto bench = inTeam.squadManager.GetMatchSubFootballers();
    // Of those who fit alike the last one is proposed, so the best comes last.
    std::ranges::stable_sort(bench, {}, [](const auto& substitute) {
        // Ascending: overalls of 82, 70 and 75 become 70, 75, 82.
        return substitute->GetOverallForUI(Footballer::OverallType::Database);
    });
    std::vector<int32_t> substitutes;
    for (const auto& substitute : bench)
        substitutes.push_back(substitute->databaseId);
    // Taken from the frame, like the footballers below, so that formationPosition is looked up in
    // the formation it belongs to.
    const Formation& formation = inFrame.teamData[inTeamID]->GetFormation();
    const PlayerData* lowest = nullptr;
    int lowestSubstitute = -1;
    for (const FootballerController& footballer : inFrame.footballers[inTeamID]) {
        const PlayerData& player = footballer.playerData;
        int32_t id = player.footballerDatabaseID;
        if (inTeam.squadManager.IsInSubstitution(id) ||
            !TeamIssuesHelper::IsInLowForm(inMatch, inTeam, player))
            continue;
        // Passing IsInLowForm guarantees that both footballers are known to the team, which
        // GetWorth needs. On a tie the earlier one stays.
        if (lowest && TeamIssuesHelper::GetWorth(inMatch, inTeam, player) >=
                          TeamIssuesHelper::GetWorth(inMatch, inTeam, *lowest))
            continue;
        int substitute = inFrame.GetSuggestedSub(inTeamID, id, substitutes);
        // A substitute who can't play in his position would do worse than he does.
        if (substitute < 0 ||
            IsOutOfPosition(formation, inTeam.GetFootballer(substitute).get(), player.formationPosition))
            continue;
        // Set only once a substitute is found. If one footballer at 4.0 has no fitting substitute
        // and another at 5.0 has, the one at 5.0 is reported.
        lowest = &player;
        lowestSubstitute = substitute;
    }
    if (!lowest) return;
    int32_t id = lowest->footballerDatabaseID;
    float form = ShownForm::GetForm(inMatch, *inTeam.GetFootballer(id), *lowest);
    outIssues.push_back({Category::LowForm, id, form, lowestSubstitute});
}

// The passes before the opponent's chances.
struct BuildUp {
    int central = 0, wide = 0, longBalls = 0;
};

// Counts the opponent's passes from inFirst up to, but not including, inEnd that led straight to a
// chance. For LongBall, BallKick, Shot the kick is skipped and longBalls goes up by one; with
// another Pass in place of the Shot nothing is counted.
BuildUp GetBuildUp(const SharedList<SimulationData>& inEvents, int inFirst, int inEnd, int inOpponent) {
    auto isInMiddle = [](Fix inPlace) { return inPlace > 0.3 && inPlace < 0.7; };
    BuildUp buildUp;
    for (int i = inFirst; i < inEnd; i++) {
        const SimulationData& event = inEvents[i];
        if (event.team != inOpponent) continue;
        int next = i + 1; // what came of it: each pass is recorded together with its kick
        // Bounded by the whole list and not by inEnd, so a pass at the end of the range is still
        // judged by what followed it.
        while (next < inEvents.Size() && inEvents[next].matchEvent == MatchEvent::BallKick)
            next++;
        if (next == inEvents.Size() || !chances.Contains(inEvents[next].matchEvent)) continue;
        if (event.matchEvent == MatchEvent::LongBall) buildUp.longBalls++;
        // Ground passes count only from the middle in x; z then tells central from wide. A pass
        // from x 0.5, z 0.2 is wide, one from x 0.8 is neither. Long balls count from anywhere.
        if (groundPasses.Contains(event.matchEvent) && isInMiddle(event.ballPosition.x))
            (isInMiddle(event.ballPosition.z) ? buildUp.central : buildUp.wide)++;
    }
    return buildUp;
}

}

bool TeamIssuesHelper::IsInLowForm(const MatchManager& inMatch, const Team& inTeam,
                                   const PlayerData& inPlayer) {
    // Both the form in the match and the form on the card must be below the limit: 5.2 in the
    // match with 5.6 on the card isn't low.
    if (inPlayer.IsOutOfTheMatch() || inPlayer.form >= Fix(formWarningLevel)) return false;
    auto footballer = inTeam.GetFootballer(inPlayer.footballerDatabaseID);
    return footballer && ShownForm::GetForm(inMatch, *footballer, inPlayer) < formWarningLevel;
}

std::tuple<bool, float, float> TeamIssuesHelper::GetWorth(const MatchManager& inMatch, const Team& inTeam,
                                                          const PlayerData& inPlayer) {
    auto footballer = inTeam.GetFootballer(inPlayer.footballerDatabaseID);
    // Tuples compare from left to right and false comes before true, so a major injury with form
    // 5.4 ranks below an uninjured 4.0. The footballer must be known to inTeam.
    return {inPlayer.injury != PlayerData::Injury::Major, ShownForm::GetForm(inMatch, *footballer, inPlayer),
            inPlayer.form.ToFloat()};
}

std::vector<TeamIssue> TeamIssuesHelper::GetCurrentTeamIssues(const MatchManager& inMatch,
                                                              const Team& inTeam) {
    constexpr int minutes = 30;
    std::vector<TeamIssue> issues;
    FramePtr frame = inMatch.GetCurrentFrame();
    if (!frame) return issues;
    const SimulatedMatch& match = inMatch.GetSimulationManager().GetMatch();
    // Relies on the team IDs being 0 and 1.
    int team = inMatch.GetTeamID(inTeam), opponent = 1 - team;
    Fix now = frame->timeStamp, start = now - minutes;

    AddFormIssue(inMatch, *frame, team, inTeam, issues);
    if (match.GetMatchEventCount(opponent, start, now, shots) > 3)
        issues.push_back({Category::OpponentChancesHigh});
    // Waits for a full window: in minute 10 hardly any team would have two shots, and start would
    // be -20. The opponent's shots need no such wait, as four are too many in a shorter time too.
    if (match.GetMatchEventCount(team, start, now, shots) <= 1 && now >= minutes)
        issues.push_back({Category::LowChances});
    // FindEvent turns the two times into the range of events to go through.
    BuildUp buildUp = GetBuildUp(match.events, match.FindEvent(start), match.FindEvent(now), opponent);
    if (buildUp.central > 3) issues.push_back({Category::WeakMidfield});
    if (buildUp.wide > 3) issues.push_back({Category::WeakWideArea});
    if (buildUp.longBalls >= 2) issues.push_back({Category::WeakToLongBalls});
    return issues;
}
