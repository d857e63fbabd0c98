#include "backend/PushNotificationManager.h"

#include "app/App.h"
#include "app/DebugUtility.h"
#include "app/Game.h"
#include "app/GameStateManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/contract/AccountFunctions.h"
#include "data/Localisation.h"
#include "match/session/MatchData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/kits/Messaging.h"
#include "ui/competitions/friends/UIPushNotificationDialogBox.h"
#include "ui/competitions/friends/UIRejectedMatchInviteDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"

using namespace PushNotificationInterfaces;
using Screen = UIManager::Screen;

namespace {

constexpr double lookInterval = 1; // seconds

NetworkManager& Network() { return *App::instance->networkManager; }

bool IsCurrent(Screen inScreen) {
    const UIScreen* current = UIManager::instance->CurrentScreen();
    return current && current == UIManager::instance->GetScreen(inScreen);
}

}

void PushNotificationManager::Send(PushType inType, const std::string& inHeader,
                                   const PushNotificationBase& inNotification, std::string inContent,
                                   OnSent inCallback) {
    PlayFabInterfaces::RequestSendPushNotification request;
    request.type = inType;
    request.header = inHeader;
    request.description = inNotification.description;
    request.targetPlayfabID = inNotification.targetPlayfabID;
    request.contentJson = std::move(inContent);
    PlayfabFunctionUtilities::Execute(
        AzureFunction::SendPushNotification, request, [=](const ExecuteFunctionResult& result) { inCallback(result.functionResult); },
        [=](const PlayFabError& error) {
            Log::Warning("Network Error: " + error.message);
            inCallback("");
        });
}

void PushNotificationManager::OnUpdate() {
    if (!Game::IsActive() || Clock::RealSeconds() < mNextLook) return;
    mNextLook = Clock::RealSeconds() + lookInterval;
    Receive();
    ShowNext();
}

void PushNotificationManager::Receive() {
    for (const Messaging::Message& message : Messaging::TakeMessages()) {
        try {
            // What comes from outside may be anything.
            if (message.type == NameOf(PushType::MatchInvite)) {
                if (auto invite = FromJsonText<MatchInviteNotification>(message.result, JsonForm::Plain))
                    OnMatchInvite(*invite);
            } else if (message.type == NameOf(PushType::RejectMatchInvite)) {
                if (auto answer = FromJsonText<RejectInviteNotification>(message.result, JsonForm::Plain))
                    OnRejectInvite(*answer);
            }
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("A push message can't be read", failure);
        }
    }
}

void PushNotificationManager::OnMatchInvite(const Invite& inInvite) {
    if (inInvite.targetPlayfabID != App::instance->playfabAccountManager->clientPlayfabID) return;
    // Both have invited each other: the one who is at home waits for the other one.
    const auto& match = Network().GetMatchData();
    if (Network().IsPlayingOnlineMatch() && IsCurrent(Screen::WaitingForPlayersScreen) && match &&
        Network().GetOpponentID() == inInvite.senderPlayfabID &&
        Network().GetSharedGroupID() == inInvite.sharedGroupID) {
        bool isGuest = match->x == inInvite.senderPlayfabID ||
                       (inInvite.matchType == MatchType::FriendlyMatch &&
                        inInvite.senderPlayfabID < inInvite.targetPlayfabID);
        if (isGuest) Network().QueueJoinMatch(inInvite);
        return;
    }
    std::erase_if(mNotifications, [&](const Invite& each) { return each.senderPlayfabID == inInvite.senderPlayfabID; });
    mNotifications.insert(mNotifications.begin(), inInvite);
}

void PushNotificationManager::OnRejectInvite(const RejectInviteNotification& inAnswer) {
    if (!IsCurrent(Screen::WaitingForPlayersScreen) ||
        Network().GetMatchInviteNotification(Localisation::CurrentLanguage()).lobbyCode != inAnswer.lobbyCode)
        return;
    UIManager::instance->dialogBoxManager->GetDialog<UIRejectedMatchInviteDialogBox>()->Show(
        Network().GetCompetition(), Network().GetOpponentID(), "");
    Network().CancelLobby();
}

bool PushNotificationManager::IsBlockedByScreen() {
    for (auto& dialog : UIManager::instance->dialogBoxManager->Dialogs())
        if (dialog && dialog->IsShown()) return true;
    return std::ranges::any_of(std::initializer_list<Screen>{Screen::LoadingScreen, Screen::TweetScreen,
                                                            Screen::WaitingForPlayersScreen,
                                                            Screen::FindingPlayersScreen, Screen::PrizeShotScreen,
                                                            Screen::StarLeagueEndSeasonScreen},
                               IsCurrent);
}

void PushNotificationManager::ShowNext() {
    std::erase_if(mNotifications, [](const Invite& invite) { return invite.IsInvalid(); });
    UIManager* ui = UIManager::instance.Find();
    if (mNotifications.empty() || !ui || !ui->IsIdle() || !ui->dialogBoxManager ||
        Game::instance->gameStateManager->GetState() != GameState::State::FrontendState || IsBlockedByScreen())
        return;
    Invite invite = mNotifications.front();
    mNotifications.erase(mNotifications.begin());
    ui->dialogBoxManager->GetDialog<UIPushNotificationDialogBox>()->Show(invite);
}

void PushNotificationManager::OnAccept(const Invite& inInvite) {
    if (inInvite.gameVersion != PlayfabUtilities::GetVersion())
        throw std::runtime_error("Different game versions. " + std::string(NameOf(inInvite.matchType)));
    Network().AcceptMatchInvite(inInvite, true);
}

void PushNotificationManager::OnReject(const Invite& inInvite) {
    constexpr int32_t headerText = 10001186;
    RejectInviteNotification answer;
    answer.senderPlayfabID = inInvite.targetPlayfabID;
    answer.targetPlayfabID = inInvite.senderPlayfabID;
    answer.lobbyCode = inInvite.lobbyCode;
    answer.sharedGroupID = inInvite.sharedGroupID;
    auto send = [answer](const std::vector<std::string>& tags) {
        SendPushNotification(PushType::RejectMatchInvite,
                             Localisation::Localise(Localisation::frontendPrefix, headerText,
                                                    PlayfabUtilities::ExtractLanguagueFromTags(tags)),
                             answer, [](const std::string&) {});
    };
    BackendKit::Get().GetPlayerTags(inInvite.senderPlayfabID, send, [=](const PlayFabError&) { send({}); });
}
