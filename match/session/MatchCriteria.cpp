// What texts and conditions can ask about a match, whether it is running or remembered.

#include "Code/Criteria/CriteriaTable.h"
#include "Code/Criteria/StringVariableParser.h"
#include "backend/SaveData.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/SquadLeader.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "match/engine/SimulationData.h"
#include "match/session/ManOfTheMatch.h"
#include "match/session/MatchManager.h"
#include "match/session/MatchStatistics.h"
#include "match/simulation/SimulationManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/EngineRandom.h"

namespace {

using Entry = MatchHistoryEntry;
using Goals = std::vector<Entry::GoalData>;
using Players = std::vector<Entry::PlayerMatchData>;

// Walks from Game::instance to the user's club anew on each call. The criteria tables below are
// built at program start, so they must not hold a pointer to a game that need not exist yet.
const Team& GetClub() { return Need(Need(Need(Game::instance).player).team); }
const SquadManager& GetSquad() { return GetClub().squadManager; }
const MatchManager& GetMatch() { return Need(Need(Game::instance).matchManager); }

// A match as seen by the user, or by a bot.
struct Side {
    // 0 for the home team and 1 for the away team, as GetSide sets it. The same number picks the
    // team in GetMatchHistoryEvents and GetTeamByID and is compared with the teamID of orders.
    int team;
    int score;
    // This and the next two fields are references into the match history entry, not copies. A Side
    // can only be used while that entry lives, which is why View keeps the two together.
    const Goals& goals;
    const Players& players;
    const Entry::Stats& stats;
    // A shared owner, unlike the references above, so a row can hand it out after the View is
    // gone.
    std::shared_ptr<Entry::TeamData> data;

    int Get(MatchStat inStat) const { return static_cast<int>(stats[Number(inStat)]); }
    // inEntry has to be the entry that this side was taken from, as a Side has no pointer back to
    // it. Only the events of this side's team are counted.
    int CountEvents(const Entry& inEntry, MatchEvent inEvent) const {
        return static_cast<int>(inEntry.GetMatchHistoryEvents(inEvent, team).size());
    }
};

// Sorts the two teams of an entry into own and other, so that the rows below need no case for home
// and away. If the user's team is away and the match ends 1:3, own.score is 3, other.score is 1
// and GoalDelta is 2.
struct View {
    explicit View(std::shared_ptr<const Entry> inEntry)
        : entry(std::move(inEntry)), isHome(IsHome(Need(Need(entry).homeTeam))), own(GetSide(isHome)),
          other(GetSide(!isHome)) {}

    // Has to stay declared before isHome, own and other. Members are initialised in the order of
    // their declaration, and those three are computed from entry, the sides also from isHome.
    std::shared_ptr<const Entry> entry;
    bool isHome;
    Side own, other;

private:
    // Static, because it runs while the View is still being built. A flag set in the parser goes
    // first; isPlayerTeam is only read when there is none.
    static bool IsHome(const Entry::TeamData& inHomeTeam) {
        if (StringVariableParser::isHomeTeam) return !*StringVariableParser::isHomeTeam;
        return inHomeTeam.isPlayerTeam;
    }
    // The constructor calls this with opposite arguments, so own and other are two different
    // teams. The values are matched to the fields of Side by position, so both lists have to
    // follow a change in the order of those fields.
    Side GetSide(bool inIsHome) const {
        const Entry& match = *entry;
        if (inIsHome)
            return {0,
                    match.homeScore,
                    match.homeFootballerScorers,
                    match.homeTeamPlayerData,
                    match.homeStats,
                    match.homeTeam};
        return {1,
                match.awayScore,
                match.awayFootballerScorers,
                match.awayTeamPlayerData,
                match.awayStats,
                match.awayTeam};
    }
};

// An empty owner together with the address of inEntry makes a shared_ptr that points to the entry
// without owning it and never deletes it. The View must therefore not outlive inEntry.
View GetView(const Entry& inEntry) { return View({std::shared_ptr<void>(), &inEntry}); }
// Here the View holds a share in the entry, so its references stay valid for as long as the View
// itself exists.
View GetView(const MatchManager& inMatch) { return View(inMatch.GetCurrentMatchHistoryData()); }

// Goals

constexpr float extraTime = 95; // match minutes

// Gives the first goal in the order of the list that fell at minute 95 or later, or null. A goal
// at 94.5 doesn't count, one at 95 does. The result points into inGoals, so it must not be used
// once that vector is changed or destroyed.
const Entry::GoalData* FindExtraTimeGoal(const Goals& inGoals) {
    auto goal =
        std::ranges::find_if(inGoals, [](const auto& inGoal) { return inGoal.timeStamp >= extraTime; });
    return goal == inGoals.end() ? nullptr : &*goal;
}

// The defaults are the answer for a list without goals: -1 for no footballer, and a count of 0.
struct Scorer {
    int32_t footballerID = -1;
    int32_t goals = 0;
};
Scorer GetBestScorer(const Goals& inGoals) {
    Scorer best;
    for (const auto& goal : inGoals) {
        auto count = static_cast<int32_t>(
            std::ranges::count(inGoals, goal.footballerID, &Entry::GoalData::footballerID));
        // Strictly greater, so on a tie the footballer who comes first in the list stays. With the
        // scorers 7, 9, 9, 7 both have 2 goals; 7 is counted first and 9 can't replace it.
        if (count > best.goals) best = {goal.footballerID, count};
    }
    return best;
}

// Ratings

const Entry::PlayerMatchData* GetBest(const Players& inPlayers) {
    // The field form serves as the rating. Among equal ratings max_element gives the first player.
    // An empty list gives null, which callers have to expect.
    auto best = std::ranges::max_element(inPlayers, {}, &Entry::PlayerMatchData::form);
    return best == inPlayers.end() ? nullptr : &*best;
}
const Entry::PlayerMatchData* GetWorst(const Players& inPlayers) {
    // min_element gives the first of equals too, so if all ratings are the same, the best and the
    // worst are the same player.
    auto worst = std::ranges::min_element(inPlayers, {}, &Entry::PlayerMatchData::form);
    return worst == inPlayers.end() ? nullptr : &*worst;
}
// Needs at least one player, since the sum is divided by the size of the list. The ratings 6 and 7
// give 6.5.
float GetAverageRating(const Players& inPlayers) {
    float sum = 0;
    for (const auto& player : inPlayers)
        sum += player.form;
    return sum / static_cast<float>(inPlayers.size());
}
// inTest is given the rating alone and not the player, because form is passed as the projection.
template <class Test> int CountRatings(const Players& inPlayers, Test inTest) {
    return static_cast<int>(std::ranges::count_if(inPlayers, inTest, &Entry::PlayerMatchData::form));
}

// Looks the id up in the user's squad, whichever side the player was taken from. Null becomes an
// empty CriteriaValue.
CriteriaValue FindInSquad(const Entry::PlayerMatchData* inPlayer) {
    return inPlayer ? CriteriaValue(GetSquad().GetFootballer(inPlayer->footballerID)) : CriteriaValue();
}

// False while the club has no career league. The check for an empty id keeps a team without an
// account from being equal to a rivalID that is empty as well.
bool IsRival(const Side& inSide) {
    const auto& league = GetClub().data->leagueUserData;
    return league && league->careerLeagueData && !inSide.data->playfabID.empty() &&
           inSide.data->playfabID == league->careerLeagueData->rivalID;
}

// Both kinds of match answer these.
struct CommonRow {
    Criteria name;
    // Takes a View instead of a match, so that one function serves both MatchHistoryEntry and
    // MatchManager.
    std::function<CriteriaValue(const View&)> get;
};
// The list is built at the first call, which comes from the set-up of entryCriteria below, and
// matchCriteria then reuses it. A row belongs here only if a View is enough to answer it; what
// needs the manager or its orders goes into matchCriteria.
const std::vector<CommonRow>& GetCommonRows() {
    static const std::vector<CommonRow> rows = {
        {Criteria::TotalGoals, [](const View& match) { return match.own.score + match.other.score; }},
        {Criteria::GoalDelta, [](const View& match) { return match.own.score - match.other.score; }},
        {Criteria::OpponentGoalDelta, [](const View& match) { return match.other.score - match.own.score; }},
        {Criteria::GoalDeltaAbs,
         [](const View& match) { return std::abs(match.own.score - match.other.score); }},
        {Criteria::PlayerGoals, [](const View& match) { return match.own.score; }},
        {Criteria::PlayerGoalsConceded, [](const View& match) { return match.other.score; }},
        {Criteria::OpponentGoals, [](const View& match) { return match.other.score; }},
        {Criteria::Score, [](const View& match) { return match.entry->GetScoreString(); }},
        {Criteria::Result, [](const View& match) { return match.entry->GetResultForPlayer(); }},
        {Criteria::Penalties, [](const View& match) { return match.entry->penaltiesResult != nullptr; }},
        {Criteria::PlayerShots, [](const View& match) { return match.own.Get(MatchStat::TotalShots); }},
        {Criteria::OpponentShots, [](const View& match) { return match.other.Get(MatchStat::TotalShots); }},
        {Criteria::PlayerShotsOnTarget, [](const View& match) { return match.own.Get(MatchStat::OnTarget); }},
        {Criteria::OpponentShotsOnTarget,
         [](const View& match) { return match.other.Get(MatchStat::OnTarget); }},
        {Criteria::PlayerGoalkeeperSaves, [](const View& match) { return match.own.Get(MatchStat::Saves); }},
        {Criteria::OpponentGoalkeeperSaves,
         [](const View& match) { return match.other.Get(MatchStat::Saves); }},
        {Criteria::PlayerCards,
         [](const View& match) {
             return match.own.Get(MatchStat::YellowCards) + match.own.Get(MatchStat::RedCards);
         }},
        {Criteria::PlayerRedCards, [](const View& match) { return match.own.Get(MatchStat::RedCards); }},
        {Criteria::OpponentYellowCards,
         [](const View& match) { return match.other.Get(MatchStat::YellowCards); }},
        {Criteria::HitWoodwork,
         [](const View& match) {
             // Post and crossbar are separate kinds of event. The sum is formed first and then
             // compared with 0, so one event of either kind is enough.
             return match.own.CountEvents(*match.entry, MatchEvent::Woodwork) +
                        match.own.CountEvents(*match.entry, MatchEvent::HitCrossbar) >
                    0;
         }},
        {Criteria::FootballerRedCard,
         [](const View& match) {
             auto cards = match.entry->GetMatchHistoryEvents(MatchEvent::RedCard, match.own.team);
             // With several red cards only the first in the list is named; without one the answer
             // is null.
             return cards.empty() ? nullptr : GetSquad().GetFootballer(cards[0].footballerID);
         }},
        {Criteria::MostGoalsFromPlayerFootballer,
         [](const View& match) { return GetBestScorer(match.own.goals).goals; }},
        {Criteria::MostGoalsFromPlayerFootballerSubject,
         [](const View& match) {
             return GetSquad().GetFootballer(GetBestScorer(match.own.goals).footballerID);
         }},
        {Criteria::PenaltiesScoredInGame,
         [](const View& match) {
             return static_cast<int>(
                 std::ranges::count(match.own.goals, true, &Entry::GoalData::isPenaltyGoal));
         }},
        {Criteria::PlayerTeamScoredInExtraTime,
         [](const View& match) { return FindExtraTimeGoal(match.own.goals) != nullptr; }},
        {Criteria::PlayerTopGoalScorerScored,
         [](const View& match) {
             // The leader is the squad's top scorer in its history, not in this match. He is
             // looked up first and then searched for among the scorers of this match. The squad
             // has to have such a leader.
             int32_t leader = Need(GetSquadLeader(GetSquad(), HistoryStat::Goals)).databaseId;
             return std::ranges::count(match.own.goals, leader, &Entry::GoalData::footballerID) > 0;
         }},
        {Criteria::PlayerTopAssisterAssisted,
         [](const View& match) {
             int32_t leader = Need(GetSquadLeader(GetSquad(), HistoryStat::Assists)).databaseId;
             // Assists are read from the events of the match, filtered by team, while scorers come
             // from the list of goals.
             auto assists = match.entry->GetMatchHistoryEvents(MatchEvent::Assist, match.own.team);
             return std::ranges::count(assists, leader, &Entry::MatchHistoryEvent::footballerID) > 0;
         }},
        {Criteria::PlayerTeamAverageMatchRating,
         [](const View& match) { return GetAverageRating(match.own.players); }},
        {Criteria::HigherRating, [](const View& match) { return Need(GetBest(match.own.players)).form; }},
        {Criteria::LowerRating, [](const View& match) { return Need(GetWorst(match.own.players)).form; }},
        {Criteria::HigherRatingSubject,
         [](const View& match) { return FindInSquad(GetBest(match.own.players)); }},
        {Criteria::LowerRatingSubject,
         [](const View& match) { return FindInSquad(GetWorst(match.own.players)); }},
        {Criteria::OpponentPlayersUnderPerforming,
         [](const View& match) {
             // A rating of exactly 6 counts as under performing, and in the next row exactly 7
             // counts as over performing. One in between, such as 6.5, is in neither count.
             return CountRatings(match.other.players, [](float form) { return form <= 6; });
         }},
        {Criteria::OpponentPlayersOverPerforming,
         [](const View& match) {
             return CountRatings(match.other.players, [](float form) { return form >= 7; });
         }},
        {Criteria::OpponentIsRival, [](const View& match) { return IsRival(match.other); }},
    };
    return rows;
}

// Turns each common row into a row for Match by putting GetView in front of it. The function is
// copied into the lambda, which therefore doesn't depend on the row. The View is made anew for
// each question, so a running match answers with its present score. The callers then add the rows
// that only their kind of match can answer.
template <class Match> CriteriaOf<Match> MakeMatchCriteria(std::string_view inSubject) {
    CriteriaOf<Match> criteria(inSubject);
    for (const CommonRow& row : GetCommonRows())
        criteria.Add({{row.name, [get = row.get](const Match& match) { return get(GetView(match)); }}});
    return criteria;
}

// A remembered match doesn't say how the teams played, so these answers are random.
bool IsDrawn() { return EngineRandom::Range(0.0f, 1.0f) > 0.5f; }

// Answers about a remembered match, from what its entry has stored. The rows that use IsDrawn draw
// again each time they are asked, so the same match may give different answers. Where goals are
// needed they are checked first: without one the answer is false and no random number is used up.
const auto entryCriteria =
    MakeMatchCriteria<Entry>("Match History")
        .Add({
            {Criteria::HomeTeamData, &Entry::homeTeam},
            {Criteria::AwayTeamData, &Entry::awayTeam},
            {Criteria::PlayerTeam, [](const Entry& match) { return GetView(match).own.data; }},
            {Criteria::OpponentTeam, [](const Entry& match) { return GetView(match).other.data; }},
            {Criteria::WinningTeamData,
             [](const Entry& match) { return match.GetTeamWithResult(Entry::Result::Win); }},
            {Criteria::WinningTeam,
             [](const Entry& match) { return match.GetTeamWithResult(Entry::Result::Win); }},
            {Criteria::LosingTeamData,
             [](const Entry& match) { return match.GetTeamWithResult(Entry::Result::Lose); }},
            {Criteria::Location, [](const Entry& match) { return Need(match.homeTeam).stadiumName; }},
            {Criteria::WinningGoal, &Entry::GetWinningGoal},
            {Criteria::ManOfTheMatch, [](const Entry& match) { return ManOfTheMatch(match); }},
            {Criteria::TotalShots,
             [](const Entry& match) {
                 // The statistics are arrays indexed by the number of the enum value. Both teams
                 // count alike here, so no View is needed.
                 constexpr size_t shots = Number(MatchStat::TotalShots);
                 return match.homeStats[shots] + match.awayStats[shots];
             }},
            {Criteria::ShotsDelta,
             [](const Entry& match) {
                 constexpr size_t shots = Number(MatchStat::TotalShots);
                 // The sign is dropped: 4 against 9 shots gives 5, whichever team had more.
                 return std::abs(match.awayStats[shots] - match.homeStats[shots]);
             }},
            {Criteria::PlayerScoredWhileOnAttack,
             [](const Entry& match) { return !GetView(match).own.goals.empty() && IsDrawn(); }},
            {Criteria::PlayerConceivedWhileOnAttack,
             [](const Entry& match) { return !GetView(match).other.goals.empty() && IsDrawn(); }},
            {Criteria::PlayerConceivedWhileOnDefense,
             [](const Entry& match) { return !GetView(match).other.goals.empty() && IsDrawn(); }},
            {Criteria::AttackMentalityUsed, [](const Entry&) { return IsDrawn(); }},
            {Criteria::OpponentTeamScoredInExtraTime, [](const Entry&) { return false; }},
            {Criteria::PlayerTeamExtraTimeScorer,
             [](const Entry& match) {
                 // The View is gone after this statement, but the pointer stays valid: it leads
                 // into the goals of the entry itself, which the View merely refers to.
                 auto* goal = FindExtraTimeGoal(GetView(match).own.goals);
                 return goal ? GetSquad().GetFootballer(goal->footballerID) : nullptr;
             }},
            {Criteria::OpponentTeamExtraTimeScorer, [](const Entry&) { return nullptr; }},
        });

// The running match

const SimulationData& GetEvent() { return Need(StringVariableParser::currentCommentaryEvent); }

// An empty handle gives null. For any other, at() throws if the team number is out of range,
// instead of reading past the teams.
SquadManager::FootballerPtr GetFootballer(const MatchManager& inMatch, FootballerHandle inFootballer) {
    // Texts about an event may be asked for after its match.
    return inFootballer ? Need(inMatch.GetTeams().at(inFootballer.team)).GetFootballer(inFootballer.id)
                        : nullptr;
}

// A negative team number marks an event that belongs to neither team, so it must not be used as an
// index.
std::shared_ptr<Team> GetTeamOfEvent() {
    return GetEvent().team < 0 ? nullptr : GetMatch().GetTeams()[GetEvent().team];
}
// Compares the team the footballer plays for with the team that the event belongs to. The kind of
// event isn't looked at, so the answer only means something while the current event is a goal.
bool IsOwnGoal() { return GetEvent().footballer.team != GetEvent().team; }

template <class Order>
std::vector<std::shared_ptr<Order>> GetOrders(const MatchManager& inMatch, int inTeam) {
    // A list of its own, so the erasing below doesn't touch the orders in the controller. Erasing
    // keeps the order of the rest, on which PlayerTactic and PlayerPlaystyle rely when they take
    // the last one.
    auto orders = Need(inMatch.GetStrategyOrderController()).GetAllOrders<Order>();
    std::erase_if(orders, [&](const auto& inOrder) { return inOrder->teamID != inTeam; });
    return orders;
}

// A TacticsChangeOrder can also carry a formation or a play style, and its id then counts within
// those. Both flags have to be false before id may be compared with a mentality. Null and orders
// of another type give false, as the cast then yields null.
bool IsMentality(const BaseStrategyOrder* inOrder, int inID) {
    auto* order = dynamic_cast<const TacticsChangeOrder*>(inOrder);
    return order && !order->isFormation && !order->isPlayStyle && order->id == inID;
}
// Whether the user's team had this mentality when one of the goals was scored.
bool HasGoalWhileOn(const MatchManager& inMatch, const Goals& inGoals, int inMentality) {
    // Always the user's side, even if inGoals are those of the opponent: the rows about conceded
    // goals ask what the user was playing when the other side scored. They pass 0 for attack and 4
    // for defence.
    int team = GetView(inMatch).own.team;
    return std::ranges::any_of(inGoals, [&](const auto& inGoal) {
        return IsMentality(inMatch.GetStrategyOrderOnTimestamp(inGoal.timeStamp, team).get(), inMentality);
    });
}

// Takes the first order of the team that isn't a pick for the first half. -1 says that there is
// none.
int32_t GetHalfTimeTactic(const MatchManager& inMatch, int inTeam) {
    for (const auto& order : GetOrders<HalfTimeTacticOrder>(inMatch, inTeam))
        if (!order->isFirstHalfPick) return order->id;
    return -1;
}

// Finds the first player of the own side who has been on the pitch and whose all-time number of
// games is still 0. That works only as long as this match isn't counted in the statistic.
// HasFootballer is asked first, so that players who aren't in the user's squad are passed over.
SquadManager::FootballerPtr GetDebutant(const MatchManager& inMatch) {
    for (const auto& player : GetView(inMatch).own.players)
        if (player.timeInPlay > 0 && GetSquad().HasFootballer(player.footballerID))
            if (auto footballer = GetSquad().GetFootballer(player.footballerID);
                footballer->GetAllTimeHistoryStat(HistoryStat::Games) == 0)
                return footballer;
    return nullptr;
}

// Looks in the team that inSide stands for and not in the user's squad, so it works for the
// opponent too. No such goal gives an empty value.
CriteriaValue GetExtraTimeScorer(const MatchManager& inMatch, const Side& inSide) {
    auto* goal = FindExtraTimeGoal(inSide.goals);
    return goal ? CriteriaValue(inMatch.GetTeamByID(inSide.team).GetFootballer(goal->footballerID))
                : CriteriaValue();
}

// Answers about the running match. Scores, goals and events come from its history entry through
// GetView, as for a remembered match, while tactics, play styles and substitutions are worked out
// from the orders given so far. Rows about the current event read it from the parser, so that
// event has to be set before they are asked.
const auto matchCriteria =
    MakeMatchCriteria<MatchManager>("MatchManager")
        .Add({
            {Criteria::HomeTeam, [](const MatchManager& match) { return match.GetTeams()[0]; }},
            {Criteria::AwayTeam, [](const MatchManager& match) { return match.GetTeams()[1]; }},
            {Criteria::OpponentTeam,
             [](const MatchManager& match) { return match.GetOpponent(match.GetPlayerTeam()); }},
            {Criteria::WinningTeamData,
             [](const MatchManager& match) {
                 return GetView(match).entry->GetTeamWithResult(Entry::Result::Win);
             }},
            {Criteria::WinningTeam,
             [](const MatchManager& match) {
                 return GetView(match).entry->GetTeamWithResult(Entry::Result::Win);
             }},
            {Criteria::TotalShots,
             [](const MatchManager& match) {
                 // Kept in a variable because both sides refer into the entry that the View holds.
                 View view = GetView(match);
                 return view.own.Get(MatchStat::TotalShots) + view.other.Get(MatchStat::TotalShots);
             }},
            {Criteria::StoppageTime,
             [](const MatchManager& match) {
                 // The simulation counts in fixed point, so the time is converted before the
                 // lookup. The answer is a whole number, cut from the fixed-point value, and is
                 // given as text.
                 Fix now = Fix::FromFloat(match.GetCurrentTime());
                 return std::to_string(
                     match.GetSimulationManager().GetMatch().GetInjuryTime(now).givenExtraTime.ToInt());
             }},
            {Criteria::InPosessionPlayer,
             [](const MatchManager& match) { return GetFootballer(match, GetEvent().footballer); }},
            {Criteria::InPosessionTeam, [](const MatchManager&) { return GetTeamOfEvent(); }},
            {Criteria::OwnGoal, [](const MatchManager&) { return IsOwnGoal(); }},
            {Criteria::ShotDistance,
             [](const MatchManager&) {
                 // Measured on the plane of the pitch: x and z of the ball are compared with the
                 // position of the footballer, and y of the ball is left out.
                 const SimulationData& event = GetEvent();
                 return FixVec2::PitchDistance({event.ballPosition.x, event.ballPosition.z},
                                               event.footballerPosition)
                     .ToFloat();
             }},
            {Criteria::ShotSpeed, [](const MatchManager&) { return GetEvent().ballSpeed.ToFloat(); }},
            {Criteria::TeamOrderName, [](const MatchManager&) { return StringVariableParser::stringValue1; }},
            {Criteria::PlayerScoredWhileOnAttack,
             [](const MatchManager& match) { return HasGoalWhileOn(match, GetView(match).own.goals, 0); }},
            {Criteria::PlayerConceivedWhileOnAttack,
             [](const MatchManager& match) { return HasGoalWhileOn(match, GetView(match).other.goals, 0); }},
            {Criteria::PlayerConceivedWhileOnDefense,
             [](const MatchManager& match) { return HasGoalWhileOn(match, GetView(match).other.goals, 4); }},
            {Criteria::AttackMentalityUsed,
             [](const MatchManager& match) {
                 // One attacking order at any time is enough, even if another mentality followed
                 // it. PlayerTactic below reports the last one instead.
                 auto orders = GetOrders<TacticsChangeOrder>(match, GetView(match).own.team);
                 return std::ranges::any_of(orders,
                                            [](const auto& order) { return IsMentality(order.get(), 0); });
             }},
            {Criteria::PlayerTactic,
             [](const MatchManager& match) {
                 // The answer if the user has given no order for a mentality. Otherwise each later
                 // order replaces the one before: after a mentality 0, a formation and a mentality
                 // 3, the result is 3, and the formation is skipped.
                 int32_t mentality = 2;
                 for (const auto& order : GetOrders<TacticsChangeOrder>(match, GetView(match).own.team))
                     if (!order->isFormation && !order->isPlayStyle) mentality = order->id;
                 return mentality;
             }},
            {Criteria::PlayerPlaystyle,
             [](const MatchManager& match) {
                 // Starts from the play style stored for the club, which the last play style order
                 // in this match replaces.
                 int32_t style = Need(GetClub().data->teamUserData).playstyleID;
                 for (const auto& order : GetOrders<TacticsChangeOrder>(match, GetView(match).own.team))
                     if (order->isPlayStyle) style = order->id;
                 return style;
             }},
            {Criteria::PlayerHalfTimeTactic,
             [](const MatchManager& match) { return GetHalfTimeTactic(match, GetView(match).own.team); }},
            {Criteria::BotHalfTimeTactic,
             [](const MatchManager& match) { return GetHalfTimeTactic(match, GetView(match).other.team); }},
            {Criteria::PlayerTeamMadeNoSubs,
             [](const MatchManager& match) {
                 return GetOrders<SubstitutionOrder>(match, GetView(match).own.team).empty();
             }},
            {Criteria::PlayerInjuries,
             [](const MatchManager& match) {
                 View view = GetView(match);
                 return view.own.CountEvents(*view.entry, MatchEvent::MajorInjury);
             }},
            {Criteria::FootballerInjuredSubject,
             [](const MatchManager& match) {
                 View view = GetView(match);
                 auto injuries = view.entry->GetMatchHistoryEvents(MatchEvent::MajorInjury, view.own.team);
                 // The latest injury is named, whereas FootballerRedCard names the first card.
                 return injuries.empty() ? nullptr : GetSquad().GetFootballer(injuries.back().footballerID);
             }},
            {Criteria::PlayerOwnGoals,
             [](const MatchManager& match) {
                 // An own goal is listed among the goals of the side that profits from it, with
                 // the team of the footballer who scored it. So the opponent's goals are searched
                 // for those scored by a footballer of the own team.
                 View view = GetView(match);
                 return static_cast<int>(
                     std::ranges::count(view.other.goals, view.own.team, &Entry::GoalData::footballerTeamID));
             }},
            {Criteria::NewFootballerDebut,
             [](const MatchManager& match) { return GetDebutant(match) != nullptr; }},
            {Criteria::NewFootballerDebutSubject,
             [](const MatchManager& match) {
                 auto debutant = GetDebutant(match);
                 // Without a debutant this falls back to the footballer that the Goalkeeper row
                 // gives. The subject therefore doesn't tell whether there was a debut;
                 // NewFootballerDebut does.
                 return debutant ? debutant : GetSquad().GetFootballerWithFormationPositionID(0);
             }},
            {Criteria::Goalkeeper,
             [](const MatchManager&) { return GetSquad().GetFootballerWithFormationPositionID(0); }},
            {Criteria::OpponentTeamScoredInExtraTime,
             [](const MatchManager& match) {
                 return FindExtraTimeGoal(GetView(match).other.goals) != nullptr;
             }},
            {Criteria::PlayerTeamExtraTimeScorer,
             [](const MatchManager& match) { return GetExtraTimeScorer(match, GetView(match).own); }},
            {Criteria::OpponentTeamExtraTimeScorer,
             [](const MatchManager& match) { return GetExtraTimeScorer(match, GetView(match).other); }},
        });

// Parts of a match

const auto goalCriteria =
    CriteriaOf<Entry::GoalData>("Goal Data")
        .Add({
            {Criteria::Scorer, [](const Entry::GoalData& goal) { return Footballer(goal.footballerID, -1); }},
            {Criteria::Minute,
             [](const Entry::GoalData& goal) { return static_cast<int32_t>(goal.timeStamp); }},
        });

// For the teams as an entry remembers them, which is what PlayerTeam and OpponentTeam of a
// remembered match return. HomeTeam and AwayTeam of a running match are Team objects and don't use
// these rows.
const auto teamCriteria = CriteriaOf<Entry::TeamData>("Match Team")
                              .Add({
                                  {Criteria::Name, &Entry::TeamData::name},
                                  {Criteria::TheStadiumName, &Entry::TeamData::stadiumName},
                                  {Criteria::IsPlayerTeam, &Entry::TeamData::isPlayerTeam},
                                  {Criteria::AverageOVR, &Entry::TeamData::teamQuality},
                                  {Criteria::TotalShots, [](const Entry::TeamData&) { return 0; }},
                              });

// For a fixture, played or not. In MatchData x is the id of the home team, so comparing it with
// the club's own id tells whether the user plays at home.
const auto fixtureCriteria =
    CriteriaOf<MatchData>("MatchDetails")
        .Add({
            {Criteria::PlayerAtHome,
             [](const MatchData& match) { return match.x == GetClub().GetPlayfabID(); }},
            {Criteria::TeamsOVRDiff, [](const MatchData&) { return 1; }},
            {Criteria::TeamsOVRDiffAbs, [](const MatchData&) { return 1; }},
        });

// About the match that is next, or is being played.
const NetworkManager& GetNetwork() { return Need(Need(App::instance).networkManager); }

// Some types named as leagues count as cups here as well. A type that isn't listed gives false, so
// a new cup has to be added to the cases.
bool IsCupMatch() {
    switch (GetNetwork().GetMatchType()) {
    case MatchType::CareerCupMatch:
    case MatchType::SuperCupMatch:
    case MatchType::ChampionsCupMatch:
    case MatchType::EliteLeagueMatch:
    case MatchType::SuperLeagueCupMatch:
    case MatchType::VIPLeagueMatch:
        return true;
    default:
        return false;
    }
}

// The running match, or else the last one.
CriteriaValue GetMatchInFocus() {
    const auto& last = Need(Game::instance).lastMatch;
    // Without a last match the manager is returned even if no match is running, so there is
    // something to ask in either case. What is returned also decides which table answers: a
    // manager uses matchCriteria, which knows more than the one for remembered matches.
    if (GetMatch().IsActive() || !last) return GetMatch();
    return last;
}

// The names an expression can begin with, before there is a subject. Each row is a function, so
// Game::instance and App::instance are read when a question is asked and not while this table is
// set up at program start. Win, Draw and Loss give the constants that MatchResult can be compared
// with.
const CriteriaRoots roots({
    {Criteria::HomeTeam, [] { return GetMatch().GetTeams()[0]; }},
    {Criteria::AwayTeam, [] { return GetMatch().GetTeams()[1]; }},
    {Criteria::CurrentMatch, [] { return GetMatch().GetCurrentMatchHistoryData(); }},
    {Criteria::Match, GetMatchInFocus},
    {Criteria::MatchResult,
     [] { return Need(GetMatch().GetCurrentMatchHistoryData()).GetResultForPlayer(); }},
    {Criteria::NextMatch, [] { return GetNetwork().GetMatchData(); }},
    {Criteria::IsCupMatch, IsCupMatch},
    {Criteria::Win, [] { return Entry::Result::Win; }},
    {Criteria::Draw, [] { return Entry::Result::Draw; }},
    {Criteria::Loss, [] { return Entry::Result::Lose; }},
    {Criteria::InPosessionTeam, GetTeamOfEvent},
    {Criteria::OwnGoal, IsOwnGoal},
    {Criteria::DeflectionSourceGK,
     [] {
         // Goes by the first preferred position of the footballer in the current event, not by
         // where he stands in the formation. The event has to name a footballer, and at(0) throws
         // if he has no preferred position.
         return Need(GetFootballer(GetMatch(), GetEvent().footballer)).GetData().preferedPosition.at(0) ==
                FootballerPosition::GoalKeeper;
     }},
});

}
