#pragma once
#include <string>
#include <vector>

#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"

namespace Helpers {

using ::SignedAngle;
inline float AngleBetweenPoints(Vec2 from, Vec2 to) { return AngleOf(to - from); }  // of the line's direction, degrees
// Of turns that lie close together, in degrees; 0 of none.
float AverageQuaternion(const std::vector<float>& rotations);

// Not limited to the second range. The first one may not be empty.
constexpr float Map(float x, float inMin, float inMax, float outMin, float outMax) {
  return (x - inMin) * (outMax - outMin) / (inMax - inMin) + outMin;
}
// Without a threshold they may differ by a millionth of the greater one.
bool FuzzyEquals(float a, float b, float threshold = 0);

Color HexToColor(const std::string& hex);  // as content writes it, such as #d8583f; white when it is none

constexpr bool IsEven(int number) { return (number & 1) == 0; }
int SmallestFactor(int number);                                     // from 2 on; the number itself when it has none
std::vector<int> LongestSequence(const std::vector<int>& numbers);  // the first longest run of 4, 5, 6, ...
std::vector<std::string> Split(const std::string& text, int chunkSize);  // in letters; a shorter rest is dropped

// ---- Chance

// Below max. It draws until the result differs from the previous one.
int RandomNumber(Random& random, int min, int max, int previousResult);
float PosOrNeg(Random& random, float value = 1);  // or its negative: one draw
bool YesOrNo(Random& random);                     // one draw

}  // namespace Helpers
