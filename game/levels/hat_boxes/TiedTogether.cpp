#include "game/levels/hat_boxes/TiedTogether.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "game/answers/HandsRest.h"
#include "game/audio/ObjectSFX.h"
#include "game/levels/hat_boxes/LivesOnTop.h"
#include "game/mechanics/grids/GridObject.h"
#include "game/mechanics/grids/ObjectSetsGrid.h"

REGISTER_COMPONENT(TiedTogether)

void TiedTogether::Update() {
  m_apart.clear();
  for (const Ribbon& ribbon : ribbons) {
    const bool isTied = LevelObject::AreAllPlaced(ribbon.boxes);
    for (const LevelObject* box : ribbon.boxes) box->object().Child("Bow")->SetActive(isTied && !sitter->AreOn(box));
    if (!isTied) m_apart.push_back(&ribbon);
  }
}

bool TiedTogether::IsDue() const {
  const bool areAllContent = m_apart.empty() && sitter->own->Placed();
  return !areAllContent && !Hand().IsBroken() && Beckons::IsDue();
}

// All the others lie together, and some of them on it.
bool TiedTogether::IsOnlyOwnInTheWay() const {
  const auto liesTogether = [this](const Ribbon* ribbon) { return heaps->ObjectMatchesHeap(*ribbon->boxes.front()); };
  const bool bearsOthers = !sitter->own->TakesInput();
  return m_apart.empty() || (bearsOthers && std::ranges::all_of(m_apart, liesTogether));
}

static void LeanOver(const LevelObject& box, float aside) {
  constexpr float kLean = 9, kSeconds = 1.5f;  // degrees
  if (box.objectSFX && aside != 0) box.objectSFX->Collide();
  TheTweens.TurnBy(box.object(), kLean * aside, kSeconds, {.ease = Ease::Punch});
}

void TiedTogether::Beckon() {
  if (IsOnlyOwnInTheWay()) return LeanOver(*sitter->own, 1);
  const Ribbon& ribbon = *m_apart[m_times++ % m_apart.size()];
  float middle = 0;
  for (const LevelObject* box : ribbon.boxes)
    middle += box->object().Position().x / static_cast<float>(ribbon.boxes.size());
  for (const LevelObject* box : ribbon.boxes) LeanOver(*box, Clamp(box->object().Position().x - middle, -1, 1));
}
