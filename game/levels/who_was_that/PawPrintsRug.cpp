#include "game/levels/who_was_that/PawPrintsRug.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/cleaning/CollisionGridObject.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(PawPrintsRug)

void PawPrintsRug::Created() { UpdateSequenceFrames(0); }
void PawPrintsRug::Started() { UpdateCollisionGrids(); }

void PawPrintsRug::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(DragObject, this, &PawPrintsRug::Clicked);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(DragObject, this, &PawPrintsRug::Released);
}

// ---- In the hand

void PawPrintsRug::Clicked(LevelObject&) {
  m_dragging = true;
  m_cursorStart = GameCursor::Input()->cursorWorldPos;
  m_dragStartFrame = m_dragFrame;
  LiftEdge();
}

void PawPrintsRug::Released(LevelObject&) {
  m_dragging = false;
  UpdateCollisionGrids();
}

void PawPrintsRug::Update() {
  if (!m_dragging) return;
  const Vec2 way = GameCursor::Input()->cursorWorldPos - m_cursorStart;
  const float forward = Vec2::Dot(way, InputForwardVector);
  const bool rollsDown = m_dragStartFrame > 0 && forward < 0;
  const float pulled = RollsUpAnyWay && !rollsDown ? Length(way) : forward;
  const int steps = static_cast<int>(std::floor(pulled / DistancePerFrame));
  const int frame = std::max(m_dragStartFrame + steps, 0);
  if (frame < GetFrameCount() && frame != m_dragFrame) UpdateSequenceFrames(frame);
}

// ---- Its pictures

int PawPrintsRug::GetFrameCount() const {
  std::size_t sum = 0;
  for (const ObjectsSequence& sequence : ObjectSequences) sum += sequence.objects.size();
  return ObjectSequences.empty() ? 0 : static_cast<int>(sum / ObjectSequences.size());
}

void PawPrintsRug::UpdateSequenceFrames(int frame) {
  m_dragFrame = frame;
  for (ObjectsSequence& sequence : ObjectSequences) sequence.UpdateFrames(frame);
  if (!SelectionPoints.empty()) UpdateSelectionPoint(frame);
  if (!ObjectSequences.empty() && !DragObject->object().Get<Collider>())  // the hand takes what is shown
    DragObject->collider = ObjectSequences[0].activeObject->Get<Collider>();
}

// Only its look: it still covers what it did.
void PawPrintsRug::LiftEdge() {
  constexpr float highest = 2, seconds = 0.6f;
  if (m_dragFrame != 0 || TheTweens.IsRunning(m_edge) || ObjectSequences.empty()) return;
  const std::vector<Ref<SceneObject>>& steps = ObjectSequences[0].objects;
  std::vector<Asset<Sprite>> pictures;
  for (std::size_t step = 0; step < steps.size() && static_cast<float>(step) <= highest; ++step)
    if (const auto* picture = steps[step]->Get<SpriteRenderer>()) pictures.push_back(picture->sprite);
  if (pictures.size() <= highest) return;
  auto lift = [pictures, flat = Ref(steps[0]->Get<SpriteRenderer>())](float part, float) {
    if (flat) flat->sprite = pictures[static_cast<std::size_t>(std::nearbyint(highest * HeadingOf(180 * part).sin))];
  };
  m_edge = TheTweens.Value(0, 1, seconds, {.onStep = {this, lift}, .on = &object()});
}

void PawPrintsRug::ObjectsSequence::UpdateFrames(int frameIndex) {
  if (objects.empty()) return;
  activeObject = objects[std::clamp(frameIndex, 0, static_cast<int>(objects.size()) - 1)];
  for (SceneObject* frame : objects)
    if (frame->IsActiveItself() != (activeObject == frame)) frame->SetActive(activeObject == frame);
}

void PawPrintsRug::UpdateSelectionPoint(int frame) {
  const int points = static_cast<int>(SelectionPoints.size()), steps = GetFrameCount() - 1;
  const float place = steps > 0 ? static_cast<float>(frame * points) / static_cast<float>(steps) : 0;
  DragObject->selectionPoint = SelectionPoints[std::clamp(static_cast<int>(std::nearbyint(place)), 0, points - 1)];
}

void PawPrintsRug::UpdateCollisionGrids() {
  for (const ObjectsSequence& sequence : ObjectSequences)
    GameEventManager::AddGameEvent<GameEvent_CollisionGridObjectChange>(
        {.CollisionGrid = sequence.collisionGrid, .SceneObject = sequence.activeObject});
}
