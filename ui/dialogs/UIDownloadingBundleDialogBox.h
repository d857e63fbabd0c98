#pragma once

#include "ui/framework/UIDialogBox.h"

class Label;
class Slider;

// Shows the progress while the user waits for the download of extra content.
class UIDownloadingBundleDialogBox : public UIDialogBox {
public:
    COMPONENT(UIDownloadingBundleDialogBox, UIDialogBox, progressionSlider, percentageLabel,
              downloadingContainer, installingContainer)

    Ref<Slider> progressionSlider;
    Ref<Label> percentageLabel;
    Ref<Object> downloadingContainer, installingContainer; // the latter near the end

    void Show() override; // only once in each run of the program
    static std::string BytesToMB(int64_t inBytes);

protected:
    void Step() override;

private:
    float mCurrentProgress = 0; // as it is shown
    bool mHasBeenShown = false;
};
