/*
 * Shows a download of extra content as a bar that eases towards the real share. A DownloadProgress
 * message opens the dialog. From then on Step polls the AddressableManager, and it closes the
 * dialog once the bar has nearly caught up, if there is nothing to load, or if the download ends
 * early.
 */
#include "ui/dialogs/UIDownloadingBundleDialogBox.h"

#include "backend/AddressableManager.h"
#include "backend/Shown.h"
#include "career/App.h"
#include "data/NumberFormat.h"
#include "platform/base/Clock.h"
#include "platform/ui/Slider.h"
#include "ui/framework/Shown.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIDownloadingBundleDialogBox)
SHOWS(DownloadProgress, inProgress) {
    UIManager::instance->dialogBoxManager->GetDialog<UIDownloadingBundleDialogBox>()->Show();
}

void UIDownloadingBundleDialogBox::Show() {
    // The flag is never cleared, so a later message can neither reopen the dialog nor set the bar
    // back to 0.
    if (std::exchange(mHasBeenShown, true)) return;
    mCurrentProgress = 0;
    UIDialogBox::Show();
}

void UIDownloadingBundleDialogBox::Step() {
    if (!App::instance) return; // the scene is shown on its own, without the app
    // The eased value creeps towards 1, so closing doesn't wait for 1 itself.
    constexpr float nearlyDone = 0.95f, installing = 0.98f;
    const AddressableManager& content = *App::instance->addressableManager;
    // Content that is already there needs no progress bar. If the download has failed, the game continues
    // without it.
    bool isOver = content.AreAddressablesDownloaded()
                      ? mCurrentProgress > nearlyDone || content.TotalBytes() == 0
                      : !content.IsDownloadingAddressables();
    if (isOver) return OnCloseButton();
    // Closes part of the remaining gap: 4% of it in a frame of 0.02 s. Without the clamp, a frame
    // longer than half a second would overshoot.
    float share = std::clamp(2 * Clock::UnscaledFrameSeconds(), 0.0f, 1.0f);
    mCurrentProgress += (content.BundleDownloadPercentage() - mCurrentProgress) * share;
    if (progressionSlider) progressionSlider->SetShare(mCurrentProgress);
    GameUtility::SetTextOptional(
        percentageLabel, fmt::format("{}% {}/{} MB", std::lround(mCurrentProgress * 100),
                                     BytesToMB(content.DownloadedBytes()), BytesToMB(content.TotalBytes())));
    GameUtility::SetActive(downloadingContainer, mCurrentProgress < installing);
    GameUtility::SetActive(installingContainer, mCurrentProgress >= installing);
}

std::string UIDownloadingBundleDialogBox::BytesToMB(int64_t inBytes) {
    // A megabyte is 1,048,576 bytes here, so 1,572,864 bytes give 1.5.
    return GameUtility::ToLanguage(fmt::format("{:.1f}", static_cast<double>(inBytes) / (1 << 20)));
}
