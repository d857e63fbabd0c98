/*
 * Runs the career's knockout cup inside the user's competition record. Begin draws the clubs and
 * all that the first round needs, and each finished round leads to the draw of the next.
 * ResolveDueMatches catches up on rounds whose time ran out while the user was away.
 */
#include "server/CareerCup.h"

#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "server/Career.h"
#include "server/LeagueDraw.h"
#include "server/Results.h"

using PlayFabInterfaces::CompetitionsDesignData;

bool CareerCup::IsOver(const LeagueUserData& inCompetitions, const Career& inCareer) {
    const auto& cup = inCompetitions.careerCupData;
    return !cup || cup->IsOver(LeagueDraw::userKey, inCareer.now);
}

void CareerCup::Begin(LeagueUserData& outCompetitions, Career& ioCareer) {
    auto count = static_cast<size_t>(ioCareer.rules.Get<CompetitionsDesignData>().careerCupTeamCount);
    float overall = ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
    // The user's club takes one of the places: for 64 clubs, 63 bots are drawn and the user goes
    // in front of them.
    std::vector<std::string> clubs = ioCareer.bots.DrawCup(count - 1, overall);
    clubs.insert(clubs.begin(), ioCareer.account.id);

    auto cup = std::make_shared<CareerCupData>();
    // A career's first cup begins at once.
    bool isFirst = !outCompetitions.careerCupData;
    DateTime start = isFirst ? ioCareer.now : LeagueDraw::GetStart(ioCareer.now);
    cup->startTimeUTC = start.ticks;
    // League seasons take their ids from the same counter, so a cup and a season don't get the
    // same one.
    cup->competitionID = ++outCompetitions.competitionIndex;
    cup->knockoutData = LeagueDraw::MakeKnockout(clubs, start);
    outCompetitions.careerCupData = std::move(cup);
}

void CareerCup::FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer) {
    KnockoutData& knockout = *ioCompetitions.careerCupData->knockoutData;
    Results::FinishRound(knockout.matchData, knockout.playfabIDs, inRound, {.isKnockout = true}, ioCareer);
    // Has to follow the results, which decide who plays in the next round.
    LeagueDraw::DrawNextRound(knockout, inRound);
}

void CareerCup::ResolveDueMatches(LeagueUserData& ioCompetitions, Career& ioCareer) {
    const auto& cup = ioCompetitions.careerCupData;
    if (!cup) return;
    RoundWindows windows(cup->startTimeUTC,
                         ioCareer.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays);
    // The order matters: finishing a round draws the next one, which may be due as well. So
    // several missed rounds are resolved in one call.
    for (int32_t round = 0; round <= cup->knockoutData->GetMaxRoundNumber(); round++) {
        bool isPlayed = std::ranges::all_of(cup->knockoutData->matchData, [&](const MatchData& match) {
            return match.r != round || match.IsMatchComplete();
        });
        // A window that ends exactly now has passed.
        if (!isPlayed && windows.GetEnd(round) <= ioCareer.now) FinishRound(ioCompetitions, round, ioCareer);
    }
}
