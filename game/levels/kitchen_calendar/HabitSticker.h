#pragma once
#include "game/behaviours/motion/Beckons.h"

class Collider;
class StickerObject;

// A day takes each habit once: over another of its kind, a sticker slides back to where it was taken. Where it doesn't
// belong it sits loosely and askew, and flutters there once all have left their books.
class HabitSticker : public Beckons {
 public:
  SETTINGS(Beckons)

 protected:
  void Enabled() override;
  bool IsDue() const override;

 private:
  void Stuck(StickerObject& sticker);
  bool IsThereAlready(const StickerObject& sticker, const Collider& day) const;
  void HoldLoosely(bool isLoose);
  void SitAskew(const Collider* day);
};
