#include "game/levels/hat_boxes/TiedTogether.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "game/answers/Think.h"
#include "game/audio/ObjectSFX.h"
#include "game/flow/Level.h"
#include "game/input/GameCursor.h"
#include "game/levels/hat_boxes/LivedIn.h"
#include "game/mechanics/grids/GridObject.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(TiedTogether)

bool TiedTogether::IsWhole(const Grid::Objects& boxes) const {
  return std::ranges::any_of(ribbons, [&](const Ribbon& ribbon) {
    const auto isOfIt = [&](const GridObject* box) {
      return std::ranges::any_of(ribbon.boxes, [box](const LevelObject* other) { return other == box; });
    };
    return boxes.size() == ribbon.boxes.size() && std::ranges::all_of(boxes, isOfIt);
  });
}

void TiedTogether::Update() {
  auto isThrown = [](const LevelObject* box) {
    const auto* thing = dynamic_cast<const DragObjectBase*>(box);
    return thing && thing->IsSliding();
  };
  const bool isBrief = (neighbour && neighbour->CanThrow()) || std::ranges::any_of(ribbons, [&](const Ribbon& ribbon) {
                         return std::ranges::any_of(ribbon.boxes, isThrown);
                       });
  std::vector<const Ribbon*> apart;
  for (const Ribbon& ribbon : ribbons) {
    const bool isTied = LevelObject::AreAllPlaced(ribbon.boxes);
    for (const LevelObject* box : ribbon.boxes) box->object().Child("Bow")->SetActive(isTied && !isBrief);
    if (!isTied) apart.push_back(&ribbon);
  }

  const auto* level = object().GetInParents<Level>();
  const bool isPlaying = GameCursor::Input() && GameCursor::Input()->isHoldingDragObject;
  if (apart.empty() || isPlaying || (neighbour && neighbour->IsCovered()) || (level && level->conditionMet)) {
    for (const Ribbon& ribbon : ribbons)
      if (m_times > 0 && ribbon.thought) StopThinking(*ribbon.thought);
    m_waits = patience;
    m_times = 0;
    return;
  }
  m_waits -= TheClock.frame;
  if (m_waits > 0) return;
  MissEachOther(*apart[m_times % apart.size()]);
  m_waits = interval + static_cast<float>(m_times++);
}

void TiedTogether::MissEachOther(const Ribbon& ribbon) const {
  constexpr float kLean = 9, kSeconds = 1.5f;  // degrees
  float middle = 0;
  for (const LevelObject* box : ribbon.boxes)
    middle += box->object().Position().x / static_cast<float>(ribbon.boxes.size());
  for (const LevelObject* box : ribbon.boxes) {
    const float aside = Clamp(box->object().Position().x - middle, -1, 1);
    if (box->objectSFX && aside != 0) box->objectSFX->Collide();
    TheTweens.TurnBy(box->object(), kLean * aside, kSeconds, {.ease = Ease::Punch});
  }
  auto wasMoved = [](const LevelObject* box) {
    const auto* thing = dynamic_cast<const DragObjectBase*>(box);
    return thing && thing->wasInteractedWith;
  };
  const bool hasBegun =
      std::ranges::any_of(ribbons, [&](const Ribbon& each) { return std::ranges::any_of(each.boxes, wasMoved); });
  if (hasBegun && ribbon.thought) ribbon.thought->SetTrigger("Beckon");
}
