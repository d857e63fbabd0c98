/*
 * Computes the form that the user sees, which differs on purpose from the one the simulation works
 * with. The true form is revealed gradually with the minutes played, goals and assists are added,
 * and the score at the shown minute then shifts and limits the result. Footballers who are hurt,
 * unfit or out of position skip the gradual part, so their true form shows at once.
 */
#include "match/session/ShownForm.h"

#include "club/Team.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"

int ShownForm::GetLead(const MatchManager& inMatch, const Team& inTeam) {
    int team = inMatch.GetTeamID(inTeam);
    const MatchStatistics& counts = inMatch.GetStatistics();
    // Team indices are 0 and 1, so 1 - team is the opponent. The result is negative for a side
    // that is behind.
    return counts.GetCount(team, MatchEvent::Goal) - counts.GetCount(1 - team, MatchEvent::Goal);
}

bool ShownForm::IsOutOfPosition(const MatchManager& inMatch, const Footballer& inFootballer, int32_t inSlot) {
    auto tactics = inMatch.GetLatestTeamData(*inFootballer.GetTeam());
    // A negative slot or missing tactics count as in position. The :: picks the global function
    // that takes a formation.
    return inSlot >= 0 && tactics && ::IsOutOfPosition(tactics->GetFormation(), &inFootballer, inSlot);
}

float ShownForm::GetForm(const MatchManager& inMatch, const Footballer& inFootballer,
                         const PlayerData& inPlayerData) {
    constexpr float neutral = 6, none = -1;
    constexpr int32_t best = 10;
    FramePtr frame = inMatch.GetCurrentFrame();
    if (!frame) return none;

    const auto& record = inFootballer.GetUserData();
    bool isUnfit = record && (record->fitness == FootballerFitness::Critical ||
                              record->fitness == FootballerFitness::Injured);
    bool isHampered = isUnfit || inPlayerData.injury == PlayerData::Injury::Major ||
                      IsOutOfPosition(inMatch, inFootballer, inPlayerData.formationPosition);
    auto form = inPlayerData.form.ToFloat();
    int32_t lowest = 1;
    if (!isHampered) {
        // Early in the second half, those who played the whole first half start from neutral again.
        const HighlightFrameData::HalfTimeStamps& halves = frame->halfTimeStamps;
        float minutes = inPlayerData.minutesPlayed.ToFloat();
        float firstHalf = (halves.firstHalfEnd - halves.firstHalfStart).ToFloat();
        bool isSecondHalf =
            halves.firstHalfEnd != Fix::MaxValue && inMatch.GetMatchState() >= MatchState::SecondHalf;
        bool isEarly = halves.secondHalfStart == Fix::MaxValue ||
                       frame->timeStamp.ToFloat() <=
                           halves.secondHalfStart.ToFloat() + SimDesignData::formRevealTimeMinutes;
        // After a first half of 47 minutes, someone with 52 minutes counts as having played 5.
        // When this stops applying the blend is complete anyway, so the shown form doesn't jump.
        if (isSecondHalf && isEarly && minutes >= firstHalf) minutes -= firstHalf;
        // With a true form of 9 and a third of the reveal time played, this gives 6 + 3 / 3 = 7,
        // and one goal makes it 8.
        form = Maths::Lerp(neutral, form, Maths::Clamp01(minutes / SimDesignData::formRevealTimeMinutes)) +
               static_cast<float>(inPlayerData.assists + inPlayerData.goalsScored);
        if (!inPlayerData.isDebuffed) lowest = 2;
    }

    // Only footballers of a side that leads are shown at their best.
    int32_t lead = GetLead(inMatch, *inFootballer.GetTeam());
    // A lead adds 1 at most, but each goal behind takes 1 off and also lowers the ceiling. When
    // level, a 10 is shown as 9; two goals behind, it is limited to 7.
    int32_t shown = std::min({Numbers::Round(form) + std::min(1, lead), lead + best - 1, best});
    // The lower limit comes last, so that a heavy defeat can't push the form below it.
    return static_cast<float>(std::max(lowest, shown));
}
