#include "game/input/ZoomManager.h"

#include "engine/core/Clock.h"
#include "engine/input/Input.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/input/PadloomPlayer.h"
#include "game/interludes/cat/CatGrab.h"
#include "game/menus/MenuManager.h"

REGISTER_COMPONENT(ZoomManager)

ZoomManager* ZoomManager::Instance() { return World::TheOne<ZoomManager>(); }

void ZoomManager::Created() {
  if (Camera* camera = Camera::Main()) camera->unzoomed = {camera->At(), camera->halfHeight};
}

Camera::Framing ZoomManager::Unzoomed() {
  const Camera* camera = Camera::Main();
  return camera ? camera->Unzoomed() : Camera::Framing();
}

void ZoomManager::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this, &ZoomManager::EnableZooming);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelSkipped, GameEvent_LevelExited, GameEvent_LevelComplete,
                                       GameEvent_LevelSelected>(this, &ZoomManager::DisableZooming);
  GameEventManager::ListenWhileEnabled<GameEvent_InterludeStart, GameEvent_DanceCompleted>(this,
                                                                                           &ZoomManager::PauseZooming);
  GameEventManager::ListenWhileEnabled<GameEvent_InterludeEnd, GameEvent_DanceEntered>(this,
                                                                                       &ZoomManager::ResumeZooming);
}

float ZoomManager::GetZoomRatio() const {
  const Camera* camera = Camera::Main();
  return camera ? camera->halfHeight / camera->Unzoomed().halfHeight : 1;
}

bool ZoomManager::IsZoomed() const {
  const Camera* camera = Camera::Main();
  return camera && camera->halfHeight != camera->Unzoomed().halfHeight;
}

// ---- When the player may

void ZoomManager::EnableZooming(GameEventData& data) {
  const LevelInterface* level = data.LevelInterface;
  m_isAllowed = !level || !level->IsChapter();
  for (LevelInterface* fixed : LevelsThatCannotZoom)
    if (level && fixed && fixed->LevelId() == level->LevelId()) m_isAllowed = false;
  m_isPaused = false;
  Camera* camera = Camera::Main();
  if (!m_isAllowed || !camera) return;
  if (IsZoomed() || m_isPanned || TheTweens.IsRunning(m_return)) ZoomingIsRestrictedRestoreView(true);
  camera->unzoomed = {camera->At(), camera->Unzoomed().halfHeight};
}

void ZoomManager::DisableZooming(GameEventData&) {
  bool couldZoom = MayZoom();
  m_isAllowed = false;
  if (couldZoom && GameManager::Instance() && GameManager::Instance()->IsPlayingState())
    ZoomingIsRestrictedRestoreView();
}

void ZoomManager::PauseZooming(GameEventData& data) {
  if (!MayZoom() || data.Interlude.As<CatGrab>()) return;
  m_isPaused = true;
  ZoomingIsRestrictedRestoreView();
}

void ZoomManager::ResumeZooming(GameEventData&) { m_isPaused = false; }

void ZoomManager::ZoomManagerUpdate() {
  const GameManager* game = GameManager::Instance();
  if (!game || !Camera::Main() || !Input::Exists()) return;
  bool isDialogOpen = MenuManager::Instance() && MenuManager::Instance()->ModalActive();
  bool isWanted = SaveSystem::HasData() && SaveSystem::data->playerPrefs.zoomEnabled;
  if (isWanted && MayZoom() && !isDialogOpen && game->IsPlayingState()) {
    ProcessZoom();
    ProcessRegularPanning();
    ProcessPanningAtScreenEdges();
  } else if (!game->IsPlayingState() && (IsZoomed() || m_isPanned)) {
    ZoomingIsRestrictedRestoreView(true);
  }
}

// ---- Zooming

void ZoomManager::ProcessZoom() {
  float push = InputHelpers::TouchZoom();
  if (push == 0) push = InputHelpers::InputZoomAxis();
  if (std::abs(push) <= TwoFingerZoomBuffer) return;
  const Controller* controller = PadloomPlayer::ActiveController();
  bool usesKeys = controller && controller->type == Controller::Type::Keyboard;
  float halfHeight = Clamp(Camera::Main()->halfHeight - push * ZoomSpeed * (usesKeys ? 2 : 1),
                           GetCameraDefaultOrth() * MaximumZoomIn, GetCameraDefaultOrth());
  if (halfHeight == Camera::Main()->halfHeight) return;
  if (SoundFX* sounds = SoundFX::Instance()) sounds->DragSound(ZoomSFX, std::abs(push));
  ZoomTo(halfHeight);
}

// What lies under the hand, or between the fingers, stays there.
void ZoomManager::ZoomTo(float halfHeight) {
  if (halfHeight >= GetCameraDefaultOrth()) return ZoomingIsRestrictedRestoreView(true);
  TheTweens.Cancel(m_return);
  const std::vector<Touch>& touches = Input::Get().Touches();
  Vec2 anchor =
      touches.size() == 2 ? Lerp(touches[0].position, touches[1].position, 0.5f) : GameCursor::Input()->cursorScreenPos;
  Camera& camera = *Camera::Main();
  Vec2 before = camera.ScreenToWorld(anchor);
  camera.halfHeight = halfHeight;
  KeepCameraInLevel(camera.At() + before - camera.ScreenToWorld(anchor));
}

static void MoveCamera(Vec2 to) {
  SceneObject& camera = Camera::Main()->object();
  camera.SetPosition(Vec3(to, camera.Position().z));
  if (GameCursor* cursor = GameCursor::Input()) cursor->OnScreenPositionChanged();
}

void ZoomManager::KeepCameraInLevel(Vec2 p) {
  Vec2 half = Camera::Main()->View().Size() * 0.5f;
  Helpers::Edges edges = Helpers::WorldScreenEdges();
  MoveCamera(
      {Clamp(p.x, edges.left + half.x, edges.right - half.x), Clamp(p.y, edges.bottom + half.y, edges.top - half.y)});
}

void ZoomManager::ZoomingIsRestrictedRestoreView(bool instantRestore) {
  Camera* camera = Camera::Main();
  if (!camera) return;
  TheTweens.Cancel(m_return);
  auto restore = [from = camera->At(), size = camera->halfHeight](float part) {
    if (!Camera::Main()) return;
    Camera::Framing to = Unzoomed();
    Camera::Main()->halfHeight = part == 1 ? to.halfHeight : Lerp(size, to.halfHeight, part);
    MoveCamera(Lerp(from, to.at, part));
  };
  if (instantRestore) {
    restore(1);
    m_isPanned = false;
    return;
  }
  m_return = TheTweens.Value(0, 1, ReturnToDefaultPosSpeed,
                             {.ease = Ease::OutCubic,
                              .realTime = true,
                              .onStep = {this, [restore](float part, float) { restore(part); }},
                              .onComplete = {this, [this] { m_isPanned = false; }},
                              .on = &object()});
}

// ---- Moving the view

// The hand takes hold of the world, and the view follows until that lies under it again. It takes hold anew whenever
// the number of fingers changes or zooming has begun.
void ZoomManager::ProcessRegularPanning() {
  const GameCursor& cursor = *GameCursor::Input();
  const std::vector<Touch>& touches = Input::Get().Touches();
  bool beginsAnew = InputHelpers::InputGrabPress() || touches.size() != m_lastFingers || IsZoomed() != m_wasZoomed;
  m_lastFingers = touches.size();
  m_wasZoomed = IsZoomed();
  if (touches.size() > 2 || cursor.isHoldingObject || cursor.isPressTaken || !InputHelpers::InputGrab()) {
    m_dragOrigin.reset();
    return;
  }
  // The hand comes late to the finger that is left of two.
  const Vec2 now = touches.empty() ? cursor.cursorWorldPos : Camera::Main()->ScreenToWorld(touches[0].position);
  if (beginsAnew || !m_dragOrigin) {
    m_fingerOrigins.clear();
    for (const Touch& touch : touches) m_fingerOrigins.push_back(touch.position);
    m_dragOrigin = now;
  } else if (IsZoomed() && touches.size() == 2) {
    PanWithFingers();
  } else if (IsZoomed()) {
    m_isPanned = true;
    KeepCameraInLevel(Camera::Main()->At() + (*m_dragOrigin - now) * PanSpeed);
  }
}

// Two fingers pan while they move together; apart they zoom.
void ZoomManager::PanWithFingers() {
  const std::vector<Touch>& touches = Input::Get().Touches();
  Vec2 first = Unit(touches[0].position - m_fingerOrigins[0]), second = Unit(touches[1].position - m_fingerOrigins[1]);
  m_isPanned = true;
  if (Vec2::Dot(first, second) > 0.7f) {
    Vec2 now = Camera::Main()->ScreenToWorld(touches[0].position);
    KeepCameraInLevel(Camera::Main()->At() + (*m_dragOrigin - now) * PanSpeed);
  } else {
    m_dragOrigin.reset();
  }
}

void ZoomManager::ProcessPanningAtScreenEdges() {
  const GameCursor& cursor = *GameCursor::Input();
  bool onlyLooks = Input::Get().Touches().empty() && !InputHelpers::InputGrab() && !cursor.isTouchDevice;
  if (!IsZoomed() || !cursor.cursorActive() || (!cursor.isHoldingDragObject && !onlyLooks)) return;
  Rect inner = Helpers::WorldScreenBounds(true).Flat().Grown(-EdgeWithObjectPanThreshold * GetZoomRatio());
  Vec2 at = cursor.cursorWorldPos, move;
  float way = EdgeWithObjectPanSpeed * TheClock.realFrame * TheClock.scale;  // a step of physics may be shorter
  if (at.x > inner.max.x) move.x = way;
  else if (at.x < inner.min.x) move.x = -way;
  if (at.y > inner.max.y) move.y = way;
  else if (at.y < inner.min.y) move.y = -way;
  if (!Same(move, {})) KeepCameraInLevel(Camera::Main()->At() + move);
}
