/*
 * Makes the links with which users invite each other, and acts on those that the user has opened.
 * A link holds a type number and encoded JSON. Opened links wait in sUnparsedDynamicLinks until
 * the manager has started, a game is active and the tutorial is ready; then OnUpdate has them
 * parsed, Receive looks up the sender, and the OnReceived overload for the link's type acts,
 * mostly by showing a notification. An invitation to a tournament is also kept in the preferences
 * during the tutorial, and OnStart hands it in again.
 */
#include "backend/DynamicLinkManager.h"

#include "analytics/TrevastManager.h"
#include "backend/AzureFunction.h"
#include "backend/FriendsManager.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PlayfabFunctionUtilities.h"
#include "backend/PlayfabUtilities.h"
#include "backend/PushNotificationManager.h"
#include "backend/ReceivedNotification.h"
#include "backend/contract/RewardFunctions.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "data/DebugUtility.h"
#include "data/Localisation.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "platform/base/Http.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/base/Text.h"
#include "platform/kits/ShortLinks.h"
#include "ui/framework/UILoadingDialogBox.h"

#include <charconv>

using namespace DynamicLinkInterfaces;
using namespace PushNotificationInterfaces;

namespace DynamicLinkInterfaces {

RECORD_TYPE(BaseLink)
RECORD_TYPE(AddFriendLink)
RECORD_TYPE(ReferPlayerLink)
RECORD_TYPE(ChallengeFriendLink)
RECORD_TYPE(MatchInviteLink)
RECORD_TYPE(InviteFriendToLeagueLink)
RECORD_TYPE(UpdateReminderLink)

BaseLink::BaseLink() : gV(PlayfabUtilities::GetVersion()) {}

}

namespace {

using LinkMessageType = DynamicLinkManager::LinkMessageType;

// Format begins links with this and FindLink searches for it, so after a change FindLink no longer
// finds links sent before.
constexpr std::string_view baseURL = "https://gorvane.example/play/";
constexpr const char* prefixURI = "https://go.gorvane.example";
constexpr const char* linkIcon = "https://gorvane.example/link.png";
constexpr const char* packageID = "example.gorvane";
constexpr size_t longestLink = 4000;
constexpr const char* keptLink = "TournamentLink";

const std::string& GetOwnID() { return App::instance->playfabAccountManager->clientPlayfabID; }

template <class Notification>
void Show(Notification inNotification, const std::string& inSender, int32_t inText,
          bool highPriority = true) {
    // Filled in as if the link's sender had pushed it to this user, so that it can take the same
    // way as a received notification; `isFromLink` keeps the difference visible.
    inNotification.senderPlayfabID = inSender;
    inNotification.targetPlayfabID = GetOwnID();
    inNotification.description = Localisation::Localise(inText);
    auto notification = ReceivedNotification::Make(inNotification);
    notification->isFromLink = true;
    App::instance->pushNotifications->HandleNotification(notification, highPriority);
}

// What happens on the device of the user who has opened the link

void OnReceived(const AddFriendLink& inLink) {
    constexpr int32_t friendsText = 10001189;
    if (!Game::instance->friendsManager->GetFriendData(inLink.PF_id))
        PushNotificationManager::AddFriend(
            inLink.PF_id, [id = inLink.PF_id] { Show(NewFriendAddedNotification(), id, friendsText); });
    // Sends a request in the sender's language, even after a refusal: that may have been a mistake.
    auto send = [id = inLink.PF_id](const std::vector<std::string>& tags) {
        if (!Game::IsActive()) return;
        constexpr int32_t headerText = 10001199;
        SystemLanguage language = PlayfabUtilities::ExtractLanguagueFromTags(tags);
        FriendRequestNotification request;
        // The roles are swapped here: this user sends, and the sender of the link receives.
        request.senderPlayfabID = GetOwnID();
        request.targetPlayfabID = id;
        PushNotificationManager::SendPushNotification(PushType::AddFriendRequest,
                                                      Localisation::Localise(headerText, language), request,
                                                      [](const std::string&) {});
    };
    // If the tags can't be fetched, the request is sent all the same, with an empty list.
    BackendKit::Get().GetPlayerTags(inLink.PF_id, send, [send](const PlayFabError&) { send({}); });
}

void OnReceived(const ReferPlayerLink& inLink) {
    const auto& rewards = BaseGameManager::GetTeam().data->freeRewardUserData;
    // Without the rewards record, or once `referred` is set, no referral is requested, but the
    // friend part at the end still runs.
    if (rewards && !rewards->referred) {
        PlayFabInterfaces::RequestReferPlayer request;
        request.referrerId = inLink.PF_id;
        PlayfabFunctionUtilities::Execute(
            AzureFunction::RequestReferPlayer, request, [](const ExecuteFunctionResult& result) {
                auto answer = FromJsonText<PlayFabInterfaces::ReferPlayerResult>(result.functionResult,
                                                                                 JsonForm::Plain);
                if (answer && Game::IsActive())
                    Game::instance->freeRewardManager->ParseResult(answer->freeRewardUserData);
            });
        if (App::instance->playfabAccountManager->IsFirstLogin()) TrevastManager::OnFriendReferral();
    }
    // The cast selects the overload for AddFriendLink. Without it the call would choose this same
    // function again and never end.
    OnReceived(static_cast<const AddFriendLink&>(inLink));
}

void OnReceived(const ChallengeFriendLink& inLink) {
    constexpr int32_t challengeText = 10001200;
    Show(ChallengeFriendNotification(), inLink.PF_id, challengeText);
}

void OnReceived(const MatchInviteLink& inLink) {
    constexpr int32_t invitationText = 10001201;
    MatchInviteNotification invite;
    invite.lobbyCode = inLink.L_ID;
    invite.gameVersion = inLink.gV;
    invite.matchType = inLink.M_T;
    invite.sharedGroupID = inLink.S_ID;
    Show(invite, inLink.PF_id, invitationText);
}

void OnReceived(const InviteFriendToLeagueLink& inLink) {
    constexpr int32_t invitationText = 10001202;
    FriendLeagueInviteNotification invite;
    invite.tournamentID = inLink.T_ID;
    invite.name = inLink.nm;
    invite.type = inLink.t;
    invite.cupFormat = inLink.cF;
    invite.leagueFormat = inLink.lF;
    Show(invite, inLink.PF_id, invitationText);
}

void OnReceived(const UpdateReminderLink& inLink) {
    constexpr int32_t updateText = 10001204;
    Show(UpdateReminderPushNotification(), inLink.PF_id, updateText, false);
}

// Ignores the user's own links, and those whose sender is missing or doesn't exist.
template <class Link> void Receive(const std::string& inContent) {
    auto link = FromJsonText<Link>(inContent, JsonForm::Plain);
    if (!link || link->PF_id.empty() || link->PF_id == GetOwnID()) return;
    CheckValues(*link);
    // Runs after the profile request, when the game may have ended, so it checks that again.
    auto act = [link] {
        if (Game::IsActive()) OnReceived(*link);
    };
    BackendKit::Get().GetPlayerProfile(
        {.playfabID = link->PF_id}, [act](const PlayerProfileModel&) { act(); },
        [act](const PlayFabError& error) {
            // Just this error shows that the sender doesn't exist. After another one, such as a
            // lost connection, the link is used anyway.
            if (error.code != PlayFabErrorCode::PlayerNotInGame) return act();
            Log::Warning("A link comes from nobody");
        });
}

void Receive(LinkMessageType inType, const std::string& inContent) {
    switch (inType) {
    case LinkMessageType::ReferPlayer:
        return Receive<ReferPlayerLink>(inContent);
    case LinkMessageType::AddFriend:
        return Receive<AddFriendLink>(inContent);
    case LinkMessageType::ChallengeFriend:
        return Receive<ChallengeFriendLink>(inContent);
    case LinkMessageType::FriendLeagueInvite:
        return Receive<InviteFriendToLeagueLink>(inContent);
    case LinkMessageType::MatchInviteLink:
        return Receive<MatchInviteLink>(inContent);
    case LinkMessageType::UpdateReminder:
        return Receive<UpdateReminderLink>(inContent);
    case LinkMessageType::EnterGame: // only opens the game
    case LinkMessageType::FriendLeagueMatchInvite:
        return;
    case LinkMessageType::Count:
        break;
    }
    // Count gets here, and so does a number that belongs to no enumerator, which the cast in
    // ParseDynamicLink can produce. OnUpdate catches the exception and logs it.
    throw std::invalid_argument(NameOf(inType) + " parsing not implemented");
}

// New users are asked to join a tournament after the tutorial, and may close the game before.
void KeepDuringTutorial(const std::string& inLink) {
    // A link handed in again by OnStart passes here once more: it is saved again while the
    // tutorial runs and deleted once that step is past.
    const TutorialManager& tutorial = *Game::instance->tutorialManager;
    if (!tutorial.IsPastTutorialStep(TutorialManager::freeToExploreTutorialStep,
                                     TutorialManager::mainTutorialFlow))
        Preferences::SetText(keptLink, inLink);
    else
        Preferences::Delete(keptLink);
}

}

std::string DynamicLinkManager::FindLink(std::string_view inText) {
    size_t begin = inText.find(baseURL);
    if (begin == inText.npos) return "";
    // If no white space follows the link, find_first_of returns npos; the count is then huge, and
    // substr stops at the end of the text.
    std::string_view link = inText.substr(begin, inText.find_first_of(" \t\r\n", begin) - begin);
    return link.size() <= longestLink ? std::string(link) : "";
}

std::string DynamicLinkManager::Format(LinkMessageType inType, const std::string& inContent) {
    // Encoding turns a slash in the content into %2F, so it can't be taken for a separator. The
    // type goes out as a number, so reordering the enumerators would change the meaning of links
    // already sent.
    return fmt::format("{}type/{}/data/{}", baseURL, Number(inType), Http::Encode(inContent));
}

void DynamicLinkManager::Make(const std::string& inLink, RetrievedShortLink inCallback) {
    constexpr int32_t titleText = 10001205, descriptionText = 10001206;
    mIsProcessing = true;
    UILoadingDialogBox::ShowDialog();
    ShortLinks::Make({.link = inLink,
                      .prefix = prefixURI,
                      .appID = packageID,
                      .previewTitle = Localisation::Localise(titleText),
                      .previewDescription = Localisation::Localise(descriptionText),
                      .previewImage = linkIcon},
                     [self = Ref(this), inCallback](const ShortLinks::Answer& answer) {
                         if (!self) return;
                         // Released before the result is looked at, so that a cancelled or failed
                         // request doesn't leave the dialog open. `inCallback` is called after a
                         // success only.
                         self->mIsProcessing = false;
                         UILoadingDialogBox::HideDialog();
                         if (answer.isCancelled) return Log::Error("GetShortLinkAsync was canceled.");
                         if (!answer.error.empty())
                             return Log::Error("GetShortLinkAsync encountered an error: " + answer.error);
                         Log::Info("Generated short link " + answer.link);
                         if (inCallback) inCallback(answer.link);
                     });
}

void DynamicLinkManager::OnStart() {
    Log::Info("DynamicLinkManager: Ready");
    mIsReady = true;
    // Reading doesn't remove the preference, so the link comes back at the next start unless
    // KeepDuringTutorial or OnTournamentAnswered has deleted it.
    if (Preferences::Exists(keptLink)) OnDynamicLink(Preferences::GetText(keptLink));
}

void DynamicLinkManager::OnTournamentAnswered() { Preferences::Delete(keptLink); }

void DynamicLinkManager::OnUpdate() {
    if (!mIsReady) return;
    // The club is loaded before the tutorial.
    if (sUnparsedDynamicLinks.empty() || !Game::IsActive() || !Game::instance->tutorialManager->IsReady())
        return;
    // The list is emptied before the loop: links that arrive meanwhile wait for the next update
    // and don't disturb the iteration, and one that throws isn't tried again in each frame. The
    // try block is inside the loop, so a bad link doesn't stop the others.
    for (const std::string& link : std::exchange(sUnparsedDynamicLinks, {})) {
        try {
            ParseDynamicLink(link);
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("A link can't be read: " + link, failure);
        }
    }
}

// Splits the link before decoding its data, as a name in them may contain any character. Some programs encode
// the whole link a second time.
void DynamicLinkManager::ParseDynamicLink(const std::string& inLink) {
    // A link that was encoded a second time has %2F in place of its slashes. Decoding it once
    // brings back the separators and leaves the data encoded, to be decoded below.
    bool isWhole = inLink.find('/') != inLink.npos;
    std::vector<std::string> parts = Text::Split(isWhole ? inLink : Http::Decode(inLink), "/");
    auto type = LinkMessageType::Count;
    // Looks at pairs of neighbours, so the parts of the address in front are passed over. `type`
    // has to come before `data`: in the reverse order, Receive would still get Count and throw.
    for (size_t i = 0; i + 1 < parts.size(); i++) {
        const std::string& value = parts[i + 1];
        if (parts[i] == "type") {
            // from_chars leaves this at -1 if the text doesn't start with a number.
            int32_t number = -1;
            std::from_chars(value.data(), value.data() + value.size(), number);
            type = static_cast<LinkMessageType>(number);
        } else if (parts[i] == "data") {
            // Kept before Receive, and in the form it came in, so that the next start can parse it
            // in the same way.
            if (type == LinkMessageType::FriendLeagueInvite) KeepDuringTutorial(inLink);
            Receive(type, Http::Decode(value));
        }
    }
    Log::Info("Received dynamic link " + inLink);
}
