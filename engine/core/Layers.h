#pragma once
#include <algorithm>
#include <cstdint>
#include <initializer_list>
#include <iterator>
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

// One of kLayers, by name, or none. In code a misspelt one doesn't compile; as a setting it is reported like any other.
class LayerName {
 public:
  constexpr LayerName() = default;  // none
  explicit constexpr LayerName(int number) : m_number(number) {}
  consteval LayerName(const char* name)
      : m_number(static_cast<int>(std::ranges::find(kLayers, name) - std::begin(kLayers))) {
    if (m_number == std::size(kLayers)) throw "there is no such layer in kLayers";
  }
  explicit constexpr operator bool() const { return m_number >= 0; }
  constexpr operator int() const { return m_number; }

 private:
  int m_number = -1;
};

// A choice of layers. Content writes a list of their names.
struct LayerMask {
  std::uint32_t bits = 0;

  static constexpr LayerMask All() { return {~0u}; }
  static constexpr LayerMask Of(std::initializer_list<LayerName> names) {
    LayerMask mask;
    for (LayerName name : names) mask.bits |= 1u << name;
    return mask;
  }
  constexpr bool Has(int layer) const { return bits >> (layer & 31) & 1; }
  constexpr LayerMask operator~() const { return {~bits}; }
  constexpr LayerMask operator|(LayerMask other) const { return {bits | other.bits}; }
  constexpr LayerMask operator&(LayerMask other) const { return {bits & other.bits}; }
  constexpr bool operator==(const LayerMask&) const = default;
};
