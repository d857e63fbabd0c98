#pragma once

#include "app/BaseGameManager.h"
#include "platform/kits/backend/BackendTypes.h"

// The user's friends.
class FriendsManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // Null if the player is none.
    const FriendInfo* GetFriendData(std::string_view inPlayfabID) const;
    // He plays in one of the user's tournaments among friends. There are none yet.
    bool IsUserInAnyCompetition(std::string_view /*inPlayfabID*/) const { return false; }

    std::vector<FriendInfo> friends;
};
