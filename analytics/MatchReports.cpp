/*
 * Gathers the facts of the current match in one shared `info` and reports the match's stages
 * twice: as named values through TrevastManager and, for some stages, as typed events through
 * QueueTrevastEvent. OnMatchStart has to come first, because it fills `info` and marks it as set
 * up. SendMatchAnalyticsEvent then works until OnMatchEnd adds the result and removes the mark.
 * OnMatchSkipped reports a cup match without needing that mark. Failures are caught by Guard, so
 * they end in the log and not in the match.
 */
#include "analytics/MatchReports.h"

#include "analytics/TrevastUtilities.h"
#include "analytics/publisher/TrevastBusinessLayer.h"
#include "analytics/publisher/TrevastEvents.h"
#include "backend/FriendsManager.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Footballer.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "competitions/CompetitionData.h"
#include "competitions/EventsManager.h"
#include "competitions/EventsUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "competitions/RoundText.h"
#include "data/Databases.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "match/engine/SimulationTeamData.h"
#include "match/engine/StrategyOrderController.h"
#include "match/engine/StrategyOrders.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/SimulationManager.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <random>

using namespace Fernwick::TrevastEvents;
using AnalyticsEvent = TrevastManager::AnalyticsEvent;
using Classification = CompetitionsDatabase::Classification;
using TrevastUtilities::QueueTrevastEvent;

namespace {

// Describes one match at a time. It stays readable through CurrentMatchInfo after the match, until
// the next start or a skipped match writes to it.
MatchInfo info;

const MatchManager& TheMatch() { return *Game::instance->matchManager; }
bool IsNewGame() { return Game::instance->gameStateManager->GetState() == GameStateKind::NewGameState; }

// Shared by all matches until the app closes.
const std::string& MatchId() {
    // The shift leaves 31 bits of a 32-bit random number, so the ID lies between 0 and 2147483647
    // and also fits a signed integer.
    static const std::string id = std::to_string(std::random_device()() >> 1);
    return id;
}

// Gives one text per player, made of database ID, overall rating and fitness, joined by
// underscores. Empty places are skipped, so there can be fewer than eleven.
std::vector<std::string> GetStartEleven(const Team& inTeam) {
    std::vector<std::string> texts;
    for (const auto& footballer : inTeam.squadManager.GetStartingEleven())
        if (footballer)
            texts.push_back(fmt::format("{}_{}_{}", footballer->databaseId,
                                        Numbers::ToText(footballer->GetOverall01(OverallType::Database)),
                                        NameOf(footballer->GetUserData()->fitness)));
    return texts;
}

// Walks the squad in the same order as GetStartEleven and skips the same empty places, so for an
// unchanged line-up the entries of both lists match by index.
std::vector<std::string> GetFitness(const Team& inTeam) {
    std::vector<std::string> texts;
    for (const auto& footballer : inTeam.squadManager.GetStartingEleven())
        if (footballer) texts.push_back(NameOf(footballer->GetUserData()->fitness));
    return texts;
}

void SetupLeague(const LeagueManager& inLeagues) {
    const CareerLeagueData& league = *inLeagues.GetCareerLeagueData();
    const auto* entry = inLeagues.GetCurrentLeagueDatabaseEntry();
    info.competition = fmt::format("{}_{}", league.competitionID, Text::Trim(entry->GetName()));
    // A play-off match takes precedence over the regular fixtures, so it is looked up first.
    if (const MatchData* playOff = inLeagues.GetNextPlayOffMatchData()) {
        info.roundNumber = playOff->r + 1;
        info.roundText =
            fmt::format("{}_Playoff_{}", info.competition, Text::Trim(GetRoundText(playOff->r, 1)));
        return;
    }
    const MatchData* next = inLeagues.GetNextCareerMatchData();
    // Rounds are stored from 0 and reported from 1: r = 4 gives Round5. With no fixture left, the
    // number of matches per team is used, so 30 matches give Round30.
    info.roundNumber = next ? next->r + 1 : entry->GetMatchCountPerTeam();
    info.roundText = fmt::format("Round{}", info.roundNumber);
}

void SetupEvent() {
    const EventUserData* event = Game::instance->eventsManager->GetCurrentEvent();
    if (!event) return;
    info.competition = fmt::format("TournamentEvent_{} ({})", event->eventID, event->uniqueID);
    // Counted by wins: after three of them this is Match4.
    info.roundNumber = event->currentWins + 1;
    info.roundText = fmt::format("Match{}", info.roundNumber);
}

// Null if it isn't a cup.
std::shared_ptr<CompetitionDataBase> GetCup(CompetitionsDatabase::Competition inCompetition) {
    using enum CompetitionsDatabase::Competition;
    // FriendsCompetition isn't listed here, so the league manager is asked for it. That result may
    // be null too, and the callers test for it.
    for (auto other : {CareerLeague, StarLeague, TournamentEvent, FriendlyMatch})
        if (inCompetition == other) return nullptr;
    return Game::instance->leagueManager->GetCompetition(inCompetition);
}

// Without a cup the ID is 0, so the name still has both parts.
std::string GetCupName(const CompetitionDataBase* inCup, CompetitionsDatabase::Competition inCompetition) {
    return fmt::format("{}_{}", inCup ? inCup->competitionID : 0, NameOf(inCompetition));
}

// Reports the kind of tournament, because its name has been typed by a user.
void SetupFriendsCompetition() {
    // This name remains for a friendly, and for a tournament whose shared data are missing; both
    // leave without a round.
    info.competition = "Friends_Match";
    auto tournament = Game::instance->friendsManager->GetCurrentFriendsCompetitionData();
    if (info.competitionType != CompetitionsDatabase::Competition::FriendsCompetition || !tournament ||
        !tournament->sharedData)
        return;
    info.competition = "Friends_" + NameOf(tournament->sharedData->type);
    const MatchData* match = tournament->GetNextPlayerMatchData();
    // After the user's last match there is no next one, so the round comes from the match before.
    if (!match) match = tournament->GetPreviousPlayerMatch();
    if (!match) return;
    bool isLeague = tournament->sharedData->type == TournamentType::League;
    // League rounds are raised by one, so r = 0 becomes Round1. Knockout rounds keep their stored
    // number and get their text from GetRoundText.
    info.roundNumber = isLeague ? match->r + 1 : match->r;
    info.roundText = isLeague
                         ? fmt::format("Round{}", info.roundNumber)
                         : std::string(Text::Trim(GetRoundText(match->r, tournament->GetMaxRoundNumber())));
}

void SetupCup(CompetitionsDatabase::Competition inCompetition) {
    auto cup = GetCup(inCompetition);
    info.competition = GetCupName(cup.get(), inCompetition);
    if (!cup) return;
    // Once the cup is over for the player, the last match is described instead of the next. If
    // neither is found, the round is 0.
    const MatchData* match =
        cup->IsFinishedForPlayer() ? cup->GetPreviousPlayerMatch() : cup->GetNextPlayerMatchData();
    info.roundNumber = match ? match->r : 0;
    info.roundText = Text::Trim(GetRoundText(info.roundNumber, cup->GetMaxRoundNumber()));
}

void SetupMatchInformation(CompetitionsDatabase::Competition inCompetition, std::string inMetadata) {
    using enum CompetitionsDatabase::Competition;
    // Assigning a new object also clears the result, the line-ups, the team talks and the isSetup
    // mark of the previous match.
    info = {.matchID = MatchId(), .competitionType = inCompetition, .metadata = std::move(inMetadata)};
    // Separates the caller's text from the orders that OnMatchEnd appends.
    if (!info.metadata.empty()) info.metadata += '\n';
    if (inCompetition == CareerLeague || inCompetition == StarLeague)
        SetupLeague(*Game::instance->leagueManager);
    else if (inCompetition == TournamentEvent)
        SetupEvent();
    else if (inCompetition == FriendsCompetition || inCompetition == FriendlyMatch)
        SetupFriendsCompetition();
    else
        SetupCup(inCompetition);
    // In this state the description is filled in but not marked, so SendMatchAnalyticsEvent and
    // OnMatchEnd report nothing for the match.
    if (IsNewGame()) return;
    TrevastBusinessLayer::Instance().OnMatchStart();
    // Set last, so that an exception in one of the steps above leaves the match unmarked and its
    // later events are skipped.
    info.isSetup = true;
}

// Reports the round in which the club went out, counted from 0.
void SendCompetitionEnd(const CompetitionDataBase& inCup) {
    Classification reached = Game::instance->leagueManager->GetClassification(inCup.GetCompetition());
    TrevastManager::SendAnalyticsData(AnalyticsEvent::CupEnd,
                                      {{"competition", info.competition}, {"result", NameOf(reached)}});
    // Classifications outside Round1 to Round6 aren't a round in which the club went out, and are
    // reported by name.
    bool isOut = reached >= Classification::Round1 && reached <= Classification::Round6;
    // The classification counts back from the end of the cup, the report forward from its
    // beginning. With a highest round of 5, a classification numbered 2 gives 5 - 2 + 1 = Round 4,
    // and one numbered 5 gives Round 1.
    std::string progress =
        isOut ? fmt::format("Round {}", inCup.GetMaxRoundNumber() - Number(reached) + 1) : NameOf(reached);
    // The function refers to local variables, so it has to be called before this method returns.
    QueueTrevastEvent(
        [&] { return CompetitionEnd{.LevelId = info.competition, .MaxProgression = progress}; });
}

enum class Tactic { Formation, PlayStyle, Mentality };

// The team's tactics by its latest order, whether that has been carried out yet or not.
int32_t GetLatest(const Team& inTeam, Tactic inTactic, int32_t inOtherwise) {
    const auto orders = TheMatch().GetStrategyOrderController()->GetAllOrders<TacticsChangeOrder>();
    int team = TheMatch().GetTeamID(inTeam);
    // Searches from the back, so the first hit is the order added last. Mentality has no flag of
    // its own: it is an order that is neither a formation nor a play style. Without a hit the
    // caller's value is returned, which comes from the latest team data.
    for (auto order = orders.rbegin(); order != orders.rend(); order++)
        if ((*order)->teamID == team && (*order)->isFormation == (inTactic == Tactic::Formation) &&
            (*order)->isPlayStyle == (inTactic == Tactic::PlayStyle))
            return (*order)->id;
    return inOtherwise;
}

std::string GetFormationName(const Team& inTeam) {
    int32_t id =
        GetLatest(inTeam, Tactic::Formation, TheMatch().GetLatestTeamData(inTeam)->GetFormation().id);
    const Formation* formation = Databases::Get().formationsDatabase->GetData(id);
    return formation ? formation->name : "";
}

std::string NameOfStyle(const Playstyle* inStyle) {
    return inStyle ? Localisation::Localise(inStyle->nameID) : "";
}

std::string GetPlayStyleName(const Team& inTeam) {
    int32_t id =
        GetLatest(inTeam, Tactic::PlayStyle, TheMatch().GetLatestTeamData(inTeam)->GetPlayStyle().id);
    return NameOfStyle(Databases::Get().playstylesDatabase->GetPlaystyle(id));
}

const Mentality& GetMentality(const Team& inTeam) {
    int32_t id = GetLatest(inTeam, Tactic::Mentality, TheMatch().GetLatestTeamData(inTeam)->GetMentalityID());
    return *Databases::Get().mentalitiesDatabase->GetData(id);
}

// Whether the latest goal so far is the user's.
bool IsUsersGoal(const Team& inUser) {
    const auto& events = TheMatch().GetSimulationManager().GetMatch().events;
    // The list can hold goals beyond the moment that is being played, and these are passed over.
    // With goals at 12 and 57 and a moment that ends at 40, the goal at 12 decides. Without an
    // earlier goal the answer is false.
    for (int i = events.Size() - 1; i >= 0; i--)
        if (events[i].matchEvent == MatchEvent::Goal && events[i].timeStamp < TheMatch().GetEndOfMoment())
            return events[i].team == TheMatch().GetTeamID(inUser);
    return false;
}

// The data that each event contains.
Json::Object Describe(AnalyticsEvent inEvent, const Team& inUser, const Team& inOpponent) {
    // The formation's ID comes first, then an equals sign and the players, separated by
    // semicolons.
    auto squad = [](const Team& team) {
        return fmt::format("{}={}", team.data->teamUserData->formationID,
                           fmt::join(GetStartEleven(team), ";"));
    };
    Json::Object values;
    switch (inEvent) {
    case AnalyticsEvent::MatchStart:
        return {{"squad", squad(inUser)}};
    case AnalyticsEvent::MatchOpposition:
        return {{"oppositionUID", inOpponent.GetPlayfabID()}, {"squad", squad(inOpponent)}};
    case AnalyticsEvent::MatchPlaystyle:
        return {{"playstyle", GetPlayStyleName(inUser)},
                {"oppositionPlaystyle", NameOfStyle(inOpponent.data->teamUserData->GetPlayStyle())}};
    case AnalyticsEvent::MatchMentalities:
        return {{"mentality", GetMentality(inUser).name}};
    case AnalyticsEvent::MatchGoalEvent:
        return {{"scorer", IsUsersGoal(inUser) ? "Player" : "Opponent"}};
    // This case also writes to `info`: it stores the talk of each side there, with a prefix that
    // tells whose it is. If one side has several, the last replaces the others in `info`, while
    // the returned values contain them all.
    case AnalyticsEvent::MatchTeamTalk:
        for (const auto& talk :
             TheMatch().GetStrategyOrderController()->GetAllOrders<HalfTimeTacticOrder>()) {
            if (talk->isFirstHalfPick) continue;
            std::string name =
                Localisation::Localise(Databases::Get().halfTimeTacticsDatabase->GetData(talk->id).nameID);
            bool isUser = talk->teamID == TheMatch().GetTeamID(inUser);
            (isUser ? info.playerTeamTalk : info.opponentTeamTalk) =
                (isUser ? "player:" : "opponent:") + name;
            values.push_back({isUser ? "teamTalk" : "oppositionTeamTalk", name});
        }
        return values;
    // Relies on info.result, so OnMatchEnd has to store the result before it sends one of these.
    case AnalyticsEvent::LeagueMatchEnd:
    case AnalyticsEvent::CupMatchEnd:
        return {{"competition", info.competition}, {"round", info.roundText}, {"result", info.result}};
    default:
        return values;
    }
}

void SendEvent(AnalyticsEvent inEvent, const Team& inUser, const Team& inOpponent) {
    Json::Object values = Describe(inEvent, inUser, inOpponent);
    values.push_back({"matchID", MatchId()});
    if (inEvent == AnalyticsEvent::MatchPlaystyle || inEvent == AnalyticsEvent::MatchMentalities ||
        inEvent == AnalyticsEvent::MatchTeamTalk || inEvent == AnalyticsEvent::MatchFormation)
        values.push_back({"matchState", NameOf(TheMatch().GetMatchState())});
    TrevastManager::SendAnalyticsData(inEvent, std::move(values));
}

void OnKickOff(const Team& inUser, const Team& inOpponent) {
    SendEvent(AnalyticsEvent::MatchOpposition, inUser, inOpponent);
    // The team with ID 0 plays at home.
    info.homeaway = TheMatch().GetTeamID(inUser) == 0 ? "home" : "away";
    info.playerStartingEleven = GetStartEleven(inUser);
    // Taken at kick-off, so that it can be compared with the list that OnMatchEnd records.
    info.playerStartingElevenFitnessStart = GetFitness(inUser);
    info.opponentStartingEleven = GetStartEleven(inOpponent);
}

// Queues the event of TrevastEvents.h for it, if there is one.
void QueueMatchEvent(AnalyticsEvent inEvent, const Team& inUser) {
    // Tactics reported at time 0 count as the starting choice; later ones count as changes.
    bool isStart = inEvent == AnalyticsEvent::MatchStart || TheMatch().GetCurrentTime() == 0;
    switch (inEvent) {
    // The start shares the case of a formation change, so each match that is set up also reports
    // its first formation.
    case AnalyticsEvent::MatchStart:
    case AnalyticsEvent::MatchFormation:
        return QueueTrevastEvent([&] {
            return MatchFormation{
                .Formation = GetFormationName(inUser), .IsStart = isStart, .MatchId = MatchId()};
        });
    case AnalyticsEvent::MatchPlaystyle:
        return QueueTrevastEvent([&] {
            return MatchPlayStyle{
                .IsStart = isStart, .MatchId = MatchId(), .PlayStyle = GetPlayStyleName(inUser)};
        });
    case AnalyticsEvent::MatchMentalities:
        return QueueTrevastEvent([&] {
            const Mentality& mentality = GetMentality(inUser);
            return MatchMentality{.IsStart = isStart,
                                  .MatchId = MatchId(),
                                  .Mentality = mentality.name,
                                  .MentalityId = std::to_string(mentality.ID)};
        });
    case AnalyticsEvent::MatchGoalEvent:
        return QueueTrevastEvent(
            [&] { return MatchGoals{.MatchId = MatchId(), .User = IsUsersGoal(inUser)}; });
    default:
        return;
    }
}

// The managers' orders, without their times, which start again in each match.
std::string GetOrders() {
    Json::Array orders;
    for (const auto& order : *TheMatch().GetStrategyOrderController()->GetOrders()) {
        // The classes have the same names as the types.
        const RecordType& type = *RecordType::Find(NameOf(order->GetOrderType()));
        // The cast to void gives the address of the complete object. The record view needs that
        // one, because its type is the derived class and the base pointer may point elsewhere
        // inside the object.
        RecordView record(type, dynamic_cast<const void*>(order.get()));
        Json::Object members = ToJson(record, JsonForm::Plain).Members();
        std::erase_if(members, [](const Json::Member& member) { return member.name == "rawTimeStamp"; });
        orders.push_back(std::move(members));
    }
    return Json(std::move(orders)).ToText();
}

// Reports must never stop a match.
template <class Work> void Guard(Work inWork) {
    // The work uses Game::instance, so without a running game it is left out silently.
    if (!Game::IsActive()) return;
    // Steps that were finished before an exception keep their effect, so `info` can be left partly
    // filled.
    try {
        inWork();
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent("Error while reporting a match", failure);
    }
}

}

const MatchInfo& MatchReports::CurrentMatchInfo() { return info; }

void MatchReports::OnMatchStart(Competition inCompetition, std::string inMetadata) {
    Guard([&] {
        SetupMatchInformation(inCompetition, std::move(inMetadata));
        auto cup = GetCup(inCompetition);
        const MatchData* next = cup ? cup->GetNextPlayerMatchData() : nullptr;
        // Round 0 is the first, so the start is reported with the player's match there and not
        // with later ones. Leagues and friendlies have no cup here and skip this.
        if (next && next->r == 0)
            TrevastManager::SendAnalyticsData(AnalyticsEvent::CupStart,
                                              {{"startTime", std::to_string(cup->startTimeUTC)}});
    });
}

void MatchReports::SendMatchAnalyticsEvent(AnalyticsEvent inEvent) {
    // Also true after OnMatchEnd, so an event that comes too late is logged as a warning and not
    // sent.
    if (!info.isSetup)
        return Log::Warning("Match Information not setup properly. Skip sending analytics event: " +
                            NameOf(inEvent));
    Guard([&] {
        const Team& user = TheMatch().GetPlayerTeam();
        const Team& opponent = *TheMatch().GetOpponent(user);
        SendEvent(inEvent, user, opponent);
        // MatchOpposition therefore follows MatchStart, and the line-ups are recorded before the
        // typed event is queued.
        if (inEvent == AnalyticsEvent::MatchStart) OnKickOff(user, opponent);
        QueueMatchEvent(inEvent, user);
    });
}

void MatchReports::OnMatchEnd(const std::string& inResult) {
    if (!info.isSetup) return;
    Guard([&] {
        using enum CompetitionsDatabase::Competition;
        const Team& user = TheMatch().GetPlayerTeam();
        // Stored before the events below are sent, because Describe reads it from `info`.
        info.result = inResult;
        info.metadata += GetOrders();
        info.playerStartingElevenFitnessEnd = GetFitness(user);
        if (info.competitionType == CareerLeague || info.competitionType == StarLeague) {
            // The end events don't use the opponent's data, so the user's team fills both places.
            SendEvent(AnalyticsEvent::LeagueMatchEnd, user, user);
        } else if (info.competitionType != TournamentEvent) {
            SendEvent(AnalyticsEvent::CupMatchEnd, user, user);
            auto cup = GetCup(info.competitionType);
            // Reported after the cup's last match for the player, whether the club has won or gone
            // out.
            if (cup && cup->IsFinishedForPlayer()) SendCompetitionEnd(*cup);
        }
    });
    // Stands outside Guard, so the mark is removed even if the report failed, and a second call
    // does nothing.
    info.isSetup = false;
    // Guarded separately, so the match is also closed here when the reports above have thrown.
    Guard([] { TrevastBusinessLayer::Instance().OnMatchEnd(); });
}

void MatchReports::OnMatchSkipped(Competition inCompetition, int32_t inRound, const std::string& inRoundText,
                                  const std::string& inResult) {
    Guard([&] {
        auto cup = GetCup(inCompetition);
        // Takes the place of the shared match ID, since this match wasn't played.
        info.matchID = "skipped";
        info.competitionType = inCompetition;
        info.competition = GetCupName(cup.get(), inCompetition);
        info.roundText = inRoundText;
        info.roundNumber = inRound;
        info.result = inResult;
        // `info` has to be filled by now: SendCompetitionEnd below takes the competition's name
        // from it.
        TrevastManager::SendAnalyticsData(AnalyticsEvent::CupMatchEnd);
        if (cup && cup->IsFinishedForPlayer()) SendCompetitionEnd(*cup);
    });
}
