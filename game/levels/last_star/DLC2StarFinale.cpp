#include "game/levels/last_star/DLC2StarFinale.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Log.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/behaviours/motion/Hop.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Geometry.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/falling/BreakableObject.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(DLC2StarFinale)

void DLC2StarFinale::Enabled() {
  Level::Enabled();
  for (DragObject* piece : MainStarDraggables->dragObjects)  // none of them stays lying on another one, in the sky
    for (DragObject* other : MainStarDraggables->dragObjects)
      if (piece != other)
        Helpers::IgnoreCollision(piece->object().Get<Collider>(), other->object().Get<Collider>(), true);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &DLC2StarFinale::StarIsWhole);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(MainStarDraggables->dragObjects, this,
                                                          &DLC2StarFinale::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectSnapped>(MainStarDraggables->dragObjects, this,
                                                         &DLC2StarFinale::HoldTogether);
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(MainStarDraggables->dragObjects, this, &DLC2StarFinale::Burst);
}

void DLC2StarFinale::StarIsWhole(GameEventData& data) {
  if (data.ObjectController != MainStarDraggables || m_isSwiping) return;
  m_isSwiping = true;
  ++m_swipeCount;
  const auto swipe = [this] {
    if (Star()->IsBreakable) ReawakenStars();  // caught before it could burst
    else object().Need<Animator>().SetInteger("Swipe", static_cast<int>(m_swipeCount));
  };
  TheTweens.Call(swipeDelay, {this, swipe}, {.on = &object()});
}

void DLC2StarFinale::PickedUp(DragObject& piece) {
  piece.DisableTargetsDetection(false, false);
  if (&piece == Star()) HoldTogether(piece);
}

// Whoever tugs at the star has all of it in the hand.
void DLC2StarFinale::HoldTogether(DragObject&) {
  for (DragObject* piece : MainStarDraggables->dragObjects)
    if (piece != Star() && piece->Placed()) piece->object().SetParent(&Star()->object());
}

BreakableObject* DLC2StarFinale::Star() const {
  for (DragObject* piece : MainStarDraggables->dragObjects)
    if (auto* star = dynamic_cast<BreakableObject*>(piece)) return star;
  return nullptr;
}

void DLC2StarFinale::ReawakenStars() {
  m_isSwiping = false;
  const auto& pieces = *MainStarDraggables->dragObjects;
  for (std::size_t i = 0; i < std::min(m_swipeCount, pieces.size()); ++i) {
    DragObject* piece = pieces[i];
    if (GameCursor* hand = GameCursor::Input(); hand && piece->isBeingHeld) hand->ReleaseAnyHeldObject();
    piece->CancelSnap();
    piece->snapped = false;
    piece->object().SetParent(&object());
    piece->SetObjectPhysicsActive(true);
    piece->DisableTargetsDetection(true, true);
    TheTweens.Call(0.2f, {piece, [piece] { piece->SetInteractable(true); }}, {.on = &piece->object()});
  }
}

void DLC2StarFinale::SetStarBreakable(const std::string& breakType) {
  BreakableObject* star = Star();
  if (!star) LogError("No Breakable Star has been assigned to the MainStarDraggables.");
  else if (breakType.empty())
    LogError("Star has been set Breakable, but no breakType was provided in from the animation keyframe.");
  else star->SetIsBreakable(true, breakType);
}

void DLC2StarFinale::Burst(DragObject& piece) {
  const BreakableObject* star = Star();
  if (&piece != star || !star->IsBroken()) return;
  for (DragObject* other : MainStarDraggables->dragObjects) other->object().SetActive(false);
  for (DragObject* fragment : FragmentsDraggables->dragObjects) {
    const Vec3 rest = fragment->object().LocalPosition();
    fragment->object().SetPosition(star->object().Position());
    Hop(fragment->object(), rest.xy(), 2.5f, 0.7f);
  }
  object().Need<Animator>().SetTrigger("Burst");
}
