#pragma once
#include <string>

#include "engine/maths/Vector.h"

// As an operation takes it that content can call with an ink such as "tomato-l", or with "#d8583f".
struct NamedColor : Color {
  NamedColor(Color color) : Color(color) {}
  explicit NamedColor(const std::string& name);  // throws when there is none
};
