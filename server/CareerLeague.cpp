#include "server/CareerLeague.h"

#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "platform/base/EngineRandom.h"
#include "server/Career.h"
#include "server/CareerRoad.h"
#include "server/LeagueDraw.h"
#include "server/Results.h"
#include "server/Rewards.h"

using LeagueDraw::userKey;

namespace {

using LeagueEntry = LeaguesDatabase::LeagueDatabaseEntry;
using PointZone = LeaguesDatabase::PointZone;
using Reward = CompetitionsDatabase::CompetitionReward;

const LeagueEntry& GetLeague(int32_t inID, const Career& inCareer) {
    const LeagueEntry* league = inCareer.rules.databases.leaguesDatabase->GetLeague(inID);
    if (!league) throw std::invalid_argument("There is no league " + std::to_string(inID));
    return *league;
}

// Who has risen and who has fallen in the table by this round.
std::vector<PositionChangeData> GetPositionChanges(const LeagueData& inSeason, int32_t inRound) {
    std::vector<PositionChangeData> changes;
    if (inRound == 0) return changes;
    auto before = inSeason.BuildStandingsData(inRound - 1, userKey);
    auto after = inSeason.BuildStandingsData(inRound, userKey);
    for (auto row = after.begin(); row != after.end(); ++row) {
        auto old = std::ranges::find(before, row->playfabID, &LeagueStandingsEntry::playfabID);
        auto change = (old - before.begin()) <=> (row - after.begin());
        if (change != 0)
            changes.push_back({inSeason.playfabIDs.at(row->playfabID),
                               change > 0 ? PositionChange::Up : PositionChange::Down});
    }
    return changes;
}

void Pay(const Reward& inReward, Career& ioCareer) {
    using enum CompetitionsDatabase::ItemType;
    for (size_t i = 0; i < inReward.rewardType.size(); i++) {
        const std::string& text = inReward.rewardString.at(i);
        switch (inReward.rewardType[i]) {
        case Money:
            ioCareer.wallet.Earn(Currency::Money, std::stoi(text));
            break;
        case Influence:
            ioCareer.wallet.Earn(Currency::Influence, std::stoi(text));
            break;
        case CareerXP:
            CareerRoad::AddExperience(*ioCareer.Change<CareerXPUserData>(), std::stoi(text), ioCareer.rules);
            break;
        case PackID:
            Rewards::GivePacks(ioCareer, text, 1);
            break;
        case SuperLeagueCupTicket:
        case LegendaryFootballer:
            break; // no league gives them
        }
    }
}

}

void CareerLeague::Begin(LeagueUserData& ioCompetitions, Career& ioCareer) {
    CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    const LeagueEntry& league = GetLeague(season.leagueID, ioCareer);
    std::vector<std::string> opponents = ioCareer.bots.DrawLeague(league);
    std::vector<std::string> clubs = opponents;
    clubs.insert(clubs.begin(), ioCareer.account.id);

    season.leagueData =
        LeagueDraw::MakeLeague(clubs, league.leagueFormat == LeagueFormat::TwoLegs, ioCareer.now);
    season.startTimeUTC = ioCareer.now.ticks;
    season.competitionID = ++ioCompetitions.competitionIndex;
    season.seasonResult = PointZone::Count;
    season.rivalID =
        opponents.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(opponents.size()))));
    auto rounds = static_cast<size_t>(season.leagueData->GetMaxRoundNumber()) + 1;
    season.matchesBuffed.assign(rounds, false);
    auto buffed = std::lround(static_cast<float>(rounds) * league.seasonsMatchesBuffed01);
    std::fill_n(season.matchesBuffed.begin(), buffed, true);
    ioCompetitions.hasStartedLeague = false;
    // There is no screen for the review yet, and the home screen would wait for it.
    ioCompetitions.isMidSeasonReviewDone = true;

    // The fans expect the place that the club is good for.
    float overall = ClubRecords::GetOverall(*ioCareer.Get<SquadUserData>(), ioCareer.rules);
    ioCareer.Change<PlayerUserData>()->leagueTargetPosition = static_cast<int32_t>(std::ranges::count_if(
        opponents, [&](const std::string& club) { return ioCareer.bots.GetOverall(club) > overall; }));
}

void CareerLeague::FinishRound(LeagueUserData& ioCompetitions, int32_t inRound, Career& ioCareer) {
    CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    LeagueData& league = *season.leagueData;
    Results::FinishRound(league.matchData, league.playfabIDs, inRound,
                         {.competition = Results::GetCareerLeague(season.leagueID)}, ioCareer);
    league.playerPositionChanges = GetPositionChanges(league, inRound);
    if (league.IsFinished())
        season.seasonResult =
            GetLeague(season.leagueID, ioCareer).GetPointZone(season.GetPlayerPosition(userKey));
}

bool CareerLeague::End(LeagueUserData& ioCompetitions, Career& ioCareer) {
    CareerLeagueData& season = *ioCompetitions.careerLeagueData;
    if (!season.leagueData || !season.leagueData->IsFinished()) return false;
    const LeagueEntry& league = GetLeague(season.leagueID, ioCareer);
    auto table = season.leagueData->BuildStandingsData({}, userKey);
    auto getPosition = [&](std::string_view key) {
        return static_cast<int32_t>(std::ranges::find(table, key, &LeagueStandingsEntry::playfabID) -
                                    table.begin());
    };
    int32_t position = getPosition(userKey);
    const LeagueStandingsEntry& row = table.at(static_cast<size_t>(position));
    PointZone zone = league.GetPointZone(position);
    auto rival = std::ranges::find(season.leagueData->playfabIDs, season.rivalID,
                                   &std::pair<const std::string, std::string>::second);

    LeagueUserData& record = ioCompetitions;
    record.previousLeagueID = league.ID;
    record.previousSeasonPlayerPosition = position;
    record.previousSeasonResult = zone;
    record.previousSeasonPlayOffsData = season.playOffsData;
    record.previousSeasonBeatRival =
        rival != season.leagueData->playfabIDs.end() && position < getPosition(rival->first);
    record.previousSeasonPoints = row.points;
    record.previousSeasonMatchesLost = row.losses;
    record.previousSeasonUniqueCupsWins = (record.seasonCupWins > 0) + (record.seasonSuperCupWins > 0) +
                                          (record.seasonChampionsCupWins > 0) +
                                          (record.seasonEliteLeagueWins > 0);
    record.seasonCupWins = record.seasonSuperCupWins = record.seasonChampionsCupWins =
        record.seasonEliteLeagueWins = 0;
    record.previousSeasonLastMatchData =
        std::make_shared<MatchData>(*season.leagueData->GetPreviousPlayerMatch(userKey));
    record.previousSeasonLastMatchData->ParseIDs(season.leagueData->playfabIDs);
    record.leaguesPlayed++;
    if (zone == PointZone::Champion) {
        record.leagueWins++;
        record.leagueWinsList.push_back({league.ID});
    }

    auto player = ioCareer.Change<PlayerUserData>();
    player->leaguePositions.push_back(position);
    SeasonStatistics& statistics = player->leagueStats.emplace_back();
    statistics.leagueId = league.ID;
    statistics.points = row.points;
    statistics.pointsPosition = zone;
    for (const auto& starter : ioCareer.Get<SquadUserData>()->startingEleven)
        statistics.squad.push_back(starter->id);
    player->currentSeasonStats = std::make_shared<PlayerStats>();

    Pay(league.rewards.at(static_cast<size_t>(position)), ioCareer);
    if (record.previousSeasonBeatRival) Pay(league.rivalReward, ioCareer);

    const auto& leagues = ioCareer.rules.databases.leaguesDatabase->data;
    int32_t next = league.ID;
    if (zone == PointZone::Champion || zone == PointZone::Promotion)
        next = std::min(next + 1, leagues.back().ID);
    if (zone == PointZone::Relegation) next = std::max(next - 1, leagues.front().ID);
    // The player is told how many seasons are left until this begins anew.
    record.timesInSameLeague =
        next == league.ID ? (record.timesInSameLeague + 1) % std::max(league.resetCount, 1) : 0;
    if (next > league.ID) record.leaguePromotionTimeUTC = ioCareer.now.UnixMilliseconds();
    record.highestLeagueReached = std::max(record.highestLeagueReached, next);

    auto fresh = std::make_shared<CareerLeagueData>();
    fresh->leagueID = next;
    fresh->competitionID = season.competitionID;
    record.careerLeagueData = std::move(fresh);
    return true;
}
