#pragma once

#include "ui/framework/UIDialogBox.h"

class Label;
class Slider;

// How far the download of extra content has come, for who waits for it.
class UIDownloadingBundleDialogBox : public UIDialogBox {
public:
    COMPONENT(UIDownloadingBundleDialogBox, UIDialogBox, progressionSlider, percentageLabel,
              downloadingContainer, installingContainer)

    Ref<Slider> progressionSlider;
    Ref<Label> percentageLabel;
    Ref<Object> downloadingContainer, installingContainer; // the latter near the end

    void Show() override; // once in a run of the game
    static std::string BytesToMB(int64_t inBytes);

protected:
    void Step() override;

private:
    float mCurrentProgress = 0; // as it is shown
    bool mHasBeenShown = false;
};
