#pragma once
// Scales its element, which has a fixed size, to fit into its parent, so that one design serves every size.
// Details that are too fine for a small parent are hidden.
//
//     <box width="172" height="230">
//         <box width="300" height="400" place="centre">
//             <ScaleToParent details="#pips" minDetailWidth="150"/> ...

#include "platform/base/Event.h"
#include "platform/scene/Component.h"

class ScaleToParent : public Component {
public:
    COMPONENT(ScaleToParent, Component, details, minDetailWidth)

    std::vector<Ref<Object>> details;
    float minDetailWidth = 0;

protected:
    void Enabled() override;
    void Disabled() override { mOnResize.End(), mOnOwnResize.End(); }

private:
    void Follow();

    Subscription mOnResize, mOnOwnResize;
};
