#include "server/CareerCup.h"

#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "data/DesignData.h"
#include "server/Career.h"
#include "server/LeagueDraw.h"
#include "server/Results.h"

using PlayFabInterfaces::CompetitionsDesignData;

namespace {

constexpr const char* userKey = "0";

float GetStrength(const KnockoutData& inKnockout, const std::string& inKey, Career& ioCareer) {
    float overall = inKey == userKey ? ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules)
                                     : ioCareer.bots.GetOverall(inKnockout.playfabIDs.at(inKey));
    return overall *
           static_cast<float>(ioCareer.rules.Get<PlayFabInterfaces::DesignData>().startingElevenCount);
}

// Of the user: a match that he still has to play, or one that he has lost.
bool IsOut(const KnockoutData& inKnockout) {
    for (const MatchData& match : inKnockout.matchData) {
        if (match.x != userKey && match.y != userKey) continue;
        if (!match.h) return false;
        if (match.x == userKey ? !Results::IsWonByHome(*match.h) : !Results::IsWonByAway(*match.h))
            return true;
    }
    return true;
}

}

bool CareerCup::IsOver(const LeagueUserData& inCompetitions, const Career& inCareer) {
    const auto& cup = inCompetitions.careerCupData;
    return !cup || !cup->knockoutData ||
           (IsOut(*cup->knockoutData) && cup->hasClaimedRewards &&
            DateTime(cup->startTimeUTC).Date() != inCareer.now.Date());
}

void CareerCup::Begin(LeagueUserData& outCompetitions, Career& ioCareer) {
    auto count = static_cast<size_t>(ioCareer.rules.Get<CompetitionsDesignData>().careerCupTeamCount);
    float overall = ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
    std::vector<std::string> clubs = ioCareer.bots.DrawCup(count - 1, overall);
    clubs.insert(clubs.begin(), ioCareer.account.id);

    auto cup = std::make_shared<CareerCupData>();
    cup->startTimeUTC = ioCareer.now.ticks;
    cup->competitionID = ++outCompetitions.competitionIndex;
    cup->knockoutData = LeagueDraw::MakeKnockout(clubs, ioCareer.now);
    outCompetitions.careerCupData = std::move(cup);
}

void CareerCup::FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer) {
    KnockoutData& knockout = *ioCompetitions.careerCupData->knockoutData;
    for (MatchData& match : knockout.matchData)
        if (match.r == inRound && !match.h)
            match.h = Results::MakeUp({.homeStrength = GetStrength(knockout, match.x, ioCareer),
                                       .awayStrength = GetStrength(knockout, match.y, ioCareer),
                                       .isKnockout = true},
                                      ioCareer.rules);
    LeagueDraw::DrawNextRound(knockout, inRound);
}

void CareerCup::ResolveDueMatches(LeagueUserData& ioCompetitions, Career& ioCareer) {
    const auto& cup = ioCompetitions.careerCupData;
    if (!cup || !cup->knockoutData) return;
    float window = ioCareer.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays;
    bool wholeDays = std::trunc(window) == window;
    DateTime start(cup->startTimeUTC);
    if (wholeDays) start = start.Date();
    for (int32_t round = 0; round <= cup->knockoutData->matchData.back().r; round++) {
        bool isOver = start + TimeSpan::Days(window * static_cast<float>(round + 1)) <= ioCareer.now;
        bool isPlayed = std::ranges::all_of(cup->knockoutData->matchData, [&](const MatchData& match) {
            return match.r != round || match.h;
        });
        if (isOver && !isPlayed) FinishRound(ioCompetitions, round, ioCareer);
    }
}
