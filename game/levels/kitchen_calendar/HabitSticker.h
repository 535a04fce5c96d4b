#pragma once
#include "game/behaviours/motion/Beckons.h"

class Collider;
class StickerObject;

// A day takes each habit once: over another of its kind, a sticker slides back to where it was taken. On any other
// wrong day it sits loosely and askew, and flutters there once all have left their books. Off the days it goes home to
// its own.
class HabitSticker : public Beckons {
 public:
  SETTINGS(Beckons)

  static void GoHome(StickerObject& sticker);  // to its place in its book

 protected:
  void Enabled() override;
  bool IsDue() const override;

 private:
  void Stuck(StickerObject& sticker);
  bool IsThereAlready(const StickerObject& sticker, const Collider& day) const;
  void HoldLoosely(bool isLoose);
  void SitAskew();
};
