#pragma once
#include <cstdint>

// == on vectors and colours is nearness: a squared distance below 1e-10. Use Same() where every bit counts.

struct Vec2 {
  float x = 0, y = 0;

  constexpr Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
  constexpr Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2 operator*(float by) const { return {x * by, y * by}; }
  constexpr Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
  constexpr Vec2 operator/(Vec2 b) const { return {x / b.x, y / b.y}; }
  constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  constexpr Vec2& operator*=(float by) { return *this = *this * by; }
  constexpr bool operator==(Vec2 b) const { return Dot(*this - b, *this - b) < 1e-10f; }
  static constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
  static constexpr float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;

  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 flat, float z = 0) : x(flat.x), y(flat.y), z(z) {}
  constexpr Vec2 xy() const { return {x, y}; }

  constexpr Vec3 operator+(Vec3 b) const { return {x + b.x, y + b.y, z + b.z}; }
  constexpr Vec3 operator-(Vec3 b) const { return {x - b.x, y - b.y, z - b.z}; }
  constexpr Vec3 operator-() const { return {-x, -y, -z}; }
  constexpr Vec3 operator*(float by) const { return {x * by, y * by, z * by}; }
  constexpr Vec3 operator*(Vec3 b) const { return {x * b.x, y * b.y, z * b.z}; }
  constexpr Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  constexpr Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  constexpr Vec3& operator*=(float by) { return *this = *this * by; }
  constexpr bool operator==(Vec3 b) const { return Dot(*this - b, *this - b) < 1e-10f; }
  static constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
};

struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  static constexpr Color Hex(std::uint32_t rgb, float a = 1) {
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, a};
  }
  constexpr Color Faded(float by) const { return {r, g, b, a * by}; }
  constexpr bool operator==(Color o) const {
    float dr = r - o.r, dg = g - o.g, db = b - o.b, da = a - o.a;
    return dr * dr + dg * dg + db * db + da * da < 1e-10f;
  }
};

struct Vec2Int {
  int x = 0, y = 0;
  constexpr bool operator==(const Vec2Int&) const = default;
};

constexpr bool Same(Vec2 a, Vec2 b) { return a.x == b.x && a.y == b.y; }
constexpr bool Same(Vec3 a, Vec3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }
constexpr bool Same(Color a, Color b) { return a.r == b.r && a.g == b.g && a.b == b.b && a.a == b.a; }
