#include "platform/ui/Button.h"

#include "platform/ui/Methods.h"

COMPONENT_TYPE(Button)

void Button::Click() {
    onClick();
    if (!mClick.empty()) Methods::Call(GetObject(), mClick);
}

void Button::PointerClicked(const PointerEvent&) {
    if (CanBeUsed()) Click();
}

std::string Button::FindProblem() const {
    if (!mClick.empty() && !Methods::FindOwner(GetObject(), mClick))
        return fmt::format("click: no class above has a method '{}'", mClick);
    return Control::FindProblem();
}
