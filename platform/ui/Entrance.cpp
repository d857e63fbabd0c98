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
    for (Rectangle* element : Rectangle::Of(GetObject()).Below()) {
        if (!element->GetObject().IsActive()) continue;
        float share = Maths::Clamp01((mSeconds - start) / seconds);
        element->SetShift({0, -way * (1 - Ease(EaseKind::Out, share))});
        auto* group = element->GetObject().Find<OpacityGroup>();
        (group ? *group : element->GetObject().Add<OpacityGroup>()).SetOpacity(share);
        mIsUnderWay |= share < 1;
        start += secondsApart;
    }
}
