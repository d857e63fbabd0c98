/*
 * Turns a push message into an object that can describe itself, tell whether it is still worth
 * showing, and act on the user's answer. Read picks the class by push type and parses the JSON;
 * Make wraps a record that already exists. Both paths end in the constructor of Typed, which
 * checks the values, and the record is const from then on. Friends, tournaments and the current
 * match are not stored here but looked up through the Game, App and UIManager singletons at each
 * call, so IsInvalid or GetDescription can give another result a moment later. ProcessNotification
 * refreshes exactly those looked-up data.
 */
#include "backend/ReceivedNotification.h"

#include "backend/FriendsManager.h"
#include "backend/PlayfabUtilities.h"
#include "backend/ProfaneUtility.h"
#include "backend/PushNotificationManager.h"
#include "backend/Shown.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Localisation.h"
#include "match/session/MatchData.h"
#include "net/online/NetworkManager.h"
#include "platform/base/Clock.h"
#include "platform/base/Log.h"
#include "platform/base/RecordJson.h"
#include "platform/scene/Object.h"
#include "platform/text/RichText.h"
#include "ui/framework/Screens.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIScreen.h"
#include "ui/framework/UISmallInfoDialogBox.h"

using namespace PushNotificationInterfaces;
using Screen = UIManager::Screen;

namespace {

constexpr int32_t acceptText = 10001184, okText = 10001188;

NetworkManager& Network() { return *App::instance->networkManager; }

// The test of the current screen comes first because GetScreen might also give null, and two null
// pointers would compare as equal.
bool IsCurrent(Screen inScreen) {
    const UIScreen* current = UIManager::instance->CurrentScreen();
    return current && current == UIManager::instance->GetScreen(inScreen);
}

// Without an active career nobody counts as a friend.
bool IsFriend(const std::string& inPlayfabID) {
    return Game::IsActive() && Game::instance->friendsManager->GetFriendData(inPlayfabID);
}

// The other types are played without a second user.
bool IsPlayedByInvitation(MatchType inType) {
    using enum MatchType;
    return inType == FriendlyMatch || inType == FriendLeagueMatch || inType == SuperCupMatch ||
           inType == ChampionsCupMatch || inType == EliteLeagueMatch || inType == VIPLeagueMatch;
}

// Supplies what the kinds share: the record, its check and the header. The text id of the header
// is a template argument, so two kinds with different records can use the same one, as Challenge
// and MatchInvitation do with 10001187.
template <class Record, int32_t headerText> class Typed : public ReceivedNotification {
public:
    // The check has to look at mData: inData has been moved from by then.
    explicit Typed(Record inData) : mData(std::move(inData)) { CheckValues(mData); }
    const PushNotificationBase& GetData() const override { return mData; }
    std::string GetHeader() const override { return Localisation::Localise(headerText); }

protected:
    // GetData, GetMatchInvite and GetLeagueInvite hand out references or pointers to this member,
    // so they are valid only as long as the message object lives.
    const Record mData;
};

class Challenge : public Typed<ChallengeFriendNotification, 10001187> {
    using Typed::Typed;

    void OnAccept() override {
        // The roles are turned round: whoever sent the message is now the one being challenged.
        if (Game::IsActive()) Game::instance->friendsManager->ChallengeFriendToMatch(mData.senderPlayfabID);
    }
};

class MatchInvitation : public Typed<MatchInviteNotification, 10001187> {
    using Typed::Typed;

    const MatchInviteNotification* GetMatchInvite() const override { return &mData; }

    std::string GetDescription() const override {
        constexpr int32_t otherText = 10001296;
        // Types that aren't listed, such as FriendLeagueMatch, get otherText.
        constexpr std::pair<MatchType, int32_t> texts[] = {{MatchType::SuperCupMatch, 10001297},
                                                           {MatchType::ChampionsCupMatch, 10001298},
                                                           {MatchType::EliteLeagueMatch, 10001299},
                                                           {MatchType::FriendlyMatch, 10001300},
                                                           {MatchType::VIPLeagueMatch, 10002236}};
        // A description that came with the message takes precedence over the texts above.
        if (!mData.description.empty()) return mData.description;
        for (auto& [type, text] : texts)
            if (type == mData.matchType) return Localisation::Localise(text);
        return Localisation::Localise(otherText);
    }

    bool IsInvalid() const override {
        // IsMatchDue is false without an active career, so an invitation is invalid then, whatever
        // it contains.
        return mData.IsInvalid() || !IsMatchDue() ||
               Network().HasMet(mData.senderPlayfabID, DateTime(mData.sentTimeTicks));
    }

    // Whether the two really have a match to play: the sender may have made it up.
    bool IsMatchDue() const {
        if (!Game::IsActive() || !IsPlayedByInvitation(mData.matchType)) return false;
        // A friendly belongs to no competition, so there is no fixture to look up.
        if (mData.matchType == MatchType::FriendlyMatch) return true;
        if (mData.matchType == MatchType::FriendLeagueMatch) {
            // The tournament can be known while its shared data are still missing. That counts as
            // not due, which keeps ProcessNotification fetching.
            auto league = Game::instance->friendsManager->GetTournamentData(mData.sharedGroupID);
            return league && league->sharedData &&
                   league->IsOpen(league->GetNextPlayerMatchData(mData.senderPlayfabID));
        }
        auto competition =
            Game::instance->leagueManager->GetCompetition(NetworkManager::FindCompetition(mData.matchType));
        return competition && competition->IsOpen(competition->GetNextPlayerMatchData(mData.senderPlayfabID));
    }

    // The competition may have been drawn a moment ago, so its data are fetched first.
    Routine ProcessNotification() override {
        constexpr double longestWait = 10; // seconds
        // A point in time, not a counter, so slow answers can't stretch the wait much beyond ten
        // seconds.
        double end = Clock::RealSeconds() + longestWait;
        if (mData.matchType == MatchType::FriendLeagueMatch) {
            // Asks for new data about once a second until the match turns up: at 0, 1, 2 and so
            // on, so about ten times at most. If the match is due already, the routine ends
            // without waiting. The career is tested in each round because it may end during the
            // pause, and the body uses Game::instance.
            while (Game::IsActive() && !IsMatchDue() && Clock::RealSeconds() < end) {
                Game::instance->friendsManager->RefreshData(nullptr);
                co_await RealSeconds(1);
            }
            co_return;
        }
        // Determined once. If the match is found, or the type needs no invitation, nothing is
        // fetched and the loop below ends after a single frame. Otherwise the loop waits for the
        // league manager to be ready, not for the match itself to appear.
        bool isKnown = IsMatchDue() || !IsPlayedByInvitation(mData.matchType);
        if (!isKnown) Game::instance->leagueManager->RefreshAllData();
        do
            co_await NextFrame();
        while (!isKnown && Game::IsActive() && !Game::instance->leagueManager->IsReady() &&
               Clock::RealSeconds() < end);
    }

    // If both have invited each other, the home side waits and the other one joins.
    bool TryResolve() override {
        // If the sender has declined the user's own invitation, that is shown first.
        if (UIManager::instance->dialogBoxManager->IsShowingAnyDialog(false)) return false;
        const auto& match = Network().GetMatchData();
        // Applies only while the user is on the waiting screen of an online match against this
        // very sender. In all other cases false leaves the invitation unresolved.
        if (!Network().IsPlayingOnlineMatch() || !IsCurrent(Screen::WaitingForPlayersScreen) || !match ||
            Network().GetOpponentID() != mData.senderPlayfabID)
            return false;
        // If the invitations are for different matches, or nobody is at home, the ids decide who joins.
        bool isSameMatch = Network().GetSharedGroupID() == mData.sharedGroupID;
        // Both devices must come to opposite results, or both would wait or both would join.
        // Comparing ids ensures that: if A1 and B7 invite each other, B7's device has A1 as the
        // sender, and A1 < B7 makes it the guest; A1's device compares B7 < A1, which is false, so
        // it stays at home.
        bool isGuest = isSameMatch && mData.matchType != MatchType::FriendlyMatch
                           ? match->x == mData.senderPlayfabID
                           : mData.senderPlayfabID < mData.targetPlayfabID;
        // The home side keeps the invitation until it can send its own again, or in case nobody joins.
        if (!isGuest) return isSameMatch && Network().InviteAgain();
        // As in OnAccept, the tournament is made the active one before the match is joined.
        if (mData.matchType == MatchType::FriendLeagueMatch)
            Game::instance->friendsManager->SetActiveCompetition(mData.sharedGroupID);
        Network().QueueJoinMatch(mData);
        return true;
    }

    void OnAccept() override {
        // Any difference between the version strings prevents the match. The user only gets an
        // info box, and the sender is not sent a rejection from here.
        if (mData.gameVersion != PlayfabUtilities::GetVersion()) {
            constexpr int32_t versionsText = 10024200;
            Log::Warning("Different game versions. " + NameOf(mData.matchType));
            return UISmallInfoDialogBox::Show(Localisation::Localise(versionsText));
        }
        if (mData.matchType == MatchType::FriendLeagueMatch)
            Game::instance->friendsManager->SetActiveCompetition(mData.sharedGroupID);
        Network().AcceptMatchInvite(mData, true);
    }

    void OnReject() override {
        constexpr int32_t headerText = 10001186;
        RejectInviteNotification answer;
        // The answer travels the other way, so sender and target are swapped. The lobby code goes
        // back unchanged, because Rejection::TryResolve compares it with that of the sender's
        // current invitation.
        answer.senderPlayfabID = mData.targetPlayfabID;
        answer.targetPlayfabID = mData.senderPlayfabID;
        answer.lobbyCode = mData.lobbyCode;
        answer.sharedGroupID = mData.sharedGroupID;
        // Runs when the tags have arrived, perhaps long after this message is gone, so it holds a
        // copy of the answer and doesn't use mData.
        auto send = [answer](const std::vector<std::string>& tags) {
            PushNotificationManager::SendPushNotification(
                PushType::RejectMatchInvite,
                Localisation::Localise(headerText, PlayfabUtilities::ExtractLanguagueFromTags(tags)), answer,
                [](const std::string&) {});
        };
        // The tags are those of the user who will read the rejection, so that the header is in
        // that user's language. If they can't be fetched, the rejection is sent all the same, with
        // an empty list of tags.
        BackendKit::Get().GetPlayerTags(mData.senderPlayfabID, send, [=](const PlayFabError&) { send({}); });
    }
};

class Rejection : public Typed<RejectInviteNotification, 10001186> {
    using Typed::Typed;

    bool TryResolve() override {
        // The test for an empty code matters: if neither side had one, the two empty strings would
        // be equal and an unrelated wait would be called off.
        if (IsCurrent(Screen::WaitingForPlayersScreen) && !mData.lobbyCode.empty() &&
            Network().GetMatchInviteNotification().lobbyCode == mData.lobbyCode) {
            // Competition and opponent are read before the lobby is cancelled.
            Show(MatchCalledOff{Network().GetCompetition(), Network().GetOpponentID()});
            Network().CancelLobby();
        }
        // Also true if the rejection concerns another lobby: it is then dropped without a word to
        // the user.
        return true;
    }
};

class FriendRequest : public Typed<FriendRequestNotification, 10001199> {
    using Typed::Typed;

    bool IsFriendRequest() const override { return true; }

    // Requests between users who have become friends in the meantime are pointless.
    bool IsInvalid() const override { return IsFriend(mData.senderPlayfabID); }

    void OnAccept() override {
        // The friendship is tested again because it may have come about while the request was on
        // the screen. A request that names the user as its own sender is ignored.
        if (mData.senderPlayfabID == mData.targetPlayfabID || IsFriend(mData.senderPlayfabID)) return;
        PushNotificationManager::AddFriend(mData.senderPlayfabID, [] {});
    }
};

// Pure information: a single button, and accepting does nothing beyond the empty default. Read has
// no case for this kind, so it is created through Make.
class NewFriend : public Typed<NewFriendAddedNotification, 10001189> {
    using Typed::Typed;

    std::string GetAcceptButtonText() const override { return Localisation::Localise(okText); }
    bool ShowDeclineButton() const override { return false; }
};

class FriendLeagueInvitation : public Typed<FriendLeagueInviteNotification, 10001192> {
    using Typed::Typed;

    const FriendLeagueInviteNotification* GetLeagueInvite() const override { return &mData; }
    // A user who was removed from the tournament and is invited again still has its slot.
    bool HasFreeSlot() const {
        const FriendsManager& friends = *Game::instance->friendsManager;
        return friends.GetEmptyTournamentSlotCount() > 0 || friends.GetTournamentData(mData.tournamentID);
    }
    bool HasJoined() const {
        auto league = Game::instance->friendsManager->GetTournamentData(mData.tournamentID);
        // Without shared data there is no invite to look at, so merely having the tournament
        // counts as having joined. With them, only an accepted invite does; a user who is still
        // listed as invited hasn't joined.
        if (!league || !league->sharedData) return league != nullptr;
        const LeagueInvite* own = league->sharedData->GetPlayerInvite(mData.targetPlayfabID);
        return own && own->state == LeagueInvite::State::Accepted;
    }

    // The user may have been removed from the tournament a moment ago, so its data are fetched first.
    Routine ProcessNotification() override {
        constexpr double longestWait = 10; // seconds
        double end = Clock::RealSeconds() + longestWait;
        // Looks the tournament up afresh each time instead of keeping a pointer, since the career
        // may end or the tournament disappear between two frames.
        auto find = [this] {
            return Game::IsActive() ? Game::instance->friendsManager->GetTournamentData(mData.tournamentID)
                                    : nullptr;
        };
        // For a tournament that the user doesn't have yet there is nothing to update, and the wait
        // is over after one frame.
        if (auto league = find()) league->UpdateSharedData(nullptr);
        do
            co_await NextFrame();
        while (find() && !find()->isReady && Clock::RealSeconds() < end);
    }

    bool IsInvalid() const override {
        // Unlike a match invitation, this one stays valid without an active career, provided it
        // names a tournament.
        return mData.tournamentID.empty() || (Game::IsActive() && HasJoined());
    }
    // New users may have come by the link to this very tournament. They are asked after the tutorial.
    bool IsTooEarly() const override {
        const TutorialManager& tutorial = *Game::instance->tutorialManager;
        // While the tutorial manager isn't ready, its progress is unknown, and that counts as too
        // early.
        return !tutorial.IsReady() || !tutorial.IsPastTutorialStep(TutorialManager::freeToExploreTutorialStep,
                                                                   TutorialManager::mainTutorialFlow);
    }

    std::string GetDescription() const override {
        constexpr int32_t noSlotText = 10001190, invitationText = 10001213;
        // Comes before the description, because a user without a slot has to learn that even if
        // the sender wrote a text.
        if (!HasFreeSlot()) return Localisation::Localise(noSlotText);
        if (!mData.description.empty()) return mData.description;
        std::string name; // unchecked if it is older than the check of names, or comes from a made-up link
        // The name to show is the one written to the second argument; the return value isn't
        // needed. If KeepsItsPlace refuses the name, it stays empty and the invitation text
        // appears without one.
        if (ProfaneUtility::KeepsItsPlace(mData.name)) ProfaneUtility::IsProfaneName(mData.name, name);
        return Localisation::Localise(invitationText) + RichText::Escape(name);
    }
    std::string GetAcceptButtonText() const override {
        return Localisation::Localise(HasFreeSlot() ? acceptText : okText);
    }

    void OnAccept() override {
        // Asked again when the button is pressed, in case the last slot has been filled since the
        // message was shown.
        if (!HasFreeSlot()) return UIManager::instance->ChangeScreen(Screen::FriendsScreen, true);
        // The callback keeps a copy of the id, not this object, which may be gone by then. It
        // looks the tournament up again and opens the lobby only if the shared data are there.
        Game::instance->friendsManager->AcceptLeagueInvite(mData, [id = mData.tournamentID] {
            auto league = Game::instance->friendsManager->GetTournamentData(id);
            if (league && league->sharedData) Show(TournamentLobby{league});
        });
    }
    // Without a free slot, the user hasn't been asked to join.
    void OnReject() override {
        if (HasFreeSlot()) Game::instance->friendsManager->RejectLeagueInvite(mData);
    }
};

class LeagueRefresh : public Typed<FriendLeagueRefresh, 10001192> {
    using Typed::Typed;

    // Resolved in every case, so it never becomes a question to the user.
    bool TryResolve() override {
        if (!Game::IsActive()) return true;
        FriendsManager& friends = *Game::instance->friendsManager;
        // On the home screen the data are fetched at once; elsewhere only a flag is set. The cast
        // gives both branches the type void, which the conditional operator requires.
        IsCurrent(Screen::HomeScreen) ? void(friends.RefreshData(nullptr)) : friends.SetRefreshFlag(true);
        return true;
    }
};

class UpdateReminder : public Typed<UpdateReminderPushNotification, 10023226> {
    using Typed::Typed;

    void OnAccept() override {
        // The store has to be opened first, while the app is still running.
        App::OpenAppStore();
        App::QuitApplication();
    }
};

// Uses the defaults throughout: the description from the record, both buttons, and no action for
// either.
class TicketUpdate : public Typed<ZendeskTicketUpdatePushNotification, 10023227> {
    using Typed::Typed;
};

template <class Notification, class Record>
std::shared_ptr<ReceivedNotification> ReadAs(const std::string& inContent) {
    auto data = FromJsonText<Record>(inContent, JsonForm::Plain);
    // Null if the parser returns no record. Otherwise the constructor still checks the values.
    return data ? std::make_shared<Notification>(*data) : nullptr;
}

}

std::shared_ptr<ReceivedNotification> ReceivedNotification::Read(PushType inType,
                                                                 const std::string& inContent) {
    switch (inType) {
    case PushType::ChallengeFriendToMatch:
        return ReadAs<Challenge, ChallengeFriendNotification>(inContent);
    case PushType::MatchInvite:
        return ReadAs<MatchInvitation, MatchInviteNotification>(inContent);
    case PushType::RejectMatchInvite:
        return ReadAs<Rejection, RejectInviteNotification>(inContent);
    case PushType::AddFriendRequest:
        return ReadAs<FriendRequest, FriendRequestNotification>(inContent);
    case PushType::UpdateReminder:
        return ReadAs<UpdateReminder, UpdateReminderPushNotification>(inContent);
    case PushType::ZendeskTicketUpdate:
        return ReadAs<TicketUpdate, ZendeskTicketUpdatePushNotification>(inContent);
    case PushType::FriendLeagueInvite:
        return ReadAs<FriendLeagueInvitation, FriendLeagueInviteNotification>(inContent);
    case PushType::FriendLeagueRefresh:
        return ReadAs<LeagueRefresh, FriendLeagueRefresh>(inContent);
    // A known kind that has nothing to show, hence null and not the exception below.
    case PushType::Test:
        return nullptr;
    // Not a kind of message. It leaves the switch and ends in the exception, as does a number
    // outside the enumeration.
    case PushType::Count:
        break;
    }
    throw std::invalid_argument(fmt::format("Push Notification not handled for type: {}", NameOf(inType)));
}

// The Make functions skip the JSON, but the values are checked here too, by the constructor of
// Typed.
std::shared_ptr<ReceivedNotification> ReceivedNotification::Make(const ChallengeFriendNotification& inData) {
    return std::make_shared<Challenge>(inData);
}
std::shared_ptr<ReceivedNotification> ReceivedNotification::Make(const MatchInviteNotification& inData) {
    return std::make_shared<MatchInvitation>(inData);
}
std::shared_ptr<ReceivedNotification> ReceivedNotification::Make(const NewFriendAddedNotification& inData) {
    return std::make_shared<NewFriend>(inData);
}
std::shared_ptr<ReceivedNotification>
ReceivedNotification::Make(const FriendLeagueInviteNotification& inData) {
    return std::make_shared<FriendLeagueInvitation>(inData);
}
std::shared_ptr<ReceivedNotification>
ReceivedNotification::Make(const UpdateReminderPushNotification& inData) {
    return std::make_shared<UpdateReminder>(inData);
}

// For kinds that need no data: a single frame passes.
Routine ReceivedNotification::ProcessNotification() { co_await NextFrame(); }

std::string ReceivedNotification::GetAcceptButtonText() const { return Localisation::Localise(acceptText); }
