#include "game/levels/thank_you/LongsForPlace.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Ease.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/answers/HandsRest.h"
#include "game/flow/Level.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(LongsForPlace)

constexpr float kGoes = 0.6f, kStays = 2.3f, kBack = 2.8f;  // seconds since it set out, at the end of each

std::vector<LongsForPlace*> LongsForPlace::Others() const {
  std::vector<LongsForPlace*> all = object().GetInParents<Level>()->object().AllInChildren<LongsForPlace>();
  std::erase(all, this);
  return all;
}

void LongsForPlace::Update() {
  if (Hand().IsBroken()) m_times = 0, m_away = -1;
  if (IsAway()) m_away += TheClock.frame;
  if (m_away > kBack) m_away = -1;
}

bool LongsForPlace::IsDue() const {
  constexpr double pause = 4;  // seconds, each time longer
  constexpr float patience = 4;
  const auto hasPlace = [](const LevelObject* other) { return other->HasPlace() && other->IsAtRest(); };
  const auto* itself = object().Get<DragObjectBase>();
  const bool isLeftSo = itself->wasInteractedWith && Hand().Seconds() > patience;
  if (!(isLeftSo || std::ranges::all_of(others, hasPlace)) || !MaySpeak() ||
      TheClock.now - m_setOutAt < pause * m_times)
    return false;
  return std::ranges::none_of(Others(), [this](const LongsForPlace* other) {
    return other->IsAway() || (other->m_times < m_times && other->MaySpeak());
  });
}

void LongsForPlace::Beckon() {
  constexpr float field = 1.9f, beside = 2.2f;  // units from a place's middle
  const std::vector<LongsForPlace*> others = Others();
  const auto isFree = [&others](const Animator* place) {
    return std::ranges::none_of(others, [place](const LongsForPlace* other) {
      const Vec3 away = other->object().Position() - place->object().Position();
      return other->wants->Placed() && Length(away.xy()) < field;
    });
  };
  const auto place = std::ranges::find_if(places, isFree);
  if (place == places.end()) return;
  (*place)->SetTrigger("Beckon");
  const Vec2 way = ((*place)->object().Position() - object().Position()).xy();
  m_way = way * std::max(1 - beside / Length(way), 0.0f);
  m_away = 0;
  m_setOutAt = TheClock.now;
  ++m_times;
}

void LongsForPlace::Surround(DrawOrder&, Surroundings& around) const {
  if (!IsAway()) return;
  constexpr float height = 0.5f;  // of each of two hops
  const float there = Clamp01(m_away / kGoes), back = Clamp01((m_away - kStays) / (kBack - kStays));
  const float part = Eased(Ease::InOutSine, there - back);
  around.Shift({.at = m_way * part + Vec2{0, height * std::abs(std::sin(2 * std::numbers::pi_v<float> * part))}});
}
