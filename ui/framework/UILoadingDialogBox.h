#pragma once

#include "ui/framework/UIDialogBox.h"

// Covers the screen while the game waits. Who shows it hides it once, whatever comes of the work.
class UILoadingDialogBox : public UIDialogBox {
public:
    COMPONENT(UILoadingDialogBox, UIDialogBox, noInternetContainer, wifiContainer, advertLoadingContainer)

    Ref<Object> noInternetContainer;    // the connection is lost
    Ref<Object> wifiContainer;          // waits as usual
    Ref<Object> advertLoadingContainer; // for an advert

    // These count, also before there is a dialog to show.
    static void ShowDialog(bool inShowAdvertLoading = false);
    static void HideDialog();
    static void ResetAndHide(); // ends all waits

    // Without hiding the screen and without a sound.
    void Show() override;

protected:
    void Step() override;

private:
    static UILoadingDialogBox* Find();

    static inline bool showAdvertLoading = false;
    static inline int32_t openCount = 0;
};
