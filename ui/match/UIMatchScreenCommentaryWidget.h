#pragma once

#include "ui/framework/UIBase.h"

// What is said of the match, with the entries for goals, cards and changes.
class UIMatchScreenCommentaryWidget : public UIBase {
public:
    COMPONENT(UIMatchScreenCommentaryWidget, UIBase)
};
