#pragma once

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

#include <string>

// Shows a text by its id on the label of its object, also after a change of the language. An id that is in no
// table leaves the label as it is.
class UILocaliseLabel : public Component {
public:
    COMPONENT(UILocaliseLabel, Component, mID)

    const std::string& ID() const { return mID; }
    void SetTextFromID(const std::string& inID);
    void RefreshText();

protected:
    void Created() override;
    void Enabled() override { RefreshText(); }

private:
    std::string mID; // in full, such as VAV_F_Frontend_10001186
    Subscription mLanguageChange;
};
