/*
 * Shows a still picture for a few seconds and tells the viewer's callbacks about clicks and the
 * end. Show starts the countdown, Step runs it down, and closing reports whether it had reached 0.
 */
#include "ui/economy/UIHouseAdvertDialogBox.h"

#include "economy/Shown.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

#include "platform/base/Clock.h"
#include "ui/framework/UISetters.h"

#include <cmath>

COMPONENT_TYPE(UIHouseAdvertDialogBox)
SHOWS(AdvertToWatch, inAdvert) {
    UIManager::instance->dialogBoxManager->GetDialog<UIHouseAdvertDialogBox>()->Show(inAdvert.viewer);
}

namespace {

constexpr float lengthSeconds = 3;

}

void UIHouseAdvertDialogBox::OnStart() {
    UIDialogBox::OnStart();
    closeButton->onClick.ListenAlways([this] { OnCloseButton(); });
    stillButton->onClick.ListenAlways([this] {
        if (mViewer.onClicked) mViewer.onClicked();
    });
}

void UIHouseAdvertDialogBox::Show(AdvertKit::Viewer inViewer) {
    mViewer = std::move(inViewer);
    mSecondsLeft = lengthSeconds;
    // The stills take turns: three of them give 0, 1, 2, then 0 again. Without any, the remainder
    // would divide by 0.
    if (!stills.empty())
        GameUtility::SetActive(stills, true, mNextStill++ % static_cast<int32_t>(stills.size()));
    stillButton->GetObject().SetActive(true);
    UIDialogBox::Show();
}

void UIHouseAdvertDialogBox::Step() {
    if (!AdvertKit::Get().isPaused)
        mSecondsLeft = std::max(0.0f, mSecondsLeft - Clock::UnscaledFrameSeconds());
    // Rounded up, so 2.1 seconds left reads as 3 and the number stays until the time is over.
    countdownLabel->SetText(mSecondsLeft > 0 ? std::to_string(static_cast<int>(std::ceil(mSecondsLeft)))
                                             : "");
    GameUtility::SetImageFillAmount(countdownRing, mSecondsLeft / lengthSeconds);
}

void UIHouseAdvertDialogBox::OnCloseButton() {
    Hide();
    // Emptied before the call, so a second close reports nothing.
    if (auto viewer = std::exchange(mViewer, {}); viewer.onClosed) viewer.onClosed(mSecondsLeft <= 0);
}
