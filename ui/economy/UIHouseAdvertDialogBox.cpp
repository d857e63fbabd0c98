#include "ui/economy/UIHouseAdvertDialogBox.h"

#include "app/UISetters.h"
#include "platform/base/Clock.h"

#include <cmath>

COMPONENT_TYPE(UIHouseAdvertDialogBox)

namespace {

constexpr float lengthSeconds = 3;

}

void UIHouseAdvertDialogBox::OnStart() {
    UIDialogBox::OnStart();
    closeButton->onClick.ListenAlways([this] { OnCloseButton(); });
}

void UIHouseAdvertDialogBox::Show(OnClosed inOnClosed) {
    mOnClosed = std::move(inOnClosed);
    mSecondsLeft = lengthSeconds;
    if (!stills.empty())
        GameUtility::SetActive(stills, true, mNextStill++ % static_cast<int32_t>(stills.size()));
    UIDialogBox::Show();
}

void UIHouseAdvertDialogBox::Step() {
    mSecondsLeft = std::max(0.0f, mSecondsLeft - Clock::UnscaledFrameSeconds());
    countdownLabel->SetText(mSecondsLeft > 0 ? std::to_string(static_cast<int>(std::ceil(mSecondsLeft)))
                                             : "");
    GameUtility::SetImageFillAmount(countdownRing, mSecondsLeft / lengthSeconds);
}

void UIHouseAdvertDialogBox::OnCloseButton() {
    Hide();
    if (auto onClosed = std::exchange(mOnClosed, nullptr)) onClosed(mSecondsLeft <= 0);
}
