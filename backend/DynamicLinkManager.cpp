#include "backend/DynamicLinkManager.h"

#include "app/App.h"
#include "app/DebugUtility.h"
#include "app/Game.h"
#include "backend/PlayfabAccountManager.h"
#include "backend/PushNotificationManager.h"
#include "data/Localisation.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"

#include <charconv>

using namespace DynamicLinkInterfaces;

RECORD_TYPE(MatchInviteLink)
RECORD_TYPE(UpdateReminderLink)

namespace {

constexpr const char* baseURL = "https://gorvane.example/play/";

std::string Encode(std::string_view inText) {
    constexpr std::string_view plain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_.~";
    std::string encoded;
    for (char letter : inText)
        encoded += plain.find(letter) != plain.npos ? std::string(1, letter)
                                                    : fmt::format("%{:02X}", static_cast<uint8_t>(letter));
    return encoded;
}

std::string Decode(std::string_view inText) {
    std::string text;
    for (size_t i = 0; i < inText.size(); i++) {
        uint8_t letter = 0;
        bool isCode = inText[i] == '%' && i + 2 < inText.size() + 0 &&
                      std::from_chars(&inText[i + 1], &inText[i + 1] + 2, letter, 16).ec == std::errc();
        text += isCode ? static_cast<char>(letter) : inText[i];
        if (isCode) i += 2;
    }
    return text;
}

// It came from outside, so it only asks: the user accepts the match, or not.
void OnReceived(const MatchInviteLink& inLink) {
    constexpr int32_t invitationText = 10001201;
    const std::string& user = App::instance->playfabAccountManager->clientPlayfabID;
    if (inLink.PF_id == user) return;
    PushNotificationInterfaces::MatchInviteNotification invite;
    invite.senderPlayfabID = inLink.PF_id;
    invite.targetPlayfabID = user;
    invite.lobbyCode = inLink.L_ID;
    invite.gameVersion = inLink.gV;
    invite.matchType = inLink.M_T;
    invite.sharedGroupID = inLink.S_ID;
    invite.description = Localisation::Localise(invitationText);
    App::instance->pushNotifications->HandleNotification(invite);
}

std::string MakeLink(DynamicLinkManager::LinkMessageType inType, RecordView inMessage) {
    return fmt::format("{}type/{}/data/{}", baseURL, Number(inType), Encode(ToJsonText(inMessage, JsonForm::Plain)));
}

}

std::string DynamicLinkManager::CreateLink(const MatchInviteLink& inMessage) {
    return MakeLink(LinkMessageType::MatchInviteLink, inMessage);
}
std::string DynamicLinkManager::CreateUpdateReminder(const std::string& inPlayfabID) {
    return MakeLink(LinkMessageType::UpdateReminder, UpdateReminderLink{inPlayfabID});
}

void DynamicLinkManager::OnUpdate() {
    if (sUnparsedDynamicLinks.empty() || !Game::IsActive()) return;
    for (const std::string& link : std::exchange(sUnparsedDynamicLinks, {})) {
        try {
            ParseDynamicLink(link);
        } catch (const std::exception& failure) {
            DebugUtility::LogExceptionSilent("A link can't be read: " + link, failure);
        }
    }
}

void DynamicLinkManager::ParseDynamicLink(const std::string& inLink) {
    std::vector<std::string> parts = Text::Split(inLink, "/");
    auto type = LinkMessageType::Count;
    for (size_t i = 0; i + 1 < parts.size(); i++) {
        if (parts[i] == "type") type = static_cast<LinkMessageType>(std::stoi(parts[i + 1]));
        if (parts[i] != "data" || type == LinkMessageType::UpdateReminder) continue;
        if (type != LinkMessageType::MatchInviteLink)
            throw std::invalid_argument(std::string(NameOf(type)) + " parsing not implemented");
        if (auto link = FromJsonText<MatchInviteLink>(Decode(parts[i + 1]), JsonForm::Plain)) OnReceived(*link);
    }
}
