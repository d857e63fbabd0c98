/*
 * Registers the device for push messages, sends messages to other users, and queues received ones
 * until they can be shown. Once a second, OnUpdate takes new messages and looks for one to show. A
 * message goes from Receive through HandleNotification to the routine Process, which waits for a
 * career and checks it before it enters mNotifications. ShowNext moves one at a time into mShown;
 * if its time runs out, Cancel may put it into mMissed, from where it returns to the queue after a
 * change of screen. Screens report back through ResolveShown and Resolve.
 */
#include "backend/PushNotificationManager.h"

#include "backend/AzureFunction.h"
#include "backend/DynamicLinkManager.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/ReceivedNotification.h"
#include "backend/Shown.h"
#include "backend/contract/AccountFunctions.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/Preferences.h"
#include "platform/device/Device.h"
#include "platform/kits/Messaging.h"
#include "platform/scene/Object.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using namespace PushNotificationInterfaces;
using Screen = UIManager::Screen;

namespace {

constexpr double lookInterval = 1;         // seconds
constexpr double longestTimeToAnswer = 60; // seconds

const std::string& GetOwnID() { return App::instance->playfabAccountManager->clientPlayfabID; }

// Messages give the type by name or by number. As they come from outside, it may be neither.
std::optional<PushType> ReadType(const std::string& inText) {
    // A text that parses as a number is never looked up as a name. If it is neither, the result is
    // empty and Receive throws for that message alone.
    auto number = Numbers::ParseInt(inText);
    return number ? std::optional(static_cast<PushType>(*number)) : ValueOf<PushType>(inText);
}

}

// Registration

void PushNotificationManager::OnStart() {
    // The exchange stores the account and compares the previous one in a single step, so a second
    // call for the same account does nothing. While messaging isn't ready, the account isn't
    // stored, and a later call can still register.
    if (!Messaging::IsReady() || std::exchange(mRegisteredAccount, GetOwnID()) == GetOwnID()) return;
    Register(true);
}

void PushNotificationManager::Register(bool isFirstTry) {
    constexpr int32_t confirmationText = 10001193;
    std::string token = Messaging::GetToken();
    BackendKit::Get().RegisterForPushNotifications(
        {.deviceToken = token,
         .sendConfirmation = true,
         .confirmationMessage = Localisation::Localise(confirmationText)},
        [this] {
            Log::Info("Push Notifications: Registration Successful");
            App::instance->playfabAccountManager->SetSetupForPushNotifications();
            mIsInitialized = true;
            Complete();
        },
        [=, this](const PlayFabError& error) {
            // One more try, with a fresh token. Complete waits for its outcome, so the user's
            // action runs after a success or the second failure, not after the first.
            if (isFirstTry) return Register(false);
            DebugUtility::LogExceptionSilent("Push Notifications: api error: " + error.Report());
            Complete();
        });
    // The token goes to our own function once, without waiting for the registration above; the
    // second try must not send it again.
    if (!isFirstTry) return;
    PlayFabInterfaces::SetFirebaseTokenRequest request;
    request.token = token;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::SetFirebaseToken, request, nullptr, [](const PlayFabError& error) {
            DebugUtility::LogExceptionSilent("Push Notifications: api error: " + error.Report());
        });
}

void PushNotificationManager::Complete() {
    // Cleared before it runs, so that it runs only once and may itself set a new action by
    // registering again.
    if (auto action = std::exchange(mOnComplete, nullptr)) action();
}

bool PushNotificationManager::RequiresPushNotificationSetup() const {
    // Without a stored choice, the default of 1 counts as agreed; only a stored 0 asks for the
    // setup again after the device is confirmed.
    return Messaging::IsReady() &&
           (!mIsInitialized || Preferences::GetInt(PREF_PUSHNOTIFICATIONS_HASACCEPTED, 1) == 0);
}

void PushNotificationManager::RegisterForPushNotifications(std::function<void()> inOnComplete) {
    mOnComplete = std::move(inOnComplete);
    Preferences::SetInt(PREF_PUSHNOTIFICATIONS_HASACCEPTED, 1);
    if (!RequiresPushNotificationSetup()) return Complete();
    // Forgets the account, as OnStart would otherwise skip one that it has already tried, and the
    // action would not be called.
    mRegisteredAccount.clear();
    OnStart();
}

// Sending

void PushNotificationManager::Send(PushType inType, const std::string& inHeader,
                                   const PushNotificationBase& inNotification, std::string inContent,
                                   OnSent inCallback) {
    PlayFabInterfaces::RequestSendPushNotification request;
    request.type = inType;
    request.header = inHeader;
    request.description = inNotification.description;
    request.targetPlayfabID = inNotification.targetPlayfabID;
    request.contentJson = std::move(inContent);
    // One of the two users is looking at a screen that waits for the other one.
    bool isAwaited = inType == PushType::MatchInvite || inType == PushType::RejectMatchInvite;
    PlayfabFunctionUtilities::Execute(
        AzureFunction::SendPushNotification, request,
        [=](const ExecuteFunctionResult& result) { inCallback(result.functionResult); },
        [=](const PlayFabError& error) {
            Log::Warning("Network Error: " + error.message);
            // A failure looks the same to the caller as the usual empty answer.
            inCallback("");
        },
        isAwaited ? PlayfabFunctionUtilities::Priority::High : PlayfabFunctionUtilities::Priority::Normal);
}

void PushNotificationManager::AddFriend(const std::string& inPlayfabID, std::function<void()> inOnAdded) {
    // Passed to RefreshFriendsList instead of being called directly, so that the screen is rebuilt
    // from the new list.
    auto refresh = [inOnAdded] {
        UIScreen* screen = UIManager::instance->CurrentScreen();
        if (screen && screen == UIManager::instance->GetScreen(Screen::FriendsScreen))
            UIManager::instance->RefreshCurrentScreen(true);
        Show(FriendsChanged());
        inOnAdded();
    };
    BackendKit::Get().AddFriend(
        inPlayfabID,
        [refresh](bool isCreated) {
            if (isCreated && Game::IsActive()) Game::instance->friendsManager->RefreshFriendsList(refresh);
        },
        [=](const PlayFabError& error) {
            // Ends quietly, without calling the action, as nothing has changed.
            if (error.code == PlayFabErrorCode::UsersAlreadyFriends) return;
            // Once storage works again, the whole request is repeated.
            if (!PlayfabUtilities::WaitForStorage(error, [=] { AddFriend(inPlayfabID, inOnAdded); }))
                PlayfabUtilities::OnErrorCallback(error);
        });
}

// Receiving

void PushNotificationManager::OnUpdate() {
    if (!Game::IsActive()) {
        // Messages that the last career left unanswered arrive again after the login.
        mShown = nullptr;
        mMissed.clear();
        // The IDs have to go too, or the messages that arrive again would be skipped as
        // duplicates. The waiting list is left alone; ShowNext drops what belongs to another
        // account.
        return mProcessedMessages.clear();
    }
    if (Clock::RealSeconds() < mNextLook) return;
    mNextLook = Clock::RealSeconds() + lookInterval;
    Receive();
    ShowNext();
}

void PushNotificationManager::Receive() {
    for (const Messaging::Message& message : Messaging::TakeMessages()) {
        // Caught per message, so that one that can't be read doesn't cost the user those after it.
        try {
            // The ID is noted before the message is read, so a broken one isn't tried again during
            // this career. Messages without an ID are not checked for duplicates.
            if (!message.id.empty() && !mProcessedMessages.insert(message.id).second) {
                Log::Warning("Already processed message with ID: " + message.id);
                continue;
            }
            if (message.type.empty()) continue;
            auto type = ReadType(message.type);
            if (!type) throw std::invalid_argument("Push Notification not handled for type: " + message.type);
            bool highPriority = *type == PushType::MatchInvite || *type == PushType::RejectMatchInvite ||
                                *type == PushType::AddFriendRequest;
            if (auto notification = ReceivedNotification::Read(*type, message.result)) {
                notification->messageID = message.id;
                HandleNotification(notification, highPriority);
            }
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("A push message can't be read", failure);
        }
    }
}

void PushNotificationManager::HandleNotification(NotificationPtr inNotification, bool highPriority) {
    Log::Info("Received Push Notification.");
    // Returns before the message is queued, as Process may have to wait for many frames.
    App::instance->StartRoutine(Process(std::move(inNotification), highPriority));
}

Routine PushNotificationManager::Process(NotificationPtr inNotification, bool highPriority) {
    // The account is unknown until the login, so the target can't be compared earlier. The routine
    // holds its own pointer, which keeps the message alive during the wait.
    while (!Game::IsActive() || GetOwnID().empty())
        co_await NextFrame();
    if (inNotification->GetData().targetPlayfabID != GetOwnID()) {
        Log::Info("Could not process Push Notification - Differing target playfab id.");
        co_return;
    }
    co_await inNotification->ProcessNotification();
    if (inNotification->IsInvalid()) {
        Log::Info("Push Notification ignored.");
        if (inNotification->IsFriendRequest()) Messaging::SetAnswered(inNotification->messageID);
        // A user who has opened a link is told what became of it.
        constexpr int32_t notOpenText = 10001301;
        if (inNotification->isFromLink && inNotification->GetMatchInvite())
            UISmallInfoDialogBox::Show(Localisation::Localise(notOpenText));
        co_return;
    }
    // A repeated question replaces the earlier one.
    auto getTournament = [](const ReceivedNotification& inAny) {
        return inAny.GetLeagueInvite() ? inAny.GetLeagueInvite()->tournamentID : "";
    };
    auto isSameQuestion = [&](const NotificationPtr& each) {
        const ReceivedNotification& other = *each;
        return typeid(other) == typeid(*inNotification) &&
               other.GetData().senderPlayfabID == inNotification->GetData().senderPlayfabID &&
               getTournament(other) == getTournament(*inNotification);
    };
    std::erase_if(mNotifications, isSameQuestion);
    // The same goes for an invitation that is on the screen, as its lobby is closed.
    if (mShown && mShown->GetMatchInvite() && isSameQuestion(mShown)) Cancel(std::exchange(mShown, nullptr));
    // The newest urgent message is in front: after A and then B, both urgent, the list begins with
    // B, A. ShowNext relies on this when it walks backwards to resolve A before B.
    mNotifications.insert(highPriority ? mNotifications.begin() : mNotifications.end(), inNotification);
}

bool PushNotificationManager::IsBlockedByScreen() {
    if (UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false)) return true;
    const UIScreen* current = UIManager::instance->CurrentScreen();
    // Without a current screen, nothing matches, whatever GetScreen returns.
    return std::ranges::any_of(
        std::initializer_list<Screen>{Screen::LoadingScreen, Screen::TweetScreen,
                                      Screen::WaitingForPlayersScreen, Screen::FindingPlayersScreen,
                                      Screen::PrizeShotScreen, Screen::StarLeagueEndSeasonScreen},
        [&](Screen screen) { return current && current == UIManager::instance->GetScreen(screen); });
}

// Takes a message off the screen by showing an empty one. Callers clear mShown first. A message
// that waits for an answer is kept together with the current screen, so that TakeUpMissed can tell
// when that changes.
void PushNotificationManager::Cancel(NotificationPtr inShown) {
    Log::Info("Canceling notification pending: " + inShown->GetDescription());
    if (inShown->WaitsForAnswer()) {
        mMissed.push_back(std::move(inShown));
        mScreenWhenMissed = UIManager::instance->CurrentScreen();
    }
    Show(MessageToAnswer());
}

// Shows missed messages again once the screen has changed, as that means somebody is there.
void PushNotificationManager::TakeUpMissed() {
    if (mMissed.empty() || mScreenWhenMissed.Find() == UIManager::instance->CurrentScreen()) return;
    // Missed messages go to the end, even those that were urgent at first.
    for (NotificationPtr& each : std::exchange(mMissed, {}))
        mNotifications.push_back(std::move(each));
}

void PushNotificationManager::ShowNext() {
    UIManager* ui = UIManager::instance.Find();
    if (!ui || !ui->IsIdle() || !ui->dialogBoxManager ||
        Game::instance->gameStateManager->GetState() != GameState::State::FrontendState)
        return;
    if (mShown) {
        // The one on the screen keeps its place until its time is up or it becomes invalid, so new
        // messages can't push it away.
        if (Clock::RealSeconds() < mTimeForShownToExpire && !mShown->IsInvalid()) return;
        Cancel(std::exchange(mShown, nullptr));
    }
    TakeUpMissed();
    // Goes through a copy, because resolving a message may add new ones. Another account may have signed in
    // meanwhile. Older ones come first: a user may decline a match and then send an invitation to one.
    std::vector<NotificationPtr> oldestFirst(mNotifications.rbegin(), mNotifications.rend());
    // The order of the tests matters: TryResolve may act on a message, so it is reached only for
    // one that is valid and meant for this account.
    for (const NotificationPtr& each : oldestFirst)
        if (each->GetData().targetPlayfabID != GetOwnID() || each->IsInvalid() || each->TryResolve())
            std::erase(mNotifications, each);
    // Those that are too early stay in the list and don't hold up the ones behind them. Blocking
    // screens are checked only now, so messages that need no dialog are resolved even behind one.
    auto next = std::ranges::find_if(mNotifications, [](const auto& each) { return !each->IsTooEarly(); });
    if (next == mNotifications.end() || IsBlockedByScreen()) return;
    mShown = *next;
    mNotifications.erase(next);
    GiveTimeToAnswer();
    Show(MessageToAnswer{mShown});
}

// Counts from the moment of the call, so calling it again starts the minute anew: shown at 100 and
// called again at 130, the message stays until 190.
void PushNotificationManager::GiveTimeToAnswer() {
    mTimeForShownToExpire = Clock::RealSeconds() + longestTimeToAnswer;
}

// Unlike Cancel, this doesn't keep the message for later, and it doesn't mark it as answered;
// Resolve does that.
void PushNotificationManager::ResolveShown() { mShown = nullptr; }

void PushNotificationManager::Resolve(const ReceivedNotification& inNotification) {
    // The message is read before the lists are cleaned, because they may hold the last pointers to
    // it.
    Messaging::SetAnswered(inNotification.messageID);
    if (inNotification.GetLeagueInvite()) DynamicLinkManager::OnTournamentAnswered();
    for (auto* waiting : {&mNotifications, &mMissed})
        std::erase_if(*waiting, [&](const NotificationPtr& each) { return each.get() == &inNotification; });
}
