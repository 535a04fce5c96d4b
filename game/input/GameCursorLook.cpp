// What the cursor hovers, and how it looks.
#include <algorithm>

#include "engine/core/World.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Image.h"
#include "engine/ui/Selectable.h"
#include "game/flow/GameManager.h"
#include "game/flow/RunningLevel.h"
#include "game/input/GameCursor.h"
#include "game/input/HitOrder.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/menus/levelselect/LevelsTrack.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/LevelObject.h"

// ---- What lies under it

Collider* GameCursor::GetTopHit(const std::vector<Collider*>& colliderHits) {
  return colliderHits.empty() ? nullptr : GetSortedHits(colliderHits).front();
}

SceneObject* GameCursor::GetHoveredInteractiveObject() const {
  if (!RunningLevel::IsInteractable()) return nullptr;
  std::vector<Collider*> hits = Physics::Get().CollidersAt(cursorWorldPos, GetClickLayerMask());
  if (hits.empty() || clickBlockLayer.Has(GetTopHit(hits)->object().Layer())) return nullptr;
  for (Collider* hit : GetSortedHits(hits)) {
    const ClickTrigger* trigger = Helpers::TriggerOf(hit->object());
    if (trigger && !trigger->allowClickPropogation) return nullptr;
    auto* levelObject = hit->object().GetInParents<LevelObject>();
    bool counts =
        levelObject ? levelObject->Interactable() && levelObject->IsEnabled() : hit->object().tag == kGrabbable;
    if (counts) return &hit->object();
  }
  return nullptr;
}

bool GameCursor::CursorIsHoveringLevelObject(const LevelObject& levelObj) const {
  return levelObj.collider && levelObj.collider->Contains(cursorWorldPos);
}

bool GameCursor::IsOver(const Collider& collider) const {
  return collider.Contains(cursorWorldPos) &&
         Helpers::GetHitsAbove(collider, Physics::Get().CollidersAt(cursorWorldPos, GetClickLayerMask())).empty();
}

std::vector<SceneObject*> GameCursor::HoveredObjects() const {
  std::vector<SceneObject*> objects;
  for (Collider* hit : Physics::Get().CollidersAt(cursorWorldPos, kDefaultRayLayers)) objects.push_back(&hit->object());
  return objects;
}

static std::vector<SceneObject*> ElementsAt(Vec2 point) {
  return Camera::Main() && EventSystem::Exists() ? EventSystem::Get().ElementsAt(point) : std::vector<SceneObject*>();
}

std::vector<SceneObject*> GameCursor::GetHoveredUIElements() const { return ElementsAt(cursorWorldPos); }

bool GameCursor::InputCanvasIsInteractable(const SceneObject& inputGroup) {
  const auto* group = inputGroup.GetInParents<CanvasGroup>();
  return !group || group->interactable;
}

// Nothing locks it, and no dialog lies above it.
static bool MayUse(const SceneObject& element) {
  const MenuManager* menus = MenuManager::Instance();
  bool isBehindDialog = menus && menus->ModalActive() && !element.IsIn(menus->modalWindow->object());
  return !isBehindDialog && GameCursor::InputCanvasIsInteractable(element);
}

static bool IsControl(const SceneObject& element) {
  const auto* control = element.GetInParents<Selectable>();
  return control && control->object().IsActiveItself() && control->interactable;
}

bool GameCursor::IsControlAt(Vec2 point) {
  return std::ranges::any_of(ElementsAt(point), [](auto* element) { return IsControl(*element) && MayUse(*element); });
}

bool GameCursor::PointerOverUIElement() const { return IsControlAt(cursorWorldPos); }

std::vector<SceneObject*> GameCursor::PointerOverUIObjectsWithTag(std::string_view tag) const {
  std::vector<SceneObject*> elements = GetHoveredUIElements();
  std::erase_if(elements, [&](SceneObject* element) { return element->tag != tag || !MayUse(*element); });
  return elements;
}

bool GameCursor::IsPointerOverUIObject(const SceneObject& uiRect) const {
  return std::ranges::any_of(GetHoveredUIElements(), [&](SceneObject* element) {
    return element->IsIn(uiRect) && InputCanvasIsInteractable(*element);
  });
}

bool GameCursor::IsHoveringInteractive() const {
  if (!EventSystem::Exists()) return false;  // the game closes
  if (!GameManager::Instance() || !GameManager::Instance()->levelManager) return false;
  return GetHoveredInteractiveObject() || std::ranges::any_of(GetHoveredUIElements(), [](SceneObject* element) {
           return (IsControl(*element) || element->tag == kGrabbable) && MayUse(*element);
         });
}

bool GameCursor::InteractionBypassesHover() const {
  const MenuManager* menus = MenuManager::Instance();
  const auto* levelSelect = menus ? dynamic_cast<const LevelSelect*>(menus->ActiveMenu()) : nullptr;
  return levelSelect && levelSelect->levelsTrack && levelSelect->levelsTrack->pushingScroll && IsMainScene();
}

// ---- Its look

bool GameCursor::IsInteractionState() const {
  return cursorState == CursorState::Grab || cursorState == CursorState::Point || InteractionBypassesHover();
}

void GameCursor::SetCursorState(CursorState state) {
  if (IsInactiveCursorState(state)) ReleaseAnyHeldObject();
  else if (cursorMode == CursorMode::Cat)
    state = state == CursorState::Grab || state == CursorState::CatGrab ? CursorState::CatGrab : CursorState::CatPaw;
  if (state == cursorState) return;
  cursorState = state;
  CursorVisibility(cursorActive());
  OnScreenPositionChanged();  // it may have moved while it was hidden
  ShowLook();
}

void GameCursor::CursorVisibility(bool visible) {
  if (cursorSprite) cursorSprite->SetEnabled(visible);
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
  if (!IsInitialised()) return;
  OpenHand(!InteractionBypassesHover() && !IsHoveringInteractive());
  if (!resetHover) return;
  isHoveringObject = false;
  OnButtonHover();
}

void GameCursor::OpenHand(bool isOverNothing) {
  SetCursorState(CursorState::Hand);
  SceneObject& picture = cursorSprite->object();
  Vec3 scale = picture.LocalScale();
  picture.SetLocalScale(isOverNothing ? Vec3(1, 1, 1) : Vec3(std::abs(scale.x), std::abs(scale.y), std::abs(scale.z)));
  picture.SetLocalRotation(0);
  if (isOverNothing) cursorSprite->color = Color().Faded(inactiveOpacity);
  isHoldingObject = isHoldingDragObject = false;
}

void GameCursor::UpdateCursorSprite() {
  if (!cursorSprite || !cursorActive()) return;
  ShowLook();
  if (!IsInteractionState() && !IsHoveringInteractive()) {
    isHoveringObject = false;
    TheTweens.CancelAll(cursorSprite->object());
    OpenHand(true);
  } else if (!isHoveringObject) {
    EnlargeCursor();
    isHoveringObject = true;
  }
}

void GameCursor::ShowLook() {
  if (!cursorSprite || !cursorActive()) return;
  cursorSprite->color = Color();
  SceneObject& picture = cursorSprite->object();
  switch (cursorState) {
    case CursorState::Grab: cursorSprite->sprite = cursorGrab; break;
    case CursorState::Point: cursorSprite->sprite = cursorPoint; break;
    case CursorState::PointLeft:
      cursorSprite->sprite = cursorPoint;
      TheTweens.Cancel(m_cursorEnlargeTween);
      picture.SetLocalRotation(90);
      picture.SetLocalScale({-1, 1, 1});
      break;
    case CursorState::PointRight:
      cursorSprite->sprite = cursorPoint;
      picture.SetLocalRotation(-90);
      picture.SetLocalScale({1, 1, 1});
      break;
    case CursorState::Eraser: cursorSprite->sprite = cursorEraser; break;
    case CursorState::Pet1:
      cursorSprite->sprite = cursorPet1;
      picture.SetLocalRotation(0);
      break;
    case CursorState::Pet2:
      cursorSprite->sprite = cursorPet2;
      picture.SetLocalRotation(0);
      break;
    case CursorState::CatPaw: cursorSprite->sprite = catPaw; break;
    case CursorState::CatGrab: cursorSprite->sprite = catPawGrab; break;
    default: cursorSprite->sprite = cursorHand;
  }
}

void GameCursor::EnlargeCursor() {
  SceneObject& picture = cursorSprite->object();
  Vec3 large(cursorEnlargeScale, cursorEnlargeScale, 1);
  if (TheTweens.IsRunning(m_cursorEnlargeTween) || picture.LocalScale() == large) return;
  m_cursorEnlargeTween = TheTweens.Scale(picture, large, 0.33f, {.ease = Ease::OutBounce, .realTime = true});
}

void GameCursor::OnButtonHover() {
  if (!isHoldingObject && !InteractionBypassesHover() && IsHoveringInteractive()) SetCursorState(CursorState::Point);
}

void GameCursor::OnButtonExit() {
  if (isHoldingObject || InteractionBypassesHover()) return;
  Reset(false);
  if (EventSystem::Exists()) EventSystem::Get().Select(nullptr);
}
