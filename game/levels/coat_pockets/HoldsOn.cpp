#include "game/levels/coat_pockets/HoldsOn.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/LineRenderer.h"
#include "game/answers/Beckons.h"
#include "game/events/GameEventManager.h"
#include "game/flow/Level.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(HoldsOn)

void HoldsOn::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &HoldsOn::Dropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(wish, this, &HoldsOn::WishPlaced);
}

void HoldsOn::Started() {
  const auto things = object().NeedInParents<Level>().object().AllInChildren<DragObject>();
  const auto slippedThrough = [this](const DragObject* thing) {
    return thing != wish && home->Contains(thing->object().Position().xy());
  };
  const auto found = std::ranges::find_if(things, slippedThrough);
  if (found == things.end()) return;
  m_holds = *found;
  m_keepsItAt = m_holds->object().Position();
  m_holds->dragBoundConfinement = DragObjectBase::BoundsConfinementType::Point;
  m_holds->SetDragBounds(reach);
}

void HoldsOn::Dropped(GameEventData& data) {
  auto* thing = data.LevelObject.As<DragObject>();
  if (!thing || thing == wish) return;
  const Vec2 at = thing->object().Position().xy();
  if (thing != m_holds) {
    if (home->Contains(at)) thing->SlideOutOf(*home);
    return;
  }
  constexpr float unmoved = 0.02f;
  if (Length(at - m_keepsItAt.xy()) < unmoved) return;
  thing->SetSortOrderAndZDepth(0);  // behind the lining
  thing->SlideTo(m_keepsItAt);
  animator->SetTrigger("Pulls");
  thought->Ask();
}

void HoldsOn::WishPlaced(DragObject& placed) {
  if (m_holds) {
    m_holds->SetDragBounds(nullptr);
    m_holds->SlideTo(placed.initialObjectPos);
  }
  m_holds = &placed;
  animator->SetTrigger("Is Pleased");
}

void HoldsOn::LateUpdate() {
  if (!m_holds) return;
  constexpr Vec2 besideIt{-0.62f, 0};
  const Vec2 at = m_holds->object().Position().xy() + besideIt;
  paw->SetPosition(Vec3(at));
  arm->points = {object().Position(), Vec3(at)};
}
