#include "backend/FriendsManager.h"

const FriendInfo* FriendsManager::GetFriendData(std::string_view inPlayfabID) const {
    auto found = std::ranges::find(friends, inPlayfabID, &FriendInfo::friendPlayfabID);
    return found == friends.end() ? nullptr : &*found;
}
