#include "game/mechanics/falling/BreakableObject.h"

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/maths/Random.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"

REGISTER_COMPONENT(BreakableObject)

void BreakableObject::Init() {
  DragObject::Init();
  breakIndex = totalNumOfCracks();
  SetBreakableState(CurrentBreakState());
}

BreakableObject::BreakState BreakableObject::CurrentBreakState() const {
  if (IsBroken()) return BreakState::Broken;
  return numOfDrops() >= indexToCrack ? BreakState::Cracked : BreakState::None;
}

void BreakableObject::SetIsBreakable(bool isBreakable, const std::string& breakEventString) {
  IsBreakable = isBreakable;
  for (BreakOnEvent event : {BreakOnEvent::SurfaceCollision, BreakOnEvent::Grab})
    if (breakEventString == WordFor(event) || breakEventString == std::to_string(static_cast<int>(event)))
      breakEvent = event;
}

// What is broken stays placed.
void BreakableObject::SetPlaced(bool isPlaced, const GameEventData*, bool) {
  LevelObject::SetPlaced(IsBroken() || isPlaced);
}

// ---- How hard it falls

void BreakableObject::OnMove() {
  const bool isMeasured = velocityType == VelocityType::DeltaTime && breakEvent == BreakOnEvent::SurfaceCollision;
  if (IsBreakable && !IsBroken() && isMeasured && isDropping) m_deltaTimeVelocity += TheClock.frame;
}

// By the time that this is heard, the body itself has been stopped.
void BreakableObject::ContactBegin(const Contact& contact) {
  m_landingSpeed = Length(contact.relativeVelocity);
  DragObject::ContactBegin(contact);
}

void BreakableObject::OnPickup() {
  DragObject::OnPickup();
  if (IsBroken()) return;
  m_deltaTimeVelocity = 0;
  if (breakEvent == BreakOnEvent::Grab) CrackObject();
}

void BreakableObject::OnSurfaceCollision(Collider&) {
  if (breakEvent == BreakOnEvent::SurfaceCollision) CrackObject();
}

void BreakableObject::CrackObject() {
  if (!IsBreakable || IsBroken()) return;
  const float fallen = std::exchange(m_deltaTimeVelocity, 0);
  const float velocity = velocityType == VelocityType::DeltaTime ? fallen : m_landingSpeed;
  m_strain = dropThreshold > 0 ? velocity / dropThreshold : 0;
  if (breakEvent != BreakOnEvent::Grab && velocity <= dropThreshold) return SetBreakableSprite(numOfDrops());
  --breakIndex;
  SetBreakableState(CurrentBreakState());
}

// ---- How it looks

void BreakableObject::SetBreakableState(BreakState state) {
  if (state == BreakState::None) HidePieces();
  if (state == BreakState::Cracked) SoundFX::Play(crackSoundFx);
  if (state == BreakState::Broken) {
    breakIndex = 0;
    SoundFX::Play(breakSoundFx);
    ReleasePieces();
    SetBreakableInactive();
  } else {
    SetBreakableSprite(numOfDrops());
  }
}

void BreakableObject::SetBreakableSprite(int index) {
  if (renderer && !crackedSprites.empty()) renderer->sprite = crackedSprites[index];
}

void BreakableObject::SetBreakableInactive() {
  SetPlaced(true);
  SetInteractable(false);
  SetVisible(false);
  SetRigidbodySimulated(false);
}

// ---- Its pieces

void BreakableObject::HidePieces() {
  if (!brokenObjects) return LogError("Broken Object: " + object().name + " does not have pieces assigned.");
  for (SceneObject* piece : brokenObjects->Children()) {
    piece->SetActive(false);
    pieces.push_back(piece);
  }
}

void BreakableObject::ReleasePieces() {
  for (SceneObject* piece : std::vector(pieces)) {
    if (!piece) continue;
    if (assignBrokenObjPositionToBase) piece->SetPosition(object().Position());
    piece->SetActive(true);
    const auto* loose = piece->Get<DragObjectBase>();
    if (!addScatterEffect || !loose) continue;
    const float aside = TheRandom.Int(-2, 3), down = TheRandom.Int(-1, 1);
    if (loose->rigidbody) loose->rigidbody->AddImpulse(Vec2{aside, down} * (shatterForce * 100 * Clock::kStep));
  }
}
