#pragma once
#include <cmath>

// A point or a direction in the plane: x to the right, y up.
struct Vec2 {
  float x = 0, y = 0;

  constexpr Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
  constexpr Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
  constexpr Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
  constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
  constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
  constexpr Vec2 operator/(Vec2 b) const { return {x / b.x, y / b.y}; }
  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  constexpr Vec2& operator*=(float f) { return *this = *this * f; }
  constexpr bool operator==(const Vec2&) const = default;

  float Length() const { return std::sqrt(x * x + y * y); }
  constexpr float SquaredLength() const { return x * x + y * y; }
  // Of length 1; zero stays zero.
  Vec2 Normalized() const {
    float length = Length();
    return length > 1e-5f ? *this / length : Vec2{};
  }
};

constexpr Vec2 operator*(float f, Vec2 v) { return v * f; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
inline float Distance(Vec2 a, Vec2 b) { return (b - a).Length(); }

template <class T>
constexpr T Lerp(T a, T b, float t) {
  return a + (b - a) * t;
}

// Angles are in degrees, counter-clockwise; 0 points up.
constexpr float kRadians = 0.017453292f;

inline Vec2 Turned(Vec2 v, float degrees) {
  float c = std::cos(degrees * kRadians), s = std::sin(degrees * kRadians);
  return {v.x * c - v.y * s, v.x * s + v.y * c};
}

// The unit vector in which an object points at this angle.
inline Vec2 UpAt(float degrees) { return {-std::sin(degrees * kRadians), std::cos(degrees * kRadians)}; }

// The angle at which an object points along a direction.
inline float AngleOf(Vec2 direction) { return std::atan2(direction.y, direction.x) / kRadians - 90; }

// Normalises an angle to [0, 360).
inline float Around(float degrees) {
  if (degrees >= 0 && degrees < 360) return degrees;
  degrees = std::fmod(degrees, 360.f);
  if (degrees < 0) degrees += 360;
  return degrees < 360 ? degrees : 0;
}

// The signed shortest rotation from one angle to another, from -180 to 180.
inline float AngleBetween(float from, float to) {
  float way = Around(to - from);
  return way > 180 ? way - 360 : way;
}

struct Rect {
  Vec2 low, high;

  constexpr Vec2 Size() const { return high - low; }
  constexpr Vec2 Middle() const { return (low + high) * 0.5f; }
  constexpr bool Contains(Vec2 p) const { return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y; }
  constexpr bool Overlaps(const Rect& b) const {
    return low.x <= b.high.x && high.x >= b.low.x && low.y <= b.high.y && high.y >= b.low.y;
  }
  constexpr bool operator==(const Rect&) const = default;
  // The intersection of two rectangles; empty when they don't overlap.
  constexpr Rect Common(const Rect& b) const {
    Vec2 from{low.x > b.low.x ? low.x : b.low.x, low.y > b.low.y ? low.y : b.low.y};
    Vec2 to{high.x < b.high.x ? high.x : b.high.x, high.y < b.high.y ? high.y : b.high.y};
    return {from, {to.x > from.x ? to.x : from.x, to.y > from.y ? to.y : from.y}};
  }
  // A part of it, given in fractions of its size.
  constexpr Rect Part(const Rect& shares) const { return {low + Size() * shares.low, low + Size() * shares.high}; }
  // This rectangle grown to include a point, or grown on all sides.
  constexpr Rect With(Vec2 p) const {
    return {{p.x < low.x ? p.x : low.x, p.y < low.y ? p.y : low.y},
            {p.x > high.x ? p.x : high.x, p.y > high.y ? p.y : high.y}};
  }
  constexpr Rect Widened(float by) const { return {low - Vec2{by, by}, high + Vec2{by, by}}; }
};

// A position with rotation and scale: maps points from an object's local space to its parent's space or the world.
struct Transform {
  Vec2 right{1, 0}, up{0, 1}, at;

  constexpr Vec2 Point(Vec2 p) const { return right * p.x + up * p.y + at; }
  constexpr Vec2 Direction(Vec2 d) const { return right * d.x + up * d.y; }
  constexpr Transform operator*(const Transform& inner) const {
    return {Direction(inner.right), Direction(inner.up), Point(inner.at)};
  }
  // The inverse of Direction; a transform with zero scale maps everything to zero.
  constexpr Vec2 DirectionBack(Vec2 d) const {
    float area = Cross(right, up);
    return area ? Vec2{Cross(d, up) / area, Cross(right, d) / area} : Vec2{};
  }
  constexpr Vec2 PointBack(Vec2 p) const { return DirectionBack(p - at); }
  // The axis-aligned bounding box of a rectangle given in local space.
  Rect Around(Rect area) const {
    Vec2 middle = Point(area.Middle()), half = area.Size() / 2;
    Vec2 reach{std::abs(right.x * half.x) + std::abs(up.x * half.y),
               std::abs(right.y * half.x) + std::abs(up.y * half.y)};
    return {middle - reach, middle + reach};
  }
};
