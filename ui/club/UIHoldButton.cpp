#include "ui/club/UIHoldButton.h"

COMPONENT_TYPE(UIHoldButton)
