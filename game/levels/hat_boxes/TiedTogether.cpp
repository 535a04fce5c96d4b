#include "game/levels/hat_boxes/TiedTogether.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "game/audio/ObjectSFX.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/levels/hat_boxes/LivesOnTop.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(TiedTogether)

void TiedTogether::Update() {
  std::vector<const Ribbon*> apart;
  for (const Ribbon& ribbon : ribbons) {
    const bool isTied = LevelObject::AreAllPlaced(ribbon.boxes);
    for (const LevelObject* box : ribbon.boxes) box->object().Child("Bow")->SetActive(isTied && !sitter->AreOn(box));
    if (!isTied) apart.push_back(&ribbon);
  }

  const auto* level = object().GetInParents<Level>();
  const bool isPlaying = GameCursor::Input() && GameCursor::Input()->isHoldingDragObject;
  if (apart.empty() || isPlaying || (level && level->conditionMet)) {
    m_waits = patience;
    m_times = 0;
    return;
  }
  m_waits -= TheClock.frame;
  if (m_waits > 0) return;
  MissEachOther(*apart[m_times % apart.size()]);
  m_waits = interval + static_cast<float>(m_times++);
}

void TiedTogether::MissEachOther(const Ribbon& ribbon) {
  constexpr float kLean = 9, kSeconds = 1.5f;  // degrees
  float middle = 0;
  for (const LevelObject* box : ribbon.boxes)
    middle += box->object().Position().x / static_cast<float>(ribbon.boxes.size());
  for (const LevelObject* box : ribbon.boxes) {
    const float aside = Clamp(box->object().Position().x - middle, -1, 1);
    if (box->objectSFX && aside != 0) box->objectSFX->Collide();
    TheTweens.TurnBy(box->object(), kLean * aside, kSeconds, {.ease = Ease::Punch});
  }
}
