#include "game/levels/eyes_in_the_dark/TriesOn.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/switches/IndexedAnimation.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(TriesOn)

void TriesOn::Enabled() {
  Beckons::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectDidLeaveTarget>(object(), this, &TriesOn::LeftHead);
}

void TriesOn::LeftHead(DragObject&, GameEventData& data) {
  constexpr int asleep = -1;
  if (data.Target == own) object().Need<IndexedAnimation>().SetIndex(asleep);
}

const Collider* TriesOn::Head() const {
  const auto isUnder = [this](const Collider* head) { return head->Contains(object().Position().xy()); };
  const auto head = std::ranges::find_if(heads, isUnder);
  return head == heads.end() ? nullptr : &**head;
}

bool TriesOn::IsDue() const {
  const Collider* head = Head();
  return head && head != own && object().Need<DragObject>().wasInteractedWith && Beckons::IsDue();
}

void TriesOn::Beckon() {
  const bool isNarrow = Helpers::IndexOf(heads, Head()) > Helpers::IndexOf(heads, own);
  object().Need<Animator>().SetTrigger(isNarrow ? "Widens" : "Narrows");
}
