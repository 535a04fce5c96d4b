#pragma once
#include "engine/core/SceneObject.h"

// A part of a menu that is larger on phones and in small windows, so that a finger hits what is in it. Its edges stay
// on the screen.
class LargerOnLowScreens : public Component {
 public:
  float buttonHeight = 96;     // of the lowest thing to press in it; canvas pixels
  float leastHeight = 0;       // to which it shrinks for that, such as a list that scrolls; 0: it keeps its own
  float mostHeight = 0;        // to which it may grow for that; 0: until it reaches an edge
  float margin = 20;           // to the edges of the screen
  bool liesDownThere = false;  // its StackLayout becomes a row

  SETTINGS(Component, buttonHeight, leastHeight, mostHeight, margin, liesDownThere)

  static float WantedFor(float buttonHeight);  // how many times as large a finger needs it; at least 1

 protected:
  void Created() override { m_ownScale = object().LocalScale(); }
  void Update() override;

 private:
  Vec3 m_ownScale;
  float m_ownHeight = 0;
};
