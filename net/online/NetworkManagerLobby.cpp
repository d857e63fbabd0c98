// The game server: how it is found, how two users meet in a lobby, and how it all ends.

#include "app/MatchSimulationState.h"
#include "backend/DynamicLinkManager.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/PushNotificationManager.h"
#include "backend/Shown.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "data/VersionData.h"
#include "match/session/MatchData.h"
#include "net/messages/LobbyMessages.h"
#include "net/messages/LobbyParameters.h"
#include "net/online/MatchNetworkManager.h"
#include "net/online/NetworkManager.h"
#include "net/online/ReconnectionManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Text.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIConfirmDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIScreen.h"

using Screen = UIManager::Screen;

namespace {

constexpr int32_t notOpenText = 10001301, otherClubsText = 10085101;

// Scripted runs have a clock of their own, by which packets are sent too.
int64_t GetMilliseconds() {
    // Truncates to whole milliseconds: 1.2345 seconds by hand become 1234.
    return Clock::IsSteppedByHand() ? static_cast<int64_t>(Clock::RealSeconds() * 1000)
                                    : Utility::SteadyMilliseconds();
}

// Whether the user is on the way back into an interrupted match.
bool IsReturning() { return Game::IsActive() && Game::instance->reconnectionManager->IsReturning(); }

// Compares the screen objects themselves. While there is no UIManager or no current screen the
// answer is false, so callers need no check of their own.
bool IsCurrent(Screen inScreen) {
    const UIScreen* current = UIManager::instance ? UIManager::instance->CurrentScreen() : nullptr;
    return current && current == UIManager::instance->GetScreen(inScreen);
}

const std::string& GetOwnID() { return App::instance->playfabAccountManager->clientPlayfabID; }

}

NetworkManager::NetworkManager() : ClientAPI({.clock = GetMilliseconds}) {}
NetworkManager::~NetworkManager() = default;

// The two lists stay apart because OnResolveCode replaces mEndPoints with the addresses of a
// lobby's own server, while the fallback addresses have to survive that.
void NetworkManager::SetupEndPoints(const PlayFabInterfaces::SpecificVersionData& inVersion,
                                    const PlayFabInterfaces::ServerFallbackVersionData& inFallback) {
    SetCertificate(inVersion.serverCertificate);
    mEndPoints = {inVersion.serverDns};
    mFallbackEndPoints = {inFallback.fallback_cluster_ipv4, inFallback.fallback_cluster_ipv6};
}

void NetworkManager::CreateSession() {
    // A scripted run reads its packets without a second thread, as a thread would bring them in at
    // moments the hand-stepped clock doesn't control.
    bool isScripted = Clock::IsSteppedByHand();
    TryCreateSession(
        {.hasReaderThread = !isScripted, .bufferBytes = 1 << 18, .sendBurst = isScripted ? 0 : 16});
}

// Both outcomes are handed on through Later, so inThen and inOnError run from the work queue in
// OnUpdate and not in the middle of the login's own callback. They may therefore end the session.
void NetworkManager::Connect(std::function<void()> inThen, std::function<void(Error)> inOnError) {
    // The order is the order of preference: first the current end points, then the fallback ones.
    // Addresses that aren't set are empty strings and are dropped, so {"a", ""} and {"b", ""}
    // become {"a", "b"}.
    auto servers = mEndPoints;
    servers.insert(servers.end(), mFallbackEndPoints.begin(), mFallbackEndPoints.end());
    std::erase(servers, "");
    try {
        CreateSession();
        TryLogin({.onComplete = [=, this] { Later(inThen); },
                  .onError = [=, this](Error error) { Later([=] { inOnError(error); }); },
                  .endPoints = std::move(servers),
                  .playfabID = GetOwnID(),
                  .playfabSessionID = App::instance->playfabAccountManager->clientPlayfabSessionId});
    } catch (const std::exception& failure) {
        // An exception from creating the session or from the login is turned into an ordinary
        // error, so the caller has a single way of failing to handle and nothing escapes into the
        // UI code.
        Log::Warning(std::string("There is no way to the game server: ") + failure.what());
        Later([=] { inOnError(Error::ResolverAPI_NoAvailableEndPoints); });
    }
}

// ShowError can lead to Reset, which destroys the session. Queueing it keeps that out of the call
// in which the session reports the error.
std::function<void(Error)> NetworkManager::ErrorAction() {
    return [this](Error error) { Later([=, this] { ShowError(error); }); };
}

void NetworkManager::OnUpdate() {
    // Comes first, so that work queued by the packets of this frame is still done in this frame.
    ClientAPI::OnUpdate();
    // Each may add more work, which waits for the next frame, or end the session, which drops the rest.
    for (size_t count = mWork.size(); count > 0 && !mWork.empty(); count--) {
        // Taken out of the queue before it runs: the work may call Reset, which clears mWork and
        // would otherwise destroy the function while it is being executed.
        auto work = std::move(mWork.front());
        mWork.pop_front();
        work();
    }
    // These two look at the match and the session, which the work above may just have ended, so
    // they come after it.
    TellOfWaiting();
    CheckConnection();
}

void NetworkManager::Reset(bool inResetMatchType) {
    // A user who goes before the match tells the server, so that nobody waits for them.
    if (mState < State::LoadingIntoMatch && IsInSession() && GetLobbyManager().GetLobbyData())
        GetPackets().Send(ORDLeaveLobby());
    // Has to come before mMatch is dropped, since entering State::None stops the match's traffic
    // and sets isPlayingBot back.
    SetState(State::None);
    mJoining.Stop();
    // Queued work still refers to the lobby that is being left, so none of it may run afterwards.
    // Whoever wants something done after a Reset has to queue it after this call.
    mWork.clear();
    mMatch = nullptr;
    mOnOpponent = nullptr;
    mLobbyCode.clear();
    // The flag stands for the loading dialog opened by CancelLobby. Exchanging it makes sure that
    // the dialog is hidden once, whichever of Reset, ShowError or OnCancelLobbyComplete gets here
    // first.
    if (std::exchange(mIsLeavingLobby, false)) UILoadingDialogBox::HideDialog();
    // With false the match type is kept, which OnOpponentGone uses when the user is still
    // searching for an opponent for the same kind of match.
    if (inResetMatchType) mMatchType = MatchType::TutorialMatch;
    TryDestroySession();
}

// ---- Invitations

// Matches of the career are between the user and the backend.
bool NetworkManager::UsesGameServer(MatchType inMatchType) {
    using PlayFabInterfaces::FeatureToggleDesignData;
    switch (inMatchType) {
    case MatchType::FriendlyMatch:
    case MatchType::FriendLeagueMatch:
        return true;
    case MatchType::SuperCupMatch:
    case MatchType::ChampionsCupMatch:
    case MatchType::EliteLeagueMatch:
    case MatchType::VIPLeagueMatch:
        // With the feature switched off, InviteToMatch goes straight to the match for these
        // competitions instead of inviting the opponent.
        return FeatureToggleDesignData::Instance().IsFeatureActive(
            FeatureToggleDesignData::Features::OnlineCompetitionsOnlinePlay);
    default:
        return false;
    }
}

void NetworkManager::InvitePlayerToMatch(MatchType inMatchType, const std::string& inOpponentID) {
    if (IsPlayingOnlineMatch()) return; // a second tap
    SetState(State::LogingIn);
    SetMatchType(inMatchType, inOpponentID);
    UIManager::instance->ChangeScreen(Screen::WaitingForPlayersScreen, true);
    // Without the game server the state goes directly to WaitingForPlayer. SetState finds
    // mRunApiTasks false there and doesn't wait for an opponent's club.
    mRunApiTasks = UsesGameServer(mMatchType);
    if (mRunApiTasks)
        Connect([this] { CreateLobby(); }, ErrorAction());
    else
        SetState(State::WaitingForPlayer);
}

void NetworkManager::CreateLobby() {
    mMatchData = GetNextMatchData();
    // There may be no next match, for instance because the fixture is gone by the time the login
    // is through. Then no lobby is made, as its parameters are read from mMatchData.
    if (!mMatchData) return ShowError(Error::LobbyAPI_CreateLobby_Failed_InvalidArguments);
    SetState(State::CreatingLobby);
    CreateLobbyRequest request;
    // The opponent's game reads the match type and the shared group back in OnJoinLobbyComplete
    // and compares them with the invitation, so both sides have to write and read them under the
    // same keys.
    request.parameters = {{LobbyParameters::playMode, "NormalMode"},
                          {LobbyParameters::homePlayfabID, mMatchData->x},
                          {LobbyParameters::awayPlayfabID, mMatchData->y},
                          {LobbyParameters::matchType, LobbyParameters::GetTypeName(mMatchType)},
                          {LobbyParameters::sharedGroupID, GetSharedGroupID()}};
    request.gameModeType = static_cast<int16_t>(mMatchType);
    request.onSuccess = [this](const LobbyData& lobby) { OnCreateLobbyComplete(lobby); };
    request.onError = ErrorAction();
    request.listener = this;
    TryCreateLobby(std::move(request));
}

void NetworkManager::OnCreateLobbyComplete(const LobbyData& inLobby) {
    SetState(State::InvitingPlayer);
    // Stored before Invite, which captures the code to recognise late answers. A code that isn't
    // empty also marks the user as the host for InviteAgain.
    mLobbyCode = inLobby.lobbyUniqueCode;
    Invite();
}

// Returns whether a new invitation has gone out. The host has to wait for more than a minute since
// the last one: after exactly 60 seconds the answer is still false, after 61 it is true. A user
// without a lobby code of their own never invites.
bool NetworkManager::InviteAgain() {
    constexpr TimeSpan longestQuestion = TimeSpan::Minutes(1);
    bool isHost = !mLobbyCode.empty();
    if (!isHost || Clock::DeviceUtcNow() - mInvitedAt <= longestQuestion) return false;
    Invite();
    return true;
}

void NetworkManager::Invite() {
    // Taken when the attempt begins, not when it succeeds, so a failed invitation counts for the
    // waiting time of InviteAgain as well.
    mInvitedAt = Clock::DeviceUtcNow();
    // The opponent is invited in their own language.
    auto invite = [self = Ref(*this), code = mLobbyCode](const std::vector<std::string>& tags) {
        // The tags may arrive after this lobby has been left or replaced. The reference tells
        // whether the manager still exists, the code whether it is still the same lobby.
        if (self && self->mLobbyCode == code)
            self->SendInvitation(PlayfabUtilities::ExtractLanguagueFromTags(tags));
    };
    // If the tags can't be fetched, the invitation is sent all the same, with the language that an
    // empty list of tags yields.
    BackendKit::Get().GetPlayerTags(mOpponentID, invite, [=](const PlayFabError&) { invite({}); });
}

// The one source for both the push message and the shared link. The sender is this user, whom
// AcceptMatchInvite on the other device takes as the opponent.
NetworkManager::MatchInvite NetworkManager::GetMatchInviteNotification() const {
    MatchInvite invite;
    invite.senderPlayfabID = GetOwnID();
    invite.targetPlayfabID = mOpponentID;
    invite.lobbyCode = mLobbyCode;
    invite.gameVersion = PlayfabUtilities::GetVersion();
    invite.matchType = mMatchType;
    invite.sharedGroupID = GetSharedGroupID();
    return invite;
}

void NetworkManager::SendInvitation(SystemLanguage inLanguage) {
    constexpr int32_t headerText = 10001187;
    // The opponent may still come without the message, so it doesn't matter if it fails.
    auto wait = [self = Ref(*this), code = mLobbyCode](const std::string& answer) {
        // The state is compared too: when InviteAgain sends a second message, the state is already
        // past InvitingPlayer, so its answer is ignored and can't set the state back.
        if (self && self->mLobbyCode == code && self->mState == State::InvitingPlayer)
            self->OnInvitePlayerToMatch(answer);
    };
    PushNotificationManager::SendPushNotification(PushType::MatchInvite,
                                                  Localisation::Localise(headerText, inLanguage),
                                                  GetMatchInviteNotification(), wait);
}

// Two versions would play different matches.
void NetworkManager::OnInvitePlayerToMatch(const std::string& inAnswer) {
    constexpr int32_t titleText = 10001304, reminderText = 10001658, remindText = 10039000;
    // Entered whatever the answer says, because OnDataUpdate starts the lobby in this state and no
    // other. An opponent without the message can still come by the code.
    SetState(State::WaitLobbyStart);
    if (inAnswer.find("Version Mismatch Error") == inAnswer.npos) return;
    UIDialogBoxManager& dialogs = *UIManager::instance->dialogBoxManager;
    // A mismatch whose answer contains "Self" concerns this user's own game, who is offered the
    // update. Otherwise it is the opponent who has to update, and the dialog below offers to
    // remind them.
    if (inAnswer.find("Self") != inAnswer.npos) return Show(UpdateOffer());
    // The dialog can stay open longer than the lobby it is about, hence the checks. Both answers
    // leave the lobby, since the match can't take place either way.
    auto leave = [self = Ref(*this)] {
        if (self && self->IsPlayingOnlineMatch()) self->CancelLobby();
    };
    auto* dialog = dialogs.GetDialog<UIConfirmDialogBox>();
    dialog->Setup(
        UIConfirmDialogBox::Icon::DeviceWarning, Localisation::Localise(titleText),
        Localisation::Localise(reminderText),
        [leave] {
            FriendsManager::RemindFriendToUpdate();
            leave();
        },
        leave);
    dialog->NameDeed(remindText);
    dialog->Show();
}

void NetworkManager::ShareMatchInvite() {
    constexpr int32_t subjectText = 10001294, invitationText = 10001295;
    MatchInvite invite = GetMatchInviteNotification();
    DynamicLinkInterfaces::MatchInviteLink message;
    message.PF_id = invite.senderPlayfabID;
    message.L_ID = invite.lobbyCode;
    message.M_T = invite.matchType;
    message.S_ID = invite.sharedGroupID;
    App::instance->dynamyLinkManager->CreateLink(
        DynamicLinkManager::LinkMessageType::MatchInviteLink, message, [](const std::string& link) {
            // Runs once the link exists. The link is appended to the translated text, and the
            // result of sharing is ignored because the lobby stays open in any case.
            Device::Share({.subject = Localisation::Localise(subjectText),
                           .text = Localisation::Localise(invitationText) + link},
                          [](Device::ShareResult, const std::string&) {});
        });
}

void NetworkManager::AcceptMatchInvite(const MatchInvite& inInvite, bool inChangeScreen) {
    if (IsPlayingOnlineMatch()) return;
    SetState(State::LogingIn);
    mRunApiTasks = true;
    // The sender's ID is empty for a user who has typed in a code. OnJoinLobbyComplete recognises
    // them by that and fills in the opponent later.
    SetMatchType(inInvite.matchType, inInvite.senderPlayfabID);
    // Whoever invites is at home in a friendly match.
    if (mMatchType == MatchType::FriendlyMatch) {
        auto match = std::make_shared<MatchData>();
        match->x = inInvite.senderPlayfabID;
        match->y = GetOwnID();
        mMatchData = match;
    }
    if (inChangeScreen) UIManager::instance->ChangeScreen(Screen::WaitingForPlayersScreen, true);
    // The session is needed before any login, because the lobby's code is resolved over it first.
    // Only the answer tells which server to log in to.
    CreateSession();
    if (!IsInSession()) return ErrorAction()(Error::ResolverAPI_NoAvailableEndPoints);
    ResolveLobbyCode(
        {.lobbyCode = inInvite.lobbyCode,
         .gameVersion = PlayfabUtilities::GetVersion(),
         .onComplete = [this, inInvite](const LobbyCodeEntry& entry) { OnResolveCode(entry, inInvite); },
         .onError = ErrorAction()});
}

void NetworkManager::OnResolveCode(const LobbyCodeEntry& inEntry, const MatchInvite& inInvite) {
    // The lobby exists on one particular server, so its addresses replace the usual ones for this
    // login. An address that is empty is dropped by Connect.
    mEndPoints = {inEntry.ipv4Address, inEntry.ipv6Address};
    Connect(
        [this, inInvite] {
            SetState(State::CreatingLobby);
            TryJoinLobby(inInvite.lobbyCode,
                         {.onSuccess = [this, inInvite](
                                           const LobbyData& lobby) { OnJoinLobbyComplete(lobby, inInvite); },
                          .onError = ErrorAction(),
                          .listener = this});
        },
        ErrorAction());
}

void NetworkManager::JoinMatchByCode(const std::string& inLobbyCode) {
    MatchInvite invite;
    // Forgives the way a code is typed: " ab12 " becomes "AB12". If nothing is left, nothing
    // happens and no session is created.
    invite.lobbyCode = Text::Upper(Text::Trim(inLobbyCode));
    if (!invite.lobbyCode.empty()) AcceptMatchInvite(invite, true);
}

// A user who has come by a code learns only now against whom they play, and in which competition. One who was
// invited knows it already, and the lobby has to agree: what they take for a friendly match must not count in
// a cup.
void NetworkManager::OnJoinLobbyComplete(const LobbyData& inLobby, const MatchInvite& inInvite) {
    constexpr int32_t otherMatchText = 10085100;
    SetState(State::WaitLobbyStart);
    auto host = std::ranges::find_if(inLobby.GetPlayers(), &LobbyPlayer::isHost);
    // When a host leaves before the start, the role can pass to whoever remains. A user who has
    // just joined and finds themselves as host has therefore nobody to play against.
    if (!inLobby.HasLobbyStarted() && host != inLobby.GetPlayers().end() && host->playfabID == GetOwnID())
        return Later([this] { OnOpponentGone(opponentLeftText); }); // the host left meanwhile
    MatchType type = LobbyParameters::GetMatchType(inLobby.GetParameters());
    std::string group = LobbyParameters::Find(inLobby.GetParameters(), LobbyParameters::sharedGroupID);
    if (!mOpponentID.empty()) {
        // On the way back into an interrupted match the comparison is left out, as there is no
        // fresh invitation to hold the lobby against.
        if (!IsReturning() && (type != inInvite.matchType || group != inInvite.sharedGroupID))
            Later([this] { OnOpponentGone(otherMatchText); });
        return;
    }
    // Without a host there is nobody to name as the opponent, so the match data stay as they are.
    if (host == inLobby.GetPlayers().end()) return;
    if (type == MatchType::FriendLeagueMatch) Game::instance->friendsManager->SetActiveCompetition(group);
    // Kept because SetMatchType may leave mMatchData empty. It is put back before OnError, which
    // merely queues the error, so whatever runs until then still finds the earlier match.
    auto before = mMatchData;
    SetMatchType(type, host->playfabID);
    if (!mMatchData) { // the user's competition has no such match, or not any more
        mMatchData = before;
        return OnError(Error::LobbyAPI_JoinLobby_Failed_LobbyNotFound);
    }
    // Whoever invites is at home in a friendly match.
    if (type == MatchType::FriendlyMatch) {
        // Swapped in a copy, as the original is shared and others may hold it. With the user as x
        // and the host as y, the result is the host as x and the user as y.
        auto match = std::make_shared<MatchData>(*mMatchData);
        std::swap(match->x, match->y);
        mMatchData = match;
    }
    // The screen was opened before the opponent was known and has to be drawn again with their
    // data.
    if (IsCurrent(Screen::WaitingForPlayersScreen)) UIManager::instance->RefreshCurrentScreen(false);
}

void NetworkManager::QueueJoinMatch(const MatchInvite& inInvite) {
    // A user who has come by the lobby's code is there already.
    auto lobby = IsInSession() ? GetLobbyManager().GetLobbyData() : nullptr;
    if (lobby && lobby->lobbyUniqueCode == inInvite.lobbyCode) return;
    // While one invitation is waiting, further ones are dropped rather than queued.
    if (!mJoining.IsRunning()) mJoining = App::instance->StartRoutine(JoinWhenFree(inInvite));
}

// Takes the invitation by value on purpose: the routine goes on in later frames, when a reference
// to the caller's object would no longer be valid.
Routine NetworkManager::JoinWhenFree(MatchInvite inInvite) {
    while (!CanCancelLobby()) {
        // If the lobby or match ends by itself while this waits, the invitation is given up.
        if (!IsPlayingOnlineMatch()) co_return;
        co_await NextFrame();
    }
    // This lobby has to be left before the other one can be entered.
    Later([this, inInvite] {
        Reset(true);
        AcceptMatchInvite(inInvite, !IsCurrent(Screen::WaitingForPlayersScreen));
    });
}

// ---- In the lobby

void NetworkManager::OnDataUpdate(const LobbyData& inLobby) {
    const LobbyPlayer* player = inLobby.GetClientPlayer();
    if (!player || !player->isHost || !inLobby.CanHostStart() || mState != State::WaitLobbyStart) return;
    // The state changes only if the request was accepted; otherwise the next update of the lobby
    // tries again. The callback is empty because both users learn of the start through
    // OnLobbyStart.
    if (GetLobbyManager().StartLobby([] {})) SetState(State::StartingLobby);
}

void NetworkManager::OnLobbyStart() {
    Later([this] {
        // Checked when the work runs, since the user may have left or begun to leave between the
        // message and now.
        if (!IsPlayingOnlineMatch() || mIsLeavingLobby) return;
        mMetID = mOpponentID;
        mMetAt = TimeManager::UTCNow();
        // If the match was interrupted, both clubs have been sent already.
        if (IsReturning()) CreateMatch();
        SetState(IsReturning() ? State::WaitingForPlayer : State::SendSaveData);
    });
}

// Nobody but the host can start it.
void NetworkManager::OnPlayerLeave(const LobbyPlayer& inPlayer) {
    if (inPlayer.isHost && inPlayer.playfabID != GetOwnID() && mState == State::WaitLobbyStart)
        Later([this] { OnOpponentGone(opponentLeftText); });
}

void NetworkManager::OnLobbyEnd() {
    Later([this] {
        // The state is read when the work runs. From MatchStarted on, the end of the lobby is no
        // reason to call the match off.
        if (mState < State::MatchStarted) OnOpponentGone(opponentLeftText);
    });
}

void NetworkManager::OnOpponentGone(int32_t inText) {
    if (!IsPlayingOnlineMatch()) return;
    if (IsReturning()) return ShowError(Error::LobbyAPI_JoinLobby_Failed_LobbyNotFound);
    if (mState >= State::LoadingIntoMatch) {
        // Shown before Reset, which sets the match type back and with it what GetCompetition
        // returns. CallOff comes last, when the session is already gone.
        Show(MatchCalledOff{GetCompetition(), mOpponentID, inText, MatchCalledOff::noMatchText, true});
        Reset(true);
        return Game::instance->gameStateManager->GetState<MatchSimulationState>()->CallOff();
    }
    if (IsCurrent(Screen::FindingPlayersScreen)) return Reset(false); // the screen looks for another opponent
    Show(MatchCalledOff{GetCompetition(), mOpponentID, inText});
    CancelLobby();
}

// False while a login, the creation of a lobby or the sending of the club is under way, and from
// loading on. JoinWhenFree waits for one of these states before it swaps lobbies.
bool NetworkManager::CanCancelLobby() const {
    return mState == State::WaitLobbyStart || mState == State::StartingLobby ||
           mState == State::WaitingForPlayer;
}

void NetworkManager::CancelLobby() {
    if (mIsLeavingLobby) return;
    if (mMatch) mMatch->Stop();
    bool isAsked =
        IsInSession() && GetLobbyManager().LeaveLobby([this] { Later([this] { OnCancelLobbyComplete(); }); });
    if (!isAsked)
        return OnCancelLobbyComplete(); // busy with another command, but the session ends in any case
    UILoadingDialogBox::ShowDialog();
    // Blocks a second request and keeps OnLobbyStart from beginning a match that the user is
    // leaving.
    mIsLeavingLobby = true;
}

void NetworkManager::OnCancelLobbyComplete() {
    if (std::exchange(mIsLeavingLobby, false)) UILoadingDialogBox::HideDialog();
    LeaveWaitingScreen();
    Reset(true);
}

void NetworkManager::LeaveWaitingScreen() {
    UIManager& ui = *UIManager::instance;
    if (IsCurrent(Screen::WaitingForPlayersScreen)) {
        // Taken out first, so that going back doesn't end at the fixture from which this match was
        // started. If nothing is left to return to, the home screen is shown.
        ui.RemoveFromBackStack(ui.GetScreen(Screen::FixtureScreen));
        if (!ui.ReturnToPreviousScreen()) ui.ChangeScreen(Screen::HomeScreen, false);
    } else if (IsCurrent(Screen::FindingPlayersScreen)) {
        ui.ChangeScreen(Screen::EventsScreen, false);
    }
}

// ---- Failures

// These errors don't matter during the match: it waits for the connection by itself, and the lobby asks again
// for what it has missed.
void NetworkManager::OnError(Error inError) {
    bool isOfLobbyOnly =
        inError == Error::LobbyAPI_PostChat_TimeOut || inError == Error::LobbyAPI_GetChat_TimeOut ||
        inError == Error::LobbyAPI_GetPlayers_TimeOut || inError == Error::LobbyAPI_GetParameter_TimeOut;
    if (isOfLobbyOnly && mState >= State::LoadingIntoMatch) return;
    Later([=, this] { ShowError(inError); });
}

void NetworkManager::ShowError(Error inError) {
    if (std::exchange(mIsLeavingLobby, false)) UILoadingDialogBox::HideDialog();
    // The ReconnectionManager is told before Reset and decides what the failure means for the
    // interrupted match, so no dialog is opened here.
    if (IsReturning()) {
        Game::instance->reconnectionManager->OnLobbyError(inError);
        return Reset(true);
    }
    if (inError == Error::LobbyAPI_StartLobby_Failed_NotEnoughPlayers)
        return OnOpponentGone(opponentLeftText);
    if (inError == Error::LobbyAPI_JoinLobby_Failed_LobbyNotFound ||
        inError == Error::ResolverAPI_Timeout_ClusterCodeNotFound || // a mistyped code
        inError == Error::LobbyAPI_JoinLobby_Failed_LobbyFinished ||
        inError == Error::LobbyAPI_JoinLobby_Failed_LobbyInProgress || // another one was faster
        inError == Error::LobbyAPI_JoinLobby_Failed_LobbyFull ||
        inError == Error::LobbyAPI_JoinLobby_Failed_Kicked ||
        inError == Error::LobbyAPI_StartLobby_Failed_LobbyFailToStart)
        return OnOpponentGone(notOpenText);
    if (inError == Error::LobbyAPI_JoinLobby_Failed_Banned) return OnOpponentGone(otherClubsText);
    MatchError error{GetErrorText(inError)};
    // During a match the game has to start again: it then gets back into the match, or tells how it ended.
    if (mState < State::LoadingIntoMatch)
        error.onClosed = [self = Ref(*this)] {
            if (self) self->OnErrorAction();
        };
    Show(error);
    Log::Warning(std::string("Network Error: ") + std::string(NameOf(inError)));
}

std::string NetworkManager::GetErrorText(Error inError) {
    constexpr int32_t networkErrorText = 10001303, unreachableText = 10035003;
    std::string code = Localisation::Localise(networkErrorText, {.stringValue1 = NameOf(inError)});
    // Timeouts are recognised by their name, so a new one needs no entry here. AuthAPI_TimedOut
    // has to be listed because "timedout" doesn't contain "timeout".
    bool isUnreachable = inError == Error::ResolverAPI_NoAvailableEndPoints ||
                         Text::Lower(NameOf(inError)).find("timeout") != std::string::npos ||
                         inError == Error::AuthAPI_TimedOut;
    return isUnreachable ? Localisation::Localise(unreachableText) + "\n\n" + code : code;
}

// Reloads the game as soon as no screen is changing. That leads back into the match, if there still is one.
void NetworkManager::StartAnew() {
    // OnUpdate runs only the work that was queued before its loop began, so the next attempt comes
    // a frame later instead of blocking this one.
    if (!App::instance->TryReloadGame()) Later([this] { StartAnew(); });
}

void NetworkManager::OnErrorAction() {
    // The match may have begun to load while the error dialog was open. Then leaving the screen
    // isn't enough, and the game is reloaded.
    if (mState >= State::LoadingIntoMatch) return StartAnew();
    if (IsCurrent(Screen::WaitingForPlayersScreen))
        UIManager::instance->ChangeScreen(Screen::HomeScreen, true);
    else
        LeaveWaitingScreen();
    Reset(true);
}
