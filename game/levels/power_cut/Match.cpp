#include "game/levels/power_cut/Match.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Log.h"
#include "engine/physics/Contact.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/levels/sparkler/Matchbox.h"

REGISTER_COMPONENT(Match)

void Match::Enabled() {
  DragObjectBase::Enabled();
  m_originalParent = object().Parent();
  SetColor(Color);
  SetFlameType(::FlameType::None, false);
}

float Match::FlameZ() const { return Flame ? Flame->object().Position().z : 0; }

// ---- Its flame

void Match::OnPickup() {
  DragObjectBase::OnPickup();
  if (LightOnPickup) SetFlameType(GetNextFlameType(), true);
}

::FlameType Match::GetNextFlameType() {
  const bool wasNormal = m_lastActiveFlameType == ::FlameType::Normal;
  return m_lastActiveFlameType = wasNormal ? ::FlameType::Magic : ::FlameType::Normal;
}

void Match::SetFlameType(::FlameType flameType, bool doMatchSfx) {
  const bool wasLit = IsLit();
  if (Flame) Flame->SetFlameType(flameType, true);
  if (IsLit()) SetColor(flameType == ::FlameType::Normal ? MatchColor::Black : MatchColor::White);
  else if (wasLit) ShowSmoke();
  if (doMatchSfx) DoMatchSFX();
}

void Match::SetColor(MatchColor color) {
  Color = color;
  const auto place = static_cast<std::size_t>(color);
  if (renderer && place < Sprites.size()) renderer->sprite = Sprites[place];
}

void Match::ShowSmoke() {
  if (Smoke) Smoke->SetTrigger(SMOKE_TRIGGER_NAME);
}

void Match::DoMatchSFX() {
  const bool isNormal = FlameType() == ::FlameType::Normal;
  SoundFX::Play(!IsLit() ? ExtinguishSound : isNormal ? IgniteNormalSound : IgniteMagicSound);
}

void Match::ContactBegin(const Contact& contact) {
  if (isDropping && dropType == DropType::Physics) DropCompleted();
  if (!Floor || !contact.other) return;
  const bool isOnFloor = &contact.other->object() == Floor;
  if (contact.own != HeadCollider) {
    if (!IsLit() || !isOnFloor) return;
    SetFlameType(::FlameType::None, true);
  }
  if (objectSFX) objectSFX->Collide();
}

// ---- In a matchbox

bool Match::InMatchbox() const { return Matchbox; }

bool Match::TrySetMatchbox(::Matchbox* matchbox, bool teleported) {
  if (matchbox == Matchbox) return true;
  if (debugMatchbox) LogInfo(object().name + " sets Matchbox to " + (matchbox ? matchbox->object().name : "NULL"));
  if (matchbox && !matchbox->TryAddMatch(*this, teleported)) return false;
  if (Matchbox) Matchbox->RemoveMatch(*this);
  Matchbox = matchbox;
  if (!matchbox) object().SetParent(m_originalParent);
  if (renderer)
    renderer->maskInteraction = matchbox ? Drawable::MaskInteraction::VisibleOutside : Drawable::MaskInteraction::None;
  return true;
}
