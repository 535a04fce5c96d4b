#pragma once
#include <memory>

#include "engine/core/Component.h"
#include "engine/maths/Geometry.h"

class DrawOrder;
class Material;
class Painter;

// What an object hands down to its components and to everything below it.
struct Surroundings {
  static constexpr Rect kEverywhere{{-1e9f, -1e9f}, {1e9f, 1e9f}};

  Affine place;  // of the object, in the world
  float z = 0;
  int line = 0;  // in the tree, two for each object: its shadow takes the one before its own
  float opacity = 1;
  bool touchable = true;               // by the pointer
  Rect clip = kEverywhere;             // in the world
  int group = 0;                       // in the DrawOrder
  const Material* material = nullptr;  // for all that have none of their own
  Affine swelling;                     // of what is seen; the objects themselves stay as they are

  void Shift(const Affine& by) {  // what is seen, in the world
    swelling = by * swelling;
    place = by * place;
  }
  void Swell(float factor, Vec2 about) { Shift({{factor, 0}, {0, factor}, about - about * factor}); }
};

// A component that takes part in drawing. All those of an object are asked twice each frame while they run: first what
// they change for the object and all below it, then what they show.
class DrawPart : public Component {
 public:
  virtual void Surround(DrawOrder&, Surroundings&) const {}
  virtual void Show(DrawOrder&, const Surroundings&) const {}

 protected:
  DrawPart() = default;
};

// One thing that can be seen, in the world or in a menu.
class Drawable : public DrawPart {
 public:
  INNER_ENUM(MaskInteraction, None, VisibleInside, VisibleOutside)

  MaskInteraction maskInteraction = MaskInteraction::None;
  std::shared_ptr<Material> material;  // shared with all who name it; none: drawn plainly
  SETTINGS(DrawPart, maskInteraction, material)

  Material& OwnMaterial();  // a copy that nobody else uses, made when first asked for

  virtual void Draw(Painter& painter, const Surroundings& around) const = 0;
  virtual bool Touches(Vec2 /*world*/, const Surroundings&) const { return false; }  // the pointer, there

 private:
  std::shared_ptr<Material> m_ownMaterial;
};
