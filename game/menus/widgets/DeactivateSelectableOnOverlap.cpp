#include "game/menus/widgets/DeactivateSelectableOnOverlap.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Selectable.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"

REGISTER_COMPONENT(DeactivateSelectableOnOverlap)

void DeactivateSelectableOnOverlap::Update() {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || !level->interactable() || !GameManager::Instance()->IsPlayingState()) return;
  const Rect area = object().Need<RectTransform>().Area();
  const Vec2 middle = object().ToWorld(Vec3(area.Centre())).xy();
  const bool allowOverlap = std::ranges::any_of(
      levelsThatAllowOverlap, [&](const auto& entry) { return entry->LevelId() == level->LevelId(); });
  SetFree(allowOverlap || Physics::Get().CollidersAt(middle, LayerMask::Of({"IsBeingHeld"})).empty());
}

void DeactivateSelectableOnOverlap::SetFree(bool isFree) {
  auto* control = object().Get<Selectable>();
  if (!control || control->interactable == isFree) return;
  control->interactable = isFree;
  for (Graphic* part : object().AllInChildren<Graphic>(Inactive::Included))
    part->SetOpacity(isFree ? 1 : inactiveAlpha);
}
