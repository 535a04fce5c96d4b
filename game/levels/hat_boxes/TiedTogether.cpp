#include "game/levels/hat_boxes/TiedTogether.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "game/audio/ObjectSFX.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(TiedTogether)

void TiedTogether::Update() {
  const bool isTied = LevelObject::AreAllPlaced(boxes);
  for (const LevelObject* box : boxes) box->object().Child("Bow")->SetActive(isTied);

  const auto* level = object().GetInParents<Level>();
  const bool isPlaying = GameCursor::Input() && GameCursor::Input()->isHoldingDragObject;
  if (isTied || isPlaying || (level && level->conditionMet)) m_paused = 0, m_times = 0;
  else m_paused += TheClock.frame;
  if (m_paused > patience * static_cast<float>(m_times + 1)) MissEachOther();
}

void TiedTogether::MissEachOther() {
  constexpr float kLean = 9, kSeconds = 1.5f;  // degrees
  m_paused = 0;
  ++m_times;
  float middle = 0;
  for (const LevelObject* box : boxes) middle += box->object().Position().x / static_cast<float>(boxes.size());
  for (const LevelObject* box : boxes) {
    const float aside = Clamp(box->object().Position().x - middle, -1, 1);
    if (box->objectSFX && aside != 0) box->objectSFX->Collide();
    TheTweens.TurnBy(box->object(), kLean * aside, kSeconds, {.ease = Ease::Punch});
  }
}
