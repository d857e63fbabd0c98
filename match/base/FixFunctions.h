#pragma once
// Rarely needed functions for match numbers and directions; the common ones are in FixMath.h and FixVec.h.

#include "match/base/FixVec.h"

namespace FixMath {

inline constexpr Fix E = Fix::FromRaw(178145);

constexpr Fix Log(Fix inValue) { return Log2(inValue) * Fix::FromRaw(45426); }
constexpr Fix Log10(Fix inValue) { return Log2(inValue) * Fix::FromRaw(19728); }
constexpr Fix Log(Fix inValue, Fix inBase) {
    if (inBase == 2) return Log2(inValue);
    if (inBase == E) return Log(inValue);
    if (inBase == 10) return Log10(inValue);
    return Log2(inValue) / Log2(inBase);
}

constexpr Fix Ratio(int32_t inNumerator, int32_t inDenominator) {
    return Fix::FromRaw(inNumerator) / Fix::FromRaw(inDenominator);
}
// A whole number plus a fraction, which takes the sign of the whole number. Throws for a negative fraction.
constexpr Fix Mix(int32_t inInteger, int32_t inNumerator, int32_t inDenominator) {
    if (inNumerator < 0 || inDenominator < 0) throw std::invalid_argument("Ratio must be positive.");
    int64_t fraction =
        inDenominator == 0 ? 0 : static_cast<int64_t>(inNumerator) * 65536 / inDenominator & 0xFFFF;
    return Fix::FromRaw(static_cast<int32_t>(static_cast<int64_t>(inInteger) * 65536 +
                                             (inInteger < 0 ? -fraction : fraction)));
}

// Above 0 where B points to the left of A.
constexpr Fix Cross(FixVec2 inA, FixVec2 inB) { return inA.x * inB.y - inA.y * inB.x; }
constexpr FixVec3 Cross(FixVec3 inA, FixVec3 inB) {
    return {inA.y * inB.z - inA.z * inB.y, inA.z * inB.x - inA.x * inB.z, inA.x * inB.y - inA.y * inB.x};
}
constexpr Fix Dot(FixVec3 inA, FixVec3 inB) { return inA.x * inB.x + inA.y * inB.y + inA.z * inB.z; }
// The zero vector if the length is 0.
constexpr FixVec3 Normalize(FixVec3 inWay) { return inWay / inWay.Magnitude(); }

}
