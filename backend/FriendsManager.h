#pragma once

#include "app/BaseGameManager.h"
#include "platform/kits/backend/BackendTypes.h"

#include <functional>

// The user's friends.
class FriendsManager : public BaseGameManager {
public:
    void OnStart() override;

    // Calls back also if the list could not be had; it is the old one then.
    void RefreshFriendsList(std::function<void()> inCallback = nullptr);
    // Null if the player is none.
    const FriendInfo* GetFriendData(std::string_view inPlayfabID) const;
    std::vector<FriendInfo> GetFriendsByLogin() const; // the last one first
    int32_t GetAmountOfOnlineFriends() const;
    // He plays in one of the user's tournaments among friends. There are none yet.
    bool IsUserInAnyCompetition(std::string_view /*inPlayfabID*/) const { return false; }

    void ChallengeFriendToMatch(const std::string& inPlayfabID);
    static void RemindFriendToUpdate(); // the user chooses by which way

    std::vector<FriendInfo> friends;

private:
    bool mIsRefreshing = false;
};
