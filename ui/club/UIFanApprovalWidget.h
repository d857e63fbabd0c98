#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Component.h"

class Label;
struct PlayerUserData;

// What the fans think of the season, and what they hoped for.
class UIFanApprovalWidget : public Component {
public:
    COMPONENT(UIFanApprovalWidget, Component, approvalRatingLabel, leagueTargetPositionLabel)

    Ref<Label> approvalRatingLabel, leagueTargetPositionLabel;

    void Setup(const PlayerUserData& inPlayerUserData);
};
