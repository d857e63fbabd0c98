#pragma once
// The fixed-point number that a match is computed with: 16 bits before the point and 16 after it, so that
// every device computes the same match. Nothing saturates and nothing fails: overflow wraps around, and x / 0
// is 0.
//
// A literal becomes a Fix at compile time: position.x * 0.5 costs no floating point. A float that is known
// only at run time needs an explicit Fix::FromFloat(place.x).

#include <compare>
#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>

class Fix {
public:
    constexpr Fix() = default;
    template <std::integral T>
    requires(sizeof(T) <= sizeof(int32_t) && !std::same_as<T, bool>) constexpr Fix(T inWhole)
        : mRaw(Wrap(static_cast<int64_t>(inWhole) * 65536)) {}
    template <std::floating_point T> consteval Fix(T inLiteral) : mRaw(FromFloat(inLiteral).mRaw) {}

    static constexpr Fix FromRaw(int32_t inRaw) {
        Fix result;
        result.mRaw = inRaw;
        return result;
    }
    // Rounds twice, to 32 bits after the point and then to 16. Throws for NaN and for values outside int32_t.
    static constexpr Fix FromFloat(double inValue);

    static const Fix MinValue;
    static const Fix MaxValue; // also marks a time stamp that is not known yet
    static const Fix Epsilon;  // the smallest step

    constexpr int32_t Raw() const { return mRaw; }
    constexpr int32_t ToInt() const { return mRaw / 65536; } // toward zero
    constexpr double ToDouble() const { return mRaw / 65536.0; }
    constexpr float ToFloat() const { return static_cast<float>(ToDouble()); }
    std::string ToText() const; // up to six digits after the point

    friend constexpr bool operator==(Fix, Fix) = default;
    friend constexpr auto operator<=>(Fix, Fix) = default;

    friend constexpr Fix operator+(Fix inA, Fix inB) {
        return FromRaw(Wrap(static_cast<int64_t>(inA.mRaw) + inB.mRaw));
    }
    friend constexpr Fix operator-(Fix inA, Fix inB) {
        return FromRaw(Wrap(static_cast<int64_t>(inA.mRaw) - inB.mRaw));
    }
    // Half a step is rounded up, also below zero.
    friend constexpr Fix operator*(Fix inA, Fix inB) {
        return FromRaw(Wrap((static_cast<int64_t>(inA.mRaw) * inB.mRaw + 32768) >> 16));
    }
    friend constexpr Fix operator/(Fix inA, Fix inB) {
        if (inB.mRaw == 0) return Fix();
        return FromRaw(Wrap((static_cast<int64_t>(inA.mRaw) * 131072 / inB.mRaw + 1) >> 1));
    }
    constexpr Fix operator-() const { return FromRaw(Wrap(-static_cast<int64_t>(mRaw))); }

    constexpr Fix& operator+=(Fix inOther) { return *this = *this + inOther; }
    constexpr Fix& operator-=(Fix inOther) { return *this = *this - inOther; }
    constexpr Fix& operator*=(Fix inOther) { return *this = *this * inOther; }
    constexpr Fix& operator/=(Fix inOther) { return *this = *this / inOther; }

private:
    static constexpr int32_t Wrap(int64_t inRaw) { return static_cast<int32_t>(inRaw); }

    int32_t mRaw = 0;
};

inline constexpr Fix Fix::MinValue = Fix::FromRaw(INT32_MIN);
inline constexpr Fix Fix::MaxValue = Fix::FromRaw(INT32_MAX);
inline constexpr Fix Fix::Epsilon = Fix::FromRaw(1);

constexpr Fix Fix::FromFloat(double inValue) {
    if (!(inValue >= -2147483648.0 && inValue < 2147483648.0))
        throw std::overflow_error("The number is too large for the match");
    auto whole = static_cast<int64_t>(inValue);
    if (static_cast<double>(whole) > inValue) whole--;
    auto rest = static_cast<int64_t>((inValue - static_cast<double>(whole)) * 4294967296.0 + 0.5);
    // Unsigned, as 2147483647.9999999999 rounds up beyond the last bit.
    auto fine =
        static_cast<int64_t>((static_cast<uint64_t>(whole) << 32) + static_cast<uint64_t>(rest) + 32768);
    return FromRaw(Wrap(fine >> 16));
}
