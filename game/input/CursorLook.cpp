// What the cursor hovers, and how it looks.
#include <algorithm>

#include "engine/core/World.h"
#include "engine/physics/Physics.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/UIModal.h"
#include "game/objects/LevelObject.h"

// ---- What lies under it

Collider* GameCursor::GetTopHit(const std::vector<Collider*>& colliderHits) {
  return colliderHits.empty() ? nullptr : GetSortedHits(colliderHits).front();
}

SceneObject* GameCursor::GetHoveredInteractiveObject() const {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || !level->interactable()) return nullptr;
  std::vector<Collider*> hits = Physics::Get().CollidersAt(cursorWorldPos, GetClickLayerMask());
  if (hits.empty() || clickBlockLayer.Has(GetTopHit(hits)->object().Layer())) return nullptr;
  for (Collider* hit : hits) {
    auto* levelObject = hit->object().GetInParents<LevelObject>();
    bool counts =
        levelObject ? levelObject->Interactable() && levelObject->IsEnabled() : hit->object().tag == "Grabbable";
    if (counts) return &hit->object();
  }
  return nullptr;
}

bool GameCursor::CursorIsHoveringLevelObject(const LevelObject& levelObj) const {
  return levelObj.collider && levelObj.collider->Contains(cursorWorldPos);
}

static std::vector<SceneObject*> ElementsUnder(Vec2 point) {
  return EventSystem::Exists() ? EventSystem::Get().ElementsAt(point) : std::vector<SceneObject*>();
}

bool GameCursor::MayUse(const SceneObject& element) const {
  const auto* group = element.GetInParents<CanvasGroup>();
  if (group && !group->interactable) return false;
  const GameManager* game = GameManager::Instance();
  const MenuManager* menus = game ? game->menuManager : nullptr;
  return !menus || !menus->ModalActive() || element.IsIn(menus->modalWindow->object());
}

bool GameCursor::PointerOverUIElement() const {
  std::vector<SceneObject*> elements = ElementsUnder(cursorWorldPos);
  return std::any_of(elements.begin(), elements.end(), [this](SceneObject* element) {
    const auto* control = element->GetInParents<Selectable>();
    return control && control->object().IsActiveItself() && control->interactable && MayUse(*element);
  });
}

std::vector<SceneObject*> GameCursor::PointerOverUIObjectsWithTag(const std::string& tag) const {
  std::vector<SceneObject*> elements = ElementsUnder(cursorWorldPos);
  std::erase_if(elements, [&](SceneObject* element) { return element->tag != tag || !MayUse(*element); });
  return elements;
}

bool GameCursor::IsPointerOverUIObject(const SceneObject& wanted) const {
  std::vector<SceneObject*> elements = ElementsUnder(cursorWorldPos);
  return std::any_of(elements.begin(), elements.end(), [&](SceneObject* element) {
    const auto* group = element->GetInParents<CanvasGroup>();
    return element->IsIn(wanted) && (!group || group->interactable);
  });
}

bool GameCursor::IsHoveringInteractive() const {
  return GameManager::Instance() && GameManager::Instance()->levelManager &&
         (GetHoveredInteractiveObject() || PointerOverUIElement() || !PointerOverUIObjectsWithTag("Grabbable").empty());
}

// ---- Its look

bool GameCursor::IsInteractionState() const {
  return cursorState == CursorState::Grab || cursorState == CursorState::Point;
}

void GameCursor::SetCursorState(CursorState state) {
  if (IsInactiveCursorState(state)) ReleaseAnyHeldObject();
  else if (cursorMode == CursorMode::Cat)
    state = state == CursorState::Grab || state == CursorState::CatGrab ? CursorState::CatGrab : CursorState::CatPaw;
  if (state == cursorState) return;
  cursorState = state;
  if (cursorSprite) cursorSprite->SetEnabled(cursorActive());
  if (cursorActive()) OnScreenPositionChanged();
}

void GameCursor::SaveCursorState() {
  m_prevState = cursorState;
  m_prevMode = cursorMode;
}

void GameCursor::RestoreCursor() {
  SetCursorState(m_prevState);
  cursorMode = m_prevMode;
  Reset(false);
}

void GameCursor::Reset(CursorState state, CursorMode mode) {
  SetCursorState(state);
  cursorMode = mode;
  Reset(false);
}

void GameCursor::Reset(bool resetHover) {
  if (!cursorSprite) return;
  SetCursorState(CursorState::Hand);
  SceneObject& picture = cursorSprite->object();
  if (!IsHoveringInteractive()) {
    picture.SetLocalScale({1, 1, 1});
    cursorSprite->color = Color().Faded(inactiveOpacity);
  }
  Vec3 scale = picture.LocalScale();
  picture.SetLocalScale({std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)});
  picture.SetLocalRotation(0);
  isHoldingObject = isHoldingDragObject = false;
  if (!resetHover) return;
  isHoveringObject = false;
  OnButtonHover();
}

void GameCursor::UpdateCursorSprite() {
  if (!cursorSprite || !cursorActive()) return;
  SceneObject& picture = cursorSprite->object();
  cursorSprite->color = Color();
  switch (cursorState) {
    case CursorState::Grab: cursorSprite->sprite = cursorGrab; break;
    case CursorState::Point: cursorSprite->sprite = cursorPoint; break;
    case CursorState::PointLeft:
    case CursorState::PointRight: {
      bool pointsLeft = cursorState == CursorState::PointLeft;
      cursorSprite->sprite = cursorPoint;
      if (pointsLeft) TheTweens.Cancel(m_cursorEnlargeTween);
      picture.SetLocalRotation(pointsLeft ? 90 : -90);
      picture.SetLocalScale({pointsLeft ? -1.0f : 1.0f, 1, 1});
      break;
    }
    case CursorState::Eraser: cursorSprite->sprite = cursorEraser; break;
    case CursorState::Pet1:
    case CursorState::Pet2:
      cursorSprite->sprite = cursorState == CursorState::Pet1 ? cursorPet1 : cursorPet2;
      picture.SetLocalRotation(0);
      break;
    case CursorState::CatPaw: cursorSprite->sprite = catPaw; break;
    case CursorState::CatGrab: cursorSprite->sprite = catPawGrab; break;
    default: cursorSprite->sprite = cursorHand;
  }
  if (!IsInteractionState() && !IsHoveringInteractive()) {
    isHoveringObject = false;
    TheTweens.CancelAll(picture);
    Reset(false);
  } else if (!isHoveringObject) {
    EnlargeCursor();
    isHoveringObject = true;
  }
}

void GameCursor::EnlargeCursor() {
  SceneObject& picture = cursorSprite->object();
  Vec3 large(cursorEnlargeScale, cursorEnlargeScale, 1);
  if (TheTweens.IsRunning(m_cursorEnlargeTween) || picture.LocalScale() == large) return;
  m_cursorEnlargeTween = TheTweens.Scale(picture, large, 0.33f, {.ease = Ease::OutBounce, .realTime = true});
}

void GameCursor::OnButtonHover() {
  if (!isHoldingObject && IsHoveringInteractive()) SetCursorState(CursorState::Point);
}

void GameCursor::OnButtonExit() {
  if (isHoldingObject || IsHoveringInteractive()) return;
  Reset(false);
  if (EventSystem::Exists()) EventSystem::Get().Select(nullptr);
}
