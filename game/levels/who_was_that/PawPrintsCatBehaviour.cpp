#include "game/levels/who_was_that/PawPrintsCatBehaviour.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Physics.h"
#include "engine/physics/PolygonCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/levels/who_was_that/PawPrintsCloth.h"
#include "game/levels/who_was_that/PawPrintsPrintingPaw.h"

REGISTER_COMPONENT(PawPrintsCatBehaviour)

static float Draw(Vec2 range) { return Extensions::RandomRange(TheWhim, range); }
static float TopEdge() { return Helpers::WorldScreenBounds(false).Max().y; }

void PawPrintsCatBehaviour::Created() {
  if (PrintingPaw) PrintingPaw->object().SetActive(false);
  m_pawStartY = Animator->object().LocalPosition().y;
  ResetState();
}

void PawPrintsCatBehaviour::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &PawPrintsCatBehaviour::OnLevelTransitionOut);
}

void PawPrintsCatBehaviour::OnLevelTransitionOut(LevelInterface&) { object().SetActive(false); }

void PawPrintsCatBehaviour::ResetState() {
  m_heldCloth = nullptr;
  m_state = State::None;
  Animator->object().SetActive(false);
  m_nextTriggerDelay = Draw(TriggerGrabTimeRange);
  m_nextTriggerClothY = TopEdge() - Draw(TriggerDistFromTopOfScreenRange);
}

bool PawPrintsCatBehaviour::Rests() const {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || level->Completed() || level->IsTransitioning()) return true;
  return Cloth && !Cloth->TakesInput() && m_state != State::ReturningCloth;
}

void PawPrintsCatBehaviour::Update() {
  if (m_state == State::GrabbingCloth) CatchWhatItTouches();
  if (Rests()) return;
  if (m_state == State::ReturningCloth) ThrowBack();
  if (m_state == State::None) Print();
  if (m_state == State::None) GrabWhenTempted();
}

// ---- Printing

void PawPrintsCatBehaviour::OnDoorClosed() { m_nextPrintingDelay = Draw(TriggerPrintTimeRange); }

void PawPrintsCatBehaviour::Print() {
  m_nextPrintingDelay -= TheClock.frame;
  if (m_nextPrintingDelay > 0 || !PrintingPaw) return;
  const Vec2 print = CleanestSpot();
  constexpr float outOfSight = 0.8f;
  const float aside = Draw({print.y, -print.y}), top = TopEdge();
  const Vec2 from{print.x + aside, top + outOfSight}, to{print.x, top + print.y};
  if (!PrintingPaw->TryPrint(from, to, {this, &PawPrintsCatBehaviour::OnPrintComplete})) return;
  m_state = State::Printing;
  SoundFX::Play(CatPawSFX);
}

// The farthest of some from all prints that are there, so that each can be told from the others.
Vec2 PawPrintsCatBehaviour::CleanestSpot() const {
  constexpr int tries = 12;
  Vec2 cleanest;
  float most = -1;
  for (int i = 0; i < tries; ++i) {
    const Vec2 spot{Draw(PrintXRange), Draw(PrintYRange)};
    const float room = PrintingPaw->DistanceToNextPrint({spot.x, TopEdge() + spot.y});
    if (room > most) cleanest = spot, most = room;
  }
  return cleanest;
}

void PawPrintsCatBehaviour::OnPrintComplete() {
  m_nextPrintingDelay = Draw(TriggerPrintTimeRange);
  m_state = State::None;
}

// ---- Snatching the cloth

void PawPrintsCatBehaviour::GrabWhenTempted() {
  if (m_nextTriggerDelay > 0) m_nextTriggerDelay -= TheClock.frame;
  if (m_nextTriggerDelay > 0 || !Cloth || Cloth->object().Position().y < m_nextTriggerClothY) return;
  m_state = State::GrabbingCloth;
  SceneObject& arm = Animator->object();
  arm.SetActive(true);
  arm.SetLocalPosition({0, m_pawStartY + Draw(GrabYOffsetRange), 0});
  Animator->SetTrigger(Extensions::RandomElement(TheWhim, GrabAnimTriggerNames));
  Animator->speed = Draw(GrabAnimSpeedRange);
  SoundFX::Play(CatPawSFX);
}

void PawPrintsCatBehaviour::LateUpdate() {
  const auto* picture = GrabCollider ? GrabCollider->object().Get<SpriteRenderer>() : nullptr;
  if (!picture || !Animator->object().IsActive() || picture->sprite == m_outlined) return;
  m_outlined = picture->sprite;
  GrabCollider->SetPaths({});  // takes the outline of what is shown now
}

void PawPrintsCatBehaviour::CatchWhatItTouches() {
  if (!GrabCollider) return;
  for (const Collider* touched : Physics::Get().Overlapping(*GrabCollider))
    if (auto* cloth = touched->object().GetInParents<PawPrintsCloth>()) return Hold(*cloth);
}

// It pulls harder than the hand, which lets go at once.
void PawPrintsCatBehaviour::Hold(PawPrintsCloth& cloth) {
  GameCursor* cursor = GameCursor::Input();
  if (cursor && cursor->IsHolding(cloth.object())) cursor->Release();
  m_heldCloth = &cloth;
  m_state = State::HoldingCloth;
  m_clothOrigin = cloth.object().Parent();
  cloth.object().SetParent(ClothPivot);
  cloth.SetInteractable(false);
  cloth.SetAllowOffscreen(true);
  Animator->speed = GrabAnimSpeedRange.y;
  TheTweens.TurnLocalTo(cloth.object(), 0, ClothToPawTime);
  TheTweens.MoveLocal(cloth.object(), {}, ClothToPawTime);
}

void PawPrintsCatBehaviour::OnGrabCompleteAnimEvent() {
  if (!m_heldCloth) return ResetState();
  SceneObject& cloth = m_heldCloth->object();
  cloth.SetParent(m_clothOrigin);
  cloth.SetLocalPosition({Helpers::WorldScreenBounds(false).centre.x, TopEdge() + ReturnClothOffscreenStartDist, 0});
  m_state = State::ReturningCloth;
  m_returnClothTime = std::max(0.01f, Draw(ReturnClothTimeRange));
}

void PawPrintsCatBehaviour::ThrowBack() {
  if (m_returnClothTime <= 0) return;
  m_returnClothTime -= TheClock.frame;
  if (m_returnClothTime > 0) return;
  constexpr float swing = 0.45f;  // of the arm, until it lets go
  SceneObject &cloth = m_heldCloth->object(), &arm = Animator->object();
  arm.SetLocalPosition({0, m_pawStartY, 0});
  cloth.SetParent(ClothPivot);
  cloth.SetLocalPosition({});
  Animator->speed = 1;
  Animator->SetTrigger("Throw");
  TheTweens.Call(swing, {this, &PawPrintsCatBehaviour::LetGo}, {.on = &object()});
}

void PawPrintsCatBehaviour::LetGo() {
  const float seconds = Draw(ReturnClothTimeRange), angle = Draw(ReturnClothAngleRange);
  const float x = Draw(ReturnClothXRange), y = Draw(ReturnClothYRange);
  SceneObject& cloth = m_heldCloth->object();
  cloth.SetParent(m_clothOrigin);
  TheTweens.TurnLocalTo(cloth, angle, seconds, {.ease = Ease::OutSine});
  TheTweens.MoveLocal(cloth, {x, y, 0}, seconds,
                      {.ease = Ease::OutSine, .onComplete = {this, &PawPrintsCatBehaviour::ClothHasLanded}});
  SoundFX::Play(ClothReturnSFX);
}

void PawPrintsCatBehaviour::ClothHasLanded() {
  m_heldCloth->SetInteractable(true);
  m_heldCloth->ResetAllowOffscreen();
  ResetState();
}
