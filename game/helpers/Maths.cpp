/*
 * Small helpers for angles, numbers, colours and text, and a few random draws. None keeps state of
 * its own; the random ones advance the generator that the caller passes in.
 */
#include "game/helpers/Maths.h"

#include <cmath>
#include <cstdint>
#include <limits>

#include "engine/content/ContentValue.h"
#include "engine/core/Log.h"

namespace Helpers {

// Half the angle makes a turn and the same turn by 360 degrees more opposite directions: each is taken on the side of
// the first one.
float AverageQuaternion(const std::vector<float>& rotations) {
  if (rotations.empty()) return 0;
  Heading first = HeadingOf(rotations[0] / 2), sum{0, 0};
  for (float rotation : rotations) {
    Heading half = HeadingOf(rotation / 2);
    // 350 and 10 degrees halve to 175 and 5. The 5 is turned over to 185, the sum points to 180,
    // and twice that is a full turn: the average is 0, not 180.
    float side = half.cos * first.cos + half.sin * first.sin < 0 ? -1.0f : 1.0f;
    sum.cos += side * half.cos;
    sum.sin += side * half.sin;
  }
  return SignedAngle(2 * AngleOf({sum.cos, sum.sin}));
}

Color HexToColor(const std::string& hex) { return ColorNamed(hex).value_or(Color()); }

bool FuzzyEquals(float a, float b, float threshold) {
  if (threshold > 0) return std::abs(a - b) <= threshold;
  float most = std::max(std::abs(a), std::abs(b));
  // The comparison is strict, so the tiny lower limit is what makes 0 equal to 0. Near 1000000 the
  // tolerance is about 1.
  return std::abs(b - a) < std::max(0.000001f * most, 8 * std::numeric_limits<float>::denorm_min());
}

int SmallestFactor(int number) {
  // A number without a factor up to its root has none but itself, so 15 gives 3 and 13 gives 13.
  // The square is taken in 64 bits because it can pass the largest int. Numbers below 4 skip the
  // loop and come back as they are.
  for (std::int64_t factor = 2; factor * factor <= number; ++factor)
    if (number % factor == 0) return static_cast<int>(factor);
  return number;
}

std::vector<int> LongestSequence(const std::vector<int>& numbers) {
  std::vector<int> longest, run;
  for (int number : numbers) {
    if (!run.empty() && number != run.back() + 1) run.clear();
    run.push_back(number);
    // Only a longer run replaces the earlier one, so of 4, 5, 9, 10 the result is 4, 5.
    if (run.size() > longest.size()) longest = run;
  }
  return longest;
}

std::vector<std::string> Split(const std::string& text, int chunkSize) {
  std::vector<std::string> chunks;
  int letters = 0;
  // The end moves on by a whole UTF-8 letter, so no chunk cuts through one: "abcde" in twos gives
  // "ab" and "cd". A chunk size of 0 or less gives no chunks.
  for (std::size_t start = 0, end = 0; chunkSize > 0 && end < text.size();) {
    do ++end;
    while (end < text.size() && (text[end] & 0xC0) == 0x80);  // the further bytes of a letter
    if (++letters < chunkSize) continue;
    chunks.push_back(text.substr(start, end - start));
    start = end, letters = 0;
  }
  return chunks;
}

// ---- Chance

int RandomNumber(Random& random, int min, int max, int previousResult) {
  // With a single value in the range that equals the previous result, the loop below would never
  // end. The difference is taken in 64 bits, as it can overflow an int.
  if (static_cast<std::int64_t>(max) - min < 2) {
    LogError("Helpers.RandomNumber invalid range " + std::to_string(min) + " to " +
             std::to_string(static_cast<std::int64_t>(max) - 1) + " would cause deadlock");
    return min;
  }
  int result;
  do result = random.Int(min, max);
  while (result == previousResult);
  return result;
}

float PosOrNeg(Random& random, float value) { return random.Int(0, 2) == 0 ? -value : value; }
bool YesOrNo(Random& random) { return random.Int(0, 2) == 1; }

}  // namespace Helpers
