#pragma once
#include "engine/render/DrawPart.h"

class AudioClip;
class LevelObject;

// The pupils of whoever watches. Once a single thing of the level isn't in its place, they turn to it, and follow it in
// the hand.
class LooksAtMissing : public DrawPart {
 public:
  float reach = 0.07f;                   // how far they turn, in units
  float patience = 1.5f;                 // seconds before that
  std::vector<Asset<AudioClip>> sounds;  // one of them when it begins
  Ref<SceneObject> watched;              // what they follow all the time instead; may be empty
  SETTINGS(DrawPart, reach, patience, sounds, watched)

  void Surround(DrawOrder& list, Surroundings& around) const override;

 protected:
  void LateUpdate() override;

 private:
  static LevelObject* OnlyMissing();  // null as long as there are others
  const SceneObject* Seen();

  float m_since = 0;  // seconds that there has been one
  Vec2 m_look;        // on the way
};
