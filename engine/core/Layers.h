#pragma once
#include <cstdint>
#include <initializer_list>
#include <string_view>

// The collision layers, by number from 0. What meets what is in engine/physics.
inline constexpr std::string_view kLayers[] = {
    "Default",           "Ignore Raycast",   "UI",
    "Background",        "Surface",          "Object",
    "Trigger",           "IsBeingHeld",      "NoCollideObject",
    "NoCollideOnPlaced", "IgnoreCollisions", "LocalCollision1",
    "LocalCollision2",
};

// What an object can be tagged as, for those who look for it by that.
inline constexpr std::string_view kTags[] = {"Grabbable", "Target", "Solution",    "Icon",  "Background",
                                             "Shadow",    "Object", "Input Group", "Mobile"};

constexpr int LayerNamed(std::string_view name) {  // -1 when there is none
  int number = 0;
  for (std::string_view layer : kLayers) {
    if (layer == name) return number;
    ++number;
  }
  return -1;
}

// A choice of layers. Content writes a list of their names.
struct LayerMask {
  std::uint32_t bits = 0;

  static constexpr LayerMask All() { return {~0u}; }
  static constexpr LayerMask Of(std::initializer_list<std::string_view> names) {
    LayerMask mask;
    for (std::string_view name : names)
      if (int layer = LayerNamed(name); layer >= 0) mask.bits |= 1u << layer;
    return mask;
  }
  constexpr bool Has(int layer) const { return bits >> (layer & 31) & 1; }
  constexpr LayerMask operator~() const { return {~bits}; }
  constexpr LayerMask operator|(LayerMask other) const { return {bits | other.bits}; }
  constexpr LayerMask operator&(LayerMask other) const { return {bits & other.bits}; }
  constexpr bool operator==(const LayerMask&) const = default;
};
