#pragma once

#include "ui/framework/UIDialogBox.h"

// Covers the screen while the game waits. Each ShowDialog needs exactly one HideDialog, even if the work
// fails.
class UILoadingDialogBox : public UIDialogBox {
public:
    COMPONENT(UILoadingDialogBox, UIDialogBox, noInternetContainer, wifiContainer, advertLoadingContainer)

    Ref<Object> noInternetContainer;    // the connection is lost
    Ref<Object> wifiContainer;          // an ordinary wait
    Ref<Object> advertLoadingContainer; // a wait for an advert

    // Calls are counted, even before the dialog is loaded.
    static void ShowDialog(bool inShowAdvertLoading = false);
    static void HideDialog();
    static void ResetAndHide(); // ends all waits

    // Doesn't hide the screen, and plays no sound.
    void Show() override;

protected:
    void Step() override;

private:
    static UILoadingDialogBox* Find();

    static inline bool showAdvertLoading = false;
    static inline int32_t openCount = 0;
};
