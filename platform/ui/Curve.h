#pragma once
// A value over time. In files: "0 -40, 1 0 Out" goes from -40 at time 0 to 0 at time 1 and slows down toward
// the end; each key can say how it is reached.

#include "platform/base/Record.h"
#include "platform/ui/Ease.h"

struct CurveKey {
    float at = 0;
    float value = 0;
    EaseKind ease = EaseKind::Linear; // from the key before

    RECORD(CurveKey, at, value, ease)
};

struct Curve {
    std::vector<CurveKey> keys; // ascending; before the first and after the last their values hold

    float At(float inTime) const; // 0 without keys
    RECORD(Curve, keys)
};
