/*
 * Takes a career through its league seasons, all kept in careerLeagueData. Begin draws the
 * opponents and fills the season, FinishRound completes each round, and a user who ends in the
 * play-off zone continues with FinishPlayOffRound. End then stores the result, pays the rewards
 * and replaces the season with a bare one, which names the next league and the clubs to keep or
 * avoid; Begin has to fill it before it can be played. Star leagues also have a longer season that
 * spans a calendar month, which EndStarSeason closes. Matches and tables name clubs by keys that
 * hold within one season, and playfabIDs maps these to account ids.
 */
#include "server/CareerLeague.h"

#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "platform/base/EngineRandom.h"
#include "server/Career.h"
#include "server/LeagueDraw.h"
#include "server/Results.h"
#include "server/Rewards.h"

using LeagueDraw::userKey;

namespace {

using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;
using PointZone = LeaguesDatabase::PointZone;

const LeagueEntry& GetLeague(int32_t inID, const Career& inCareer) {
    const LeagueEntry* league = inCareer.rules.databases.leaguesDatabase->GetLeague(inID);
    if (!league) throw std::invalid_argument("There is no league " + std::to_string(inID));
    return *league;
}

// For the clubs just behind those that are promoted: the best of them plays at home against the last. Only
// stored if the user's club takes part.
std::shared_ptr<KnockoutData> DrawPlayOffs(const LeagueData& inSeason, const LeagueEntry& inLeague,
                                           DateTime inNow) {
    // Rows count from 0 and the play-off places start at promotionCount. With 2 promoted and 4 in
    // the play-offs, rows 2 to 5 take part: row 2 meets row 5, and row 3 meets row 4.
    auto table = inSeason.BuildStandingsData({}, userKey);
    auto getClub = [&](int32_t place) {
        return table.at(static_cast<size_t>(inLeague.promotionCount + place)).playfabID;
    };
    auto playOffs = std::make_shared<KnockoutData>();
    playOffs->startTimeUTC = inNow.ticks;
    // The matches hold the season's keys, so the play-offs need the same map to account ids.
    playOffs->playfabIDs = inSeason.playfabIDs;
    int32_t matches = inLeague.playoffCount / 2;
    for (int32_t i = 0; i < matches; i++)
        playOffs->matchData.push_back({{}, getClub(i), getClub(inLeague.playoffCount - 1 - i), nullptr, 0});
    // Later rounds are entered without clubs, as their players aren't known yet. Two first matches
    // give one more in round 1; then the halving reaches 0 and the loop ends.
    for (int32_t round = 1; (matches /= 2) > 0; round++)
        for (int32_t i = 0; i < matches; i++)
            playOffs->matchData.push_back({{}, "", "", nullptr, round});
    return playOffs;
}

// A season without league data hasn't begun, so it isn't over either. If there are play-offs, the
// end of the league alone isn't enough.
bool IsOver(const CareerLeagueData& inSeason) {
    return inSeason.leagueData && inSeason.leagueData->IsFinished() &&
           (!inSeason.playOffsData || inSeason.playOffsData->IsFinished(userKey));
}

bool HasWonPlayOffs(const CareerLeagueData& inSeason, std::string_view inClub) {
    return inSeason.playOffsData &&
           inSeason.playOffsData->GetClassification(inClub) == KnockoutData::Classification::Champion;
}

// Clubs that stay in the league stay the user's opponents, until the league gets new ones.
void CarryOn(const CareerLeagueData& inSeason, const LeagueEntry& inLeague, bool inBeginsAnew,
             CareerLeagueData& outNext) {
    // The names in the record are those that Begin hands to DrawLeague: teamsIgnored as the
    // departed clubs, teamsToCarryOn as the staying ones.
    auto &departed = outNext.teamsIgnored, &staying = outNext.teamsToCarryOn;
    int32_t position = 0;
    for (const LeagueStandingsEntry& row : inSeason.leagueData->BuildStandingsData({}, userKey)) {
        PointZone zone = inLeague.GetPointZone(position++);
        // Clubs in the play-off zone stay, except for the winner. If the user wasn't in the
        // play-offs there is no such data, nobody counts as the winner, and all of them stay.
        bool stays = zone == PointZone::None ||
                     (zone == PointZone::Playoffs && !HasWonPlayOffs(inSeason, row.playfabID));
        // Keys mean nothing in the next season, so the account ids are kept. The user's own club
        // is no opponent and goes into neither list.
        if (row.playfabID != userKey)
            (stays ? staying : departed).push_back(inSeason.leagueData->playfabIDs.at(row.playfabID));
    }
    if (!inBeginsAnew) return;
    // DrawLeague leaves out departed clubs from the front of the list, as long as enough others
    // remain. With the former neighbours at the end, they are the first that may return if clubs
    // run short.
    departed.insert(departed.end(), staying.begin(), staying.end());
    staying.clear();
}

// How a season has ended for the user.
struct FinalPlace {
    // Counts from 0, so a smaller number is a better place.
    int32_t position;
    LeagueStandingsEntry row;
    PointZone zone;
    bool hasBeatenRival;
};

FinalPlace GetFinalPlace(const CareerLeagueData& inSeason, const LeagueEntry& inLeague) {
    auto table = inSeason.leagueData->BuildStandingsData({}, userKey);
    auto getPosition = [&](std::string_view key) {
        // A key that isn't in the table gives the table's size, which is past the last place.
        return static_cast<int32_t>(std::ranges::find(table, key, &LeagueStandingsEntry::playfabID) -
                                    table.begin());
    };
    int32_t position = getPosition(userKey);
    const auto& clubs = inSeason.leagueData->playfabIDs;
    // rivalID is an account id, while the table has keys. So the rival is looked up by the map's
    // value, and the key found there gives its position. A rival who isn't in this season can't
    // have been beaten.
    auto rival =
        std::ranges::find(clubs, inSeason.rivalID, &std::pair<const std::string, std::string>::second);
    return {position, table.at(static_cast<size_t>(position)), inLeague.GetPointZone(position),
            rival != clubs.end() && position < getPosition(rival->first)};
}

// Keeps what the season's review and later texts tell about this season.
void KeepAsPrevious(const FinalPlace& inPlace, int32_t inLeagueID, LeagueUserData& ioRecord) {
    const CareerLeagueData& season = *ioRecord.careerLeagueData;
    ioRecord.previousLeagueID = inLeagueID;
    ioRecord.previousSeasonPlayerPosition = inPlace.position;
    ioRecord.previousSeasonResult = inPlace.zone;
    ioRecord.previousSeasonPlayOffsData = season.playOffsData;
    ioRecord.previousSeasonBeatRival = inPlace.hasBeatenRival;
    ioRecord.previousSeasonPoints = inPlace.row.points;
    ioRecord.previousSeasonMatchesLost = inPlace.row.losses;
    // Counts the kinds of cups won, not the wins: two wins in seasonCupWins and one in
    // seasonSuperCupWins give 2. The counters can be cleared only after this.
    ioRecord.previousSeasonUniqueCupsWins = (ioRecord.seasonCupWins > 0) + (ioRecord.seasonSuperCupWins > 0) +
                                            (ioRecord.seasonChampionsCupWins > 0) +
                                            (ioRecord.seasonEliteLeagueWins > 0);
    ioRecord.seasonCupWins = ioRecord.seasonSuperCupWins = ioRecord.seasonChampionsCupWins =
        ioRecord.seasonEliteLeagueWins = 0;
    // The play-offs come after the league, so their last match is preferred if there are any. It
    // is copied so that ParseIDs works on the copy and not on the season's own match.
    ioRecord.previousSeasonLastMatchData = std::make_shared<MatchData>(
        *(season.playOffsData ? season.playOffsData->GetPreviousPlayerMatch(userKey)
                              : season.leagueData->GetPreviousPlayerMatch(userKey)));
    ioRecord.previousSeasonLastMatchData->ParseIDs(season.leagueData->playfabIDs);
    ioRecord.leaguesPlayed++;
    ioRecord.isSeasonEndReviewPending = true;
    if (inPlace.zone == PointZone::Champion) {
        ioRecord.leagueWins++;
        ioRecord.leagueWinsList.push_back({inLeagueID});
    }
}

void AddToHistory(const FinalPlace& inPlace, int32_t inLeagueID, Career& ioCareer) {
    auto player = ioCareer.Change<PlayerUserData>();
    player->leaguePositions.push_back(inPlace.position);
    SeasonStatistics& statistics = player->leagueStats.emplace_back();
    statistics.leagueId = inLeagueID;
    statistics.points = inPlace.row.points;
    statistics.pointsPosition = inPlace.zone;
    // The ids of the eleven as they stand when the season ends, whoever played earlier in it.
    for (const auto& starter : ioCareer.Get<SquadUserData>()->startingEleven)
        statistics.squad.push_back(starter->id);
    player->currentSeasonStats = std::make_shared<PlayerStats>();
}

void MoveToNextLeague(const FinalPlace& inPlace, const LeagueEntry& inLeague, LeagueUserData& ioRecord,
                      Career& ioCareer) {
    const CareerLeagueData& season = *ioRecord.careerLeagueData;
    const auto& leagues = ioCareer.rules.databases.leaguesDatabase->data;
    int32_t next = inLeague.ID;
    // A step up or down is one id, held between the first and last league in the data. This relies
    // on the leagues being sorted by id without gaps; GetLeague throws if `next` isn't there. A
    // champion of the last league stays in it.
    if (inPlace.zone == PointZone::Champion || inPlace.zone == PointZone::Promotion ||
        HasWonPlayOffs(season, userKey))
        next = std::min(next + 1, leagues.back().ID);
    if (inPlace.zone == PointZone::Relegation) next = std::max(next - 1, leagues.front().ID);
    // After `resetCount` seasons in the same league it gets new opponents.
    ioRecord.timesInSameLeague =
        next == inLeague.ID ? (ioRecord.timesInSameLeague + 1) % std::max(inLeague.resetCount, 1) : 0;
    // In Unix milliseconds, unlike the start times in this record, which are ticks.
    if (next > inLeague.ID) ioRecord.leaguePromotionTimeUTC = ioCareer.now.UnixMilliseconds();
    ioRecord.highestLeagueReached = std::max(ioRecord.highestLeagueReached, next);
    if (GetLeague(next, ioCareer).isSuperStarLeague) {
        auto player = ioCareer.Change<PlayerUserData>();
        player->Validate();
        // The first season in a star league: its month's statistics begin.
        if (!inLeague.isSuperStarLeague) player->monthlySeasonStats = std::make_shared<PlayerStats>();
        int32_t& highest = player->monthlySeasonStats->highestLeagueReached;
        highest = std::max(highest, next);
    }

    auto fresh = std::make_shared<CareerLeagueData>();
    fresh->leagueID = next;
    fresh->competitionID = season.competitionID;
    // Carries the start of the star season over, so that EndStarSeason can tell its month even
    // before Begin has run. It is 0 if the club comes from an ordinary league, and then there is
    // no star season to end yet.
    fresh->startTimeUTC = ioRecord.starLeagueStartTimeUTC;
    // A count that has come round to 0 asks for new opponents. With a resetCount of 3, it goes
    // from 0 to 1, 2 and back to 0, so the third season in a row is the last with the old
    // neighbours. With 0 or 1, each season gets new ones.
    if (next == inLeague.ID) CarryOn(season, inLeague, ioRecord.timesInSameLeague == 0, *fresh);
    // This releases the old season, so `season` must not be used after it.
    ioRecord.careerLeagueData = std::move(fresh);
}

}

void CareerLeague::Begin(LeagueUserData& ioCompetitions, Career& ioCareer) {
    CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    const LeagueEntry& league = GetLeague(season.leagueID, ioCareer);
    std::vector<std::string> opponents =
        ioCareer.bots.DrawLeague(league, season.teamsIgnored, season.teamsToCarryOn);
    // `opponents` stays without the user, because the rival and the clubs to compare with are
    // taken from it below.
    std::vector<std::string> clubs = opponents;
    clubs.insert(clubs.begin(), ioCareer.account.id);

    season.leagueData =
        LeagueDraw::MakeLeague(clubs, league.leagueFormat == LeagueFormat::TwoLegs, ioCareer.now);
    // All seasons that are played in star leagues within a month count as one, until that has been paid for.
    int64_t& starSeason = ioCompetitions.starLeagueStartTimeUTC;
    if (!league.isSuperStarLeague)
        starSeason = 0;
    else if (starSeason == 0)
        starSeason = ioCareer.now.ticks;
    // In a star league this is the start of the whole star season, not of this one, because
    // EndStarSeason compares its month with the current one.
    season.startTimeUTC = league.isSuperStarLeague ? starSeason : ioCareer.now.ticks;
    season.competitionID = ++ioCompetitions.competitionIndex;
    // Stands for "no result yet" until FinishRound has completed the last round.
    season.seasonResult = PointZone::Count;
    season.rivalID =
        opponents.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(opponents.size()))));
    // Rounds count from 0, so the highest number is one less than their count.
    auto rounds = static_cast<size_t>(season.leagueData->GetMaxRoundNumber()) + 1;
    season.matchesBuffed.assign(rounds, false);
    // The share is rounded to whole matches, with halves going up: 18 rounds at 0.25 give 4.5 and
    // so 5, and these are the first five. The share has to lie between 0 and 1, since fill_n
    // doesn't check the end of the list.
    auto buffed = std::lround(static_cast<float>(rounds) * league.seasonsMatchesBuffed01);
    std::fill_n(season.matchesBuffed.begin(), buffed, true);
    ioCompetitions.hasStartedLeague = false;
    ioCompetitions.isMidSeasonReviewDone = false;

    // The fans expect the place that matches the club's strength, but at least that it isn't relegated or
    // last.
    float overall = ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
    auto stronger = static_cast<int32_t>(std::ranges::count_if(
        opponents, [&](const std::string& club) { return ioCareer.bots.GetOverall(club) > overall; }));
    // Places count from 0. With 10 clubs and 2 relegated, the worst target is 7, just above rows 8
    // and 9; without relegation it is 8, the last but one. Three stronger opponents make the
    // target 3, and equally strong ones don't count.
    ioCareer.Change<PlayerUserData>()->leagueTargetPosition =
        std::min(stronger, league.teamCount - std::max(league.relegationCount, 1) - 1);
}

void CareerLeague::FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer) {
    CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    LeagueData& league = *season.leagueData;
    Results::FinishRound(league.matchData, league.playfabIDs, inRound,
                         {.competition = Results::GetCareerLeague(season.leagueID)}, ioCareer);
    // Needs the results of the whole round, so it comes after they have been completed.
    league.NotePositionChanges(userKey);
    if (!league.IsFinished()) return;
    const LeagueEntry& entry = GetLeague(season.leagueID, ioCareer);
    season.seasonResult =
        ioCompetitions.GetCurrentPointsZone(userKey, *ioCareer.rules.databases.leaguesDatabase);
    if (season.seasonResult == PointZone::Playoffs)
        season.playOffsData = DrawPlayOffs(league, entry, ioCareer.now);
}

void CareerLeague::FinishPlayOffRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer) {
    const CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    KnockoutData& playOffs = *season.playOffsData;
    // Once the user is out, the remaining rounds are made up at once.
    for (int32_t round = inRound; round <= playOffs.GetMaxRoundNumber(); round++) {
        Results::FinishRound(playOffs.matchData, playOffs.playfabIDs, round,
                             {.competition = Results::GetCareerLeague(season.leagueID), .isKnockout = true},
                             ioCareer);
        LeagueDraw::DrawNextRound(playOffs, round);
        // While the user is still in, the next round waits for their match. If they lose the first
        // of two rounds, the loop also plays the final, so that CarryOn can tell which club has
        // won.
        if (!playOffs.IsFinished(userKey)) return;
    }
}

bool CareerLeague::End(LeagueUserData& ioCompetitions, Career& ioCareer) {
    const CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    if (!IsOver(season)) return false;
    const LeagueEntry& league = GetLeague(season.leagueID, ioCareer);
    // Holds copies, so it outlives the season that MoveToNextLeague replaces. That step has to be
    // the last, because the others still read the finished season.
    FinalPlace place = GetFinalPlace(season, league);
    KeepAsPrevious(place, league.ID, ioCompetitions);
    AddToHistory(place, league.ID, ioCareer);
    Rewards::Give(ioCareer, league.rewards.at(static_cast<size_t>(place.position)));
    if (place.hasBeatenRival) Rewards::Give(ioCareer, league.rivalReward);
    MoveToNextLeague(place, league, ioCompetitions, ioCareer);
    return true;
}

bool CareerLeague::EndStarSeason(LeagueUserData& ioCompetitions, Career& ioCareer) {
    const CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    // Pairs compare the year first, so a December start lies before the following January although
    // 12 is more than 1. Within the same month the star season goes on.
    auto getMonth = [](DateTime time) { return std::pair(time.Year(), time.Month()); };
    if (!GetLeague(season.leagueID, ioCareer).isSuperStarLeague || season.startTimeUTC == 0 ||
        getMonth(DateTime(season.startTimeUTC)) >= getMonth(ioCareer.now))
        return false;

    auto player = ioCareer.Change<PlayerUserData>();
    player->Validate();
    int32_t reached = player->monthlySeasonStats->highestLeagueReached;
    // Nothing has been noted for this month if no season has ended in it, so the current league
    // counts.
    if (reached <= 0) reached = season.leagueID;
    const auto& design = ioCareer.rules.Get<PlayFabInterfaces::StarLeagueDesignData>();
    // The lists of leagues, rewards and new leagues belong together by index. A league that isn't
    // listed gives the base reward, and the club stays where it is.
    auto row = static_cast<size_t>(std::ranges::find(design.rewardLeagueIndex, reached) -
                                   design.rewardLeagueIndex.begin());
    bool hasRow = row < design.rewardLeagueIndex.size();
    Rewards::Give(ioCareer, hasRow ? design.rewardsForHighestLeagueWon.at(row) : design.baseStarLeagueReward);
    player->monthlySeasonStats = std::make_shared<PlayerStats>();

    // The season in progress is replaced even if it isn't finished, and End isn't called for it
    // here.
    auto fresh = std::make_shared<CareerLeagueData>();
    fresh->leagueID = hasRow ? design.newLeagueOnSeasonEnd.at(row) : season.leagueID;
    fresh->competitionID = season.competitionID;
    fresh->startTimeUTC = ioCareer.now.ticks;
    ioCompetitions.careerLeagueData = std::move(fresh);
    // As this isn't 0, Begin keeps it as the start of the new star season; if the new league is an
    // ordinary one, Begin clears it.
    ioCompetitions.starLeagueStartTimeUTC = ioCareer.now.ticks;
    return true;
}
