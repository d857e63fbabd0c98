#pragma once

#include "platform/base/Fields.h"
#include "platform/kits/backend/BackendTypes.h"
#include "platform/scene/Component.h"

class Button;
class Label;
class UITeamData;
struct FriendsLeagueData;

// A friend and their club, with a button that challenges them to a match or, if a tournament is given,
// invites them to it.
class UIFriendEntry : public Component {
public:
    COMPONENT(UIFriendEntry, Component, viewButton, challengeButton, teamData, displayNameLabel,
              lastLoginLabel, onlineContainer, containersToDisableIfOnline, normalContainer,
              inviteSentContainer, inviteLabel)

    Ref<Button> viewButton, challengeButton;
    Ref<UITeamData> teamData;
    Ref<Label> displayNameLabel, lastLoginLabel;
    Ref<Object> onlineContainer;
    std::vector<Ref<Object>> containersToDisableIfOnline;

    Ref<Object> normalContainer, inviteSentContainer;
    Ref<Label> inviteLabel;

    void Setup(const FriendInfo& inData);
    void SetupTournamentData(std::shared_ptr<FriendsLeagueData> inTournament, bool isInvited);
    void OnClick();
    void OnChallengeButton();

protected:
    void Created() override;

private:
    void ShowInvitation();

    FriendInfo mData;
    std::shared_ptr<FriendsLeagueData> mTournamentData;
};
