#pragma once
#include "engine/maths/Vector.h"

// The number rules that every part of the game shares. Angles are in degrees.

constexpr float kPi = 3.1415927f;

// Bears a minimum above the maximum: the minimum is looked at first.
constexpr float Clamp(float value, float low, float high) { return value < low ? low : value > high ? high : value; }
constexpr float Clamp01(float value) { return Clamp(value, 0, 1); }
constexpr float Lerp(float from, float to, float part) { return from + (to - from) * part; }  // part may leave 0 to 1
constexpr Vec2 Lerp(Vec2 from, Vec2 to, float part) { return from + (to - from) * part; }
constexpr Vec3 Lerp(Vec3 from, Vec3 to, float part) { return from + (to - from) * part; }
constexpr Color Lerp(Color from, Color to, float part) {
  return {Lerp(from.r, to.r, part), Lerp(from.g, to.g, part), Lerp(from.b, to.b, part), Lerp(from.a, to.a, part)};
}

float Round(float value);  // halves go to the even neighbour
float Length(Vec3 vector);
Vec3 Unit(Vec3 vector);  // zero when the vector is no longer than 1e-5
inline float Length(Vec2 vector) { return Length(Vec3(vector)); }
inline Vec2 Unit(Vec2 vector) { return Unit(Vec3(vector)).xy(); }
float MoveTowards(float from, float to, float most);
Vec3 MoveTowards(Vec3 from, Vec3 to, float most);
inline Vec2 MoveTowards(Vec2 from, Vec2 to, float most) { return MoveTowards(Vec3(from), Vec3(to), most).xy(); }
// Nears the goal by the same share of the rest in equal times, at any frame rate.
float Approach(float now, float goal, float seconds, float speed = 25);
inline Vec2 Approach(Vec2 now, Vec2 goal, float seconds, float speed = 25) {
  return {Approach(now.x, goal.x, seconds, speed), Approach(now.y, goal.y, seconds, speed)};
}

float SignedAngle(float degrees);         // in (-180, 180]
float FullAngle(float degrees);           // in [0, 360)
float ShorterTurn(float from, float to);  // what to add to `from`, the shorter way round
float AngleOf(Vec2 direction);            // against the clock from the x axis, in (-180, 180]; 0 for no direction

struct Heading {  // of an angle; exact at quarter turns
  float cos = 1, sin = 0;
  constexpr Vec2 Turned(Vec2 v) const { return {cos * v.x - sin * v.y, sin * v.x + cos * v.y}; }
};
Heading HeadingOf(float degrees);
