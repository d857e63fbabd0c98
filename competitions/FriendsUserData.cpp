#include "competitions/FriendsUserData.h"

#include "app/SaveData.h"

RECORD_TYPE(LeagueInvite)
RECORD_TYPE(FriendsLeagueSharedData)
RECORD_TYPE(FriendsLeagueData)
RECORD_TYPE(FriendsUserData)
SAVE_DATA_FIELD(friendsUserData)
