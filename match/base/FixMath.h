#pragma once
// Functions of match numbers. Angles are in degrees, except for the functions whose name starts with Rad.

#include "match/base/Fix.h"

#include <array>
#include <cmath>
#include <type_traits>

namespace FixMath {

inline constexpr Fix PI = Fix::FromRaw(205887);
inline constexpr Fix radToDeg = 57.29578;
inline constexpr Fix degToRad = PI / 180;

constexpr Fix Abs(Fix inValue) { return inValue < 0 ? -inValue : inValue; }
constexpr Fix Sign(Fix inValue) { return inValue < 0 ? -1 : inValue > 0 ? 1 : 0; }
constexpr Fix Min(Fix inA, Fix inB) { return inA < inB ? inA : inB; }
constexpr Fix Max(Fix inA, Fix inB) { return inA > inB ? inA : inB; }
// Checks inLow first, which matters if it is above inHigh.
constexpr Fix Clamp(Fix inValue, Fix inLow, Fix inHigh) {
    return inValue < inLow ? inLow : inValue > inHigh ? inHigh : inValue;
}
constexpr Fix Clamp01(Fix inValue) { return Clamp(inValue, 0, 1); }
// To a whole number, halves up.
constexpr Fix Round(Fix inValue) { return Fix::FromRaw((inValue + Fix::FromRaw(32768)).Raw() & ~0xFFFF); }

// Like Lerp, but the share may lie outside 0 to 1.
constexpr Fix LerpFast(Fix inFrom, Fix inTo, Fix inShare) { return inFrom + inShare * (inTo - inFrom); }
constexpr Fix Lerp(Fix inFrom, Fix inTo, Fix inShare) { return LerpFast(inFrom, inTo, Clamp01(inShare)); }

// The whole part of the root, but never above 2^25: no length in a match comes near it.
constexpr uint32_t SqrtULong(uint64_t inValue) {
    if (inValue >= uint64_t{1} << 50) return 1u << 25;
    // Below 2^50 a double holds the value and the next whole root exactly, so the processor's root is right.
    if (!std::is_constant_evaluated()) return static_cast<uint32_t>(std::sqrt(static_cast<double>(inValue)));
    uint64_t root = 0;
    for (uint64_t bit = uint64_t{1} << 24; bit; bit >>= 1)
        if ((root | bit) * (root | bit) <= inValue) root |= bit;
    return static_cast<uint32_t>(root);
}

constexpr Fix Sqrt(Fix inValue) {
    if (inValue < 0) throw std::out_of_range("Value must be non-negative.");
    return Fix::FromRaw(
        static_cast<int32_t>((SqrtULong(static_cast<uint64_t>(inValue.Raw()) << 18) + 1) >> 1));
}

namespace Detail {

// The sines of 0 to 90 degrees, four to a degree.
consteval std::array<int32_t, 361> MakeQuarterSine() {
    std::array<int32_t, 361> sines{};
    for (int i = 0; i <= 360; i++) {
        double angle = i * 3.14159265358979323846 / 720;
        double term = angle, sum = angle;
        for (int n = 2; n < 24; n += 2) {
            term *= -angle * angle / (n * (n + 1));
            sum += term;
        }
        sines[i] = static_cast<int32_t>(sum * 65536 + 0.5);
    }
    return sines;
}
inline constexpr std::array<int32_t, 361> quarterSine = MakeQuarterSine();

// The cosine of an angle in quarter degrees.
constexpr int32_t CosOfQuarter(int32_t inQuarters) {
    int32_t i = inQuarters % 1440;
    if (i <= 359) return quarterSine[360 - i];
    if (i <= 719) return -quarterSine[i - 360];
    if (i <= 1079) return -quarterSine[1080 - i];
    return quarterSine[i - 1080];
}

// In degrees, of a value between -1 and 1.
constexpr Fix ApproxAtan(Fix inValue) {
    constexpr Fix n1 = 0.9723941, n2 = -0.19194795;
    return inValue * (n1 + n2 * inValue * inValue) * radToDeg;
}

}

constexpr Fix Cos(Fix inDegrees) {
    int32_t angle = Abs(inDegrees).Raw();
    int32_t part = angle & 0x3FFF, index = angle >> 14;
    if (part == 0) return Fix::FromRaw(Detail::CosOfQuarter(index));
    int64_t from = Detail::CosOfQuarter(index), to = Detail::CosOfQuarter(index + 1);
    return Fix::FromRaw(static_cast<int32_t>((from * (16384 - part) + to * part + 8192) >> 14));
}
constexpr Fix Sin(Fix inDegrees) { return Cos(inDegrees - 90); }
constexpr Fix RadCos(Fix inRadians) { return Cos(inRadians * radToDeg); }
constexpr Fix RadSin(Fix inRadians) { return Sin(inRadians * radToDeg); }

// The angle of the vector (x, y), -180 to 180; 45 degrees come out as 45.284.
constexpr Fix Atan2(Fix inY, Fix inX) {
    if (inX == 0) return Sign(inY) * 90;
    if (Abs(inX) > Abs(inY)) {
        Fix angle = Detail::ApproxAtan(inY / inX);
        if (inX > 0) return angle;
        return inY < 0 ? angle - 180 : 180 + angle;
    }
    Fix angle = Detail::ApproxAtan(inX / inY);
    return inY > 0 ? 90 - angle : -(90 + angle);
}
constexpr Fix Asin(Fix inValue) { return Atan2(inValue, Sqrt((1 - inValue) * (1 + inValue))); }
constexpr Fix Acos(Fix inValue) { return Atan2(Sqrt((1 - inValue) * (1 + inValue)), inValue); }

// The logarithm to base 2.
constexpr Fix Log2(Fix inValue) {
    if (inValue <= 0) throw std::out_of_range("Value must be positive.");
    int32_t whole = 0;
    auto x = static_cast<uint64_t>(inValue.Raw());
    for (; x < 65536; x <<= 1)
        whole--;
    for (; x >= 131072; x >>= 1)
        whole++;
    int32_t result = whole * 65536;
    for (int32_t bit = 32768; bit; bit >>= 1) {
        x *= x;
        bool isSet = x >= uint64_t{1} << 33;
        x >>= isSet ? 17 : 16;
        if (isSet) result += bit;
    }
    return Fix::FromRaw(result);
}

constexpr Fix Pow(Fix inBase, Fix inExponent) {
    if (inBase == 1 || inExponent == 0) return 1;
    if ((inExponent.Raw() & 0xFFFF) == 0) {
        Fix result = 1, base = inExponent < 0 ? 1 / inBase : inBase;
        for (int32_t n = Abs(inExponent).ToInt(); n > 0; n >>= 1) {
            if (n & 1) result *= base;
            base *= base;
        }
        return result;
    }
    // 2^x = 2^n × e^z, with n the nearest whole number and z in 32.32. The sum runs over z^k / k!.
    constexpr int64_t ln2 = 0xB17217F8, half = int64_t{1} << 31;
    constexpr int64_t factors[] = {2147483648, 715827883, 178956971, 35791394, 5965232, 852176,
                                   106522,     11836,     1184,      108,      9,       1};
    int32_t x = (Log2(inBase) * inExponent).Raw();
    int32_t n = (Fix::FromRaw(x) + 0.5).Raw() >> 16;
    auto power = static_cast<int64_t>(n < 0 ? 65536u >> (-n & 31) : 65536u << (n & 31));
    int64_t z = ((x - static_cast<int64_t>(n) * 65536) * ln2 + 32768) >> 16;
    int64_t sum = z, term = z;
    for (int64_t factor : factors) {
        term = (term * z + half) >> 32;
        sum += (factor * term + half) >> 32;
    }
    return Fix::FromRaw(static_cast<int32_t>(power + ((sum * power + half) >> 32)));
}

}
