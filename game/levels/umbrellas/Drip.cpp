#include "game/levels/umbrellas/Drip.h"

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Physics.h"
#include "game/audio/SoundFX.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Drip)

constexpr Vec2 kRoof{2.6f, 2.15f};  // half as wide as an open umbrella, and as high

void Drip::Started() { splash->SetActive(false); }

void Drip::Update() {
  constexpr float splashSeconds = 0.45f;
  m_time += TheClock.frame;
  if (m_state == State::Gone && m_time > splashSeconds) {
    splash->SetActive(false);
    if (neighbour) neighbour->SetBool("Splashed", false);
  }
  if (m_state == State::Gone && m_time > interval) m_state = State::Falling, m_time = 0, m_from = {};
  if (m_state == State::Falling || m_state == State::FallingOff) Fall();
  if (m_state == State::OnRoof) RunDown();
}

void Drip::Show(SceneObject& picture, Vec2 place) {
  picture.SetActive(true);
  picture.SetLocalPosition(Vec3(place));
}

void Drip::Fall() {
  constexpr float gravity = 9;
  m_place = {m_from.x, std::max(m_from.y - gravity * m_time * m_time / 2, -wayDown)};
  Show(*drop, m_place);
  if (m_state == State::Falling)
    for (const Collider* there : Physics::Get().CollidersAt(drop->Position().xy())) {
      const auto* thing = there->object().GetInParents<DragObject>();
      if (!thing) continue;
      const auto* shape = thing->object().Get<IndexedAttribute>();
      if (shape && shape->CurrentIndex == 0) continue;  // folded, it keeps nobody dry
      m_roof = puddle && shape && shape->CurrentIndex == 1 ? &thing->object() : nullptr;
      return Land(true);
    }
  if (m_place.y > -wayDown) return;
  if (m_state == State::Falling) m_roof = nullptr;
  Land(false);
}

void Drip::Land(bool isSheltered) {
  constexpr float volume = 0.35f;
  Show(*splash, m_place);
  SoundFX::Play(isSheltered ? sheltered : sounds, volume);
  m_time = 0;
  if (m_roof && isSheltered) {
    const Vec2 place = m_roof->ToLocal(drop->Position()).xy();
    m_fromAngle = std::asin(Clamp(place.x / kRoof.x, -1, 1));
    m_state = State::OnRoof;
    return;
  }
  m_state = State::Gone;
  drop->SetActive(false);
  if (isSheltered) return;
  if (onto) onto->SetTrigger("Hit");
  if (puddle) puddle->SetTrigger("Hit");
  if (neighbour) neighbour->SetBool("Splashed", true);
}

void Drip::RunDown() {
  constexpr float seconds = 0.7f;
  if (!m_roof) return Land(true);
  const float rim = m_fromAngle < 0 ? -kPi / 2 : kPi / 2, way = Clamp01(m_time / seconds);
  const float angle = Lerp(m_fromAngle, rim, way * way);
  const Vec3 place = m_roof->ToWorld({kRoof.x * std::sin(angle), kRoof.y * std::cos(angle), 0});
  m_place = object().ToLocal(place).xy();
  Show(*drop, m_place);
  if (m_time > 0.3f) splash->SetActive(false);
  if (way < 1) return;
  m_state = State::FallingOff;
  m_time = 0;
  m_from = m_place;
}
