#pragma once
#include "game/mechanics/falling/BreakableObject.h"

// A nut with another one in it, which leaps out onto the middle of the worktop.
class Nut : public BreakableObject {
 public:
  Asset<Sprite> alarmed;   // how it looks off the ground, if it has a face
  bool leapsOut = false;   // of the nut around it
  Ref<SceneObject> crack;  // inactive at first; the nearer a fall comes to breaking it, the longer this gets
  SETTINGS(BreakableObject, alarmed, leapsOut, crack)

  void LookAlarmed(bool isAlarmed);

 protected:
  void Started() override;
  void OnLatePickup() override;
  void OnSurfaceCollision(Collider& surface) override;

 private:
  float m_hardest = 0;  // of the falls that it has survived
  Vec3 m_crackSize;     // as long as it gets
};
