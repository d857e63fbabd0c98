#pragma once

#include "ui/framework/UIBase.h"

// The menu of the match screen: speed, skipping to the end and switches.
class UIMatchMenuWidget : public UIBase {
public:
    COMPONENT(UIMatchMenuWidget, UIBase)
};
