#include "backend/FriendsManager.h"

#include "app/App.h"
#include "app/Game.h"
#include "backend/DynamicLinkManager.h"
#include "backend/PlayfabAccountManager.h"
#include "data/FeatureToggleDesignData.h"
#include "data/Localisation.h"
#include "net/online/NetworkManager.h"
#include "platform/device/Device.h"
#include "platform/kits/backend/BackendKit.h"
#include "ui/club/LastLogin.h"

namespace {

constexpr PlayerProfileViewConstraints profileConstraints = {.avatarUrl = true,
                                                             .created = true,
                                                             .displayName = true,
                                                             .lastLogin = true,
                                                             .locations = true,
                                                             .tags = true};

}

void FriendsManager::OnStart() {
    BaseGameManager::OnStart();
    SetReady(true);
    RefreshFriendsList();
}

void FriendsManager::RefreshFriendsList(std::function<void()> inCallback) {
    if (std::exchange(mIsRefreshing, true)) return;
    auto finish = Game::instance->WhileItLasts([this, inCallback] {
        mIsRefreshing = false;
        if (inCallback) inCallback();
    });
    BackendKit::Get().GetFriendsList(
        {.profileConstraints = profileConstraints},
        [game = Game::instance, finish, this](const std::vector<FriendInfo>& list) {
            if (game) friends = list;
            finish();
        },
        [finish](const PlayFabError&) { finish(); });
}

const FriendInfo* FriendsManager::GetFriendData(std::string_view inPlayfabID) const {
    auto found = std::ranges::find(friends, inPlayfabID, &FriendInfo::friendPlayfabID);
    return found == friends.end() ? nullptr : &*found;
}

std::vector<FriendInfo> FriendsManager::GetFriendsByLogin() const {
    std::vector<FriendInfo> sorted = friends;
    std::ranges::stable_sort(sorted, std::ranges::greater(), [](const FriendInfo& each) {
        return each.profile && each.profile->lastLogin ? each.profile->lastLogin->ticks : 0;
    });
    return sorted;
}

int32_t FriendsManager::GetAmountOfOnlineFriends() const {
    return static_cast<int32_t>(std::ranges::count_if(
        friends, [](const FriendInfo& each) { return each.profile && IsOnline(*each.profile); }));
}

void FriendsManager::ChallengeFriendToMatch(const std::string& inPlayfabID) {
    App::instance->networkManager->InvitePlayerToMatch(MatchType::FriendlyMatch, inPlayfabID);
}

void FriendsManager::RemindFriendToUpdate() {
    constexpr int32_t subjectText = 10001214, reminderText = 10001215;
    DynamicLinkInterfaces::UpdateReminderLink message;
    message.PF_id = App::instance->playfabAccountManager->clientPlayfabID;
    App::instance->dynamyLinkManager->CreateLink(
        DynamicLinkManager::LinkMessageType::UpdateReminder, message, [](const std::string& link) {
            Device::Share({.subject = Localisation::Localise(subjectText),
                           .text = Localisation::Localise(reminderText) + link},
                          [](Device::ShareResult, const std::string&) {});
        });
}
