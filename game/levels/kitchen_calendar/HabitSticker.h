#pragma once
#include "engine/core/Component.h"

class Collider;
class StickerObject;

// A day takes each habit once: over another of its kind, a sticker slides back to where it was taken, and is told its
// rhythm. On any other wrong day it sits loosely and askew, within its lines. Off the days it goes home to its own
// book.
class HabitSticker : public Component {
 public:
  Ref<SceneObject> pin;  // there while the sticker is on its day; may be empty
  SETTINGS(Component, pin)

  static const Collider* DayOf(const StickerObject& sticker);  // on which it sticks, or null
  static void GoHome(StickerObject& sticker);                  // to its place in its book

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void Stuck(StickerObject& sticker);
  bool IsThereAlready(const StickerObject& sticker, const Collider& day) const;
  void HoldLoosely(bool isLoose);
  void SitAskew();
};
