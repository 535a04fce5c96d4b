#include "game/objects/ObscureCollider.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ObscureCollider)

void ObscureCollider::Created() {
  m_levelObj = object().Get<LevelObject>();
  UpdateObscured();
}

void ObscureCollider::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropComplete, GameEvent_ObjectStateChange>(
      this, &ObscureCollider::RefreshCache);
  GameEventManager::ListenWhileEnabled<GameEvent_OnClick>(this, &ObscureCollider::OnClick);
}

// With fingers nothing hovers, so that it is enough to look when something has happened.
void ObscureCollider::PhysicsStep() {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || !cursor->isTouchDevice) UpdateObscured();
}

void ObscureCollider::RefreshCache(GameEventData& data) {
  if (data.LevelObject) UpdateObscured();
}

void ObscureCollider::AddObscurer(Collider* newObscurer) {
  if (!newObscurer || Helpers::Contains(obscuringObjects, newObscurer)) return;
  obscuringObjects.push_back(newObscurer);
  UpdateObscured();
}

void ObscureCollider::RemoveObscurer(Collider* oldObscurer) {
  std::erase(obscuringObjects, oldObscurer);
  std::erase(obscuredBy, oldObscurer);
}

// How high something is drawn: the layer, then the order in it.
static std::optional<std::pair<SortingLayer, int>> HeightOf(const SortingGroup* group, const SpriteRenderer* picture) {
  if (group) return std::pair(group->sortingLayer, group->sortingOrder);
  if (picture) return std::pair(picture->sortingLayer, picture->sortingOrder);
  return {};
}

bool ObscureCollider::Covers(const Collider& obscurer) const {
  if (obscurer.object().IsIn(object()) || !obscurer.Contains(object().Position().xy())) return false;
  const LevelObject* owner = obscurer.object().Get<LevelObject>();
  if (turnOffPlacedObscurers && owner && owner->Placed()) return false;
  const SortingGroup* ownGroup = sortingGroupType == ObscurerSortingGroupType::PrioritySortingGroup
                                     ? Helpers::GetPrioritySortingGroup(object())
                                     : Helpers::GetTopmostSortingGroup(object());
  return HeightOf(Helpers::GetPrioritySortingGroup(obscurer.object()), obscurer.object().Get<SpriteRenderer>()) >
         HeightOf(ownGroup, m_levelObj->renderer);
}

void ObscureCollider::UpdateObscured() {
  if (!m_levelObj) return;
  obscuredBy.clear();
  for (Collider* obscurer : obscuringObjects)
    if (obscurer && Covers(*obscurer)) obscuredBy.push_back(obscurer);
  m_levelObj->SetObscured(CursorOverlapsWithObscurer());
  m_levelObj->SetPreventSelection(IsObscured());
}

bool ObscureCollider::PositionIsObscured(Vec2 position) const {
  return std::any_of(obscuredBy.begin(), obscuredBy.end(),
                     [&](Collider* obscurer) { return obscurer && obscurer->Contains(position); });
}

bool ObscureCollider::CursorOverlapsWithObscurer() const {
  const GameCursor* cursor = GameCursor::Input();
  return cursor && PositionIsObscured(cursor->cursorWorldPos);
}
