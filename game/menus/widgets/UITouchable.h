#pragma once
#include "engine/ui/PointerEvents.h"

class AudioClip;

// A thing in a menu that answers when it is touched, as a ClickTrigger does in a level: with one of its sounds, and
// with the state `Pressed` of its animation. Keys and sticks pass it by.
class UITouchable : public Component, public IPointerPress {
 public:
  std::vector<Asset<AudioClip>> sounds;
  SETTINGS(Component, sounds)

  void PointerPressed(Vec2 at) override;
};
