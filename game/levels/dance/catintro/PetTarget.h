#pragma once
#include "game/objects/LevelObject.h"

class RadialCatIntro;

// Where the cat of an intro feels the hand.
class PetTarget : public LevelObject {
 public:
  Ref<RadialCatIntro> CatIntro;
  SETTINGS(LevelObject, CatIntro)

 protected:
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  void Pressed();
  void Released();

  bool m_isHovered = false, m_isPressed = false;
};
