#include "game/levels/sparkler/MatchboxesObjectController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/physics/Physics.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(MatchboxesObjectController)

void MatchboxesObjectController::Started() {
  SetObjects(std::vector<Ref<LevelObject>>(Matches.begin(), Matches.end()));
  RegisterObjectController();
}

void MatchboxesObjectController::Enabled() {
  for (Matchbox* box : Matchboxes) box->Init(ColorTransmuteDetails);
  using Self = MatchboxesObjectController;
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(Matches, this, &Self::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectIsMoving>(Matches, this, &Self::IsMoving);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(Matches, this, &Self::Dropped);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete>(Matches, this, &Self::DropComplete);
}

Matchbox* MatchboxesObjectController::GetOverlappingMatchbox(const Match& match) const {
  const std::vector<Collider*> hits = Physics::Get().CollidersAt(match.object().Position().xy());
  for (Matchbox* box : Matchboxes)
    if (std::ranges::any_of(hits, [&](const Collider* hit) { return &hit->object() == &box->object(); })) return box;
  return nullptr;
}

// ---- In and out of the boxes

void MatchboxesObjectController::PickedUp(Match& match) {
  if (match.IsLit()) return;
  m_takenFrom = match.Matchbox;
  m_comesBack = nullptr;
  match.TrySetMatchbox(nullptr, false);
}

void MatchboxesObjectController::IsMoving(Match& match) {
  if (match.IsLit() || m_comesBack == &match) return;
  Matchbox* box = GetOverlappingMatchbox(match);
  if (match.Color == MatchColor::White && !(box && box->IsFinalMatchbox())) {
    match.TrySetMatchbox(nullptr, false);
    match.SetFlameType(FlameType::Magic, true);
    PrepMatchForDropping(match);
  } else if (match.isPassive() && !match.InMatchbox() && box && match.TrySetMatchbox(box, false)) {
    HasComeInto(*box, match);
  }
}

void MatchboxesObjectController::Dropped(Match& match) {
  if (match.Color == MatchColor::White && match.IsLit()) return PrepMatchForDropping(match);
  Matchbox* box = GetOverlappingMatchbox(match);
  constexpr float kTable = 2.2f;  // from its top to its lower edge
  if (box && match.TrySetMatchbox(box, false)) HasComeInto(*box, match);
  else if (Shelf && match.object().Position().y < Shelf->Position().y - kTable) ComeBackUp(match);
  else StandOnShelf(match);
}

void MatchboxesObjectController::StandOnShelf(Match& match) {
  if (!Shelf) return;
  constexpr float almost = 0.05f;
  const Vec3 place = match.object().Position();
  const float height = Shelf->Position().y;
  if (std::abs(place.y - height) > almost) match.SlideTo({place.x, height, place.z});
}

// ---- Changing colours

// What it can't change stays in it.
void MatchboxesObjectController::HasComeInto(Matchbox& box, Match& match) {
  const MatchColor becomes = box.ConvertColor(match.Color);
  if (box.CheckComplete()) m_allMatchesCollected = true;
  else if (becomes == MatchColor::None || becomes == match.Color) return;
  CloseOthers(box);
  auto goOn = [this, box = Ref(&box), match = Ref(&match)] {
    if (box && match && !box->IsFinalMatchbox()) TeleportMatchAndOpenBoxes(*box, *match);
  };
  box.BeginTransmute({this, goOn});
}

void MatchboxesObjectController::CloseOthers(const Matchbox& box) {
  for (Matchbox* other : Matchboxes)
    if (other != &box && !other->IsFinalMatchbox()) other->Close();
}

// In a high arc, from behind one box to behind the other.
static void JumpFrom(Vec3 start, Match& match) {
  constexpr float seconds = 0.7f, height = 1.9f;
  const Vec3 goal = match.object().LocalPosition(), from = match.object().Parent()->ToLocal(start);
  auto jump = [=, match = Ref(&match)](float part, float) {
    match->object().SetLocalPosition(Lerp(from, goal, part) + Vec3(0, height * std::sin(part * kPi), 0));
    match->object().SetLocalRotation(part < 1 ? (from.x < goal.x ? -360 : 360) * part : 0);
  };
  auto land = [match = Ref(&match)] {
    if (match->objectSFX) match->objectSFX->Collide();
  };
  TheTweens.Value(0, 1, seconds, {.onStep = {&match, jump}, .onComplete = {&match, land}, .on = &match.object()});
}

// Whoever waits in the dark under the table has no use for it yet, and throws it to where it was.
void MatchboxesObjectController::ComeBackUp(Match& match) {
  const Vec3 start = match.object().Position();
  match.object().SetPosition(match.initialObjectPos);
  if (m_takenFrom && !match.TrySetMatchbox(m_takenFrom, true)) return StandOnShelf(match);
  m_comesBack = &match;
  JumpFrom(start, match);
  constexpr float kUntilItLies = 0.8f;
  TheTweens.Call(kUntilItLies, {this, [this] { m_comesBack = nullptr; }}, {.on = &object()});
}

void MatchboxesObjectController::TeleportMatchAndOpenBoxes(Matchbox& transmutedMatchbox, Match& match) {
  const Vec3 start = match.object().Position();
  const auto goal = std::ranges::find_if(Matchboxes, [&](const Matchbox* box) { return box->IsColor(match.Color); });
  if (goal != Matchboxes.end() && *goal != match.Matchbox) {
    match.object().SetPosition((*goal)->object().Position());  // it comes down into the middle
    if (match.TrySetMatchbox(*goal, true)) JumpFrom(start, match);
  }
  for (Matchbox* box : Matchboxes)
    if (box != &transmutedMatchbox && !box->IsFinalMatchbox()) box->Open();
}

// ---- The white match

void MatchboxesObjectController::PrepMatchForDropping(Match& match) {
  if (std::exchange(m_whiteMatchPreppedForFinalDrop, true)) return;
  match.SetDropType(DragObjectBase::DropType::Fall);
  match.dropSpeed = ExitMatchDropTime;
  for (Collider* collider : match.object().AllInChildren<Collider>(Inactive::Included)) collider->SetEnabled(false);
  constexpr float holds = 1;  // seconds
  TheTweens.Call(holds, {&match, [this, &match] { DropMatchAndCompleteLevel(match); }}, {.on = &object()});
}

void MatchboxesObjectController::DropMatchAndCompleteLevel(Match& match) {
  if (match.isBeingHeld) {
    match.OnObjectReleased(true);
    if (GameCursor* hand = GameCursor::Input()) hand->AutoReleaseGrab(0.25f);
  }
  Report(true, Dependencies::Ignored);
}

void MatchboxesObjectController::DropComplete(Match& match) {
  if (match.Color == MatchColor::White && m_allMatchesCollected && m_whiteMatchPreppedForFinalDrop)
    match.object().SetActive(false);
}
