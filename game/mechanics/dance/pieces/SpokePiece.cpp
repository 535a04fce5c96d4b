/*
 * A click notes where the hand and the piece are, Update carries the whole kind along with the
 * hand, and the release decides whether they leave. Leaving marks them placed, which ends both
 * dragging and further releases. If the dance is solved some other way, Update sends them off too.
 */
#include "game/mechanics/dance/pieces/SpokePiece.h"

#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/dance/rings/RadialDance.h"

REGISTER_COMPONENT(SpokePiece)

void SpokePiece::Started() { m_dance = object().GetInParents<RadialDance>(); }

void SpokePiece::Enabled() {
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &SpokePiece::Clicked);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &SpokePiece::Released);
}

void SpokePiece::Disabled() { isBeingInteractedWith = false; }

std::vector<SpokePiece*> SpokePiece::Kind() const {
  std::vector<SpokePiece*> kind;
  // The exact class counts, so a derived piece does not move with plain ones. Without a dance the
  // list is empty, and nothing moves.
  if (m_dance)
    for (SpokePiece* piece : m_dance->object().AllInChildren<SpokePiece>())
      if (&piece->Class() == &Class()) kind.push_back(piece);
  return kind;
}

void SpokePiece::Clicked() {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || Placed() || !MayTake(cursor->cursorWorldPos)) return;
  isBeingInteractedWith = true;
  m_grab = Length(cursor->cursorWorldPos);
  m_place = object().LocalPosition().y;
  GameEventManager::AddGameEvent<GameEvent_ObjectPickedUp>({.LevelObject = this});
  if (objectSFX) objectSFX->PickedUp();
}

void SpokePiece::Update() {
  if (!Placed() && m_dance && m_dance->IsSolved) return LeaveTogether();  // by something else
  GameCursor* cursor = GameCursor::Input();
  if (!isBeingInteractedWith || Placed() || !cursor) return;
  cursor->isHoldingObject = true;
  // Distances are taken from the world's origin, so the dance has to have its middle there.
  // Grabbed at 2 with the piece at 0, a hand at 5 puts it at -3.
  const float place = Limited(m_place - (Length(cursor->cursorWorldPos) - m_grab));
  for (SpokePiece* piece : Kind()) piece->object().SetLocalPosition({0, place, piece->object().LocalPosition().z});
}

void SpokePiece::Released() {
  Update();  // where a frame is long, the hand has come far since the last one
  if (!std::exchange(isBeingInteractedWith, false) || Placed()) return;
  if (objectSFX) objectSFX->Dropped();
  const float way = Length(object().Position().xy());
  if (way > successYValue) return LeaveTogether();
  // With successYValue 4 and opensFrom 2, a piece let go at 5 has left above, one at 3 opens by
  // itself and then leaves, and one at 1 stays where it is.
  if (opensFrom <= 0 || way < opensFrom) return;
  for (SpokePiece* piece : Kind()) piece->OpenFully();
  LeaveTogether();
}

void SpokePiece::LeaveTogether() {
  const std::vector<SpokePiece*> kind = Kind();
  for (SpokePiece* piece : kind) piece->Leave(exitDesc);
  // A second round, so that each piece is on its way before the first counts as placed.
  for (SpokePiece* piece : kind) piece->SetPlaced(true);
  if (objectSFX) objectSFX->Placed();
}

void SpokePiece::OpenFully() {
  // successYValue is in world units, the place in the parent's: at a parent scale of 0.5, 4
  // becomes -8. The piece needs a parent, and one whose scale is not zero.
  const float place = -successYValue / object().Parent()->Scale().y;
  // Half of the exit's delay, so that opening is over before the move of Leave begins.
  TheTweens.MoveLocal(object(), {0, place, object().LocalPosition().z}, exitDesc.delay / 2, {.ease = Ease::OutQuad});
}

void SpokePiece::Leave(const TweenDescription& tween) {
  constexpr float kGone = -20;
  TheTweens.MoveLocal(object(), {0, kGone, object().LocalPosition().z}, tween.time,
                      tween.Options({this, &SpokePiece::HasLeft}));
}

void SpokePiece::HasLeft() {
  if (m_dance) m_dance->RemoveObject(*this);
}
