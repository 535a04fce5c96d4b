#include "game/mechanics/fire/Match.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Contact.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Framing.h"
#include "game/mechanics/fire/Matchbox.h"

REGISTER_COMPONENT(Match)

void Match::Enabled() {
  DragObjectBase::Enabled();
  m_originalParent = object().Parent();
  SetColor(Color);
  SetFlameType(::FlameType::None, false);
}

float Match::FlameZ() const { return Flame ? Flame->object().Position().z : 0; }

// ---- Its flame

static ::FlameType Following(::FlameType flame) {
  return flame == ::FlameType::Normal ? ::FlameType::Magic : ::FlameType::Normal;
}

static MatchColor ColorOf(::FlameType flame) {
  return flame == ::FlameType::Normal ? MatchColor::Black : MatchColor::White;
}

void Match::OnPickup() {
  DragObjectBase::OnPickup();
  TheTweens.Cancel(m_return);
  if (LightOnPickup) SetFlameType(GetNextFlameType(), true);
}

// Wherever it was taken, its flame comes to where the hand points.
void Match::OnHeld() {
  constexpr float pull = 10;
  if (LightOnPickup) offsetPos = Approach(offsetPos, pickupOffset, Clock::kStep, pull);
}

::FlameType Match::GetNextFlameType() { return m_lastActiveFlameType = Following(m_lastActiveFlameType); }

void Match::SetFlameType(::FlameType flameType, bool doMatchSfx) {
  const bool wasLit = IsLit();
  if (Flame) Flame->SetFlameType(flameType, true);
  if (IsLit()) SetColor(ColorOf(flameType));
  else if (wasLit) {
    ShowSmoke();
    if (LightOnPickup) SetColor(ColorOf(Following(m_lastActiveFlameType)));
  }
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

// It topples to where its head points: at an edge of the view, to the other side.
void Match::OnLateDrop() {
  if (dropType != DropType::Physics || !collider) return;
  const Rect view = Helpers::WorldScreenBounds().Flat(), own = collider->WorldBounds().Flat();
  const float turned = SignedAngle(object().Rotation());
  const bool leavesLeft = turned > 0 && own.max.x - own.Size().y < view.min.x,
             leavesRight = turned < 0 && own.min.x + own.Size().y > view.max.x;
  if (leavesLeft || leavesRight) object().SetRotation(-turned);
}

// It never lies out of reach.
void Match::RollBack() {
  constexpr float near = 0.2f, seconds = 0.35f;
  if (isBeingHeld || Length((object().Position() - originObjectPos).xy()) < near) return;
  SetObjectPhysicsActive(false);
  TheTweens.TurnTo(object(), originObjectRot, seconds, {.ease = Ease::InOutSine});
  m_return = TheTweens.Move(object(), originObjectPos, seconds,
                            {.ease = Ease::InOutSine, .onComplete = {this, [this] { SetObjectPhysicsActive(true); }}});
}

void Match::ContactBegin(const Contact& contact) {
  if (isDropping && dropType == DropType::Physics) DropCompleted();
  if (!Floor || !contact.other) return;
  const bool lies = &contact.other->object() == Floor;
  constexpr float falls = 0.25f;
  if (lies && !isBeingHeld && !TheTweens.IsRunning(m_return))
    m_return = TheTweens.Call(falls, {this, &Match::RollBack}, {.on = &object()});
  if (contact.own != HeadCollider) {
    if (!IsLit() || !lies) return;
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
