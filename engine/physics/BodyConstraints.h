#pragma once

class ContentValue;

// What a body may not do, as bits. Content writes a list: ["FreezeX", "FreezeRotation"].
enum : int { FreezeX = 1, FreezeY = 2, FreezeRotation = 4, FreezeAll = 7 };

struct BodyConstraints {
  int bits = 0;

  constexpr BodyConstraints(int bits = 0) : bits(bits) {}
  constexpr operator int() const { return bits; }
};
void Read(const ContentValue& from, BodyConstraints& constraints);
