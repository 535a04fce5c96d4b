#pragma once
#include "engine/core/Component.h"

// A part of a menu that is larger on phones and in small windows, so that a finger hits what is in it. Its edges stay
// on the screen.
class LargerOnLowScreens : public Component {
 public:
  float buttonHeight = 96;     // of the lowest thing to press in it; canvas pixels
  float leastHeight = 0;       // to which it shrinks for that, such as a list that scrolls; 0: it keeps its own
  float margin = 20;           // to the edges of the screen
  bool liesDownThere = false;  // its StackLayout becomes a row

  SETTINGS(Component, buttonHeight, leastHeight, margin, liesDownThere)

 protected:
  void Update() override;

 private:
  float m_ownHeight = 0;
};
