#pragma once

#include "ui/match/UIMatchScreenTeamOrderEntry.h"

// A change that the user prepares, and what it costs.
class UIQueuedOrderEntry : public UIHighlightMatchOrderEntry {
public:
    COMPONENT(UIQueuedOrderEntry, UIHighlightMatchOrderEntry, costLabel)
    Ref<Label> costLabel;

    void Setup(OrderPtr inOrder) override;
};
