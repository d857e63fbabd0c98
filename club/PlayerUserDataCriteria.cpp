// What texts and conditions ask of the user's career as a manager.

#include "Code/Criteria/CriteriaTable.h"
#include "backend/UserDataManager.h"
#include "career/App.h"
#include "club/PlayerUserData.h"

namespace {

// A period answers with its PlayerStats, whose own table below then takes the next key. Season
// here is the current league season, unlike StatType::Season, which picks the monthly one.
// Attendance is the crowd of the last home match, not an average.
const auto recordCriteria = CriteriaOf<PlayerUserData>("PlayerStats")
                                .Add({
                                    {Criteria::Season, &PlayerUserData::currentSeasonStats},
                                    {Criteria::AllTime, &PlayerUserData::allTimeStats},
                                    {Criteria::Weekly, &PlayerUserData::weeklyObjectiveStats},
                                    {Criteria::Daily, &PlayerUserData::dailyObjectiveStats},
                                    {Criteria::Attendance, &PlayerUserData::lastHomeMatchFans},
                                });

// Adds up the results instead of reading gamesPlayed; the key Played gives that stored counter.
int32_t GetMatches(const PlayerStats& inStats) { return inStats.wins + inStats.draws + inStats.losses; }

// A fraction, where PlayerUserData::GetWinRate gives whole percent: 3 wins, 1 draw and 2 losses
// make 0.5, not 50. Conditions have to compare with the matching scale.
CriteriaValue GetWinRate(const PlayerStats& inStats) {
    if (inStats.gamesPlayed == 0) return 0;
    return static_cast<float>(inStats.wins) / static_cast<float>(GetMatches(inStats));
}

// The same with each run at its longest, so that a condition that was met stays met after a defeat.
PlayerStats GetHighest(const PlayerStats& inStats) {
    // Works on a copy, so the career's record keeps its current runs. After a defeat winningStreak
    // may be 0 with a longest run of 5; asked through Highest, WinStreak still gives 5. The runs
    // without a win and of losses have no longest value and stay current.
    PlayerStats highest = inStats;
    highest.winningStreak = inStats.longestWinningStreak;
    highest.unbeatenStreak = inStats.longestUnbeatenStreak;
    return highest;
}

// Highest answers with another PlayerStats, so the other keys of this table can follow it.
const auto criteria =
    CriteriaOf<PlayerStats>("PlayerStats")
        .Add({
            {Criteria::WinRate, GetWinRate},
            {Criteria::HomeWinRate,
             [](const PlayerStats& stats) {
                 return static_cast<float>(stats.winsAtHome) / static_cast<float>(stats.gamesPlayedAtHome);
             }},
            {Criteria::MatchesPlayed, GetMatches},
            {Criteria::Played, &PlayerStats::gamesPlayed},
            {Criteria::Win, &PlayerStats::wins},
            {Criteria::Goals, &PlayerStats::goalsScored},
            {Criteria::CleanSheets, &PlayerStats::cleanSheets},
            {Criteria::RedCards, &PlayerStats::redCards},
            {Criteria::WinStreak, &PlayerStats::winningStreak},
            {Criteria::NoWinStreak, &PlayerStats::noWinningStreak},
            {Criteria::LossStreak, &PlayerStats::losingStreak},
            {Criteria::NoLossStreak, &PlayerStats::unbeatenStreak},
            {Criteria::Highest, GetHighest},
            {Criteria::BestGoalDelta, &PlayerStats::bestGoalDelta},
            {Criteria::WorstGoalDelta, &PlayerStats::worstGoalDelta},
            {Criteria::SCSpent, &PlayerStats::scSpent},
            {Criteria::HCSpent, &PlayerStats::hcSpent},
            {Criteria::Ads, &PlayerStats::adsWatched},
            {Criteria::FriendsAdded, &PlayerStats::friendsAdded},
            {Criteria::MoneySpend, &PlayerStats::moneySpent},
        });

// Asks the cache at each lookup instead of holding on to a record, because PlayerVAV::ParseResult
// can put a different one there.
const CriteriaRoots roots({
    {Criteria::PlayerStats, [] { return Need(App::instance).userDataManager->GetData<PlayerUserData>(); }},
});

}
