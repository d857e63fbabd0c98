/*
 * Moves the first account of a backend file forward by running the server's own functions on it:
 * results are entered round by round, event matches are finished, experience is added or an
 * article is marked. Jump opens the store and, inside one Store::Change, builds a Career and hands
 * it to the helper that the first word names. The helpers change records through Career::Change
 * and throw if the request can't be met, which skips the Save that comes after them.
 */
#include "tools/drive/Jump.h"

#include "competitions/EventsUserData.h"
#include "competitions/LeagueUserData.h"
#include "competitions/NewsUserData.h"
#include "economy/CareerXPUserData.h"
#include "platform/base/Files.h"
#include "server/Career.h"
#include "server/CareerCup.h"
#include "server/CareerLeague.h"
#include "server/CareerRoad.h"
#include "server/Events.h"
#include "server/LeagueDraw.h"
#include "server/News.h"
#include "tools/drive/Elements.h"

#include <random>

using LeagueDraw::SetOwnResult;
using LeagueDraw::userKey;
using PointZone = LeaguesDatabase::PointZone;

namespace {

constexpr const char* opponent = "0";

// Whether the club is sure to end up in this zone, whatever happens in the matches that are left.
bool IsSure(const LeagueData& inSeason, const LeaguesDatabase::LeagueDatabaseEntry& inLeague,
            PointZone inZone, int32_t inMatchesLeft) {
    auto table = inSeason.BuildStandingsData({}, userKey);
    auto own = std::ranges::find(table, userKey, &LeagueStandingsEntry::playfabID);
    // The zone follows from the place in the table, so the row's index is what is looked up.
    auto getZone = [&](auto row) { return inLeague.GetPointZone(static_cast<int32_t>(row - table.begin())); };
    if (getZone(own) != inZone) return false;
    // Each match left can shift the gap between two clubs by three points. With 2 matches left, a
    // club of another zone that is 6 points away still spoils the answer, and one that is 7 away
    // doesn't. With none left, equal points across the border of a zone still count as unsure.
    for (auto row = table.begin(); row != table.end(); ++row)
        if (getZone(row) != inZone && std::abs(row->points - own->points) <= 3 * inMatchesLeft) return false;
    return true;
}

// Makes up seasons until one fits.
void JumpInLeague(int32_t inLeague, PointZone inZone, int32_t inMatchesLeft, Career& ioCareer) {
    constexpr int32_t attempts = 20000;
    // A fixed seed, so that the made-up wins and defeats come in the same order on each run.
    std::mt19937 random(1);
    const auto* league = ioCareer.rules.databases.leaguesDatabase->GetLeague(inLeague);
    if (!league) throw Failure("there is no such league");
    auto competitions = ioCareer.Change<LeagueUserData>();
    for (int32_t attempt = 0; attempt < attempts; attempt++) {
        // Each attempt begins with new data, or the rounds of the season that didn't fit would
        // still be in it.
        competitions->careerLeagueData = std::make_shared<CareerLeagueData>();
        competitions->careerLeagueData->leagueID = inLeague;
        CareerLeague::Begin(*competitions, ioCareer);
        LeagueData& season = *competitions->careerLeagueData->leagueData;
        // The share runs through 0 to 10 again and again, so that both very bad and very good
        // seasons are tried. Attempt 14 has share 3: a round is won if the random digit is 0, 1 or
        // 2.
        auto share = static_cast<uint32_t>(attempt % 11); // tenths of the matches that are won
        for (int32_t round = 0; round < league->GetMatchCountPerTeam() - inMatchesLeft; round++) {
            bool isWin = random() % 10 < share;
            SetOwnResult(season, round, isWin, !isWin);
            CareerLeague::FinishRound(*competitions, round, ioCareer);
        }
        if (!IsSure(season, *league, inZone, inMatchesLeft)) continue;
        competitions->hasStartedLeague = competitions->isMidSeasonReviewDone = true;
        return;
    }
    throw Failure("no season ends so");
}

// A cup plays one round a day: makes this round the one of today.
void JumpInCup(int32_t inRound, Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    CareerCup::Begin(*competitions, ioCareer);
    CareerCupData& cup = *competitions->careerCupData;
    for (int32_t round = 0; round < inRound; round++) {
        SetOwnResult(*cup.knockoutData, round, 1, 0);
        CareerCup::FinishRound(*competitions, round, ioCareer);
    }
    // The start moves back by one day for each finished round. For round 2, rounds 0 and 1 have
    // been won and the cup began two days ago.
    cup.startTimeUTC = (ioCareer.now - TimeSpan::Days(inRound)).ticks;
}

void JumpInEvent(int32_t inWins, int32_t inDefeats, Career& ioCareer) {
    Events::Refresh(ioCareer);
    EventUserData& run = ioCareer.Change<EventsUserData>()->activeEvents.back();
    if (!Events::Join(run, ioCareer)) throw Failure("no event is on");
    MatchHistory win;
    win.y = 1;
    // Matches count from 1 and the wins come first: 3 wins and 1 defeat give matches 1 to 3 won
    // and match 4 lost.
    for (int32_t match = 1; match <= inWins + inDefeats; match++)
        Events::FinishMatch(run, match, win, match <= inWins, opponent, ioCareer);
}

// Experience counts for the leaderboards too.
void JumpOnRoad(int32_t inExperience, Career& ioCareer) {
    CareerRoad::AddExperience(*ioCareer.Change<CareerXPUserData>(), inExperience, ioCareer.rules);
    for (const char* statistic : {"XPMonthly", "XPWeekly"})
        ioCareer.RaiseStatistic(statistic, inExperience);
}

void JumpInNews(int32_t inArticle, Career& ioCareer) {
    News::Refresh(ioCareer);
    // A negative number turns into a huge index, so at() throws for it just as for one behind the
    // last article.
    NewsDataEntry& article = ioCareer.Change<NewsUserData>()->news.at(static_cast<size_t>(inArticle));
    article.isNew = article.isUrgent = true;
}

}

void Jump(const std::string& inBackendFile, const Command& inCommand) {
    Store store(inBackendFile);
    store.Open();
    Rules rules;
    Bots bots(rules);
    store.Change([&] {
        DateTime now = store.GetNow();
        Career career(store, rules, bots, store.GetAccount(store.GetAccountIDs().at(0)).value(), now);
        const std::string& what = inCommand.At(1);
        // Read before the kind is looked at, since all five kinds need a number here.
        int32_t number = std::stoi(inCommand.At(2));
        if (what == "league")
            JumpInLeague(number, ValueOf<PointZone>(inCommand.At(3)).value(), std::stoi(inCommand.At(4)),
                         career);
        else if (what == "cup")
            JumpInCup(number, career);
        else if (what == "event")
            JumpInEvent(number, inCommand.words.size() > 3 ? std::stoi(inCommand.At(3)) : 0, career);
        else if (what == "road")
            JumpOnRoad(number, career);
        else if (what == "news")
            JumpInNews(number, career);
        else
            throw Failure("jump knows league, cup, event, road and news");
        career.Save();
    });
    Files::Delete(Files::DataFolder() + "/ReconnectData.sav"); // no interrupted match may go on
}
