#pragma once

#include "match/base/MatchEvent.h"
#include "platform/scene/Component.h"

#include <string>

class Image;
class Label;

// A line of what happened to a footballer: his last name, the minutes and an icon.
class UIPostMatchEventEntry : public Component {
public:
    COMPONENT(UIPostMatchEventEntry, Component, nameLabel, timeLabel, eventImage)
    Required<Label> nameLabel;
    Ref<Label> timeLabel;
    Ref<Image> eventImage;

    void SetupForMatch(MatchEvent inEvent, const std::string& inLastName, float inTime);
    void SetupExtraGoal(float inTime); // one more minute
    // Adds to the last minute that it was an own goal, or else a penalty.
    void SetAffixes(bool inIsOwnGoal, bool inIsPenalty);
};
