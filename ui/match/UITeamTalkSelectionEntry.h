#pragma once

#include "platform/scene/Component.h"

#include <functional>
#include <string>

class Label;
class Toggle;
class UIHalfTimeOptionEntry;
class UIInfoPopoutButton;
struct HalfTimeTacticEntry;

// A talk to choose. One that the club doesn't have yet says what is missing for it.
class UITeamTalkSelectionEntry : public Component {
public:
    using OnSelect = std::function<void(int32_t)>;

    COMPONENT(UITeamTalkSelectionEntry, Component, halfTimeOptionEntry, infoButton, lockedLabel,
              lockedContainer, availableContainer, toggleEntry, newContainer)
    Required<UIHalfTimeOptionEntry> halfTimeOptionEntry;
    Ref<UIInfoPopoutButton> infoButton;
    Ref<Label> lockedLabel;
    Ref<Object> lockedContainer, availableContainer;
    Required<Toggle> toggleEntry;
    Ref<Object> newContainer; // when it is shown for the first time since the club has it

    void Setup(const HalfTimeTacticEntry& inTalk, OnSelect inOnSelected, OnSelect inOnUnselected = nullptr);

protected:
    void Created() override;
    void Disabled() override;

private:
    int32_t mID = -1;
    OnSelect mOnSelected, mOnUnselected;
};
