#include "game/levels/muddy_boots/ElusiveTail.h"

#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(ElusiveTail)

void ElusiveTail::Update() {
  constexpr float seconds = 0.18f;
  tip->Get<Collider>()->SetEnabled(patience == 0);  // however fast the brush is
  const bool isNear = brush->isBeingHeld && Length((brush->objectPos - tip->Position()).xy()) < reach;
  if (!isNear || patience == 0 || TheTweens.IsRunning(m_swing)) return;
  if (LevelObject::AreAllPlaced(others)) --patience;
  m_isAway = !m_isAway;
  m_swing = TheTweens.TurnLocalTo(object(), m_isAway ? degrees : 0, seconds, {.ease = Ease::OutBack});
  SoundFX::Play(GetAsset<AudioClip>("puff"));
}
