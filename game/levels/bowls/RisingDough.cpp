#include "game/levels/bowls/RisingDough.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/audio/SoundFX.h"
#include "game/flow/Level.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/piles/DraggablesStacked.h"

REGISTER_COMPONENT(RisingDough)

void RisingDough::Started() {
  m_size = dome->LocalScale().xy();
  m_height = WantedHeight();
}

// Up to the lowest thing above, or to the lowest bowl that the hand has let go. Nothing that it is carried past presses
// on it.
float RisingDough::RoomBelow(bool onlyBowlsAtRest) const {
  constexpr float lowest = -0.5f;  // what is further down stands beside it
  const auto& own = object().NeedInParents<DragObject>();
  const auto& puzzle = object().NeedInParents<DraggablesStacked>();
  const auto& bowls = *puzzle.dragObjects;
  const DraggablesStacked::Pile pile = puzzle.StackOf(own);
  const auto ridesOnIt = [&](const DragObjectBase& thing) {
    return thing.object().Parent()->GetInParents<DragObjectBase>() == &own || (pile && pile->Contains(&thing));
  };
  const Vec2 rim = dome->Position().xy();
  const float reach = own.collider->WorldBounds().extents.x * 0.8f;
  float room = 1e6f;
  for (LevelObject* other : object().NeedInParents<Level>().allLevelObjects) {
    const auto* thing = dynamic_cast<const DragObjectBase*>(other);
    if (!thing || thing == &own || !thing->collider) continue;
    if (onlyBowlsAtRest && (thing->isBeingHeld || !Helpers::Contains(bowls, thing))) continue;
    if (own.isBeingHeld && !ridesOnIt(*thing)) continue;
    const Bounds box = thing->collider->WorldBounds();
    const float gap = box.Min().y - rim.y;
    if (std::abs(box.centre.x - rim.x) < box.extents.x + reach && gap > lowest)
      room = std::min(room, std::max(0.0f, gap));
  }
  return room;
}

float RisingDough::WantedHeight() const {
  constexpr float single = 0.95f, perBowl = 0.35f;
  const auto& bowl = object().NeedInParents<DragObject>();
  const DraggablesStacked::Pile pile = object().NeedInParents<DraggablesStacked>().StackOf(bowl);
  const int below = pile ? pile->IndexOf(&bowl) : 0;
  return single + perBowl * static_cast<float>(below);
}

void RisingDough::Update() {
  constexpr float stiffness = 70, damping = 7, near = 0.3f, flat = 0.3f, risen = 0.7f;
  const float step = TheClock.frame;
  const float room = RoomBelow(false);
  m_rises += ((WantedHeight() - m_height) * stiffness - m_rises * damping) * step;
  m_height += m_rises * step;
  if (m_height > room) m_height = room, m_rises = 0;
  if (m_height < flat && !m_isFlat) SoundFX::Play({sigh});
  if (m_height < flat || m_height > risen) m_isFlat = m_height < flat;
  const float full = m_height / height;
  dome->SetLocalScale({m_size.x * (1.06f - 0.06f * full), m_size.y * full, 1});
  object().Need<Collider>().SetEnabled(RoomBelow(true) > near);
}
