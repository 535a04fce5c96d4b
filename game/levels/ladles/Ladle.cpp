#include "game/levels/ladles/Ladle.h"

#include "engine/physics/Contact.h"
#include "engine/physics/Rigidbody.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Lists.h"

REGISTER_COMPONENT(Ladle)

constexpr Vec2 kAbovePeg{0, 0.12f};

void Ladle::OnPickup() {
  HangingTool::OnPickup();
  m_pegBefore = std::exchange(m_peg, nullptr);
}

bool Ladle::OnDrop() {
  FindOntoPeg();
  return HangingTool::OnDrop();
}

void Ladle::FindOntoPeg() {
  const Vec2 now = object().Position().xy();
  std::optional<Vec2> nearest;
  for (const Collider* peg : pegs) {
    const Vec2 place = peg->object().Position().xy() + kAbovePeg;
    if (Length(place - now) < (nearest ? Length(*nearest - now) : reach)) nearest = place;
  }
  if (nearest) object().SetPosition(Vec3(*nearest, object().Position().z));
}

void Ladle::ContactBegin(const Contact& contact) {
  HangingTool::ContactBegin(contact);
  if (ActiveCollisions != All) m_peg = nullptr;  // it has landed
  else if (Helpers::Contains(pegs, contact.other)) TakePeg(*contact.other);
}

void Ladle::TakePeg(Collider& peg) {
  if (m_peg == &peg) return;
  m_peg = &peg;
  Sway(0.7f);
  if (objectSFX) SoundFX::Play(objectSFX->collideSounds);  // beside its own note
  Collider* const free = std::exchange(m_pegBefore, nullptr);
  for (Ladle* other : object().Parent()->AllInChildren<Ladle>())
    if (other != this && other->m_peg == &peg) other->MakeRoom(free);
}

void Ladle::MakeRoom(Collider* otherPeg) {
  m_peg = nullptr;
  if (!otherPeg) return SetActiveCollisions(Floor);
  SetActiveCollisions(None);
  FreezeRigidbody(true, false);
  SlideTo(Vec3(otherPeg->object().Position().xy() + kAbovePeg, object().Position().z));
}

void Ladle::Ring() {
  if (objectSFX) objectSFX->SnapSound(true);
  Sway(0.4f);
}

void Ladle::Sway(float speed) {
  if (rigidbody) rigidbody->AddImpulse({speed * rigidbody->Mass(), 0});
}
