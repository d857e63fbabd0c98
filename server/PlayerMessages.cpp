#include "server/PlayerMessages.h"

#include "backend/ClientVersionUserData.h"
#include "backend/PushNotifications.h"
#include "backend/TutorialUserData.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "server/Career.h"
#include "server/Cups.h"
#include "server/FriendLeagues.h"
#include "server/MatchPace.h"

using namespace PushNotificationInterfaces;

namespace {

constexpr const char* group = ".PlayerMessages";
constexpr size_t mostMessages = 20;
constexpr const char* invitationPace = ".InvitationPace"; // by the account that invites
constexpr const char* friendRequests = ".FriendRequests"; // by both accounts, the asking one first

struct Waiting {
    PushType type = PushType::Test;
    std::string content;
    std::string id; // of a question that waits for an answer; empty for a mere notice
    RECORD(Waiting, type, content, id)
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
    if (box.messages.size() > mostMessages) {
        // Notices are dropped before questions.
        auto told = std::ranges::find(box.messages, "", &Waiting::id);
        box.messages.erase(told != box.messages.end() ? told : box.messages.begin());
    }
    ioSender.SetGroupRecord(group, inTarget, ToJsonText(box, JsonForm::Plain));
}

// Whether the account that asked has been deleted since.
bool IsFromNobody(const Waiting& inQuestion, Store& ioStore) {
    auto words = Text::Split(inQuestion.id, " ");
    return words.size() > 1 && !ioStore.GetAccount(words[1]);
}

// Whether a friend request comes from a user who joined by a link and is still founding a club: nobody could
// tell who is asking.
bool IsTooEarly(const Waiting& inQuestion, Store& ioStore) {
    auto words = Text::Split(inQuestion.id, " ");
    if (inQuestion.type != PushType::AddFriendRequest || words.size() < 2) return false;
    auto text = ioStore.GetRecord(words[1], TutorialUserData::Type().name);
    try {
        auto record = text ? FromJsonText<TutorialUserData>(*text, JsonForm::Stored) : nullptr;
        return record && !record->HasFoundedClub();
    } catch (const JsonError&) {
        return false;
    }
}

// Each question gets a new id. Asking again before there is an answer replaces the earlier question.
void Ask(Career& ioSender, const std::string& inTarget, PushType inType, const std::string& inSubject,
         std::string inContent) {
    std::string question = fmt::format("{} {} {} ", NameOf(inType), ioSender.account.id, inSubject);
    Box box = Read(ioSender.GetGroupRecord(group, inTarget));
    std::erase_if(box.messages, [&](const Waiting& each) { return each.id.starts_with(question); });
    ioSender.SetGroupRecord(group, inTarget, ToJsonText(box, JsonForm::Plain));
    Put(ioSender, inTarget, {inType, std::move(inContent), question + std::to_string(ioSender.now.ticks)});
}

template <class T>
std::string Check(const std::string& inContent, const Career& inSender, const std::string& inTarget) {
    auto message = FromJsonText<T>(inContent, JsonForm::Plain);
    if (!message) throw JsonError("A message is missing");
    message->senderPlayfabID = inSender.account.id;
    message->targetPlayfabID = inTarget;
    message->sentTimeTicks = inSender.now.ticks;
    message->description.clear(); // the receiver's game knows what to say
    return ToJsonText(*message, JsonForm::Plain);
}

// Users who aren't friends may only invite each other to a match that they have to play in a competition.
// All others are declined, since the receiver's game would ask the backend about each, and hardly get on with
// anything else.
bool IsWelcome(const MatchInviteNotification& inInvitation, Career& ioSender, Career& ioTarget) {
    using enum CompetitionsDatabase::Competition;
    constexpr std::pair<MatchType, Cups::Competition> cups[] = {{MatchType::SuperCupMatch, SuperCup},
                                                                {MatchType::ChampionsCupMatch, ChampionsCup},
                                                                {MatchType::EliteLeagueMatch, EliteLeague},
                                                                {MatchType::VIPLeagueMatch, VIPLeague}};
    const std::string& sender = inInvitation.senderPlayfabID;
    for (auto& [match, cup] : cups)
        if (match == inInvitation.matchType) return Cups::GetNextOpponent(cup, ioTarget, sender) == sender;
    if (inInvitation.matchType == MatchType::FriendLeagueMatch)
        return FriendLeagues::IsPlaying(inInvitation.sharedGroupID, ioSender) &&
               FriendLeagues::IsPlaying(inInvitation.sharedGroupID, ioTarget);
    return inInvitation.matchType != MatchType::FriendlyMatch ||
           std::ranges::count(ioTarget.GetFriends(), sender);
}

// Whether enough time has passed for one more question of this kind. If so, it is counted.
bool TakeTime(Career& ioSender, const char* inKind, const std::string& inKey, TimeSpan inPause,
              TimeSpan inSaved) {
    int64_t until = std::atoll(ioSender.GetGroupRecord(inKind, inKey).value_or("").c_str());
    if (!MatchPace::HasTime(until, inPause, inSaved, ioSender.now)) return false;
    ioSender.SetGroupRecord(inKind, inKey, std::to_string(until));
    return true;
}

// Several invitations may follow each other quickly, for a user who changes their mind, was declined by
// mistake or tries one friend after the other. After that each has to wait.
bool TryInvite(Career& ioSender) {
    constexpr TimeSpan pause = TimeSpan::Seconds(10), saved = TimeSpan::Minutes(2);
    return TakeTime(ioSender, invitationPace, ioSender.account.id, pause, saved);
}

// Declines in the receiver's name, since the sender would wait for an answer in vain.
void Decline(Career& ioSender, const MatchInviteNotification& inInvitation) {
    RejectInviteNotification answer;
    answer.senderPlayfabID = inInvitation.targetPlayfabID;
    answer.targetPlayfabID = ioSender.account.id;
    answer.sentTimeTicks = ioSender.now.ticks;
    answer.lobbyCode = inInvitation.lobbyCode;
    Put(ioSender, ioSender.account.id,
        {PushType::RejectMatchInvite, ToJsonText(answer, JsonForm::Plain), ""});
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
        return AskToBeFriends(ioSender, target), std::nullopt;
    else
        return {};
    if (inRequest.type == PushType::MatchInvite) {
        auto own = GetVersion(ioSender), others = GetVersion(*other);
        if (own != others)
            return std::string("Version Mismatch Error: ") + (own < others ? "Self" : "Opponent");
        auto invitation = FromJsonText<MatchInviteNotification>(content, JsonForm::Plain);
        if (!IsWelcome(*invitation, ioSender, *other) || !TryInvite(ioSender)) {
            Decline(ioSender, *invitation);
            if (invitation->matchType == MatchType::FriendlyMatch) AskToBeFriends(ioSender, target);
            return {};
        }
    }
    Put(ioSender, target, {inRequest.type, content, ""});
    return {};
}

// Only one request at a time. It may be repeated, since a refusal can be a mistake, but after a few the
// sender has to wait.
void PlayerMessages::AskToBeFriends(Career& ioSender, const std::string& inTarget) {
    constexpr TimeSpan pause = TimeSpan::Days(1), saved = TimeSpan::Days(3);
    const std::string& sender = ioSender.account.id;
    auto other = ioSender.GetOther(inTarget);
    if (!other || inTarget == sender || std::ranges::count(other->GetFriends(), sender)) return;
    Box box = Read(ioSender.GetGroupRecord(group, inTarget));
    bool isAsked = std::ranges::any_of(box.messages, [&](const Waiting& each) {
        return each.type == PushType::AddFriendRequest && each.id.find(sender) != each.id.npos;
    });
    if (!isAsked && TakeTime(ioSender, friendRequests, sender + " " + inTarget, pause, saved))
        Ask(ioSender, inTarget, PushType::AddFriendRequest, "",
            Check<FriendRequestNotification>("{}", ioSender, inTarget));
}

void PlayerMessages::SendInvitation(Career& ioSender, const FriendLeagueInviteNotification& inInvitation) {
    const std::string& target = inInvitation.targetPlayfabID;
    Ask(ioSender, target, PushType::FriendLeagueInvite, inInvitation.tournamentID,
        Check<FriendLeagueInviteNotification>(ToJsonText(inInvitation, JsonForm::Plain), ioSender, target));
}

void PlayerMessages::SendRefresh(Career& ioSender, const std::string& inTarget,
                                 const std::string& inTournament) {
    FriendLeagueRefresh refresh;
    refresh.senderPlayfabID = ioSender.account.id;
    refresh.targetPlayfabID = inTarget;
    refresh.sentTimeTicks = ioSender.now.ticks;
    refresh.tournamentID = inTournament;
    Put(ioSender, inTarget, {PushType::FriendLeagueRefresh, ToJsonText(refresh, JsonForm::Plain), ""});
}

std::vector<Messaging::Message> PlayerMessages::Take(Store& ioStore, const std::string& inAccountID,
                                                     std::set<std::string>& ioAsked) {
    auto isNew = [&](const Waiting& each) {
        return !ioAsked.contains(each.id) && !IsTooEarly(each, ioStore);
    };
    std::vector<Messaging::Message> messages;
    // Usually there is nothing new, and then the file needn't be changed.
    if (std::ranges::none_of(Read(ioStore.GetGroupRecord(group, inAccountID)).messages, isNew))
        return messages;
    ioStore.Change([&] {
        Box box = Read(ioStore.GetGroupRecord(group, inAccountID));
        std::erase_if(box.messages, [&](const Waiting& each) { return IsFromNobody(each, ioStore); });
        for (const Waiting& each : box.messages)
            if (isNew(each))
                messages.push_back(
                    {.id = each.id, .type = std::string(NameOf(each.type)), .result = each.content});
        std::erase_if(box.messages, [](const Waiting& each) { return each.id.empty(); });
        ioStore.SetGroupRecord(group, inAccountID, ToJsonText(box, JsonForm::Plain));
    });
    for (const Messaging::Message& each : messages)
        if (!each.id.empty()) ioAsked.insert(each.id);
    return messages;
}

void PlayerMessages::Forget(Store& ioStore, const std::string& inAccountID, const std::string& inID) {
    ioStore.Change([&] {
        Box box = Read(ioStore.GetGroupRecord(group, inAccountID));
        std::erase_if(box.messages, [&](const Waiting& each) { return each.id == inID; });
        ioStore.SetGroupRecord(group, inAccountID, ToJsonText(box, JsonForm::Plain));
    });
}
