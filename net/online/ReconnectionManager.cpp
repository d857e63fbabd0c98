/*
 * Saves the match under way on the device, and at the next start brings the user back into it or
 * settles it without them. OnMatchUpdate writes the file while a match runs. OnStart enters
 * CheckReconnect, where SetState weighs that file against the backend's record and chooses between
 * the lobby, an invite, the file alone and giving up. For the way back, PrepareForReconnect
 * restores the match, RegenerateMatch simulates it and OnLoadComplete sets the states.
 * mReconnectionData holds the file's match and mReconnectData the backend's record. A match that
 * is settled keeps its file until the backend has answered.
 */
#include "net/online/ReconnectionManager.h"

#include "analytics/MatchReports.h"
#include "backend/AzureFunction.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/PushNotificationManager.h"
#include "backend/PushNotifications.h"
#include "backend/ReceivedNotification.h"
#include "backend/Shown.h"
#include "backend/TimeManager.h"
#include "backend/UserDataManager.h"
#include "backend/contract/CompetitionFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "competitions/EventsManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "match/session/Forfeit.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "net/online/GeneratedMatchResult.h"
#include "net/online/ReconnectUserData.h"
#include "net/online/ReconnectionData.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Clock.h"
#include "platform/base/Files.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "platform/base/SealedText.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

#include <thread>

RECORD_TYPE(ReconnectionData)

using Competition = CompetitionsDatabase::Competition;
using Result = MatchHistory::Result;
using Step = MatchSimulationState::InternalState;

namespace {

constexpr float saveIntervalSeconds = 10;
// PrepareForReconnect raises the count before a try, and TryLoadFile refuses a count above this
// one. Saved counts of 0, 1 and 2 are tried and 3 isn't, so there are three tries in a row.
constexpr int32_t mostReloadAttempts = 2; // before the last one
constexpr double longestReturn = 10;      // seconds after which the way back counts as successful
constexpr float halfTime = 45;
constexpr float lateMatchTime = 65; // from this minute on the score stays as it was
constexpr int32_t abandonedText = 10086561, timeIsUpText = 10086620;

MatchManager& Match() { return *Game::instance->matchManager; }
NetworkManager& Network() { return *App::instance->networkManager; }
const std::string& GetOwnID() { return App::instance->playfabAccountManager->clientPlayfabID; }
std::string GetPath() { return Files::DataFolder() + "/ReconnectData.sav"; }

// Only one write at a time. Before the file is deleted, the writer has to finish, or the file would come
// back.
std::atomic<bool> isSaving = false;
std::jthread writer;

bool IsTooOld(const ReconnectionData& inData) {
    return TimeManager::UTCNow() - inData.timeUTC >
           TimeSpan::Minutes(ReconnectionManager::reconnectMaxTimeMinutes);
}

bool IsPlayerAtHome(const ReconnectionData& inData) {
    return inData.matchData->clubs[0].playfabID == GetOwnID();
}

// The record is turned into an invite from the opponent, so that AcceptMatchInvite and the push
// notifications can take it like one that has just come in.
NetworkManager::MatchInvite MakeInvite(const ReconnectUserData& inMatch) {
    NetworkManager::MatchInvite invite;
    invite.senderPlayfabID = inMatch.opponentID;
    invite.targetPlayfabID = GetOwnID();
    invite.lobbyCode = inMatch.lobbyCode;
    invite.gameVersion = inMatch.gameVersion;
    invite.matchType = inMatch.matchType;
    invite.sharedGroupID = inMatch.sharedGroupID;
    return invite;
}

// Gives the user's last finished match in the same competition, which FindResult then compares
// with the saved one. Null stands for a kind of match without such a list, or for a competition
// that isn't there.
const MatchData* FindPreviousMatch(const ReconnectionData& inData) {
    const LeagueManager& league = *Game::instance->leagueManager;
    const MatchType inType = inData.matchType;
    if (inType == MatchType::CareerLeagueMatch) {
        const CareerLeagueData* season = league.GetCareerLeagueData();
        if (!season) return nullptr;
        // The play-offs may begin with the same clubs as the last matchday, on the same ground.
        bool isPlayOff = season->playOffsData && inData.timeUTC.ticks > season->playOffsData->startTimeUTC;
        return isPlayOff ? season->GetPreviousPlayOff(GetOwnID()) : season->GetPreviousMatch(GetOwnID());
    }
    if (inType == MatchType::FriendlyMatch || inType == MatchType::TutorialMatch) return nullptr;
    auto competition = league.GetCompetition(NetworkManager::FindCompetition(inType));
    return competition ? competition->GetPreviousPlayerMatch() : nullptr;
}

auto GetCompetition(const ReconnectionData& inData) {
    return Game::instance->leagueManager->GetCompetition(NetworkManager::FindCompetition(inData.matchType));
}

// If the user's next match in the competition had begun when this one was left, it is the same match, and
// still has no result.
bool HasNoResult(const ReconnectionData& inData) {
    auto competition = GetCompetition(inData);
    const MatchData* next = competition ? competition->GetNextPlayerMatchData() : nullptr;
    // Adding the time since the last save gives the time to the start as it was at that save. Left
    // 20 minutes ago with a start 22 minutes ago gives -2, so it is the same match; a start in 60
    // minutes gives 80, so it is a later one.
    TimeSpan sinceThen = TimeManager::UTCNow() - inData.timeUTC;
    return next && competition->GetTimeSpanToMatchStart(next) + sinceThen <= TimeSpan();
}

// Whether the match can be played again: against a bot, if the opponent has left the competition since.
bool IsStillOpen(const ReconnectionData& inData) {
    if (inData.matchType == MatchType::TournamentEventMatch) return true; // nobody else decides it
    if (!HasNoResult(inData)) return false;
    auto competition = GetCompetition(inData);
    // HasNoResult has made sure that both the competition and its next match are there.
    return competition->GetTimeSpanToMatchEnd(competition->GetNextPlayerMatchData()) > TimeSpan();
}

// To the last kick: then the match has its result, even if the user hasn't left the page that shows it.
bool HasSeenShootOut(const ReconnectionData& inData) {
    const PenaltiesData* kicks = inData.penalties.get();
    // kicksSeen counts the kicks of both sides together: with 5 and 4 kicks, the shoot-out has
    // been seen at 9.
    return kicks && inData.kicksSeen >= std::ssize(kicks->homeShotScored) + std::ssize(kicks->awayShotScored);
}

bool HasSeenEnd(const ReconnectionData& inData) {
    return inData.matchState == MatchManager::MatchState::MatchFinished || HasSeenShootOut(inData);
}

// With the scores and clubs only: nobody has seen the rest.
std::shared_ptr<MatchHistoryEntry> BuildFakeMatchHistoryEntry(const ReconnectionData& inData,
                                                              const MatchHistory& inGenerated) {
    // Up to minute 65 a side gets the higher of its seen and generated goals, so no goal that the
    // user saw is lost: seen 2:1 and generated 1:3 gives 2:3. After that the seen score stands.
    bool isLate = inData.currentMatchTime > lateMatchTime;
    auto entry = std::make_shared<MatchHistoryEntry>();
    auto teams = inData.matchData->MakeTeams();
    entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>(*teams[0]);
    entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>(*teams[1]);
    entry->homeScore = isLate ? inData.homeScore : std::max(inData.homeScore, inGenerated.y);
    entry->awayScore = isLate ? inData.awayScore : std::max(inData.awayScore, inGenerated.x);
    // A draw needs a shoot-out. The saved one goes before the generated one, as the user may have
    // seen some of its kicks.
    if (entry->homeScore == entry->awayScore)
        entry->penaltiesResult = inData.penalties ? inData.penalties : inGenerated.d;
    if (inData.forfeitingTeam >= 0) // the score is that of the forfeit already
        Forfeit(*entry, inData.forfeitingTeam, std::max(inData.homeScore, inData.awayScore));
    return entry;
}

}

Bytes ReconnectionData::ToBytes() const { return SealText(ToJsonText(*this, JsonForm::Stored)); }

std::shared_ptr<ReconnectionData> ReconnectionData::FromBytes(ByteView inBytes) {
    auto data = FromJsonText<ReconnectionData>(UnsealText(inBytes), JsonForm::Stored);
    const MatchRecord* match = data ? data->matchData.get() : nullptr;
    // RegenerateMatch simulates the match again from this record, so a record from another version
    // can't be relied on to give the same match. LoadFile catches the exception and goes on as if
    // there were no file.
    if (!match || match->version != MatchHighlightSaveData::version ||
        match->appVersion != PlayfabUtilities::GetVersion())
        throw std::runtime_error("The interrupted match is of another version of the app");
    return data;
}

ReconnectionManager::ReconnectionManager() = default;
// The routine works on the members, so it must stop before they go.
ReconnectionManager::~ReconnectionManager() { mRegeneration.Stop(); }

// ---- At the start

void ReconnectionManager::OnStart() {
    BaseGameManager::OnStart();
    SetState(State::CheckReconnect);
    SetReady(true);
}

// The competitions are needed to see whether the match has been played already.
bool ReconnectionManager::AreOnStartDependenciesReady() const {
    if (!Files::Exists(GetPath())) return true;
    return Game::instance->leagueManager->IsReady() &&
           std::ranges::all_of(Game::instance->friendsManager->GetLeagues(),
                               [](const auto& league) { return !league || league->isReady; });
}

bool ReconnectionManager::HasUnfinishedMatch() const {
    // Before the check at the start nothing has been loaded, and the file's existence has to
    // answer. Later the loaded data does.
    return mReconnectionData || (mState == State::None && Files::Exists(GetPath()));
}

void ReconnectionManager::OnUpdate() {
    // The answer that ReportMatch stored is handled here, on the next update. exchange empties the
    // field first, so it is handled once.
    if (!mMatchEndAnswer.empty()) {
        MatchSimulationState::OnMatchEndResultCommon(std::exchange(mMatchEndAnswer, {}));
        mHasNewResult = true;
    }
    // If the answer was slow, the user may be in another match by now.
    GameStateManager& states = *Game::instance->gameStateManager;
    // The flag stays set while the user is elsewhere, so the result is dealt with when they are
    // back in the front end.
    if (!mHasNewResult || states.GetState() != GameState::State::FrontendState) return;
    mHasNewResult = false;
    // A shoot-out that the user has seen may have ended the season.
    const LeagueManager& league = *Game::instance->leagueManager;
    if (league.IsReadyToEndSeason() && !league.IsInPlayoffs())
        return states.ChangeState(GameState::State::EndSeasonState);
    UIManager::instance->RefreshCurrentScreen(true);
}

void ReconnectionManager::SetState(State inState) {
    // Stored before the switch because some cases call SetState again. The innermost call then has
    // the last word, so nothing after the switch may write mState.
    mState = inState;
    switch (inState) {
    case State::CheckReconnect:
        LoadFile();
        mReconnectData = App::instance->userDataManager->GetData<ReconnectUserData>();
        if (!HasLobby()) ClearUserData();
        // The order matters. An online match with its lobby goes to JoinLobby, a lobby without a
        // file becomes an invite, and the rest goes to TryLoadFile, which also cleans up when
        // there is no match at all.
        if (!DebugUtility::allowReconnecting)
            SetState(State::Ready);
        else if (HasLobby() && mReconnectionData && !mReconnectionData->isOfflineMatch)
            SetState(State::JoinLobby);
        else if (TryInviteBack())
            SetState(State::Ready);
        else
            TryLoadFile();
        break;
    case State::JoinLobby:
        // TryLoadFile may still give up the match and leave the state at Ready, and then the lobby
        // must not be joined. When it returns true for an online match, it has checked HasLobby,
        // which JoinLobby relies on.
        if (TryLoadFile()) JoinLobby();
        break;
    case State::RegeneratingMatchData:
        mRegeneration = App::instance->StartRoutine(RegenerateMatch());
        break;
    case State::Ready:
        // OnMatchUpdate saves only in this state, so the timer lets the first save come about a
        // second later.
        mSaveTimer = 1;
        break;
    case State::None:
    case State::Reconnecting:
        break;
    }
}

bool ReconnectionManager::HasLobby() const {
    // The lobby counts only with the same version of the app. Once a match has ended and just its
    // result is left, the code is empty and this gives false.
    return mReconnectData && mReconnectData->gameVersion == PlayfabUtilities::GetVersion() &&
           !mReconnectData->lobbyCode.empty() && !mReconnectData->opponentID.empty();
}

void ReconnectionManager::JoinLobby() { Network().AcceptMatchInvite(MakeInvite(*mReconnectData), false); }

// Before the kick-off there is no file. But a competition's match begins even without the user, and counts.
bool ReconnectionManager::TryInviteBack() {
    if (mReconnectionData || !HasLobby() || mReconnectData->matchType == MatchType::FriendlyMatch)
        return false;
    constexpr TimeSpan longestMatch = TimeSpan::Minutes(10);
    // A match that began 4 minutes ago still brings an invite. After 11 minutes this gives false,
    // and the check goes on to TryLoadFile.
    if (TimeManager::UTCNow() - DateTime(mReconnectData->startTimeUTC) > longestMatch) return false;
    App::instance->pushNotifications->HandleNotification(
        ReceivedNotification::Make(MakeInvite(*mReconnectData)), true);
    return true;
}

// Leaves the state at Reconnecting or Ready.
bool ReconnectionManager::TryLoadFile() {
    // Points into mReconnectionData and is void after RemoveLocalData. So the user is told before
    // the data is removed, and nothing below may read it afterwards.
    const ReconnectionData* data = mReconnectionData.get();
    bool isOwn = data && data->playfabID == GetOwnID();
    if (isOwn && data->matchType == MatchType::FriendLeagueMatch)
        Game::instance->friendsManager->SetActiveCompetition(data->activeFriendCompetitionIndex);
    constexpr int32_t endedText = 10026003, lifeLostText = 10035000, fullTimeText = 10004449;
    constexpr int32_t leftText = 10060000, underWayText = 10060001;
    if (!isOwn || IsResultKnown(*data)) {
        // With no data at all there is nothing to tell, so that counts as seen. A match of another
        // user is dropped without a word, because both messages need isOwn.
        bool hasSeenEnd = !data || data->networkState >= NetworkManager::State::MatchComplete ||
                          data->matchState == MatchManager::MatchState::MatchFinished;
        auto played = isOwn && !hasSeenEnd ? FindResult(*data) : nullptr;
        if (played && played->h && played->h->g) // the opponent hasn't played on, either
            TellOfLostMatch(timeIsUpText, abandonedText);
        else if (isOwn && !hasSeenEnd)
            TellOfLostMatch(endedText, fullTimeText);
        ClearUserData();
        RemoveLocalData();
        return false;
    }
    bool isEvent = data->matchType == MatchType::TournamentEventMatch;
    bool isInProgress = data->matchSimulationStateInternalState == Step::MatchInProgress;
    // Only events and offline matches still in progress have a time limit here. For an online
    // match in another competition, it is the lobby that still has to be there.
    bool isTooLate = IsTooOld(*data) && (isEvent || (data->isOfflineMatch && isInProgress));
    bool isTooOften = data->reloadAttempt > mostReloadAttempts;
    bool hasOpponent = data->isOfflineMatch || HasLobby();
    Log::Info(fmt::format("An interrupted match at minute {}: attempt {}, too late: {}, opponent there: {}",
                          data->currentMatchTime, data->reloadAttempt, isTooLate, hasOpponent));
    if (hasOpponent && !isTooLate && !isTooOften) {
        SetState(State::Reconnecting);
        return true;
    }
    ClearUserData();
    // The user may also have left while the game server was waiting for the opponent's result.
    if (isEvent && data->networkState < NetworkManager::State::MatchResult) {
        if (!HasSeenEnd(*data)) TellOfLostMatch(lifeLostText, fullTimeText);
        EndEventMatch(*data);
    } else if (isInProgress && data->isOfflineMatch) {
        // In other competitions the backend may have played it.
        bool waitsForHim =
            data->matchType == MatchType::CareerLeagueMatch || data->matchType == MatchType::CareerCupMatch;
        // A career match waits for the user, so it is settled in their absence. For other
        // competitions that is done only while the match has no result, or a second one would be
        // reported.
        waitsForHim || HasNoResult(*data) ? Settle(*data) : RemoveLocalData();
    } else {
        // If only the way back has failed too often, the opponent may still be playing.
        hasOpponent ? TellOfLostMatch(leftText, underWayText) : TellOfLostMatch(endedText, fullTimeText);
        RemoveLocalData();
    }
    // Settle and EndEventMatch may keep the file until the backend answers, and then nothing
    // before this line has set the state to Ready.
    SetState(State::Ready);
    return false;
}

bool ReconnectionManager::IsResultKnown(const ReconnectionData& inData) const {
    if (inData.matchEndResult) return true;
    if (inData.matchType == MatchType::TournamentEventMatch) {
        const EventUserData* run = Game::instance->eventsManager->GetUserData().GetEvent(inData.eventID);
        // eventRound counts from 1. For round 3 the result is known once the run holds three
        // matches; with two it is still open. A run that is gone counts as known, as there is
        // nothing left to add to.
        return !run || std::ssize(run->matchData) >= inData.eventRound;
    }
    return FindResult(inData) != nullptr;
}

// For a friendly match only the backend's record has the result. Null if the match isn't over, and for one in
// an event: that has counted as a defeat, whatever the score was.
std::shared_ptr<const MatchData> ReconnectionManager::FindResult(const ReconnectionData& inData) const {
    if (inData.matchType == MatchType::TournamentEventMatch) return nullptr;
    const MatchData* told = mReconnectData ? mReconnectData->result.get() : nullptr;
    // The competition's own record comes first, then what the backend left. Both clubs must match,
    // each on the same side, so the return match of the same pair isn't taken for this one.
    for (const MatchData* each : {FindPreviousMatch(inData), told})
        if (each && each->x == inData.matchData->clubs[0].playfabID &&
            each->y == inData.matchData->clubs[1].playfabID)
            return std::make_shared<MatchData>(*each);
    return nullptr;
}

// ---- Without the user

void ReconnectionManager::Settle(const ReconnectionData& inData) {
    using Design = GeneratedMatchResult::Design::Competition;
    const LeagueManager& league = *Game::instance->leagueManager;
    genResult = GeneratedResult{.competition = NetworkManager::FindCompetition(inData.matchType)};
    Design odds = Design::TheCup;
    bool isKnockOut = false;
    switch (inData.matchType) {
    case MatchType::CareerLeagueMatch: {
        // Matches that decide the season are played again.
        const CareerLeagueData& season = *league.GetCareerLeagueData();
        const MatchData* next = league.GetNextCareerMatchData();
        bool isDecisive =
            league.IsInPlayoffs() || !next || next->r == season.leagueData->GetMatchCountPerTeam() - 1;
        // A shoot-out seen to its last kick has decided the match, so it is settled even here
        // instead of being played again.
        if (isDecisive && !HasSeenShootOut(inData)) {
            constexpr int32_t againText = 10086560;
            Show(MatchCalledOff{genResult->competition,
                                inData.matchData->clubs[IsPlayerAtHome(inData) ? 1 : 0].playfabID, againText,
                                abandonedText, true});
            genResult = {};
            return RemoveLocalData();
        }
        odds = GeneratedMatchResult::FromCompetition(Competition::CareerLeague, season.leagueID);
        break;
    }
    case MatchType::CareerCupMatch:
        isKnockOut = true;
        break;
    case MatchType::SuperLeagueCupMatch:
        odds = Design::SuperLeagueCup;
        isKnockOut = true;
        break;
    case MatchType::FriendLeagueMatch:
        // TryLoadFile settles such a match only after HasNoResult has found its competition, so
        // the pointer isn't null.
        genResult->tournamentID = GetCompetition(inData)->groupID;
        break;
    default:
        break;
    }
    genResult->matchHistory = BuildFakeMatchHistoryEntry(
        inData, GeneratedMatchResult::Generate(inData, odds, isKnockOut, Result::Count));
    if (inData.matchType == MatchType::FriendLeagueMatch)
        ReportFriendsMatch(*genResult->matchHistory);
    else
        ReportMatch(inData);
    // The result is shown for a day; in a cup until the next round is over, as there the user is told of
    // every match missed. A tournament among friends shows it whenever the user comes back to it.
    if (inData.matchType == MatchType::FriendLeagueMatch) return;
    bool isOfLeague = inData.matchType == MatchType::CareerLeagueMatch;
    if (TimeManager::UTCNow() - inData.timeUTC > TimeSpan::Days(isOfLeague ? 1 : 2)) genResult = {};
}

// The file stays until the backend has the result, so that another interruption loses nothing.
std::function<void()> ReconnectionManager::ForgetMatchLater() {
    // Holds on to the match that was settled. If the user has begun another one by the time of the
    // answer, mReconnectionData points elsewhere and the new file stays.
    return [self = Ref(*this), settled = mReconnectionData] {
        if (self && self->mReconnectionData == settled) self->RemoveLocalData();
    };
}

void ReconnectionManager::ReportFriendsMatch(const MatchHistoryEntry& inEntry) {
    PlayFabInterfaces::RequestOnMultiplayerMatchEnd request;
    request.matchHistoryEntry = std::make_shared<PlayFabInterfaces::TrimmedMatchHistory>();
    request.matchHistoryEntry->homePlayfabID = inEntry.homeTeam->playfabID;
    request.matchHistoryEntry->awayPlayfabID = inEntry.awayTeam->playfabID;
    request.matchHistoryEntry->homeScore = inEntry.homeScore;
    request.matchHistoryEntry->awayScore = inEntry.awayScore;
    request.matchHistoryEntry->penaltiesResult = inEntry.penaltiesResult;
    request.matchType = MatchType::FriendLeagueMatch;
    if (auto league = Game::instance->friendsManager->GetCurrentFriendsCompetitionData())
        request.sharedGroupID = league->groupID;
    PlayfabFunctionUtilities::Execute(AzureFunction::OnMultiplayerMatchEnd, request,
                                      [forget = ForgetMatchLater()](const ExecuteFunctionResult&) {
                                          // The file can go even if the game has ended meanwhile.
                                          // What follows needs Game::instance, so it comes after
                                          // the test.
                                          forget();
                                          if (!Game::IsActive()) return;
                                          Game::instance->friendsManager->RefreshData(nullptr);
                                          Game::instance->leagueManager->RequestMatchRewards({}, nullptr);
                                      });
}

void ReconnectionManager::ReportMatch(const ReconnectionData& inData) {
    PlayFabInterfaces::RequestOnMatchEnd request;
    // A copy, because trimming the events for the request must not change the entry in genResult,
    // which may still be shown.
    request.matchHistoryEntry = std::make_shared<MatchHistoryEntry>(*genResult->matchHistory);
    request.matchHistoryEntry->TrimEventsForMatchEndRequest();
    request.playerResult = request.matchHistoryEntry->GetResultForPlayer();
    request.isAwayMatch = !IsPlayerAtHome(inData);
    request.formationID = GetTeam().data->teamUserData->formationID;
    request.matchType = inData.matchType;
    request.fanAttendance = -1; // unknown
    request.skipToEnd = inData.currentMatchTime < halfTime;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::OnMatchEnd, request,
        [self = Ref(*this), forget = ForgetMatchLater()](const ExecuteFunctionResult& inResult) {
            if (self) self->mMatchEndAnswer = inResult.functionResult;
            forget();
        },
        nullptr, PlayfabFunctionUtilities::Priority::Normal, true);
}

// A user who hasn't seen the end has lost.
void ReconnectionManager::EndEventMatch(const ReconnectionData& inData) {
    bool isAtHome = IsPlayerAtHome(inData);
    MatchHistory result =
        GeneratedMatchResult::Generate(inData, GeneratedMatchResult::Design::Competition::Count, true,
                                       isAtHome ? Result::Lose : Result::Win);
    auto entry = BuildFakeMatchHistoryEntry(inData, result);
    // The entry takes the higher of seen and generated goals, so it can still show a win: ahead
    // 2:0 at home in minute 30 and generated 0:1 gives 2:1. A user who hasn't seen the end must
    // not keep that.
    if (!HasSeenEnd(inData)) CountAsDefeat(*entry, isAtHome ? 0 : 1);
    Game::instance->eventsManager->RequestOnMatchEnd(inData.eventID, inData.eventRound, entry,
                                                     inData.eventMatchID, ForgetMatchLater());
}

// ---- Back into the match

void ReconnectionManager::PrepareForReconnect() {
    ReconnectionData& data = *mReconnectionData;
    // Stored at once, so that the attempt counts even if the game crashes on the way.
    data.reloadAttempt++;
    WriteFile();

    MatchManager& match = Match();
    auto teams = data.matchData->MakeTeams();
    Network().ResumeMatch(data.matchType, data.opponentPlayfabID, teams[0]->GetPlayfabID(),
                          teams[1]->GetPlayfabID());
    // Both benches are reset before the loop below, which takes off those who have come on
    // already. Otherwise they could be brought on a second time.
    for (int i : {0, 1}) {
        match.SetupTeam(teams[i], i);
        teams[i]->squadManager.ResetMatchSubs();
    }
    for (const auto& order : data.matchData->orders.substitutions)
        teams.at(static_cast<size_t>(order->teamID))->squadManager.RemoveMatchSub(order->newDatabaseID);
    match.SetReconnectionData(*data.matchData, data.currentMatchTime, data.eventTimers);
    match.viewer.kicksSeen = data.kicksSeen;
    if (data.matchType == MatchType::TournamentEventMatch)
        Game::instance->eventsManager->StartEventMatch(data.eventID, data.eventMatchID);
    auto& state = *Game::instance->gameStateManager->GetState<MatchSimulationState>();
    state.SetSeed(data.matchData->inputs->randomSeed);
    state.SetMatchEndResults(data.matchEndResult);
}

Routine ReconnectionManager::RegenerateMatch() {
    using NetworkState = NetworkManager::State;
    constexpr float lobbyShare = 0.15f; // of the progress that is shown
    mLoadingTime = 0.02f;
    // An online match can't go on before the network has got as far as the lobby. This wait has no
    // limit of its own: LeaveMatch ends it by stopping the routine.
    if (!mReconnectionData->isOfflineMatch)
        while (Network().GetState() < NetworkState::WaitingForPlayer) {
            mLoadingTime =
                std::max(mLoadingTime, lobbyShare * static_cast<float>(Number(Network().GetState())) /
                                           static_cast<float>(Number(NetworkState::WaitingForPlayer)));
            co_await NextFrame();
        }
    bool isEvent = mReconnectionData->matchType == MatchType::TournamentEventMatch;
    MatchReports::OnMatchStart(Network().GetCompetition(), isEvent ? "Reconnection" : "");
    MatchManager& match = Match();
    match.settings = Network().GetMatchSettings();
    match.OnStart();
    // The match is simulated up to where it stood.
    float end = std::max(mReconnectionData->currentMatchTime, 1.0f);
    while (!match.IsReadyToContinueStart()) {
        // At minute 30 of 60 the bar shows 0.5. It is held below 1, which is set once the routine
        // is done. The lower bound of 1 in end keeps a match saved at the kick-off from dividing
        // by zero.
        mLoadingTime = std::min(std::max(mLoadingTime, match.GetCurrentTime() / end), 0.99f);
        co_await NextFrame();
    }
    match.ContinueStart();
    co_await RealSeconds(0.5f);
    mLoadingTime = 1;
}

Step ReconnectionManager::GetSavedStep() const {
    return mReconnectionData->matchSimulationStateInternalState;
}

void ReconnectionManager::OnLoadComplete() {
    using NetworkState = NetworkManager::State;
    // Until then SaveFile carries the number of attempts on, so a crash soon after the return
    // still counts as a failed try.
    mSafeFrom = Clock::RealSeconds() + longestReturn;
    int32_t forfeiting = mReconnectionData->forfeitingTeam;
    Match().ReconnetSetState(mReconnectionData->matchState,
                             forfeiting < 0 ? std::nullopt : std::optional(forfeiting));
    NetworkState state = mReconnectionData->networkState;
    if (mReconnectionData->isOfflineMatch || state < NetworkState::WaitingForPlayer) return;
    // The server's updates are needed in the break, too.
    if (state == NetworkState::HalfTimeStart || state == NetworkState::HalfTimeReady)
        Network().SetState(NetworkState::MatchStarted);
    Network().SetState(state);
    TimeSpan away = TimeManager::UTCNow() - mReconnectionData->timeUTC;
    // The break went on while the user was away: with 40 seconds left at the save and 25 away, 15
    // remain. After 50 seconds the value passed on is -10.
    Match().ShortenBreak(mReconnectionData->breakSecondsLeft - static_cast<float>(away.TotalSeconds()));
}

// ---- The match is gone

void ReconnectionManager::OnLobbyError(Error inError) {
    if (inError == Error::LobbyAPI_JoinLobby_Failed_LobbyNotFound) {
        constexpr int32_t notOpenText = 10001301, bothGoneText = 10086480;
        bool counts = mReconnectionData && mReconnectionData->matchType != MatchType::FriendlyMatch;
        // A competition's match that can't be played any more has run out of time. If it is still
        // open, just the lobby is gone. A friendly match has no place in a competition to lose, so
        // its text is a milder one.
        if (counts && !IsStillOpen(*mReconnectionData))
            TellOfLostMatch(timeIsUpText, abandonedText);
        else
            TellOfLostMatch(counts ? bothGoneText : notOpenText, MatchCalledOff::noMatchText);
        ClearUserData();
        RemoveLocalData();
        return LeaveMatch();
    }
    // The match may still be on: the next start tries again, or tells that it has ended.
    Show(MatchError{NetworkManager::GetErrorText(inError), [self = Ref(*this)] {
                        if (self) self->LeaveMatch();
                    }});
    Log::Warning(fmt::format("Network Error: {}", NameOf(inError)));
}

void ReconnectionManager::TellOfLostMatch(int32_t inText, int32_t inTitleText) {
    const ReconnectionData* data = mReconnectionData.get();
    if (!data || data->networkState >= NetworkManager::State::MatchResult) return;
    // The bot in an event pretends to be an online opponent.
    if (data->isOfflineMatch && data->matchType != MatchType::TournamentEventMatch) return;
    Show(MatchCalledOff{NetworkManager::FindCompetition(data->matchType), data->opponentPlayfabID, inText,
                        inTitleText, true, FindResult(*data)});
}

void ReconnectionManager::LeaveMatch() {
    // Stopped before the data goes, because the routine reads it between frames.
    mRegeneration.Stop();
    // Just the copy in memory goes. The file stays unless the caller has removed it first, so that
    // the next start can try again.
    mReconnectionData = nullptr;
    SetState(State::Ready);
    const GameStateManager& states = *Game::instance->gameStateManager;
    if (states.CurrentState())
        states.GetState<MatchSimulationState>()->CallOff(); // else the way back won't even be tried
}

// ---- The file

void ReconnectionManager::LoadFile() {
    std::optional<Bytes> bytes = Files::Read(GetPath());
    if (!bytes) return;
    try {
        mReconnectionData = ReconnectionData::FromBytes(*bytes);
    } catch (const std::exception& failure) {
        DebugUtility::LogExceptionSilent("Could not read the interrupted match", failure);
    }
}

void ReconnectionManager::OnMatchUpdate(const MatchSimulationState& inMatch) {
    Step step = inMatch.GetInternalState();
    // Nothing is saved outside Ready: on the way back the match is simulated up to where it stood,
    // and a save would replace the real position with an earlier one.
    if (!DebugUtility::allowReconnecting || mState != State::Ready || step < Step::MatchInProgress ||
        step == Step::LoadingOutOfMatch ||
        !Game::instance->tutorialManager->IsPastTutorialStep(TutorialManager::cupTutorialStep,
                                                             TutorialManager::mainTutorialFlow))
        return;
    mSaveTimer -= Clock::FrameSeconds();
    bool isNewStep = mReconnectionData && mReconnectionData->matchSimulationStateInternalState != step;
    // A user who stays away for long keeps the score that they have seen, so each goal is saved at once.
    auto seen = Match().GetCurrentMatchHistoryData();
    bool isNewScore =
        mReconnectionData && seen &&
        (seen->homeScore != mReconnectionData->homeScore || seen->awayScore != mReconnectionData->awayScore);
    if (!isNewStep && !isNewScore && mSaveTimer > 0) return;
    mSaveTimer = saveIntervalSeconds;
    SaveFile();
}

void ReconnectionManager::SaveNow() {
    // With the timer at zero, the other conditions of OnMatchUpdate are what can still stop the
    // save.
    mSaveTimer = 0;
    OnMatchUpdate(*Game::instance->gameStateManager->GetState<MatchSimulationState>());
}

void ReconnectionManager::SaveFile() {
    const GameStateManager& states = *Game::instance->gameStateManager;
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    if (states.GetState() != GameState::State::MatchSimulationState || !season || season->leagueID < 0)
        return;
    const auto& state = *states.GetState<MatchSimulationState>();
    const MatchManager& match = Match();
    // A new object for each save. ForgetMatchLater tells matches apart by the pointer, and the
    // comparisons below still need the last save.
    auto data = std::make_shared<ReconnectionData>();
    data->matchData = std::make_shared<MatchRecord>(match.GetMatchRecord());
    data->matchType = Network().GetMatchType();
    data->networkState = Network().GetState();
    data->activeFriendCompetitionIndex = Game::instance->friendsManager->GetActiveCompetitionIndex();
    data->isOfflineMatch = !Network().IsPlayingOnlineMatch();
    data->timeUTC = TimeManager::UTCNow();
    data->opponentPlayfabID = Network().GetOpponentID();
    data->currentMatchTime = match.GetCurrentTime();
    data->matchState = match.GetMatchState();
    data->forfeitingTeam = match.GetForfeitingTeam().value_or(-1);
    data->breakSecondsLeft = match.GetStateChangeTimer();
    if (const PenaltiesData* penalties = match.GetPenaltiesData())
        data->penalties = std::make_shared<PenaltiesData>(*penalties);
    data->kicksSeen = match.viewer.kicksSeen;
    data->matchSimulationStateInternalState = state.GetInternalState();
    if (const auto& result = state.GetMatchEndResult())
        data->matchEndResult = std::make_shared<PlayFabInterfaces::OnMatchEndResult>(*result);
    bool isSameMatch = mReconnectionData && mReconnectionData->matchData->inputs == data->matchData->inputs;
    // Back on attempt 2, a save after 5 seconds keeps the 2, while one after 12 seconds starts at
    // 0 again. Without this reset, a match interrupted several times would run out of tries
    // although each return had worked.
    if (isSameMatch && Clock::RealSeconds() < mSafeFrom)
        data->reloadAttempt = mReconnectionData->reloadAttempt;
    data->playfabID = GetOwnID();
    if (auto entry = match.GetCurrentMatchHistoryData()) {
        data->homeScore = entry->homeScore;
        data->awayScore = entry->awayScore;
    }
    if (const EventUserData* run = Game::instance->eventsManager->GetCurrentEvent();
        run && data->matchType == MatchType::TournamentEventMatch) {
        data->eventID = run->uniqueID;
        data->eventTimers = match.GetPlayerPauseTimers();
        data->eventMatchID = Game::instance->eventsManager->GetCurrentMatchID();
        // Once the result is known the run has one more match, but this is still the same one.
        bool isSameRound = mReconnectionData && mReconnectionData->eventMatchID == data->eventMatchID;
        // With two results in the run this is round 3. After the third result the size would give
        // 4, but the same match ID keeps the 3, so that IsResultKnown can see that the result is
        // there.
        data->eventRound =
            isSameRound ? mReconnectionData->eventRound : static_cast<int32_t>(run->matchData.size()) + 1;
    }
    mReconnectionData = data;
    WriteFile();
}

// The match goes on while the file is written, so the bytes are made first.
void ReconnectionManager::WriteFile() {
    // exchange tests and sets the flag in one step. A save that finds the writer busy isn't queued
    // but dropped, and a later one takes its place with newer data.
    if (isSaving.exchange(true)) {
        mSaveTimer = 0; // what is being written is older, so the next frame tries again
        return;
    }
    // The thread owns its bytes, so SaveFile may replace mReconnectionData meanwhile. The last
    // writer has cleared the flag by now, so the join in this assignment hardly waits.
    writer = std::jthread([bytes = mReconnectionData->ToBytes(), work = BackgroundWork()] {
        if (!Files::Replace(GetPath(), bytes)) Log::Warning("The match under way could not be stored");
        isSaving = false;
    });
}

void ReconnectionManager::RemoveLocalFiles() {
    if (writer.joinable()) writer.join();
    Files::Delete(GetPath());
}

void ReconnectionManager::RemoveLocalData() {
    RemoveLocalFiles();
    mReconnectionData = nullptr;
    SetState(State::Ready);
}

void ReconnectionManager::ClearUserData() {
    // A record without a version holds at most the result of a match that has ended, which
    // FindResult still needs, so it is left alone.
    if (!mReconnectData || mReconnectData->gameVersion.empty()) return;
    auto empty = std::make_shared<ReconnectUserData>();
    App::instance->userDataManager->SetData(empty);
    // Replaced at once, without waiting for the backend, so HasLobby gives false from here on.
    mReconnectData = empty;
    PlayfabFunctionUtilities::Execute(AzureFunction::ResetReconnectionData,
                                      &PlayfabUtilities::OnResultCallback);
}
