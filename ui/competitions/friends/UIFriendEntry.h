#pragma once

#include "platform/kits/backend/BackendTypes.h"
#include "platform/scene/Component.h"
#include "platform/ui/Fields.h"

class Button;
class Label;
class UITeamData;

// A friend with his club, and the way to a match against him.
class UIFriendEntry : public Component {
public:
    COMPONENT(UIFriendEntry, Component, viewButton, challengeButton, teamData, displayNameLabel, lastLoginLabel,
              onlineContainer, containersToDisableIfOnline)

    Ref<Button> viewButton, challengeButton;
    Ref<UITeamData> teamData;
    Ref<Label> displayNameLabel, lastLoginLabel;
    Ref<Object> onlineContainer;
    std::vector<Ref<Object>> containersToDisableIfOnline;

    void Setup(const FriendInfo& inData);
    void OnClick();
    void OnChallengeButton();

protected:
    void Created() override;

private:
    FriendInfo mData;
};
