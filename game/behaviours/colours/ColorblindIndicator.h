#pragma once
#include "engine/content/NamedColor.h"
#include "game/behaviours/followers/ObjectTracker.h"

class Collider;
class Image;
class LevelObject;

// Tells a thing's colours while the colour-blind setting is on. Beside the thing stands a small wheel of eight wedges,
// with those of its two colours marked; or a dial, which is empty for white and full for black.
class ColorblindIndicator : public ObjectTracker {
 public:
  INNER_ENUM(IndicatorType, ColorWheel, ValueWheel)
  INNER_ENUM(Orientation, Right, Upright, Left, Inverted)  // where its upper side is

  Ref<SceneObject> indicator;   // all of it
  Ref<SceneObject> ColorWheel;  // of that, the wheel
  Ref<Image> ValueDial;         // and the dial; needed where a colour may be white or black
  Orientation indicatorOrientation = Orientation::Upright;
  IndicatorType ColorblindIndicatorType = IndicatorType::ColorWheel;
  Color BodyColor{0, 0, 0, 0}, AccentColor{0, 0, 0, 0};  // wholly clear is none
  std::vector<Ref<Image>> ColorWedges;                   // red, orange, yellow, green, blue, pink, white, black
  float colorWheelAngleOffset = 120;                     // degrees
  bool renderAccentColorWedgeOpaque = false;
  float ValuePercentage = 0;
  bool onlyShowWhenSelectable = false;
  bool onlyShowWhenVisible = false;
  bool onlyShowInsideAreas = false;  // and of several, only in the one to which the thing belongs
  std::vector<Ref<Collider>> showableAreas;
  SETTINGS(ObjectTracker, indicator, ColorWheel, ValueDial, indicatorOrientation, ColorblindIndicatorType, BodyColor,
           AccentColor, ColorWedges, colorWheelAngleOffset, renderAccentColorWedgeOpaque, ValuePercentage,
           onlyShowWhenSelectable, onlyShowWhenVisible, onlyShowInsideAreas, showableAreas)
  OPERATIONS(ObjectTracker, SetIndicatorType, SetBodyColor, ChangeColors, ChangeFill, ChangeOrientation,
             ToggleVisibility)

  bool Active() const;            // the player wants indicators, and nobody has hidden this one
  bool TryShowIndicator() const;  // whether it is to be seen now
  Collider* InsideArea() const;   // the area that it or its thing is in; null when there is none

  void SetColorWedge(int forceBodyColor, int forceAccentColor);  // -1 keeps the colour, others take that of a wedge
  void ChangeColors() { SetColorWedge(-1, -1); }                 // shows them anew
  void SetBodyColor(NamedColor color);
  void SetIndicatorType(IndicatorType type);
  void ChangeFill(int fillAmount);  // of the dial, to 0 or 1; below 0 to ValuePercentage
  void ChangeOrientation();
  void ToggleVisibility() { m_hideIndicator = !m_hideIndicator; }

 protected:
  void Started() override;  // (replaces)
  void Update() override;   // (replaces)

 private:
  void Mark(int wedge, Color with);
  int MapColorToWedge(Color color);  // -1 for a clear one; white and black turn the wheel into the dial

  bool m_hideIndicator = false;
  Ref<LevelObject> m_levelObj;  // what is tracked, or what it is part of
};
