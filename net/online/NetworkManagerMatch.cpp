// The states of a match against another user, from the lobby's start to the result.

#include "analytics/MatchReports.h"
#include "app/MatchSimulationState.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/SaveData.h"
#include "backend/Shown.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "club/Team.h"
#include "competitions/EventsManager.h"
#include "competitions/EventsUserData.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/BotDesignData.h"
#include "data/Localisation.h"
#include "data/SvnRevisionNumber.h"
#include "match/session/FrameHashes.h"
#include "match/session/MatchHistoryEntry.h"
#include "match/session/MatchManager.h"
#include "match/simulation/SimulationManager.h"
#include "net/online/MatchNetworkManager.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "ui/framework/HapticManager.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISmallInfoDialogBox.h"

#include <charconv>

using Screen = UIManager::Screen;

namespace {

// Needs an existing game. Code that may run without one, such as TellOfWaiting or the functions
// given to MatchNetworkManager, tests for it first.
MatchManager& Match() { return *Game::instance->matchManager; }
const std::string& GetOwnID() { return App::instance->playfabAccountManager->clientPlayfabID; }

// Appends to both lists without clearing them. Footballers 7, 9 and 12, of whom 9 has a major
// injury, give {7, 9, 12} and {9}; lesser injuries aren't reported.
void CopyFootballers(const std::vector<MatchHistoryEntry::PlayerMatchData>& inFrom,
                     std::vector<int32_t>& outAll, std::vector<int32_t>& outInjured) {
    for (const auto& footballer : inFrom) {
        outAll.push_back(footballer.footballerID);
        if (footballer.injury == PlayerData::Injury::Major) outInjured.push_back(footballer.footballerID);
    }
}

bool IsBot(const std::string& inClub) { return PlayFabInterfaces::BotDesignData::Instance().IsBot(inClub); }

bool IsOneOf(const UIScreen* inScreen, std::initializer_list<Screen> inScreens) {
    return inScreen && std::ranges::any_of(inScreens, [&](Screen each) {
               return inScreen == UIManager::instance->GetScreen(each);
           });
}

}

// The one place where the state changes, and where entering a state starts its work. The order of
// the enum's values matters too, as other methods compare states with < and >=.
void NetworkManager::SetState(State inState) {
    // Entering the same state twice does nothing, so a repeated message can't send the club or the
    // result a second time.
    if (inState == mState) return;
    Log::Info(fmt::format("Network state: {}", NameOf(inState)));
    mState = inState;
    // Asks whether both sides have come to the same point and queues onReady when they have.
    // Without a match the question isn't asked and onReady never runs.
    auto ask = [this](
                   ReadyCheck check, std::function<void()> onReady = [] {}) {
        if (mMatch) mMatch->AskReady(check, [=, this] { Later(onReady); });
    };
    switch (inState) {
    case State::None:
        isPlayingBot = false;
        if (mMatch) mMatch->Stop();
        break;
    case State::SendSaveData:
        // Creates the match before the club is sent, as SendClub goes through mMatch.
        CreateMatch();
        SendClub();
        break;
    case State::WaitingForPlayer:
        if (mRunApiTasks && mMatch)
            mMatch->AwaitOpponent([this](const OpponentSaveDataSetup_Server& setup) {
                // The setup is captured by value because the reference is valid only during the
                // callback, while LoadIntoMatch runs later from the queue.
                Later([this, setup] { LoadIntoMatch(setup); });
            });
        break;
    case State::LoadingIntoMatch:
        HapticManager::Vibrate(HapticManager::MMVibration::Medium);
        break;
    case State::PreMatchReady:
        ask(ReadyCheck::MatchIntroReady,
            [] { Game::instance->gameStateManager->GetState<MatchSimulationState>()->StartMatch(); });
        break;
    case State::MatchStarted:
        if (mMatch) mMatch->StartUpdates();
        break;
    case State::HalfTimeStart:
        // Nothing follows from the answer here: the way on to HalfTimeReady comes through the
        // onHalfTimeReady callback given in CreateMatch.
        ask(ReadyCheck::HalfTimeStart);
        break;
    case State::HalfTimeReady:
        ask(ReadyCheck::HalfTimeReady, [] { Match().ReadyToStartSecondHalfFromServer(); });
        break;
    case State::MatchComplete:
        // From here the states follow one another: the result is pushed, an event's result is also
        // validated, then MatchResult is shown and SessionEnded closes the chain.
        ask(ReadyCheck::MatchComplete, [this] { SetState(State::PushMatchResults); });
        break;
    case State::PushMatchResults: {
        MatchCompleteResultMessage_Client result;
        result.resultsRequest = GetMultiplayerMatchEndRequest();
        result.clientVersion = fmt::format("Version: {}:R{}", PlayfabUtilities::GetVersion(),
                                           SvnRevisionNumber::svnRevisionNumber);
        // The hashes of the simulated frames go along with the result, so that what this device
        // has played can be compared.
        result.frameHashes = FrameHashes::Get(Match().GetSimulationManager().GetMatch());
        mMatch->PostResult(result, Later(&NetworkManager::OnResultPosted));
        break;
    }
    case State::EventResultValidation:
        mMatch->CheckResult(Later(&NetworkManager::OnMatchResultValidationComplete));
        break;
    case State::MatchResult:
        mMatch->Stop();
        ask(ReadyCheck::MatchResults, [this] { SetState(State::SessionEnded); });
        break;
    // States without work of their own are listed instead of using a default, so that a compiler
    // can warn when a new state is missing here.
    case State::LogingIn:
    case State::CreatingLobby:
    case State::InvitingPlayer:
    case State::WaitLobbyStart:
    case State::StartingLobby:
    case State::MatchmakingJoininQueue:
    case State::MatchmakingWaitingLobbyReady:
    case State::MatchmakingWaitingLobbyStart:
    case State::PreMatch:
    case State::SessionEnded:
        break;
    }
}

void NetworkManager::CreateMatch() {
    // A new match must not inherit the waiting times of the last one. The opponent counts as
    // present, so that their first absence is noticed as a change in TellOfWaiting.
    mToldOfWaiting = mSilentSeconds = 0;
    mIsOpponentThere = true;
    // Uses the packets of the current session, so the session has to exist by now. The functions
    // below are how the match reaches the game without knowing it; those which can be called
    // without a game have a neutral answer.
    mMatch = std::make_unique<MatchNetworkManager>(
        GetPackets(),
        MatchNetworkManager::Match{
            .getTime = [] { return Game::instance ? Match().GetCurrentTime() : 0.0f; },
            .getMatchState =
                [] { return Game::instance ? Match().viewer.matchState : UserMatchState::WatchingMatch; },
            .addOrder =
                [this](std::shared_ptr<BaseStrategyOrder> order) {
                    Later([order] { Match().OnServerOrder(order); });
                },
            .onForfeit =
                [this](const ForfeitMatch_Server& forfeit) {
                    // Only the side and the goals are copied, as the message itself is gone when
                    // the queue runs. By then the game may have ended too, hence the check.
                    Later([side = forfeit.side, goals = forfeit.goals] {
                        if (Game::IsActive()) Match().OnForfeit(side, goals);
                    });
                },
            .onHalfTimeStart = [this] { SetState(State::HalfTimeStart); },
            .onHalfTimeReady = [this] { SetState(State::HalfTimeReady); },
            .sendChatMessage = [this](const ChatMessage& message) { SendChatMessage(message); },
            .onLobbyNotFound = Later(&NetworkManager::OnLobbyNotFound)});
}

void NetworkManager::SendClub() {
    // A deep copy freezes the club at this moment. LoadIntoMatch later sets up the match with the
    // same copy, so changes the user makes while waiting can't make the two devices play with
    // different clubs.
    mSentClub = std::make_shared<SaveData>(DeepCopy(*BaseGameManager::GetTeam().data));
    auto club = std::make_shared<NetworkSaveData>(NetworkDataUtilities::ToNetworkData(*mSentClub));
    mMatch->SendClub(std::move(club), [this] { Later([this] { SetState(State::WaitingForPlayer); }); });
}

void NetworkManager::LoadIntoMatch(const OpponentSaveDataSetup_Server& inSetup) {
    GameStateManager& states = *Game::instance->gameStateManager;
    // The user may have left since the message came, or the match may already be running. A second
    // setup must not start it again.
    if (!IsPlayingOnlineMatch() || states.GetState() == GameState::State::MatchSimulationState) return;
    Log::Info("LoadIntoMatch");
    if (mMatchType != MatchType::TournamentEventMatch) MatchReports::OnMatchStart(GetCompetition());
    // The server's word on who is at home counts, not the local fixture. With "A" at home, "B"
    // away and the own ID "B", isAway is true and the opponent is "A".
    bool isAway = inSetup.homePlayfabID != GetOwnID();
    // Changes a copy, because the fixture's own MatchData is shared. If there is none, an empty
    // one is filled with the two IDs.
    auto match = std::make_shared<MatchData>(mMatchData ? *mMatchData : MatchData());
    match->x = inSetup.homePlayfabID;
    match->y = inSetup.awayPlayfabID;
    mMatchData = match;
    auto* state = states.GetState<MatchSimulationState>();
    state->SetupMatchVsAI(isAway ? inSetup.homePlayfabID : inSetup.awayPlayfabID, isAway,
                          NetworkDataUtilities::ToPlayfabData(*inSetup.opponentSaveData), mSentClub);
    // Both devices simulate the match themselves, so the seed has to come from the server's setup.
    // It is set before the change of state, after which the match can begin.
    state->SetSeed(inSetup.seed);
    states.ChangeState<MatchSimulationState>();
    UIManager::instance->ChangeScreen(Screen::MatchLoadingScreen, true);
    SetState(State::LoadingIntoMatch);
}

// The server doesn't have the match any more, or never had it.
void NetworkManager::OnLobbyNotFound() {
    // The result has already been handed over, so the missing lobby does no harm and the session
    // simply ends. Before the start it means that the opponent is gone, and during the match the
    // game reloads to find out what has become of it.
    if (mState == State::MatchResult || mState == State::SessionEnded)
        SetState(State::SessionEnded);
    else if (mState < State::MatchStarted)
        OnOpponentGone(opponentLeftText);
    else
        StartAnew();
}

// ---- The result

void NetworkManager::TellResult() {
    // Calls after the match is complete are ignored, so the state can't fall back from the pushing
    // or validating of the result.
    if (IsPlayingOnlineMatch() && mState < State::MatchComplete) SetState(State::MatchComplete);
}

std::shared_ptr<MultiplayerMatchEnd> NetworkManager::GetMultiplayerMatchEndRequest() const {
    auto request = std::make_shared<MultiplayerMatchEnd>();
    auto entry = Match().BuildMatchHistoryEntry();
    // The history entry is reduced to what the backend needs: the clubs, the scores, the half-time
    // picks and the footballers' IDs instead of their full data.
    auto& history = *(request->matchHistoryEntry = std::make_shared<TrimmedMatchHistory>());
    history.homePlayfabID = entry->homeTeam->playfabID;
    history.awayPlayfabID = entry->awayTeam->playfabID;
    history.homeScore = entry->homeScore;
    history.awayScore = entry->awayScore;
    history.penaltiesResult = entry->penaltiesResult;
    history.homeHalfTimePick = entry->homeHalfTimePick;
    history.awayHalfTimePick = entry->awayHalfTimePick;
    CopyFootballers(entry->homeTeamPlayerData, history.homeFootballerIDs, history.homeInjuredFootballerIDs);
    CopyFootballers(entry->awayTeamPlayerData, history.awayFootballerIDs, history.awayInjuredFootballerIDs);
    request->matchType = mMatchType;
    // Left unset when there is no group, rather than sent as an empty string.
    if (std::string group = GetSharedGroupID(); !group.empty()) request->sharedGroupID = group;
    request->version = PlayfabUtilities::GetVersion();
    return request;
}

void NetworkManager::OnResultPosted() {
    // Comes before the change of state, so that the competition's data are already being fetched
    // when the result is shown. AreMatchResultsReady tells when they have arrived.
    OnMatchResultsPosted();
    SetState(mMatchType == MatchType::TournamentEventMatch ? State::EventResultValidation
                                                           : State::MatchResult);
}

// The backend has entered the result into the competition.
void NetworkManager::OnMatchResultsPosted() {
    if (mMatchType == MatchType::FriendLeagueMatch) {
        if (auto league = Game::instance->friendsManager->GetCurrentFriendsCompetitionData())
            league->UpdateSharedData(nullptr);
        return;
    }
    // A friendly match or an event has no competition with a group here, and then there is nothing
    // to fetch.
    if (auto competition = Game::instance->leagueManager->GetCompetition(GetCompetition());
        competition && !competition->groupID.empty())
        Game::instance->leagueManager->RefreshAllData();
}

bool NetworkManager::AreMatchResultsReady() const {
    switch (GetCompetition()) {
    case Competition::TournamentEvent:
        return true;
    case Competition::SuperCup:
    case Competition::ChampionsCup:
    case Competition::EliteLeague:
    case Competition::VIPLeague: {
        auto record = Game::instance->leagueManager->GetCompetition(GetCompetition());
        // A missing record and one of another type both give a null pointer, and so count as not
        // ready.
        auto* shared = dynamic_cast<const MixedOnlineCompetitionDataBase*>(record.get());
        return shared && shared->isReady;
    }
    case Competition::FriendsCompetition: {
        auto league = Game::instance->friendsManager->GetCurrentFriendsCompetitionData();
        // Unlike above, a missing league counts as ready: there is nothing to wait for, and the
        // user would otherwise be kept waiting.
        return !league || league->isReady;
    }
    default:
        return false;
    }
}

// Without a value the server can't tell, and the match doesn't count in the event.
void NetworkManager::OnMatchResultValidationComplete(std::optional<bool> inHasWon) {
    using Result = MatchHistory::Result;
    EventsManager& events = *Game::instance->eventsManager;
    const EventUserData* run = events.GetCurrentEvent();
    if (!inHasWon || !run || mMatchType != MatchType::TournamentEventMatch)
        return SetState(State::MatchResult);
    auto entry = Match().BuildMatchHistoryEntry();
    Result result = entry->GetResultForPlayer();
    // Each disagreement ends here, in either direction. A local draw is one as well, as it matches
    // neither a win nor a loss.
    if (result != (*inHasWon ? Result::Win : Result::Lose)) {
        Log::Error(fmt::format("Local result is different from match result validation. Post Loss instead "
                               "[Server Win:{}] [Local Result:{}]",
                               *inHasWon ? "True" : "False", NameOf(result)));
        // Replaces the score by a 0:2 defeat for the user: 0 and 2 if they are at home, 2 and 0 if
        // they are away. The penalties are removed so that they can't contradict the new score.
        entry->homeScore = entry->homeTeam->isPlayerTeam ? 0 : 2;
        entry->awayScore = 2 - entry->homeScore;
        entry->penaltiesResult = nullptr;
    }
    // The number is that of the match just played: with three matches in the run so far it is 4.
    events.RequestOnMatchEnd(run->uniqueID, static_cast<int32_t>(run->matchData.size()) + 1, entry,
                             events.GetCurrentMatchID(), Game::instance->WhileItLasts([this] {
                                 // By the time the backend answers, the game or this state may be
                                 // over. Then the answer must not bring the result back.
                                 if (mState == State::EventResultValidation) SetState(State::MatchResult);
                             }));
}

// ---- While it is played

void NetworkManager::TellOfWaiting() {
    constexpr int32_t waitingText = 10001293, awayText = 10026001;
    constexpr float interval = 5; // seconds
    if (!mMatch || !Game::IsActive() || !Match().IsPlayingOnline()) return;
    // The teams have the IDs 0 and 1, so 1 minus the user's own is the opponent's.
    bool isThere = Match().GetConnectionStatus(1 - Match().GetTeamID(Match().GetPlayerTeam())) ==
                   PlayerConnectionStatus::Connected;
    bool goesOn = Match().GetMatchState() != MatchManager::MatchState::MatchFinished;
    // The new value is stored in every case, but the message appears only in the frame in which
    // the opponent goes missing, and not after the final whistle.
    if (std::exchange(mIsOpponentThere, isThere) && !isThere && goesOn)
        return UISmallInfoDialogBox::Show(Localisation::Localise(awayText));
    float waited = Match().GetTimeWaitingForServerUpdate();
    // The waiting time has dropped below the one last told of, so an update has come in between
    // and a new wait begins.
    if (waited < mToldOfWaiting) mToldOfWaiting = 0;
    // Waits of up to a second are passed over. If the first message comes at 1.1 seconds, the next
    // is due at 6.1.
    if (waited <= 1 || (mToldOfWaiting > 0 && waited - mToldOfWaiting < interval)) return;
    // Noted even if no message follows because the opponent is in the menus, so the interval runs
    // on in that case too.
    mToldOfWaiting = waited;
    // That the opponent is making changes is already shown elsewhere.
    if (Match().GetOpponentMatchState() != UserMatchState::InMenus)
        UISmallInfoDialogBox::Show(Localisation::Localise(waitingText));
}

// Waits while there is no connection, such as in a tunnel, even in the lobby. After that, restarting the game
// leads back into the match, if there still is one.
void NetworkManager::CheckConnection() {
    constexpr float patience = 60; // seconds
    if (!IsInSession() || mState == State::None || mState == State::SessionEnded) {
        mSilentSeconds = 0;
        return;
    }
    int64_t heardMS = GetPackets().GetSession().lastHeardMS;
    // Nothing was heard since the last frame if the time of the last packet is unchanged. The
    // comparison is made once per frame, and a single packet sets the silence back to zero.
    bool isSilent = std::exchange(mLastHeardMS, heardMS) == heardMS;
    float before = std::exchange(mSilentSeconds, isSilent ? mSilentSeconds + Clock::FrameSeconds() : 0);
    // Reports only the crossing of the limit. Going from 59.99 to 60.01 seconds shows the silence,
    // falling from 75 to 0 shows that the connection is back, and falling from 10 to 0 shows
    // nothing.
    if ((before >= patience) == (mSilentSeconds >= patience)) return;
    Show(ConnectionState{isSilent});
}

void NetworkManager::SendChatMessage(const ChatMessage& inMessage) {
    // A chat message travels as the decimal text of its ID, which OnNewChatMessageReceived turns
    // back into a number.
    if (IsPlayingOnlineMatch() && IsInSession())
        GetLobbyManager().SendChatMessage(std::to_string(inMessage.messageID));
}

void NetworkManager::OnNewChatMessageReceived(const LobbyChatMessage& inMessage) {
    int32_t id = 0;
    const std::string& text = inMessage.message;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
    // The whole text has to be a number: "12" is accepted, while "12a", " 12" and an empty text
    // are dropped.
    if (error != std::errc() || end != text.data() + text.size()) return;
    Later([id, isOwn = inMessage.player.playfabID == GetOwnID()] {
        if (!Game::IsActive() || !Match().IsActive()) return;
        int player = Match().GetTeamID(Match().GetPlayerTeam());
        // Own messages come back from the lobby as well and are shown under the user's team, the
        // others under the opposing one.
        Match().OnChatMessage({isOwn ? player : 1 - player, id});
    });
}

// ---- From the fixture

bool NetworkManager::OnFrontendContinue() {
    const UIScreen* screen = UIManager::instance->CurrentScreen();
    switch (mMatchType) {
    case MatchType::CareerLeagueMatch:
    case MatchType::CareerCupMatch:
    case MatchType::SuperLeagueCupMatch:
        if (!IsOneOf(screen, {Screen::FixtureScreen, Screen::SuperstarsContractScreen})) return false;
        GoToMatch();
        return true;
    case MatchType::SuperCupMatch:
    case MatchType::ChampionsCupMatch:
    case MatchType::EliteLeagueMatch:
    case MatchType::VIPLeagueMatch:
        if (!IsOneOf(screen, {Screen::FixtureScreen, Screen::SuperstarsContractScreen})) return false;
        InviteToMatch();
        return true;
    case MatchType::FriendLeagueMatch:
        // A friends' league match can also be started from the tables and the cup's screens, not
        // just from the fixture.
        if (!IsOneOf(screen, {Screen::FixtureScreen, Screen::LeagueScreen, Screen::CupScreen,
                              Screen::GroupStageScreen, Screen::SuperstarsContractScreen}))
            return false;
        InviteToMatch();
        return true;
    default:
        return false;
    }
}

bool NetworkManager::IsPlayedLive(MatchType inMatchType, const std::string& inOpponentID) {
    return UsesGameServer(inMatchType) && !IsBot(inOpponentID);
}

void NetworkManager::InviteToMatch() {
    constexpr int32_t notOpenText = 10001301;
    mMatchData = GetNextMatchData();
    std::string opponent = mMatchData ? mMatchData->GetOpponentID(GetOwnID()) : "";
    // Set before the way divides, so that it is right for a bot's match too, which goes straight
    // to GoToMatch.
    isPlayingBot = IsBot(opponent);
    if (mMatchData && !IsPlayedLive(mMatchType, opponent)) return GoToMatch();
    // Its time may have ended while the fixture was on the screen; then it has a result, or gets one.
    auto record = Game::instance->leagueManager->GetCompetition(GetCompetition());
    // The competition's own next match has to be open at this moment. Otherwise nobody is invited
    // and the user is merely told so.
    if (!mMatchData || !record || !record->IsOpen(record->GetNextPlayerMatchData()))
        return UISmallInfoDialogBox::Show(Localisation::Localise(notOpenText));
    InvitePlayerToMatch(mMatchType, opponent);
}

void NetworkManager::ResumeMatch(MatchType inMatchType, const std::string& inOpponentID,
                                 const std::string& inHomeID, const std::string& inAwayID) {
    SetMatchType(inMatchType, inOpponentID);
    // A copy again, because SetMatchType may have found a shared fixture. The IDs given are those
    // of the interrupted match and override it, as the fixture may have moved on since.
    auto match = std::make_shared<MatchData>(mMatchData ? *mMatchData : MatchData());
    match->x = inHomeID;
    match->y = inAwayID;
    mMatchData = match;
    bool isCareerMatch = inMatchType == MatchType::CareerLeagueMatch ||
                         inMatchType == MatchType::CareerCupMatch ||
                         inMatchType == MatchType::SuperLeagueCupMatch;
    // In career matches the flag stays false whoever the opponent is; in the others it follows
    // from the opponent's ID, taken from the two IDs set above.
    isPlayingBot = !isCareerMatch && IsBot(match->GetOpponentID(GetOwnID()));
}
