#include "platform/ui/Button.h"

COMPONENT_TYPE(Button)

void Button::PointerClicked(const PointerEvent&) {
    if (CanBeUsed()) Click();
}
