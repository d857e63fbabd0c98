// The score, the shoot-out and the entry by which a match is remembered.

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "club/Team.h"
#include "competitions/LeagueUserData.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/Forfeit.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchRules.h"
#include "match/session/MatchStatistics.h"
#include "match/session/ShownForm.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/ExtensionMethodsUtility.h"
#include "platform/base/Json.h"

namespace {

// What texts and the screens after the match ask for.
constexpr MatchEventSet rememberedEvents = {
    MatchEvent::YellowCard,  MatchEvent::RedCard, MatchEvent::SecondYellow, MatchEvent::MinorInjury,
    MatchEvent::MajorInjury, MatchEvent::Assist,  MatchEvent::Woodwork,     MatchEvent::HitCrossbar};

// Fills the entry for one footballer from three sources: his own match data, the event counts of
// the match and, for the form, his team's squad. The captain is passed in as a database ID, so the
// comparison below works for footballers who have been substituted too.
MatchHistoryEntry::PlayerMatchData GetMatchData(const FootballerController& inFootballer, int inCaptain,
                                                const MatchManager& inMatch) {
    const PlayerData& data = inFootballer.playerData;
    const MatchStatistics& statistics = inMatch.GetStatistics();
    const Team& team = inMatch.GetTeamByID(inFootballer.team);
    MatchHistoryEntry::PlayerMatchData result;
    result.footballerID = data.footballerDatabaseID;
    result.timeInPlay = static_cast<float>(data.minutesPlayed.ToInt());
    result.fitness = 1; // a match doesn't tire him before it is over
    // As shown on his card. He may have left the squad: a contract can end with the match.
    result.form = team.squadManager.HasFootballer(data.footballerDatabaseID)
                      ? ShownForm::GetForm(inMatch, *team.GetFootballer(data.footballerDatabaseID), data)
                      : -1;
    result.goals = data.goalsScored;
    result.assists = data.assists;
    // The two counts don't overlap, because MatchStatistics moves a shot from Shot to ShotOnTarget
    // when it ends in a goal or a save. After five shots with two on target this gives 3 here and
    // 2 below.
    result.shots = statistics.GetCount(inFootballer.GetHandle(), MatchEvent::Shot);
    result.shotsOnTarget = statistics.GetCount(inFootballer.GetHandle(), MatchEvent::ShotOnTarget);
    result.attacksStoped = data.attackStoped;
    result.goalKeeperSave = data.goalKeeperSave;
    result.isCaptain = data.footballerDatabaseID == inCaptain;
    result.injury = data.injury;
    return result;
}

// Those on the pitch, then those who have left it. Footballers who never played are left out.
std::vector<MatchHistoryEntry::PlayerMatchData> GetPlayers(const HighlightFrameData& inFrame, int inTeam,
                                                           const MatchManager& inMatch) {
    std::vector<MatchHistoryEntry::PlayerMatchData> players;
    // The captain is the one who holds the role in this frame, so the mark follows the role if it
    // has passed to somebody else.
    int captain = inFrame.teamData[inTeam]->GetFootballerFromTeamRole(TeamRole::Captain, inFrame);
    auto add = [&](const FootballerController& inFootballer) {
        // The substituted footballers of both teams are in one list, so the team has to be tested
        // here. Without it the loop over them would put opponents into the result.
        if (inFootballer.team == inTeam && inFootballer.playerData.minutesPlayed != 0)
            players.push_back(GetMatchData(inFootballer, captain, inMatch));
    };
    for (const FootballerController& footballer : inFrame.footballers[inTeam])
        add(footballer);
    for (const auto& footballer : inFrame.subbedFootballers)
        add(*footballer);
    return players;
}

// Each mentality with the time from which it applied; the first ones apply from the kick-off.
std::vector<MatchHistoryEntry::MentalityHistoryEvent>
GetMentalities(const MatchInputs& inInputs, const StrategyOrderController& inOrders, float inTime) {
    std::vector<MatchHistoryEntry::MentalityHistoryEvent> mentalities;
    auto add = [&](int inTeam, int32_t inMentality, float inSince) {
        auto& mentality = mentalities.emplace_back();
        mentality.teamIndex = inTeam;
        mentality.mentalityID = inMentality;
        mentality.SetTimeStamp(inSince);
    };
    for (int team : {0, 1})
        add(team, inInputs.clubs[team].mentalityID, 0);
    // The same class of order also carries formations and play styles, which are skipped here. An
    // order counts from the moment the simulation executed it: asked at 40, one executed at 30 is
    // listed and one executed at 55 isn't.
    for (const auto& order : inOrders.GetAllOrders<TacticsChangeOrder>())
        if (!order->isFormation && !order->isPlayStyle && order->IsExecutedInSim() &&
            order->GetExecutedTimeStamp() <= inTime)
            add(order->teamID, order->id, order->GetExecutedTimeStamp());
    return mentalities;
}

}

void MatchManager::Forfeit() {
    if (mMatchState >= MatchState::Penalties) return; // the final whistle came while the user was being asked
    // True if the user leaves before the half-time talk is over. With |= a value that was already
    // true stays true when he forfeits in the second half.
    hasSkippedTalk |= mMatchState < MatchState::HalfTimeOver;
    int team = GetTeamID(GetPlayerTeam());
    int32_t goals = GetForfeitGoals(team);
    // Online the forfeit is only sent here and the state of the match stays as it is. Offline
    // OnForfeit ends the match at once.
    settings.online ? settings.online->SendForfeit(goals) : OnForfeit(team, goals);
}

void MatchManager::OnForfeit(int inTeam, int32_t inGoals) {
    // Without a match there is nothing to forfeit, and once it is finished a later call can't
    // replace the team and goals that were set first.
    if (mMatchState == MatchState::None || mMatchState == MatchState::MatchFinished) return;
    mForfeitingTeam = inTeam;
    mForfeitGoals = inGoals;
    // A forfeit overrides a shoot-out, so its result must not get into the history entry.
    mPenaltiesData = nullptr;
    // Comes after the fields above, so that whatever reacts to the new state already finds the
    // forfeiting team and its goals.
    SetState(MatchState::MatchFinished);
}

int32_t MatchManager::GetForfeitGoals(int inTeam) const {
    // Takes the goals of the forfeiting team first and those of its opponent second. The leading
    // colons choose the free function; without them the name would mean this method.
    return ::GetForfeitGoals(GetStatistics().GetCount(inTeam, MatchEvent::Goal),
                             GetStatistics().GetCount(1 - inTeam, MatchEvent::Goal));
}

// Decides in a fixed order: a forfeit beats the score, and the score beats the shoot-out. The
// shoot-out is looked at only when the goals are level.
MatchManager::Result MatchManager::GetTeamResult(const Team& inTeam) const {
    int team = GetTeamID(inTeam);
    if (mForfeitingTeam) return team == *mForfeitingTeam ? Result::Loss : Result::Win;
    auto getGoals = [&](int inSide) {
        // Counts to the end of the simulated match, whatever moment is being shown. Before the
        // final whistle the result can therefore differ from the score on the screen.
        return GetSimulationManager().GetMatch().GetMatchEventCount(inSide, Fix::MaxValue, MatchEvent::Goal);
    };
    int goals = getGoals(team), conceded = getGoals(1 - team);
    if (goals != conceded) return goals > conceded ? Result::Win : Result::Loss;
    if (!mPenaltiesData) return Result::Draw;
    // GetPoints takes whether the home side is meant, and three points mean that this side won.
    // There is no draw after a shoot-out: at 1:1, with three points for the home side, home gets
    // Win and away gets Loss.
    return mPenaltiesData->GetPoints(team == 0) == 3 ? Result::Win : Result::Loss;
}

float MatchManager::GetTeamOVRDelta(const Team& inTeam) const {
    auto getOverall = [](const Team& inSide) {
        return inSide.GetSquadStats(true).GetStatForUI(FootballerStats::Stat::Overall);
    };
    int team = GetTeamID(inTeam);
    // Positive when the given team is the stronger one: 82 against 79 gives 3, and asking for the
    // other team gives -3.
    return getOverall(GetTeamByID(team)) - getOverall(GetTeamByID(1 - team));
}

void MatchManager::CalculatePenalties() {
    // Works from the teams, the seed and the simulated match and keeps the result, from which
    // GetTeamResult and the history entry then read.
    mPenaltiesData = std::make_shared<PenaltiesData>(
        MatchRules::CalculatePenalties(mTeams, mRandomSeed, *mSimulationManager));
}

std::shared_ptr<const MatchHistoryEntry> MatchManager::GetCurrentMatchHistoryData() const {
    // Building the entry walks through the events and orders, so it is kept until the clock shows
    // another time. If there was no frame yet the kept pointer is null, and the next call tries
    // again even at the same time.
    if (!mCurrentData || mCurrentDataTime != GetCurrentTime()) {
        mCurrentDataTime = GetCurrentTime();
        mCurrentData = BuildMatchHistoryEntry();
    }
    return mCurrentData;
}

std::shared_ptr<MatchHistoryEntry> MatchManager::BuildMatchHistoryEntry() const {
    FramePtr frame = GetCurrentFrame();
    // Nothing can be said about the footballers without a frame, so callers have to expect null.
    if (!frame) return nullptr;
    const SimulatedMatch& match = mSimulationManager->GetMatch();
    const MatchStatistics& statistics = GetStatistics();

    auto entry = std::make_shared<MatchHistoryEntry>();
    entry->seed = mRandomSeed;
    entry->penaltiesResult = mPenaltiesData;
    entry->highlightID = mHighlightID;
    entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>(*mTeams[0]);
    entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>(*mTeams[1]);
    entry->homeStats = statistics.GetStats(0);
    entry->awayStats = statistics.GetStats(1);
    entry->homeScore = statistics.GetCount(0, MatchEvent::Goal);
    entry->awayScore = statistics.GetCount(1, MatchEvent::Goal);
    entry->homeTeamPlayerData = GetPlayers(*frame, 0, *this);
    entry->awayTeamPlayerData = GetPlayers(*frame, 1, *this);

    // The simulation can hold events beyond the present moment. The loop stops before this index,
    // so that the entry tells nothing that hasn't happened yet.
    int end = match.FindEvent(GetEndOfMoment());
    for (int i = 0; i < end; i++) {
        const SimulationData& event = match.events[i];
        // The team of a goal event is the side that gets the goal. An own goal is thus listed with
        // the side it counts for, not with the footballer's own.
        if (event.matchEvent == MatchEvent::Goal)
            (event.team == 0 ? entry->homeFootballerScorers : entry->awayFootballerScorers)
                .emplace_back(event);
        if (event.matchEvent == MatchEvent::Substitution) entry->substituitionEvents.emplace_back(event);
        if (rememberedEvents.Contains(event.matchEvent)) entry->matchEvents.emplace_back(event);
    }

    const StrategyOrderController& orders = *GetStrategyOrderController();
    // Each side has one place for its pick before the match half and one for half-time. If there
    // are several orders for the same place, the last in the list stays.
    for (const auto& pick : orders.GetAllOrders<HalfTimeTacticOrder>()) {
        bool isHome = pick->teamID == 0;
        if (pick->isFirstHalfPick)
            (isHome ? entry->homeFirstHalfPick : entry->awayFirstHalfPick) = pick->id;
        else
            (isHome ? entry->homeHalfTimePick : entry->awayHalfTimePick) = pick->id;
    }

    entry->mentalityHistoryEvents =
        GetMentalities(*mSimulationManager->GetSaveData().inputs, orders, GetCurrentTime());

    const Team& team = GetPlayerTeam();
    // A random footballer of the user's squad, but always the same one for this match.
    if (!team.GetFootballers().empty())
        entry->manOfTheMatchID =
            ExtensionMethodsUtility::GetRandomElement(team.GetFootballers(), mRandomSeed)->databaseId;
    // Both pointers can be null, for a team without league data or outside a career league. The
    // entry then keeps its default league ID.
    if (team.data->leagueUserData && team.data->leagueUserData->careerLeagueData)
        entry->leagueID = team.data->leagueUserData->careerLeagueData->leagueID;
    entry->halfTimeTimeStamp = match.frames.Last().data->halfTimeStamps.firstHalfEnd.ToFloat();
    // The time at which the entry is built, not that of the kick-off, so a rebuilt entry gets a
    // new one.
    entry->matchTimeUTC = TimeManager::UTCNow().FileTime();
    // Comes last, so that nothing filled in above overwrites what the forfeit does to the entry.
    if (mForfeitingTeam) ::Forfeit(*entry, *mForfeitingTeam, mForfeitGoals);
    return entry;
}

void MatchManager::ParseResult(const std::shared_ptr<SquadUserData>& inSquadUserData) {
    // Without new squad data the team stays as it is.
    if (!inSquadUserData) return;
    Team& team = GetPlayerTeam();
    team.data->squadUserData = inSquadUserData;
    // Must follow the assignment above, so that the footballers are generated from the new squad
    // data and not from the old.
    team.squadManager.GenerateFootballers();
}

// What happened when, for the analytics: three lists of the same length, sent in pieces.
void MatchManager::SendMatchEndAnalyticsEvent() const {
    // Sent as plain numbers, from MatchStart as 0 to Tactics as 7. Inserting or reordering names
    // would change the meaning of the numbers for whoever reads the events; a new one belongs at
    // the end.
    enum Code { MatchStart, MatchEnd, Goal, Mentality, Formation, Substitution, Swap, Tactics };
    constexpr size_t longestPiece = 26;
    Json::Array types, times, teams;
    auto send = [&] {
        // Keeps the last call from sending an empty event when the number of entries is a multiple
        // of the longest piece, or when there are none.
        if (types.empty()) return;
        services.sendAnalyticsEvent("OnMatchEnd", {{"HomePlayFabID", mTeams[0]->GetPlayfabID()},
                                                   {"AwayPlayFabID", mTeams[1]->GetPlayfabID()},
                                                   {"Type", Json(std::exchange(types, {})).ToText()},
                                                   {"Time", Json(std::exchange(times, {})).ToText()},
                                                   {"Team", Json(std::exchange(teams, {})).ToText()}});
    };
    // The three lists grow together, so the same index in each describes one happening. A full
    // piece goes out at once and the exchange in send leaves the lists empty: 60 entries go out as
    // 26, 26 and 8.
    auto add = [&](Code inCode, const SimulationData& inEvent, int inTeam) {
        types.emplace_back(static_cast<int>(inCode));
        times.emplace_back(inEvent.timeStamp.ToFloat());
        teams.emplace_back(inTeam);
        if (types.size() == longestPiece) send();
    };

    const auto& events = GetSimulationManager().GetMatch().events;
    for (int i = 0; i < events.Size(); i++) {
        const SimulationData& event = events[i];
        if (event.matchEvent == MatchEvent::Goal) add(Goal, event, event.team);
        // The start and the end of the match belong to neither side, hence -1 for the team.
        if (event.matchEvent == MatchEvent::SecondHalfEnd) add(MatchEnd, event, -1);
        if (event.matchEvent == MatchEvent::FirstHalfStart) add(MatchStart, event, -1);
        // The rest concerns the orders of the teams, and an event need not carry one.
        if (!event.teamOrder) continue;
        const BaseStrategyOrder& order = *event.teamOrder;
        switch (order.GetOrderType()) {
        case OrderType::TacticsChangeOrder:
            add(static_cast<const TacticsChangeOrder&>(order).isFormation ? Formation : Mentality, event,
                order.teamID);
            break;
        case OrderType::SubstitutionOrder:
            add(Substitution, event, order.teamID);
            break;
        case OrderType::SwapPlayersOrder:
            add(Swap, event, order.teamID);
            break;
        case OrderType::StrategyChangeOrder:
            add(Tactics, event, order.teamID);
            break;
        default:
            break;
        }
    }
    // Sends what is left over after the last full piece.
    send();
    services.onMatchEnd(GetTeamResult(GetPlayerTeam()));
}
