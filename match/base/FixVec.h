#pragma once
// Points and directions of the match. On the pitch x runs from goal line to goal line and y from touchline to
// touchline, both 0 to 1, so a step in x is 105/68 times as long as one in y; PitchDistance takes that into
// account.

#include "match/base/FixMath.h"

struct FixVec2 {
    Fix x, y;

    constexpr FixVec2() = default;
    constexpr FixVec2(Fix inX, Fix inY) : x(inX), y(inY) {}
    static constexpr FixVec2 FromFloat(float inX, float inY) {
        return {Fix::FromFloat(inX), Fix::FromFloat(inY)};
    }

    static const FixVec2 right; // (1, 0)
    static const FixVec2 up;    // (0, 1)
    // The length of the pitch, in pitch widths.
    static constexpr Fix pitchWidthScaler = 1.5441176;

    friend constexpr bool operator==(const FixVec2&, const FixVec2&) = default;
    friend constexpr FixVec2 operator+(FixVec2 inA, FixVec2 inB) { return {inA.x + inB.x, inA.y + inB.y}; }
    friend constexpr FixVec2 operator-(FixVec2 inA, FixVec2 inB) { return {inA.x - inB.x, inA.y - inB.y}; }
    friend constexpr FixVec2 operator*(FixVec2 inA, Fix inB) { return {inA.x * inB, inA.y * inB}; }
    friend constexpr FixVec2 operator/(FixVec2 inA, Fix inB) { return {inA.x / inB, inA.y / inB}; }
    constexpr FixVec2 operator-() const { return {-x, -y}; }
    constexpr FixVec2& operator+=(FixVec2 inOther) { return *this = *this + inOther; }
    constexpr FixVec2& operator-=(FixVec2 inOther) { return *this = *this - inOther; }

    // Exact to half a step, and at most 256.
    constexpr Fix Magnitude() const;
    // The squares are rounded, so this is not quite the square of the length.
    constexpr Fix SqrMagnitude() const { return x * x + y * y; }
    constexpr FixVec2 Normalized() const;

    static constexpr Fix Dot(FixVec2 inA, FixVec2 inB) { return inA.x * inB.x + inA.y * inB.y; }
    static constexpr Fix Distance(FixVec2 inA, FixVec2 inB) { return (inA - inB).Magnitude(); }
    // In widths of the pitch.
    static constexpr Fix PitchDistance(FixVec2 inA, FixVec2 inB);
    static constexpr FixVec2 MoveTowards(FixVec2 inCurrent, FixVec2 inTarget, Fix inMaxStep);
    static constexpr FixVec2 Lerp(FixVec2 inFrom, FixVec2 inTo, Fix inShare);
    static constexpr FixVec2 Reflect(FixVec2 inDirection, FixVec2 inNormal) {
        return inNormal * (-2 * Dot(inNormal, inDirection)) + inDirection;
    }
    static constexpr FixVec2 Perpendicular(FixVec2 inDirection) { return {-inDirection.y, inDirection.x}; }

    // 0 to 180 degrees; the signed one is 0 for opposite directions too.
    static constexpr Fix Angle(FixVec2 inFrom, FixVec2 inTo);
    static constexpr Fix SignedAngle(FixVec2 inFrom, FixVec2 inTo) {
        return Angle(inFrom, inTo) * FixMath::Sign(inFrom.x * inTo.y - inFrom.y * inTo.x);
    }
    // The direction from one point to the other, -180 to 180 degrees.
    static constexpr Fix AngleBetwenPoints(FixVec2 inFrom, FixVec2 inTo) {
        return FixMath::Atan2(inTo.y - inFrom.y, inTo.x - inFrom.x);
    }
    static constexpr FixVec2 Rotate(FixVec2 inDirection, Fix inDegrees);
    // The point between origin and end that is nearest to the given one.
    static constexpr FixVec2 FindNearestPointOnLine(FixVec2 inOrigin, FixVec2 inEnd, FixVec2 inPoint);
};

inline constexpr FixVec2 FixVec2::right = {1, 0};
inline constexpr FixVec2 FixVec2::up = {0, 1};

// The ball's velocity: x along the pitch, y up, z across, in metres per second.
struct FixVec3 {
    Fix x, y, z;

    constexpr FixVec3() = default;
    constexpr FixVec3(Fix inX, Fix inY, Fix inZ) : x(inX), y(inY), z(inZ) {}

    friend constexpr bool operator==(const FixVec3&, const FixVec3&) = default;
    friend constexpr FixVec3 operator+(FixVec3 inA, FixVec3 inB) {
        return {inA.x + inB.x, inA.y + inB.y, inA.z + inB.z};
    }
    friend constexpr FixVec3 operator-(FixVec3 inA, FixVec3 inB) {
        return {inA.x - inB.x, inA.y - inB.y, inA.z - inB.z};
    }
    friend constexpr FixVec3 operator*(FixVec3 inA, Fix inB) {
        return {inA.x * inB, inA.y * inB, inA.z * inB};
    }
    friend constexpr FixVec3 operator/(FixVec3 inA, Fix inB) {
        return {inA.x / inB, inA.y / inB, inA.z / inB};
    }

    // Wrongly 0 for a ball that rolls exactly across the pitch. Matches are tuned with that.
    constexpr Fix Magnitude() const;
};

namespace FixMath::Detail {

constexpr uint64_t Square(Fix inValue) {
    return static_cast<uint64_t>(static_cast<int64_t>(inValue.Raw()) * inValue.Raw());
}
// Rounds halves up. From 2^48 on the length is 256, the most that SqrtULong allows.
constexpr Fix Length(uint64_t inSquares) {
    uint64_t squares = inSquares < uint64_t{1} << 48 ? inSquares * 4 : uint64_t{1} << 50;
    return Fix::FromRaw(static_cast<int32_t>((SqrtULong(squares) + 1) >> 1));
}

}

constexpr Fix FixVec2::Magnitude() const {
    return FixMath::Detail::Length(FixMath::Detail::Square(x) + FixMath::Detail::Square(y));
}

constexpr Fix FixVec3::Magnitude() const {
    if (x == 0 && y == 0) return 0;
    using FixMath::Detail::Square;
    return FixMath::Detail::Length(Square(x) + Square(y) + Square(z));
}

constexpr FixVec2 FixVec2::Normalized() const { return *this / Magnitude(); }

constexpr Fix FixVec2::PitchDistance(FixVec2 inA, FixVec2 inB) {
    return FixVec2((inA.x - inB.x) * pitchWidthScaler, inA.y - inB.y).Magnitude();
}

constexpr FixVec2 FixVec2::MoveTowards(FixVec2 inCurrent, FixVec2 inTarget, Fix inMaxStep) {
    FixVec2 way = inTarget - inCurrent;
    Fix length = way.Magnitude();
    if (length <= inMaxStep || length == 0) return inTarget;
    return inCurrent + way / length * inMaxStep;
}

constexpr FixVec2 FixVec2::Lerp(FixVec2 inFrom, FixVec2 inTo, Fix inShare) {
    return inFrom + (inTo - inFrom) * FixMath::Clamp01(inShare);
}

constexpr Fix FixVec2::Angle(FixVec2 inFrom, FixVec2 inTo) {
    Fix lengths = FixMath::Sqrt(inFrom.SqrMagnitude() * inTo.SqrMagnitude());
    return lengths == 0 ? 0 : FixMath::Acos(FixMath::Clamp(Dot(inFrom, inTo) / lengths, -1, 1));
}

constexpr FixVec2 FixVec2::Rotate(FixVec2 inDirection, Fix inDegrees) {
    Fix sin = FixMath::Sin(inDegrees), cos = FixMath::Cos(inDegrees);
    return {cos * inDirection.x - sin * inDirection.y, sin * inDirection.x + cos * inDirection.y};
}

constexpr FixVec2 FixVec2::FindNearestPointOnLine(FixVec2 inOrigin, FixVec2 inEnd, FixVec2 inPoint) {
    FixVec2 way = inEnd - inOrigin;
    FixVec2 direction = way.Normalized();
    return inOrigin + direction * FixMath::Clamp(Dot(inPoint - inOrigin, direction), 0, way.Magnitude());
}
