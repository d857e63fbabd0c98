/*
 * Fills the panel with the match overview, cuts its animations short on demand and passes chat
 * messages to the entry of the team they belong to. Setup has to come first, as it also starts the
 * listening.
 */
#include "ui/match/UIMatchEventEntryFullTime.h"

#include "match/session/MatchManager.h"
#include "platform/scene/Object.h"
#include "platform/ui/Animator.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIChatMessageEntry.h"
#include "ui/match/UIMatchOverviewWidget.h"

COMPONENT_TYPE(UIMatchEventEntryFullTime)

void UIMatchEventEntryFullTime::Setup() {
    overviewWidget->Setup(true);
    MatchManager& match = CurrentMatch::Get();
    if (!chatEntry.empty())
        mOnChatMessage = match.OnChatMessageEvent.Listen(
            [this](const ChatMessage& inMessage) { OnChatMessage(inMessage); });
    if (!match.IsSkipToEnd()) return;
    for (auto& animator : animators)
        if (animator->IsOn()) animator->PlayAgain(1);
}

bool UIMatchEventEntryFullTime::AreAnimationsComplete() {
    constexpr float asGoodAsOver = 0.8f;
    bool areComplete = true;
    for (auto& animator : animators) {
        // Looping animators have no end to wait for. One at 0.5 is sent to its end and makes the
        // answer false; one at 0.85 counts as over.
        if (!animator->IsOn() || animator->Loops() || animator->Time() >= asGoodAsOver) continue;
        animator->PlayAgain(1);
        areComplete = false;
    }
    return areComplete;
}

void UIMatchEventEntryFullTime::OnChatMessage(const ChatMessage& inMessage) {
    if (CurrentMatch::IsChatShown(inMessage))
        chatEntry.at(static_cast<size_t>(inMessage.teamID))->Setup(inMessage.messageID);
}
