#include "engine/maths/Numbers.h"

#include <cmath>

float Round(float value) {
  float down = std::floor(value), over = value - down;
  bool up = over > 0.5f || (over == 0.5f && std::fmod(down, 2.0f) != 0);
  return up ? down + 1 : down;
}

float Length(Vec3 vector) { return std::sqrt(Vec3::Dot(vector, vector)); }

Vec3 Unit(Vec3 vector) {
  float length = Length(vector);
  return length > 1e-5f ? vector * (1 / length) : Vec3();
}

float MoveTowards(float from, float to, float most) {
  return std::abs(to - from) <= most ? to : from + std::copysign(most, to - from);
}

Vec3 MoveTowards(Vec3 from, Vec3 to, float most) {
  float distance = Length(to - from);
  return distance <= most ? to : from + (to - from) * (most / distance);
}

float Approach(float now, float goal, float seconds, float speed) {
  float next = goal + (now - goal) * std::exp(-speed * seconds);
  return std::abs(next - goal) < 1e-4f ? goal : next;
}

float FullAngle(float degrees) {
  float angle = std::fmod(degrees, 360.0f);
  if (angle < 0) angle += 360;
  return angle < 360 ? angle : 0;  // a tiny negative one rounds up to 360, and one without end is none
}

float SignedAngle(float degrees) {
  float angle = FullAngle(degrees);
  return angle > 180 ? angle - 360 : angle;
}

float ShorterTurn(float from, float to) { return SignedAngle(to - from); }

float AngleOf(Vec2 direction) {
  float degrees = std::atan2(direction.y, direction.x) * (180 / kPi);
  return degrees <= -180 ? 180 : degrees;
}

Heading HeadingOf(float degrees) {
  float quarters = degrees / 90;
  if (quarters == std::floor(quarters)) {
    constexpr Heading exact[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
    return exact[static_cast<int>(FullAngle(degrees) / 90)];
  }
  float radians = degrees * (kPi / 180);
  return {std::cos(radians), std::sin(radians)};
}
