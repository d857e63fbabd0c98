#pragma once

#include "backend/BackendAnswers.h"
#include "career/BaseGameManager.h"
#include "competitions/FriendsUserData.h"
#include "platform/kits/backend/BackendTypes.h"

#include <functional>
#include <map>

namespace PushNotificationInterfaces {
struct FriendLeagueInviteNotification;
}

// The user's friends, and the tournaments played among them. The backend runs the tournaments; this class
// keeps its answers and regularly fetches what the other members have done.
class FriendsManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;
    void OnUpdate() override;

    // ---- Friends

    // Doesn't call back if the list is already being fetched, or if that fails, which the user is told.
    void RefreshFriendsList(Action inCallback = nullptr);
    // Null if that user isn't a friend.
    const FriendInfo* GetFriendData(std::string_view inPlayfabID) const;
    // The friend's name on Facebook; empty if it isn't known.
    std::string GetFacebookName(const std::string& inPlayfabID) const;
    std::vector<FriendInfo> GetFriendsByLogin() const; // the most recent first
    int32_t GetAmountOfOnlineFriends() const;

    void ChallengeFriendToMatch(const std::string& inPlayfabID);
    static void RemindFriendToUpdate(); // with a link that the user sends to the friend

    // ---- Tournaments

    // One for each slot; null for empty slots.
    const std::vector<std::shared_ptr<FriendsLeagueData>>& GetLeagues() const;
    int32_t GetEmptyTournamentSlotCount() const;
    std::shared_ptr<FriendsLeagueData> GetTournamentData(std::string_view inGroupID) const;
    bool IsUserInAnyCompetition(std::string_view inPlayfabID) const; // false for the user's own id

    // The tournament that the match and the competition screens show. Null if there is none.
    std::shared_ptr<FriendsLeagueData> GetCurrentFriendsCompetitionData() const;
    void SetActiveCompetition(int32_t inIndex) { mActiveCompetitionIndex = inIndex; }
    void SetActiveCompetition(std::string_view inGroupID);
    void SetActiveCompetition(const FriendsLeagueData& inLeague);
    int32_t GetActiveCompetitionIndex() const { return mActiveCompetitionIndex; }

    // Fetches what the members share. Returns false, without calling back, if there is nothing to fetch or a
    // fetch is already running.
    bool RefreshData(Action inOnComplete);
    bool ShouldRefresh() const { return !mIsRefreshing && mRefreshFlag; } // a refresh is due
    void SetRefreshFlag(bool inValue) { mRefreshFlag = inValue; }

    void SetupLeague(const FriendsLeagueSharedData& inLeague, Action inCallback);
    // Calls back even if it is too late to accept; the user has been told by then.
    void AcceptLeagueInvite(const PushNotificationInterfaces::FriendLeagueInviteNotification& inInvite,
                            Action inCallback);
    void RejectLeagueInvite(const PushNotificationInterfaces::FriendLeagueInviteNotification& inInvite);
    void InviteFriendToLeague(const FriendsLeagueData& inLeague, const std::string& inPlayfabID,
                              Action inCallback);
    void KickPlayerFromLeague(const std::string& inTournament, const std::string& inPlayfabID,
                              Action inCallback);
    void OnStartLeague(const std::string& inTournament, int32_t inBotCount, Action inCallback);
    void OnLeaveLeague(const std::string& inTournament, Action inCallback);
    void OnCancelLeague(const std::string& inTournament, Action inCallback);

    // For the backend's answers
    void ParseResult(const std::shared_ptr<FriendsUserData>& inRecord);
    void OnSharedDataNull(); // a tournament's group is gone

    std::vector<FriendInfo> friends;

private:
    template <class Answer, class Request>
    void Change(AzureFunction inFunction, const Request& inRequest, Action inCallback);
    void FetchNames();
    void FetchRecord();
    void ResolveMatches();

    bool mIsRefreshingFriends = false;
    std::map<std::string, std::string> mFriendsFBName; // by id; empty while it isn't known
    bool mRetrieveFacebookFriends = true;              // false once that has failed
    RunningCalls mRunning;

    int32_t mActiveCompetitionIndex = -1;
    bool mIsRefreshing = false, mRefreshFlag = false;
    int32_t mRefreshingCount = 0; // tournaments that haven't answered yet
    float mUpdateTimer = 0;       // seconds
    bool mIsMatchDue = false;     // the backend has been asked for its result
};
