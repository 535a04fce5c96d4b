#include "game/answers/Answers.h"

#include <array>

#include "engine/animation/Animator.h"
#include "engine/animation/ExpectedName.h"
#include "engine/core/Clock.h"
#include "engine/core/Ease.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Answers)

// How far it is from where it stands, and the way there from the moment before.
struct Moment {
  float seconds;
  Vec2 at;
  float degrees = 0;
  Vec2 stretch;  // added to its size
  Ease ease = Ease::InOutSine;
};

static std::span<const Moment> MomentsOf(Answers::Motion motion) {
  using enum Answers::Motion;
  static constexpr Moment rattle[] = {{.06f, {}, 3.6f}, {.16f, {}, -2.9f}, {.28f, {}, 1.8f}, {.4f, {}, -.9f}, {.52f}};
  static constexpr Moment knock[] = {{.06f, {0, .07f}, .25f, {}, Ease::OutQuad},
                                     {.14f, {}, 0, {}, Ease::InQuad},
                                     {.2f, {0, .035f}, -.15f, {}, Ease::OutQuad},
                                     {.28f, {}, 0, {}, Ease::InQuad}};
  static constexpr Moment hop[] = {{.12f, {0, .3f}, 2.5f, {-.03f, .04f}, Ease::OutQuad},
                                   {.24f, {}, 0, {.05f, -.06f}, Ease::InQuad},
                                   {.33f, {0, .16f}, -1.5f, {}, Ease::OutQuad},
                                   {.42f, {}, 0, {.04f, -.04f}, Ease::InQuad},
                                   {.52f}};
  static constexpr Moment give[] = {{.1f, {}, 0, {.05f, -.07f}}, {.24f, {}, 0, {-.02f, .03f}}, {.42f}};
  static constexpr Moment lean[] = {{.18f, {}, -3.5f, {}, Ease::OutQuad}, {.5f, {}, -2.5f}, {.75f, {}, 1.2f}, {.95f}};
  static constexpr Moment sway[] = {
      {.3f, {}, 5, {}, Ease::OutQuad}, {.85f, {}, -4}, {1.4f, {}, 2.5f}, {1.9f, {}, -1.2f}, {2.4f}};
  static constexpr Moment nudge[] = {
      {.08f, {.16f, .05f}, 7, {}, Ease::OutQuad}, {.24f, {-.1f, -.03f}, -5}, {.4f, {.05f, 0}, 2}, {.55f}};
  static constexpr Moment flick[] = {
      {.1f, {}, 9}, {.3f, {}, -12, {}, Ease::OutQuad}, {.55f, {}, 6}, {.8f, {}, -2}, {1}};
  static constexpr Moment heave[] = {{.3f, {0, .4f}, 1.5f, {}, Ease::OutQuad},
                                     {.6f, {0, .34f}, -1.5f},
                                     {.95f, {0, .42f}, 1},
                                     {1.15f, {}, 0, {}, Ease::InQuad},
                                     {1.22f, {0, .06f}, 0, {}, Ease::OutQuad},
                                     {1.3f, {}, 0, {}, Ease::InQuad}};
  switch (motion) {
    case None: break;
    case Rattle: return rattle;
    case Knock: return knock;
    case Hop: return hop;
    case Give: return give;
    case Lean: return lean;
    case Sway: return sway;
    case Nudge: return nudge;
    case Flick: return flick;
    case Heave: return heave;
  }
  return {};
}

void Answers::Started() { ExpectNoSlipOf(object().Get<Animator>(), "Pressed", *this); }

void Answers::Enabled() {
  Beckons::Enabled();
  m_moved = -1;
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(object(), this, &Answers::Touched);
  GameEventManager::ListenToOwn<GameEvent_ObjectClickReleased>(object(), this, &Answers::LetGo);
}

void Answers::Call() {
  for (Answers* called : calls)
    if (called) called->JoinIn();
}

void Answers::JoinIn() {
  Call();
  SoundFX::Play(material.touched);
  Move();
}

void Answers::Touched(ClickTrigger& trigger) {
  Call();
  if (says) says->Ask();
  if (trigger.optionalTriggerSounds.empty()) SoundFX::Play(material.touched);
  if (!trigger.optionalButtonVisual) Move();
}

void Answers::LetGo(DragObjectBase& thing) {
  constexpr float still = 0.3f;
  const Vec2 carried = (thing.object().Position() - thing.initialObjectPos).xy();
  if (Length(carried) > still + thing.liftAmount) return;
  Call();
  if (says) says->Ask();
  if (!thing.objectSFX) SoundFX::Play(material.touched);
  Move();
}

void Answers::Move() {
  auto* animator = object().Get<Animator>();
  if (auto* visual = object().Get<ClickTriggerButtonVisual>()) visual->PressButton();
  else if (animator && animator->controller && animator->controller->FindParameter("Pressed", true) >= 0)
    animator->SetTrigger("Pressed");
  else Stir();
}

void Answers::Answer() {
  Call();
  SoundFX::Play(material.touched);
  Stir();
}

void Answers::Stir(Motion as, float strongly) {
  m_moved = 0;
  m_motion = as;
  m_strength = strongly;
}

void Answers::Update() {
  if (IsMoving()) m_moved += TheClock.frame;
  const std::span<const Moment> moments = MomentsOf(m_motion);
  if (moments.empty() || m_moved > moments.back().seconds) m_moved = -1;
}

void Answers::Surround(DrawOrder&, Surroundings& around) const {
  if (!IsMoving()) return;
  Moment before{}, now{};
  for (const Moment& next : MomentsOf(m_motion)) {
    now = next;
    if (m_moved <= next.seconds) break;
    before = next;
  }
  const float part = Eased(now.ease, std::min((m_moved - before.seconds) / (now.seconds - before.seconds), 1.0f));
  const Vec2 stretch = Vec2{1, 1} + Lerp(before.stretch, now.stretch, part) * m_strength, about = around.place.at;
  const Affine stretched{{stretch.x, 0}, {0, stretch.y}, about - about * stretch};
  around.Shift(TurnAbout(about, Lerp(before.degrees, now.degrees, part) * m_strength) * stretched);
  around.Shift({.at = Lerp(before.at, now.at, part) * m_strength});
}
