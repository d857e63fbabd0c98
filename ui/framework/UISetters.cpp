/*
 * Changes a toggle from code while one chosen listener is detached.
 */
#include "ui/framework/UISetters.h"

void GameUtility::SetValue(const Ref<Toggle>& inToggle, bool inValue, Subscription& ioIgnored,
                           std::function<void(bool)> inIgnoredListener) {
    if (!inToggle || inToggle->Value() == inValue) return;
    ioIgnored.End();
    inToggle->SetValue(inValue);
    // Checked again, because other listeners run during SetValue.
    if (inToggle) ioIgnored = inToggle->onChange.Listen(std::move(inIgnoredListener));
}
