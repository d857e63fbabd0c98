/*
 * Displays a stack trace and, on request, passes it to the sharing function of the device, reading
 * it back from the label that Show has filled.
 */
#include "ui/dialogs/UIUnhandledExceptionWarning.h"

#include "platform/device/Device.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(UIUnhandledExceptionWarning)

void UIUnhandledExceptionWarning::Created() {
    shareButton->onClick.ListenAlways([this] { OnShareButton(); });
}

void UIUnhandledExceptionWarning::Show(const std::string& inStackTrace) {
    Show();
    descriptionLabel->SetText(inStackTrace);
}

void UIUnhandledExceptionWarning::OnShareButton() {
    Device::Share({.subject = "Share Crash Log", .text = descriptionLabel->Text()}, [](auto, auto&) {});
}
