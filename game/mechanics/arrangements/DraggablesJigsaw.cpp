#include "game/mechanics/arrangements/DraggablesJigsaw.h"

#include <algorithm>

#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/core/Waits.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/bodies/PolygonColliderTransitionOptimizer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/helpers/Maths.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(DraggablesJigsaw)

bool DraggablesJigsaw::FitTogether(const DragObject& a, const DragObject& b) const {
  if (a.targets->empty() || b.targets->empty() || !a.targets[0] || !b.targets[0]) return false;
  const Vec3 inTheWhole = b.targets[0]->object().Position() - a.targets[0]->object().Position();
  const Vec3 asTheyLie = b.object().Position() - a.object().Position();
  const Vec3 way = a.targets[0]->object().Position() - a.object().Position();
  return Length((asTheyLie - inTheWhole).xy()) < joinTolerance && Length(way.xy()) < joinReach;
}

// Both pieces are as long on their way, so they look joined already.
static void GoCalmly(DragObject& piece) {
  constexpr float kSeconds = 0.9f;
  if (piece.snapSpeed == kSeconds) return;
  auto asBefore = [&piece, seconds = piece.snapSpeed, ease = piece.snapEase] {
    piece.snapSpeed = seconds;
    piece.snapEase = ease;
  };
  piece.snapSpeed = kSeconds;
  piece.snapEase = Ease::InOutSine;
  TheTweens.Call(kSeconds, {&piece, asBefore}, {.on = &piece.object()});
}

void DraggablesJigsaw::OnDropObject(DragObject& piece) {
  Draggables::OnDropObject(piece);
  if (joinTolerance <= 0 || piece.InsideTarget()) return;
  for (DragObject* other : std::vector<DragObject*>(dragObjects.begin(), dragObjects.end())) {
    if (!other || other == &piece || other->InsideTarget() || !FitTogether(piece, *other)) continue;
    if (!MayEnter(piece, *piece.targets[0]) || !MayEnter(*other, *other->targets[0])) continue;
    GoCalmly(piece);
    GoCalmly(*other);
    OnTargetEntered(piece, *piece.targets[0]);
    OnTargetEntered(*other, *other->targets[0]);
    if (other->InsideTarget()) other->DropObject(false);  // else each would call the other for ever
  }
}

void DraggablesJigsaw::OnSolved() {
  Draggables::OnSolved();
  if (CombineJigsawOnCompletion && !Combined() && !m_combining.IsRunning()) m_combining = CombineAtRest();
}

// The last piece has only just left the hand. It still shrinks and glides into its place: measured now, the whole would
// lie askew.
Routine DraggablesJigsaw::CombineAtRest() {
  auto moves = [](DragObject* piece) {
    return piece && (piece->isBeingHeld || piece->isDropping || piece->IsSnapping());
  };
  do co_await NextFrame();
  while (std::any_of(dragObjects.begin(), dragObjects.end(), moves));
  if (!IsSolved) co_return;
  CreateCombinedCompositeObject();
  SoundFX* sounds = SoundFX::Instance();
  if (DoPlacedSoundOnCombine && sounds) sounds->Placed(-1);
  SoundFX::Play(OnCombinedSFX);
}

void DraggablesJigsaw::CreateCombinedCompositeObject() {
  if (Combined()) return;
  auto* whole = JigsawCompositeObject ? JigsawCompositeObject->Get<DragObject>() : nullptr;
  auto* picture = whole ? whole->object().Get<SpriteRenderer>() : nullptr;
  std::vector<DragObject*> pieces(dragObjects.begin(), dragObjects.end());
  std::erase(pieces, nullptr);
  if (!picture || pieces.empty())
    return LogError(object().name + " needs a DragObject with a SpriteRenderer as its JigsawCompositeObject.");

  m_compositeDragObj = whole;
  whole->renderer = picture;
  SceneObject& composite = whole->object();
  SetObjects(std::vector<Ref<LevelObject>>{whole});  // first, since the level gives it a depth of its own

  std::vector<Bounds> boxes;
  std::vector<float> angles;
  for (const DragObject* piece : pieces) {
    if (piece->renderer) boxes.push_back(piece->renderer->WorldBounds());
    angles.push_back(piece->object().Rotation());
  }
  const int order = GetTopObjectSort() + 1;
  Helpers::SetRendererSortOrder(*picture, order, true);
  const Vec2 middle = Helpers::CalculateCombinedBounds(boxes).centre.xy();
  composite.SetPosition(Vec3(middle, static_cast<float>(-order)));
  composite.SetRotation(Helpers::AverageQuaternion(angles));
  composite.SetParent(pieces[0]->object().Parent());
  if (SyncToObjectLayerOnCombine && pieces[0]->collider) composite.SetLayer(pieces[0]->collider->object().Layer());
  if (!whole->collider && !composite.Get<Collider>()) AddOutlineCollider(*whole);

  DeactivateDragObjects();
  composite.SetActive(true);
  if (whole->objectSFX) whole->objectSFX->SnapSound(true);
  GameEventManager::AddGameEvent<GameEvent_ObjectDropped>({.LevelObject = whole});
}

void DraggablesJigsaw::AddOutlineCollider(DragObject& whole) {
  whole.collider = whole.object().Add<PolygonCollider>();
  auto* optimizer = whole.object().Add<PolygonColliderTransitionOptimizer>();
  TheTweens.Call(0.1f, {optimizer, [optimizer] { optimizer->ActivateSimulation(true); }});
}

int DraggablesJigsaw::GetTopObjectSort() const {
  int top = std::numeric_limits<int>::min();
  for (const DragObject* piece : dragObjects)
    if (piece && piece->renderer) top = std::max(top, piece->renderer->sortingOrder);
  return top;
}

void DraggablesJigsaw::DeactivateDragObjects() {
  for (DragObject* piece : dragObjects) {
    if (!piece) continue;
    piece->SetInteractable(false);
    if (piece->collider) piece->collider->SetEnabled(false);
    piece->SetVisible(false);
  }
}
