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

    std::vector<FriendInfo> friends;
};
