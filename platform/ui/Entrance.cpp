/*
 * Brings in the elements below its object one after another, each rising and fading in. Reset
 * starts over and shows the first state at once; Advance moves time on and does nothing once the
 * active ones are in place. Hidden elements take no turn.
 */
#include "platform/ui/Entrance.h"

#include "platform/base/Maths.h"
#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Ease.h"
#include "platform/ui/Rectangle.h"

COMPONENT_TYPE(Entrance)

namespace {

constexpr float seconds = 0.22f;
constexpr float secondsApart = 0.04f;
constexpr float way = 40; // from below

void Bring(Rectangle& inElement, float inShare) {
    // At half the time Out gives 0.875, so the element is still 40 * 0.125 = 5 below its place.
    inElement.SetShift({0, -way * (1 - Ease(EaseKind::Out, inShare))});
    auto* group = inElement.GetObject().Find<OpacityGroup>();
    (group ? *group : inElement.GetObject().Add<OpacityGroup>()).SetOpacity(inShare);
}

}

void Entrance::Reset() {
    mSeconds = 0;
    mIsUnderWay = true;
    Advance(0);
}

void Entrance::Advance(float inSeconds) {
    if (!mIsUnderWay) return;
    mSeconds += inSeconds * Speed();
    mIsUnderWay = false;
    float start = 0;
    const std::vector<Rectangle*>& elements = Rectangle::Of(GetObject()).Below();
    for (Rectangle* element : elements) {
        if (!element->GetObject().IsActive()) continue;
        // The third active element starts at 0.08 s and arrives at 0.3 s.
        float share = Maths::Clamp01((mSeconds - start) / seconds);
        Bring(*element, share);
        mIsUnderWay |= share < 1;
        start += secondsApart;
    }
    // Elements that are hidden now will be in place when they are shown later.
    if (mIsUnderWay) return;
    for (Rectangle* element : elements)
        if (!element->GetObject().IsActive()) Bring(*element, 1);
}
