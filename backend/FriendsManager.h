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

// The user's friends and the tournaments that he plays among them. Everything in a tournament is done by the
// backend; here its answers are kept, and what the other members do is fetched again and again.
class FriendsManager : public BaseGameManager {
public:
    using Action = std::function<void()>;

    void OnStart() override;
    void OnUpdate() override;

    // ---- Friends

    // Doesn't call back if the list can't be had, which the player is told, or is on its way.
    void RefreshFriendsList(Action inCallback = nullptr);
    // Null if the player is none.
    const FriendInfo* GetFriendData(std::string_view inPlayfabID) const;
    // Who he is where he has linked his account to; empty if that isn't known.
    std::string GetFacebookName(const std::string& inPlayfabID) const;
    std::vector<FriendInfo> GetFriendsByLogin() const; // the last one first
    int32_t GetAmountOfOnlineFriends() const;

    void ChallengeFriendToMatch(const std::string& inPlayfabID);
    static void RemindFriendToUpdate(); // by a link that the user sends him

    // ---- Tournaments

    // Each has a slot; empty ones are null.
    const std::vector<std::shared_ptr<FriendsLeagueData>>& GetLeagues() const;
    int32_t GetEmptyTournamentSlotCount() const;
    std::shared_ptr<FriendsLeagueData> GetTournamentData(std::string_view inGroupID) const;
    bool IsUserInAnyCompetition(std::string_view inPlayfabID) const; // the user himself doesn't count

    // The one that the match and the competition screens are about. Null if there is none.
    std::shared_ptr<FriendsLeagueData> GetCurrentFriendsCompetitionData() const;
    void SetActiveCompetition(int32_t inIndex) { mActiveCompetitionIndex = inIndex; }
    void SetActiveCompetition(std::string_view inGroupID);
    void SetActiveCompetition(const FriendsLeagueData& inLeague);
    int32_t GetActiveCompetitionIndex() const { return mActiveCompetitionIndex; }

    // Fetches what the members share. False, and no call back, if there is nothing to fetch or it is on its
    // way.
    bool RefreshData(Action inOnComplete);
    bool ShouldRefresh() const { return !mIsRefreshing && mRefreshFlag; } // it is time to
    void SetRefreshFlag(bool inValue) { mRefreshFlag = inValue; }

    void SetupLeague(const FriendsLeagueSharedData& inLeague, Action inCallback);
    // Calls back also where it is too late; the player has been told then.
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

    // Of the backend's answers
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
    std::map<std::string, std::string> mFriendsFBName; // by id, of those who were asked for
    bool mRetrieveFacebookFriends = true;              // until that has failed
    RunningCalls mRunning;

    int32_t mActiveCompetitionIndex = -1;
    bool mIsRefreshing = false, mRefreshFlag = false;
    int32_t mRefreshingCount = 0; // tournaments whose answer is missing
    float mUpdateTimer = 0;       // seconds
    bool mIsMatchDue = false;     // its result has been asked for
};
