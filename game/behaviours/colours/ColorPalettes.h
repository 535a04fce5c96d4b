#pragma once
#include "engine/core/Component.h"

// A palette that the scripts of a level choose colours from.
class ColorPalettes : public Component {
 public:
  std::string Name;
  SharedList<Color> Colors;
  SETTINGS(Component, Name, Colors)

  int Length() const { return static_cast<int>(Colors->size()); }
  Color operator[](int i) const { return Colors->at(i); }  // whoever goes round in it wraps i
  std::vector<Color> GetColors() const { return *Colors; }
  void SetColors(SharedList<Color> list) { Colors = std::move(list); }  // the caller's own list
};
