#include "game/menus/widgets/DeactivateSelectableOnOverlap.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Selectable.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(DeactivateSelectableOnOverlap)

void DeactivateSelectableOnOverlap::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropComplete>(this, &DeactivateSelectableOnOverlap::CameToRest);
}

bool DeactivateSelectableOnOverlap::AllowsOverlap() const {
  const LevelInterface* level = LevelInterface::Active();
  return std::ranges::any_of(levelsThatAllowOverlap,
                             [&](const auto& entry) { return level && entry->LevelId() == level->LevelId(); });
}

Rect DeactivateSelectableOnOverlap::Area() const {
  const auto corners = object().Need<RectTransform>().WorldCorners();
  return {corners[0], corners[2]};
}

void DeactivateSelectableOnOverlap::Update() {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || !level->interactable() || !GameManager::Instance()->IsPlayingState()) return;
  SetFree(AllowsOverlap() || Physics::Get().CollidersAt(Area().Centre(), LayerMask::Of({"IsBeingHeld"})).empty());
}

void DeactivateSelectableOnOverlap::CameToRest(GameEventData& data) {
  auto* thing = data.LevelObject.As<DragObjectBase>();
  if (!thing || !thing->collider || !thing->constrainBoundsOnscreen || thing->lockAxis != DragAxis::None) return;
  const bool liesLoose = thing->Interactable() && !thing->HasPlace() && thing->IsAtRest() && !thing->IsSnapping();
  if (!liesLoose || !RunningLevel::IsInteractable() || AllowsOverlap()) return;
  const Rect area = Area(), covered = thing->collider->WorldBounds().Flat();
  if (!area.Contains(covered.Centre())) return;
  const float left = covered.max.x - area.min.x, down = covered.max.y - area.min.y;
  thing->SlideTo(thing->object().Position() - (left < down ? Vec3{left, 0, 0} : Vec3{0, down, 0}));
}

void DeactivateSelectableOnOverlap::SetFree(bool isFree) {
  auto* control = object().Get<Selectable>();
  if (!control || control->interactable == isFree) return;
  control->interactable = isFree;
  for (Graphic* part : object().AllInChildren<Graphic>(Inactive::Included))
    part->SetOpacity(isFree ? 1 : inactiveAlpha);
}
