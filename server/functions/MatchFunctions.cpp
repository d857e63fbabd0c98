/*
 * Takes in finished matches, books them in their competition and pays the user for them.
 * OnMatchEnd goes through Play, which finds the user's next fixture and hands it to a store
 * callback; only if that works do statistics, fans, experience, money and sponsors follow. The
 * callback is needed because the fixture alone tells whether the match must have a winner. Matches
 * in competitions among users take a shorter way through StoreSharedMatch, CountOtherMatch and
 * PayForOtherMatch, and missed ones get only the last of these. In a score, y is the home side's
 * goals and x the away side's.
 */
#include "server/functions/MatchFunctions.h"

#include "club/Achievements.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "data/DesignData.h"
#include "data/FeatureToggleDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/RewardsDesignData.h"
#include "data/StadiumDesignData.h"
#include "data/StoreDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "platform/base/EngineRandom.h"
#include "server/CareerCup.h"
#include "server/CareerLeague.h"
#include "server/CareerRoad.h"
#include "server/Cups.h"
#include "server/FriendLeagues.h"
#include "server/LeagueDraw.h"
#include "server/MatchPace.h"
#include "server/Results.h"
#include "server/Rewards.h"
#include "server/Sponsors.h"
#include "server/SquadCondition.h"
#include "server/functions/DeveloperFunctions.h"
#include "server/functions/FriendsFunctions.h"
#include "server/functions/SuperstarFunctions.h"
#include "stadium/management/StadiumDatabase.h"
#include "stadium/management/StadiumUserData.h"

using namespace PlayFabInterfaces;

namespace {

using LeagueDraw::userKey;
using Result = MatchHistoryEntry::Result;

// A match from the user's side.
struct PlayedMatch {
    const MatchHistoryEntry& entry;
    bool isHome = false;
    int32_t goals = 0;
    int32_t goalsAgainst = 0;
    int32_t attendance = 0; // below 0 except in the club's own stadium
    Result result = Result::Draw;

    // The home club of a final may play on neutral ground.
    bool IsOnOwnGround() const { return isHome && attendance >= 0; }
    const auto& GetFootballers() const {
        return isHome ? entry.homeTeamPlayerData : entry.awayTeamPlayerData;
    }
    // Events carry 0 for the home team and 1 for the away team, so a user playing away counts only
    // those with 1. Without events the result is 0.
    int32_t CountCards(MatchEvent inCard) const {
        return static_cast<int32_t>(
            std::ranges::count_if(entry.matchEvents, [&](const MatchHistoryEntry::MatchHistoryEvent& event) {
                return event.matchEvent == inCard && event.teamIndex == (isHome ? 0 : 1);
            }));
    }
};

bool IsDecided(const MatchHistory& inResult) {
    return inResult.GetResult(true) == Result::Win || inResult.GetResult(false) == Result::Win;
}

MatchHistory GetResult(const TrimmedMatchHistory& inMatch) {
    constexpr int32_t mostGoals = 99;
    MatchHistory result;
    result.y = std::clamp(inMatch.homeScore, 0, mostGoals);
    result.x = std::clamp(inMatch.awayScore, 0, mostGoals);
    // Compares the scores after they were cut to 0 to 99, so a reported 120:100 counts as 99:99
    // and its penalties are read.
    if (result.x == result.y) result.d = Results::ReadPenalties(inMatch.penaltiesResult);
    return result;
}

// Home and away are swapped if the match was played the other way round than in the fixture.
void StoreResult(const GroupCup::Fixture& inFixture, MatchHistory inResult, bool inIsHome) {
    // The fixture's x is its home side. If the user is there but played away and lost 2:1, y = 2
    // and x = 1 are swapped to y = 1 and x = 2, so the user's one goal stands on the home side
    // again.
    if ((inFixture.match->x == inFixture.user) != inIsHome) {
        std::swap(inResult.x, inResult.y);
        if (inResult.d) {
            // Changes a copy: the caller still needs the shoot-out as it was played.
            inResult.d = std::make_shared<PenaltiesData>(*inResult.d);
            // The shots have to change sides with the goals, or the shoot-out would go to the
            // loser.
            std::swap(inResult.d->homeShotScored, inResult.d->awayShotScored);
        }
    }
    inFixture.match->h = std::make_shared<MatchHistory>(std::move(inResult));
}

// Passes the user's next match in a competition to `inStore` if it is against this opponent, and then makes
// up the others of the round. Otherwise returns false, so a match that is reported twice counts once. The
// group id is only needed for tournaments among friends.
bool Play(MatchType inType, const std::string& inGroupID, const std::string& inOpponentID,
          const std::function<void(const GroupCup::Fixture&)>& inStore, Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    // Puts one check in front of inStore for all competitions below: a fixture whose start is
    // still ahead is refused, and inStore isn't called.
    auto store = [&](const GroupCup::Fixture& fixture) {
        if (fixture.start > ioCareer.now) return false;
        inStore(fixture);
        return true;
    };
    // Serves the career's league, play-offs and cup alike. finishRound comes after the callback,
    // so the round is closed with the user's result already in place. No next match, another
    // opponent or a start still ahead gives false, and the round stays open.
    auto play = [&](auto& stage, bool isKnockout, auto finishRound, const RoundWindows& windows) {
        const MatchData* next = stage.GetNextPlayerMatchData(userKey);
        if (!next || stage.playfabIDs.at(next->GetOpponentID(userKey)) != inOpponentID) return false;
        // next points to const data inside stage.matchData. Its distance from the start is the
        // index of the same match in changeable form: 2 for the third element.
        MatchData& match = stage.matchData.at(static_cast<size_t>(next - stage.matchData.data()));
        if (!store({&match, userKey, isKnockout, windows.GetStart(match.r)})) return false;
        finishRound(*competitions, match.r, ioCareer);
        return true;
    };
    const RoundWindows always(0, 0);
    switch (inType) {
    case MatchType::CareerLeagueMatch: {
        const CareerLeagueData& season = *competitions->careerLeagueData;
        // Once there are play-offs, they are the only stage looked at, and a league match can't be
        // stored any more.
        if (season.playOffsData)
            return play(*season.playOffsData, true, CareerLeague::FinishPlayOffRound, always);
        return season.leagueData && play(*season.leagueData, false, CareerLeague::FinishRound, always);
    }
    case MatchType::CareerCupMatch: {
        const auto& cup = competitions->careerCupData;
        float days = ioCareer.rules.Get<CompetitionsDesignData>().matchPlayWindowInDays;
        return cup && play(*cup->knockoutData, true, CareerCup::FinishRound, {cup->startTimeUTC, days});
    }
    case MatchType::SuperCupMatch:
        // The cups and friend leagues look for the fixture themselves. They get the wrapped store,
        // not inStore, so that the check of the start goes with it.
        return Cups::Play(Cups::Competition::SuperCup, inOpponentID, store, ioCareer);
    case MatchType::ChampionsCupMatch:
        return Cups::Play(Cups::Competition::ChampionsCup, inOpponentID, store, ioCareer);
    case MatchType::EliteLeagueMatch:
        return Cups::Play(Cups::Competition::EliteLeague, inOpponentID, store, ioCareer);
    case MatchType::SuperLeagueCupMatch:
        return Cups::Play(Cups::Competition::SuperLeagueCup, inOpponentID, store, ioCareer);
    case MatchType::VIPLeagueMatch:
        return Cups::Play(Cups::Competition::VIPLeague, inOpponentID, store, ioCareer);
    case MatchType::FriendLeagueMatch:
        return FriendLeagues::Play(inGroupID, inOpponentID, store, ioCareer);
    default:
        return false;
    }
}

// Stores a match of a competition among users. The round decides whether a shoot-out counts.
bool StoreSharedMatch(Career& ioCareer, MatchType inType, const std::string& inGroupID,
                      const std::string& inOpponentID, MatchHistory& ioResult, bool inIsHome) {
    // Career matches and SuperLeagueCupMatch aren't in this list, so they are refused before Play
    // is called, though Play itself knows them.
    constexpr MatchType shared[] = {MatchType::SuperCupMatch, MatchType::ChampionsCupMatch,
                                    MatchType::EliteLeagueMatch, MatchType::VIPLeagueMatch,
                                    MatchType::FriendLeagueMatch};
    auto store = [&](const GroupCup::Fixture& fixture) {
        // ioResult is changed before it is stored, and the caller goes on with the changed one. A
        // knockout that ends 1:1 without a winner gets a made-up shoot-out; outside knockouts the
        // same 1:1 stays a draw, even if penalties were reported.
        if (fixture.isKnockout && !IsDecided(ioResult)) ioResult.d = Results::MakeUpPenalties();
        if (!fixture.isKnockout) ioResult.d = nullptr;
        StoreResult(fixture, ioResult, inIsHome);
    };
    return std::ranges::count(shared, inType) && Play(inType, inGroupID, inOpponentID, store, ioCareer);
}

void AddTo(PlayerStats& ioStats, const PlayedMatch& inMatch) {
    bool isWin = inMatch.result == Result::Win, isLoss = inMatch.result == Result::Lose;
    ioStats.gamesPlayed++;
    ioStats.wins += isWin;
    ioStats.losses += isLoss;
    ioStats.draws += !isWin && !isLoss;
    if (inMatch.IsOnOwnGround()) {
        ioStats.winsAtHome += isWin;
        ioStats.gamesPlayedAtHome++;
        // A running mean that needs no stored sum. The count has to go up first, so that it
        // includes this match and is never 0 for the first one. With a mean of 1000 from 4 matches
        // and 2000 fans now, (2000 - 1000) / 5 adds 200 and gives 1200.
        ioStats.averageAttendance +=
            (inMatch.attendance - ioStats.averageAttendance) / ioStats.gamesPlayedAtHome;
    }
    ioStats.goalsScored += inMatch.goals;
    ioStats.goalsAgainst += inMatch.goalsAgainst;
    ioStats.cleanSheets += inMatch.goalsAgainst == 0;
    ioStats.bestGoalDelta = std::max(ioStats.bestGoalDelta, inMatch.goals - inMatch.goalsAgainst);
    ioStats.worstGoalDelta = std::min(ioStats.worstGoalDelta, inMatch.goals - inMatch.goalsAgainst);
    ioStats.yellowCards += inMatch.CountCards(MatchEvent::YellowCard);
    ioStats.redCards += inMatch.CountCards(MatchEvent::RedCard);

    // A draw ends both the winning and the losing streak but lengthens the other two. After a win,
    // a draw and a defeat, winningStreak is 0, noWinningStreak 2, losingStreak 1 and
    // unbeatenStreak 0.
    ioStats.winningStreak = isWin ? ioStats.winningStreak + 1 : 0;
    ioStats.noWinningStreak = isWin ? 0 : ioStats.noWinningStreak + 1;
    ioStats.losingStreak = isLoss ? ioStats.losingStreak + 1 : 0;
    ioStats.unbeatenStreak = isLoss ? 0 : ioStats.unbeatenStreak + 1;
    ioStats.longestWinningStreak = std::max(ioStats.longestWinningStreak, ioStats.winningStreak);
    ioStats.longestUnbeatenStreak = std::max(ioStats.longestUnbeatenStreak, ioStats.unbeatenStreak);
}

void UpdateStatistics(PlayerUserData& ioPlayer, const PlayedMatch& inMatch) {
    ioPlayer.Validate();
    for (auto type : {PlayerUserData::StatType::CurrentSeason, PlayerUserData::StatType::AllTime,
                      PlayerUserData::StatType::Weekly, PlayerUserData::StatType::Season,
                      PlayerUserData::StatType::Daily})
        AddTo(*ioPlayer.GetStats(type), inMatch);
    if (inMatch.IsOnOwnGround()) ioPlayer.lastHomeMatchFans = inMatch.attendance;
}

// Returns how many fans the club has gained or lost.
int32_t UpdateFans(PlayerUserData& ioPlayer, Result inResult, int32_t inLeagueID, const Rules& inRules) {
    const auto& design = inRules.Get<FansDesignData>();
    int32_t change = 0;
    for (const auto& range : design.ranges) {
        // The lower bound belongs to the range and the upper one doesn't: 1000 fans fall into 1000
        // to 5000, not into 0 to 1000. A negative rangeMax means no upper limit.
        if (ioPlayer.totalFans < range.rangeMin ||
            (range.rangeMax >= 0 && ioPlayer.totalFans >= range.rangeMax))
            continue;
        for (const auto& tier : range.tierData) {
            if (std::ranges::find(tier.tiers, inLeagueID) == tier.tiers.end()) continue;
            auto [least, most] = inResult == Result::Win    ? std::pair(tier.winMin, tier.winMax)
                                 : inResult == Result::Draw ? std::pair(tier.drawMin, tier.drawMax)
                                                            : std::pair(tier.loseMin, tier.loseMax);
            // Assigned, not added: if several tiers fit, the last one decides. If none fits,
            // change stays 0 and only the stadium's share below counts.
            change = EngineRandom::Range(least, most + 1);
        }
    }
    change += inRules.Get<StadiumDesignData>().GetFansPerMatch(ioPlayer.cumulativeStadiumLevel);
    // Kept to return what really changed, not what was drawn. With a cap of 10000, 9990 fans and a
    // change of 25, the club ends at 10000 and the answer is 10; with 5 fans and -20 it ends at 0
    // and the answer is -5.
    int32_t before = ioPlayer.totalFans;
    ioPlayer.totalFans = std::clamp(before + change, 0, design.fansCap);
    return ioPlayer.totalFans - before;
}

// Takes the ticket for a match. The next one comes with time.
void TakeTicket(Career& ioCareer, FreeRewardUserData& ioRewards) {
    using Features = FeatureToggleDesignData::Features;
    // The order counts. The feature is asked first, since Pay takes the ticket as it is tested.
    // The timer is asked last, so the ticket is taken even while another one recharges, and a
    // running timer keeps its time instead of starting again. Zero means that no timer runs.
    if (!ioCareer.rules.Get<FeatureToggleDesignData>().IsFeatureActive(Features::MatchTickets) ||
        !ioCareer.wallet.Pay({{Currency::MatchTicket, 1}}) || ioRewards.matchTicketResetTimeUTC != 0)
        return;
    ioRewards.matchTicketResetTimeUTC =
        (ioCareer.now + TimeSpan::Seconds(ioCareer.rules.Get<StoreDesignData>().ticketRechargeRateInSeconds))
            .ticks;
}

// The first league matches of a period pay more each time.
void PayForMatch(Career& ioCareer, Result inResult, bool inIsLeague) {
    const auto& design = ioCareer.rules.Get<DesignData>();
    if (inResult == Result::Win)
        ioCareer.wallet.Earn(Currency::Money, static_cast<int32_t>(design.matchMoneyRewardWin));
    if (inResult == Result::Draw)
        ioCareer.wallet.Earn(Currency::Money, static_cast<int32_t>(design.matchMoneyRewardDraw));

    auto rewards = ioCareer.Change<FreeRewardUserData>();
    rewards->matchPrizeCount++;
    const auto& free = ioCareer.rules.Get<FreeRewardDesignData>();
    if (Rewards::SettleMatchMoney(ioCareer)) rewards->matchCashInteractionTimeUTC = ioCareer.now.ticks;
    rewards->matchCashBonusCounter =
        std::min(rewards->matchCashBonusCounter + 1, free.maxMatchCashBonusPerSession);
    if (!inIsLeague) return;
    DateTime start(rewards->leagueSessionStartTimeUTC);
    // The period is measured from the match that opened it, not from the last one. With a cooldown
    // of 3600 seconds and a start at 12:00, a match at 12:59 still belongs to it and one at 13:00
    // opens the next at tier 0.
    if ((ioCareer.now - start).TotalSeconds() >= free.leagueMatchRewardCooldownSeconds) {
        rewards->leagueSessionStartTimeUTC = ioCareer.now.ticks;
        rewards->currentLeagueRewardTier = 0;
    }
    // Counts on after the tiers have run out. With three tiers, the first three matches read 0, 1
    // and 2; the fourth reads 3 and gets nothing, like the others until a new period starts.
    auto tier = static_cast<size_t>(rewards->currentLeagueRewardTier++);
    if (tier < free.leagueMatchRewardsPerTier.size()) {
        const CostData& reward = free.leagueMatchRewardsPerTier[tier];
        ioCareer.wallet.Earn(reward.currency, reward.amount);
    }
}

void AddExperience(Career& ioCareer, Result inResult) {
    const auto& design = ioCareer.rules.Get<CareerXPDesignData>();
    int32_t gain = inResult == Result::Win    ? design.xpGain_MatchWin
                   : inResult == Result::Draw ? design.xpGain_MatchDraw
                                              : design.xpGain_MatchLoss;
    CareerRoad::AddExperience(*ioCareer.Change<CareerXPUserData>(), gain, ioCareer.rules);
    // These two are raised by the gain alone, unlike the statistics that OnMatchEnd sets to a
    // total.
    ioCareer.RaiseStatistic("XPMonthly", gain);
    ioCareer.RaiseStatistic("XPWeekly", gain);
}

// Gives the rewards of a match that the user has missed, or has played in a competition among users. Returns
// how many fans the club has gained or lost.
int32_t PayForOtherMatch(Career& ioCareer, Result inResult) {
    auto player = ioCareer.Change<PlayerUserData>();
    // The career league decides the fans tier even for a match in another competition, so
    // careerLeagueData has to exist.
    int32_t league = ioCareer.Get<LeagueUserData>()->careerLeagueData->leagueID;
    int32_t fansVariation = UpdateFans(*player, inResult, league, ioCareer.rules);
    if (fansVariation != 0) ioCareer.SetStatistic("Fans", player->totalFans);
    AddExperience(ioCareer, inResult);
    ioCareer.Change<FreeRewardUserData>()->matchPrizeCount++;
    return fansVariation;
}

// After some defeats in a row the next league match gets easier.
void HelpLoser(CareerLeagueData& ioSeason, int32_t inRound, int32_t inLosingStreak, const Rules& inRules) {
    const auto& counts = inRules.Get<DesignData>().losingStreakPityCount;
    // Leagues beyond the end of the list share its last count: with 5 counts, league 7 reads entry
    // 4. With an empty list, at() throws.
    int32_t count = counts.at(std::min(static_cast<size_t>(ioSeason.leagueID), counts.size() - 1));
    // matchesBuffed is indexed by round. After the last round there is no entry for the next one,
    // and nothing is set.
    auto next = static_cast<size_t>(inRound) + 1;
    if (inLosingStreak >= count && next < ioSeason.matchesBuffed.size()) ioSeason.matchesBuffed[next] = true;
}

OnMatchEndResult MakeAnswer(Career& ioCareer, bool inSuccess, int32_t inFansVariation) {
    return {.leagueUserData = ioCareer.Get<LeagueUserData>(),
            .playerUserData = ioCareer.Get<PlayerUserData>(),
            .squadUserData = ioCareer.Get<SquadUserData>(),
            .careerXPUserData = ioCareer.Get<CareerXPUserData>(),
            .freeRewardUserData = ioCareer.Get<FreeRewardUserData>(),
            .sponsorUserData = ioCareer.Get<SponsorUserData>(),
            .superLeagueCupUserData = ioCareer.Get<SuperLeagueCupUserData>(),
            .financeResult = ioCareer.wallet.GetResult(inSuccess),
            .fansVariation = inFansVariation};
}

}

OnMatchEndResult CloudFunctions::OnMatchEnd(Career& ioCareer, const RequestOnMatchEnd& inRequest) {
    const MatchHistoryEntry* entry = inRequest.matchHistoryEntry.get();
    const std::string& user = ioCareer.account.id;
    // A missing entry or team, or a match that the user wasn't in, is refused before anything is
    // changed. The lines below rely on both teams being there.
    if (!entry || !entry->homeTeam || !entry->awayTeam ||
        (entry->homeTeam->playfabID != user && entry->awayTeam->playfabID != user))
        return MakeAnswer(ioCareer, false, 0);

    bool isHome = entry->homeTeam->playfabID == user;
    bool isLeague = inRequest.matchType == MatchType::CareerLeagueMatch;
    MatchHistory result;
    int32_t round = 0;
    // Runs inside Play and fills result and round from there, because only the fixture tells
    // whether it is a knockout. Both are meaningful only after Play has returned true.
    auto store = [&](const GroupCup::Fixture& fixture) {
        result = Results::GetPlayed(*entry, fixture.isKnockout);
        round = fixture.match->r;
        StoreResult(fixture, result, isHome);
    };
    // Matches between two users are reported by the game server.
    const std::string& opponent = (isHome ? entry->awayTeam : entry->homeTeam)->playfabID;
    // The bot is asked for first, so a match against another user doesn't reach Play. All counting
    // and paying has to stay below this line, where the match is known to be stored.
    if (!ioCareer.bots.Has(opponent) || !Play(inRequest.matchType, "", opponent, store, ioCareer))
        return MakeAnswer(ioCareer, false, 0);
    MatchPace::Note(ioCareer);
    CountReferral(ioCareer);
    // Superstars without a contract have to leave. Before the match the game has offered to renew it, and
    // should have let them go then.
    RequestExpireSuperstarContract(ioCareer);
    // The reported attendance is limited by the club's own stadium: 60000 in a ground for 40000
    // counts as 40000. A negative one passes through std::min unchanged and keeps IsOnOwnGround
    // false.
    PlayedMatch match{.entry = *entry,
                      .isHome = isHome,
                      .goals = isHome ? result.y : result.x,
                      .goalsAgainst = isHome ? result.x : result.y,
                      .attendance = std::min(inRequest.fanAttendance,
                                             ioCareer.Get<StadiumUserData>()->GetStadiumCapacity(
                                                 *ioCareer.rules.databases.stadiumDatabase, ioCareer.now)),
                      .result = result.GetResult(isHome)};

    auto player = ioCareer.Change<PlayerUserData>();
    // Has to come before HelpLoser and the achievements, which read a streak and totals that
    // include this match.
    UpdateStatistics(*player, match);
    CareerLeagueData& season = *ioCareer.Change<LeagueUserData>()->careerLeagueData;
    int32_t fansVariation = UpdateFans(*player, match.result, season.leagueID, ioCareer.rules);
    if (isLeague) HelpLoser(season, round, player->currentSeasonStats->losingStreak, ioCareer.rules);

    Achievements achievements{.stats = *player->allTimeStats,
                              .ageInDays =
                                  static_cast<int32_t>((ioCareer.now - ioCareer.account.created).TotalDays()),
                              .stadiumLikes = ioCareer.Get<StadiumUserData>()->likeCounter};
    ioCareer.SetStatistic("FootballerGoals", achievements.stats.goalsScored);
    ioCareer.SetStatistic("AchievementPoints", achievements.CountEarned());
    ioCareer.SetStatistic("Fans", player->totalFans);
    ioCareer.SetStatistic("TeamOverall", static_cast<int32_t>(ClubRecords::GetOverall(
                                             *ioCareer.Get<SquadUserData>(), ioCareer.rules)));

    SquadCondition::FinishMatch(*ioCareer.Change<SquadUserData>(), *entry, isHome, ioCareer);
    AddExperience(ioCareer, match.result);
    if (isLeague) TakeTicket(ioCareer, *ioCareer.Change<FreeRewardUserData>());
    // Giving up pays nothing: otherwise it would be the quickest way to earn money.
    if (!entry->isForfeit || match.result != Result::Lose) PayForMatch(ioCareer, match.result, isLeague);
    // A user who has seen the break has given a team talk. It is counted first, because the match may be the
    // last one of the contract.
    if (!inRequest.skipToEnd) Sponsors::CountAction(ioCareer, SponsorBonusType::FTUE_TeamTalks);
    Sponsors::CountMatch(ioCareer, match.result == Result::Win, match.goals, match.goalsAgainst);
    if (match.IsOnOwnGround()) {
        StadiumPitchUserData& pitch = *ioCareer.Change<StadiumUserData>()->pitchData;
        // The design's value is added to the wear, with 1 as the limit: 0.95 and 0.1 give 1.
        pitch.pitchWear01 =
            std::min(1.0f, pitch.pitchWear01 + ioCareer.rules.Get<DesignData>().pitchWearDecreasePerMatch01);
        pitch.lastMatchTimeStampUTC = ioCareer.now.ticks;
    }
    return MakeAnswer(ioCareer, true, fansVariation);
}

void CloudFunctions::OnMultiplayerMatchEnd(Career& ioCareer, const RequestOnMultiplayerMatchEnd& inRequest) {
    const TrimmedMatchHistory* match = inRequest.matchHistoryEntry.get();
    const std::string& user = ioCareer.account.id;
    if (!match) return;
    MatchHistory result = GetResult(*match);
    bool isHome = match->homePlayfabID == user;
    // If the user is in neither team, this is the home side's id. isWithBot still comes out false,
    // since it also asks that the user is one of the two.
    const std::string& opponent = isHome ? match->awayPlayfabID : match->homePlayfabID;
    bool isWithBot = (isHome || match->awayPlayfabID == user) && ioCareer.bots.Has(opponent);
    if (!isWithBot) {
        if (servesDevelopers && inRequest.matchType == MatchType::FriendLeagueMatch)
            FriendLeagues::Decide(inRequest.sharedGroupID, match->homePlayfabID, match->awayPlayfabID, result,
                                  ioCareer);
        return;
    }
    if (!StoreSharedMatch(ioCareer, inRequest.matchType, inRequest.sharedGroupID, opponent, result, isHome))
        return;
    MatchPace::Note(ioCareer);
    // StoreSharedMatch may have given result a made-up shoot-out or taken its penalties away.
    // Counting and paying use that changed result, so that they agree with the winner in the
    // competition.
    CountOtherMatch(ioCareer, inRequest.matchType, result, isHome);
    PayForOtherMatch(ioCareer, result.GetResult(isHome));
}

void CloudFunctions::CountOtherMatch(Career& ioCareer, MatchType inType, const MatchHistory& inResult,
                                     bool inIsHome) {
    // An empty report, as only the score is known: without events no cards are counted. It has to
    // live as long as match, which holds a reference to it.
    const MatchHistoryEntry unknown;
    // Attendance -1 keeps IsOnOwnGround false even for the home side, so home wins and the mean
    // attendance don't change.
    PlayedMatch match{.entry = unknown,
                      .isHome = inIsHome,
                      .goals = inIsHome ? inResult.y : inResult.x,
                      .goalsAgainst = inIsHome ? inResult.x : inResult.y,
                      .attendance = -1,
                      .result = inResult.GetResult(inIsHome)};
    auto player = ioCareer.Change<PlayerUserData>();
    player->Validate();
    using enum PlayerUserData::StatType;
    // Only these two short periods count such a match; the season and all-time figures are left as
    // they are.
    for (auto type : {Weekly, Daily})
        AddTo(*player->GetStats(type), match);
    // In cups, sponsors count matches against users like those against bots.
    if (inType != MatchType::FriendLeagueMatch && inType != MatchType::TournamentEventMatch)
        Sponsors::CountMatch(ioCareer, match.result == Result::Win, match.goals, match.goalsAgainst);
}

bool CloudFunctions::StoreUsersMatch(Career& ioCareer, MatchType inType, const std::string& inGroupID,
                                     const std::string& inAwayID, MatchHistory& ioResult) {
    return StoreSharedMatch(ioCareer, inType, inGroupID, inAwayID, ioResult, true);
}

// Stores nothing itself, so it must follow a StoreUsersMatch that returned true, and needs the
// result as that call has changed it.
void CloudFunctions::PayForUsersMatch(Career& ioCareer, MatchType inType, const MatchHistory& inResult,
                                      bool inIsHome) {
    CountOtherMatch(ioCareer, inType, inResult, inIsHome);
    PayForOtherMatch(ioCareer, inResult.GetResult(inIsHome));
}

RequestMatchRewardsResult
CloudFunctions::RequestMatchRewards(Career& ioCareer,
                                    const PlayFabInterfaces::RequestMatchRewards& inRequest) {
    // A copy, because the request is const and the list gets sorted: rounds 3, 1, 2 are paid as 1,
    // 2, 3. Matches of the same round keep the order in which they were sent.
    std::vector<MatchRewardsData> missed = inRequest.rewardsData;
    // In the order of rounds, since paying for one closes those before it.
    std::ranges::stable_sort(missed, {}, [](const MatchRewardsData& match) { return match.matchData.r; });
    int32_t fansVariation = 0;
    for (const MatchRewardsData& each : missed) {
        MatchData match;
        match.x = each.matchData.x;
        match.y = each.matchData.y;
        match.r = each.matchData.r;
        match.ParseIDs(each.playfabIds);
        bool isAmongFriends = each.competition == CompetitionsDatabase::Competition::FriendsCompetition;
        if (auto result = isAmongFriends ? FriendLeagues::TakeMissedMatch(match, ioCareer)
                                         : Cups::TakeMissedMatch(each.competition, match, ioCareer))
            fansVariation += PayForOtherMatch(ioCareer, *result);
    }
    return {.leagueUserData = ioCareer.Get<LeagueUserData>(),
            .superLeagueCupUserData = ioCareer.Get<SuperLeagueCupUserData>(),
            .playerUserData = ioCareer.Get<PlayerUserData>(),
            .careerXPUserData = ioCareer.Get<CareerXPUserData>(),
            .freeRewardUserData = ioCareer.Get<FreeRewardUserData>(),
            .sponsorUserData = ioCareer.Get<SponsorUserData>(),
            .VIPLeagueUserData = ioCareer.Get<::VIPLeagueUserData>(),
            .fansVariation = fansVariation};
}
