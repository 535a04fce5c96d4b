#include "game/levels/beach_finds/KnowsTwin.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/arrangements/PlaceableObject.h"

REGISTER_COMPONENT(KnowsTwin)

constexpr float kRefusing = 0.7f, kGettingUp = 1.3f;  // seconds
constexpr float kOnItsFeet = 0.55f;                   // seconds of getting up that are left when it falls back

void KnowsTwin::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &KnowsTwin::Dropped);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &KnowsTwin::Placed);
}

const PlaceableObject& KnowsTwin::Find() const { return object().Need<PlaceableObject>(); }

const PlaceableObject* KnowsTwin::Head() const {
  for (const SceneObject* other : object().Parent()->Children())
    if (const auto* find = other->Get<PlaceableObject>(); find && find->IsSymmetrical() && find->Placed()) return find;
  return nullptr;
}

// ---- What happens to it

void KnowsTwin::Dropped(GameEventData& data) {
  const PlaceableObject* twin = Find().Partner();
  const bool isMeant = data.LevelObject == &Find() || (twin && data.LevelObject == twin);
  if (!isMeant || !twin || Find().IsSnapping() || twin->IsSnapping() || Find().Placed()) return;
  constexpr float beside = 2.4f, opposite = 1.2f;
  const Vec2 at = object().Position().xy(), other = twin->object().Position().xy();
  if (Length(at - other) < beside || std::abs(at.x + other.x) < opposite) m_refuses = kRefusing;
}

void KnowsTwin::Placed(GameEventData& data) {
  const bool isOfPair = data.LevelObject == &Find() || (data.LevelObject && data.LevelObject == Find().Partner());
  if (Find().Placed() && (isOfPair || Head())) m_getsUp = kGettingUp;
}

float KnowsTwin::Nearness() const {
  constexpr float reach = 2.5f;
  const PlaceableObject* twin = Find().Partner();
  if (!Find().isBeingHeld && !(twin && twin->isBeingHeld)) return 0;
  const Vec2 at = object().Position().xy();
  const float away = twin ? Length(at - twin->object().Position().xy() * Vec2{-1, 1}) : std::abs(at.x);
  return 1 - Clamp01(away / reach);
}

void KnowsTwin::LateUpdate() {
  m_trembling = Approach(m_trembling, Nearness(), TheClock.frame);
  m_refuses = std::max(0.0f, m_refuses - TheClock.frame);
  const float before = m_getsUp;
  m_getsUp = std::max(0.0f, m_getsUp - TheClock.frame);
  if (before > kOnItsFeet && m_getsUp <= kOnItsFeet && Find().IsSymmetrical()) Find().objectSFX->Collide();
}

// ---- How that looks

void KnowsTwin::Surround(DrawOrder&, Surroundings& around) const {
  const Vec2 middle = around.place.at;
  const float side = object().Position().x < 0 ? -1 : 1;
  constexpr float trembling = 7, waving = 17;  // degrees
  float degrees = trembling * m_trembling * m_trembling * std::sin(static_cast<float>(TheClock.now) * 34);
  if (m_refuses > 0) around.Shift({.at = {0.13f * std::sin(m_refuses * 27) * m_refuses / kRefusing, 0}});
  if (m_getsUp > 0) {
    const float effort = Clamp01((m_getsUp - kOnItsFeet) / (kGettingUp - kOnItsFeet));  // 1 to 0, then it lies again
    const float rise = std::sin(effort * kPi);
    if (Find().IsSymmetrical())
      around.Swell(1 + 0.16f * rise - 0.05f * (effort == 0 ? m_getsUp / kOnItsFeet : 0), middle);
    else degrees += side * waving * rise * std::sin(effort * 4 * kPi);
  }
  if (degrees != 0) around.Shift(TurnAbout(middle, degrees));
}
