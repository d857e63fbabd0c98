#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

class Animator;
class UIChatMessageEntry;
class UIMatchOverviewWidget;
struct ChatMessage;

// The panel of the final whistle.
class UIMatchEventEntryFullTime : public Component {
public:
    COMPONENT(UIMatchEventEntryFullTime, Component, overviewWidget, animators, chatEntry)
    Required<UIMatchOverviewWidget> overviewWidget;
    std::vector<Ref<Animator>> animators;
    std::vector<Ref<UIChatMessageEntry>> chatEntry; // home and away

    void Setup();
    // False if some were still running: this has taken them to their end, and the next press leads on.
    bool AreAnimationsComplete();
    void OnChatMessage(const ChatMessage& inMessage);

private:
    Subscription mOnChatMessage;
};
