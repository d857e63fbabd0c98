#include "server/PlayerMessages.h"

#include "backend/ClientVersionUserData.h"
#include "backend/PushNotifications.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "server/Career.h"

using namespace PushNotificationInterfaces;

namespace {

constexpr const char* group = ".PlayerMessages";
constexpr size_t mostMessages = 20, longestDescription = 200;

struct Waiting {
    PushType type = PushType::Test;
    std::string content;
    RECORD(Waiting, type, content)
};
struct Box {
    std::vector<Waiting> messages; // the oldest first
    RECORD(Box, messages)
};

Box Read(const std::optional<std::string>& inText) {
    auto box = inText ? FromJsonText<Box>(*inText, JsonForm::Plain) : nullptr;
    return box ? *box : Box();
}

// "2.10.1" is newer than "2.9".
std::vector<int> GetVersion(Career& ioCareer) {
    std::vector<int> numbers;
    for (const std::string& number : Text::Split(ioCareer.Get<ClientVersionUserData>()->version, "."))
        numbers.push_back(std::atoi(number.c_str()));
    return numbers;
}

void Put(Career& ioSender, const std::string& inTarget, const Waiting& inMessage) {
    Box box = Read(ioSender.GetGroupRecord(group, inTarget));
    box.messages.push_back(inMessage);
    if (box.messages.size() > mostMessages) box.messages.erase(box.messages.begin());
    ioSender.SetGroupRecord(group, inTarget, ToJsonText(box, JsonForm::Plain));
}

template <class T>
std::string Check(const std::string& inContent, const Career& inSender, const std::string& inTarget) {
    auto message = FromJsonText<T>(inContent, JsonForm::Plain);
    if (!message) throw JsonError("A message is missing");
    message->senderPlayfabID = inSender.account.id;
    message->targetPlayfabID = inTarget;
    message->sentTimeTicks = inSender.now.ticks;
    std::erase_if(message->description, [](char letter) { return letter == '<' || letter == '>'; });
    if (Text::Length(message->description) > longestDescription) message->description.clear();
    return ToJsonText(*message, JsonForm::Plain);
}

}

RECORD_TYPE(Waiting)
RECORD_TYPE(Box)

std::optional<std::string>
PlayerMessages::Send(Career& ioSender, const PlayFabInterfaces::RequestSendPushNotification& inRequest) {
    const std::string& target = inRequest.targetPlayfabID;
    auto other = ioSender.GetOther(target);
    if (target == ioSender.account.id || !other) return {};
    std::string content;
    if (inRequest.type == PushType::MatchInvite)
        content = Check<MatchInviteNotification>(inRequest.contentJson, ioSender, target);
    else if (inRequest.type == PushType::RejectMatchInvite)
        content = Check<RejectInviteNotification>(inRequest.contentJson, ioSender, target);
    else if (inRequest.type == PushType::AddFriendRequest)
        content = Check<FriendRequestNotification>(inRequest.contentJson, ioSender, target);
    else
        return {};
    if (inRequest.type == PushType::MatchInvite) {
        auto own = GetVersion(ioSender), others = GetVersion(*other);
        if (own != others)
            return std::string("Version Mismatch Error: ") + (own < others ? "Self" : "Opponent");
    }
    Put(ioSender, target, {inRequest.type, content});
    return {};
}

void PlayerMessages::SendInvitation(Career& ioSender, const FriendLeagueInviteNotification& inInvitation) {
    const std::string& target = inInvitation.targetPlayfabID;
    Put(ioSender, target,
        {PushType::FriendLeagueInvite,
         Check<FriendLeagueInviteNotification>(ToJsonText(inInvitation, JsonForm::Plain), ioSender, target)});
}

void PlayerMessages::SendRefresh(Career& ioSender, const std::string& inTarget,
                                 const std::string& inTournament) {
    FriendLeagueRefresh refresh;
    refresh.senderPlayfabID = ioSender.account.id;
    refresh.targetPlayfabID = inTarget;
    refresh.sentTimeTicks = ioSender.now.ticks;
    refresh.tournamentID = inTournament;
    Put(ioSender, inTarget, {PushType::FriendLeagueRefresh, ToJsonText(refresh, JsonForm::Plain)});
}

std::vector<Messaging::Message> PlayerMessages::Take(Store& ioStore, const std::string& inAccountID) {
    std::vector<Messaging::Message> messages;
    // Mostly there is nothing, and looking changes nothing.
    if (Read(ioStore.GetGroupRecord(group, inAccountID)).messages.empty()) return messages;
    ioStore.Change([&] {
        for (const Waiting& each : Read(ioStore.GetGroupRecord(group, inAccountID)).messages)
            messages.push_back({.type = std::string(NameOf(each.type)), .result = each.content});
        ioStore.SetGroupRecord(group, inAccountID, ToJsonText(Box(), JsonForm::Plain));
    });
    return messages;
}
