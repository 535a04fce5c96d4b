#pragma once
#include "game/objects/LevelObject.h"

class AudioClip;

// With only one thing left to put away, the cat's paw comes and sweeps off all the others, cloth and all. What lay
// under the cloth comes to light. Its object is the paw, with a body that is held fast until then, and goes its way by
// its own weight. Beside it lie the things, tagged "Object", and what goes with them, tagged "Background".
class CatPaw : public LevelObject {
 public:
  float pawSwipeDelay = 0;  // seconds until it comes
  Asset<AudioClip> catpawSound;
  Ref<SceneObject> credits;  // switched on as it comes; masks on the paw may bare it bit by bit
  SETTINGS(LevelObject, pawSwipeDelay, catpawSound, credits)

 protected:
  void Update() override;

 private:
  void TurnOnCollisions();
  void EnterCatPaw();
  void ReleaseCreditsMasks();
  void StopCatPaw();

  bool m_isActive = false;
  float m_previousX = 0;
};
