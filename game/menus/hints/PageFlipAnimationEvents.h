#pragma once
#include "engine/core/Component.h"

// On the sheet that turns over: the end of its clip tells the menu.
class PageFlipAnimationEvents : public Component {
 public:
  SETTINGS(Component)
  OPERATIONS(Component, OnPageFlipComplete)
  void OnPageFlipComplete();
};
