#pragma once
#include "engine/render/DrawPart.h"

class AudioClip;
class DragObject;

// Takes whatever hangs before its mouth for a snack. It snaps at that again and again, and both are seen to swing.
class Nibbles : public DrawPart {
 public:
  std::vector<Ref<DragObject>> snacks;   // what it has a taste for
  Vec2 mouth;                            // where that hangs then, from its own place
  float degrees = 0;                     // that it leans, about the point by which it hangs
  std::vector<Asset<AudioClip>> sounds;  // one of them when it begins
  SETTINGS(DrawPart, snacks, mouth, degrees, sounds)

  bool HasSnack() const { return FindSnack(); }

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  DragObject* FindSnack() const;

  bool m_hasSnack = false;
  float m_bittenFor = 0;  // seconds that it is still afraid
  float m_since = 0;      // seconds that it swings
  float m_lean = 0;       // 0 to 1, on the way
};
