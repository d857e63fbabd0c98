#pragma once

#include "platform/ui/Pointer.h"

// Opens the publisher's pages from the links of its label: the first leads to the terms, the second to the
// privacy policy.
class UITextLinkOpener : public Component, public ClickHandler {
public:
    COMPONENT(UITextLinkOpener, Component)

    static inline std::string publisher = "https://gorvane.example";
    static void OpenTerms();
    static void OpenPrivacyPolicy();

    void PointerClicked(const PointerEvent& inEvent) override;
};
