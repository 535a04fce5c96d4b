#include "game/levels/hat_boxes/TiedTogether.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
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
  constexpr float kLean = 4, kSeconds = 0.7f;  // degrees
  m_paused = 0;
  ++m_times;
  for (const LevelObject* box : boxes) TheTweens.TurnBy(box->object(), kLean, kSeconds, {.ease = Ease::Punch});
}
