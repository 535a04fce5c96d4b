#pragma once
#include "game/objects/LevelObject.h"

class RadialCatIntro;

// Where the cat of an intro feels the hand. One that stays on it strokes anew whenever it turns back.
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

  void Rub(Vec2 hand);

  bool m_isHovered = false, m_isPressed = false;
  Vec2 m_from, m_farthest;  // of the stroke
};
