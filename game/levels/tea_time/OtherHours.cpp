#include "game/levels/tea_time/OtherHours.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/interludes/Interlude.h"
#include "game/levels/tea_time/ClockModel.h"
#include "game/levels/tea_time/HourToFind.h"

REGISTER_COMPONENT(OtherHours)

static constexpr float kHidden = 3;  // below the sill
static constexpr float kFalls = 9;   // from the wall, out of sight

void OtherHours::Begin(const HourToFind& hour) {
  object().SetActive(true);
  for (SceneObject* thing : inTheWay) thing->SetActive(false);
  for (const Look& look : looks) {
    look.of->object().SetActive(true);
    if (look.sprite) look.of->sprite = look.sprite;
    if (look.color >= 0) look.of->color = hour.colors.at(static_cast<std::size_t>(look.color));
  }
  m_target = ClockModel::ParseTimeToSeconds(hour.TargetTime) / ClockModel::SECONDS_PER_HOUR;
  m_sill = cat->object().LocalPosition().y;
  cat->object().SetActive(true);
  loot->sprite = At(m_target).loot;
  for (SpriteRenderer* picture : missing) picture->sprite = loot->sprite;
  ending->SetInterludeStartDelay(3);
  if (thought) thought->SetLocalPosition(Vec3(thoughtAt));
}

void OtherHours::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_LevelConditionMet>(this, &OtherHours::AllAgree);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDropped>(this, &OtherHours::HandLetGo);
}

const OtherHours::Escapade& OtherHours::At(float hours) const {
  const int count = static_cast<int>(escapades.size()), hour = static_cast<int>(std::lround(hours));
  return escapades.at(static_cast<std::size_t>((hour % count + count) % count));
}

float OtherHours::SinceTarget() const { return clock->CurrentTime() / ClockModel::SECONDS_PER_HOUR - m_target; }

// It has the missing thing throughout that hour, but it hears the clock: at any other minute it ducks in time.
void OtherHours::HandLetGo(GameEventData&) {
  constexpr float kTheSame = 0.15f, kHides = 1.6f;
  const float off = std::abs(std::remainder(SinceTarget(), static_cast<float>(ClockModel::HOURS_PER_DAY)));
  if (m_isCaught || off < kTheSame || off > 0.5f) return;
  m_hidesFor = kHides;
  SoundFX::Play(ducks);
}

// Half an hour from the full one, it changes over.
void OtherHours::LateUpdate() {
  if (m_isCaught) return;
  constexpr float kChanges = 0.14f, kDucks = 16, kPeeps = 5;
  const float since = SinceTarget(), full = std::round(since);
  m_hidesFor -= TheClock.frame;
  m_isHidden = Approach(m_isHidden, m_hidesFor > 0 ? 1 : 0, TheClock.frame, m_hidesFor > 0 ? kDucks : kPeeps);
  const float isUp = Clamp01((0.5f - std::abs(since - full)) / kChanges) * (1 - m_isHidden);
  cat->sprite = At(std::round(m_target) + full).busy;
  const Vec3 place = cat->object().LocalPosition();
  cat->object().SetLocalPosition({place.x, m_sill - kHidden * (1 - isUp), place.z});
}

void OtherHours::AllAgree(LevelInterface&) {
  m_isCaught = true;
  BeCaught();
}

Routine OtherHours::BeCaught() {
  constexpr float stares = 1.5f, hides = 0.35f, comesToTable = 0.45f;
  cat->sprite = At(m_target).caught;
  otherClock->SetEnabled(false);
  SoundFX::Play(startled);
  SceneObject& there = cat->object();
  there.SetLocalPosition({there.LocalPosition().x, m_sill, 0});
  there.SetLocalScale({1.12f, 1.12f, 1});
  TheTweens.Scale(there, {1, 1, 1}, hides, {.ease = Ease::OutBack});
  co_await Seconds(stares);
  TheTweens.MoveLocalY(there, m_sill - kHidden, hides, {.ease = Ease::InBack});
  SoundFX::Play(ducks);
  co_await Seconds(hides + 0.3f);

  const float chair = guest->LocalPosition().y;
  guest->SetLocalPosition({guest->LocalPosition().x, chair - kHidden, 0});
  guest->SetActive(true);
  TheTweens.MoveLocalY(*guest, chair, comesToTable, {.ease = Ease::OutBack});
  co_await Seconds(comesToTable);
  loot->object().SetLocalScale({});
  loot->object().SetActive(true);
  TheTweens.Scale(loot->object(), {1, 1, 1}, hides, {.ease = Ease::OutBack});
  if (notice) TheTweens.MoveLocalY(*notice, notice->LocalPosition().y - kFalls, 0.9f, {.ease = Ease::InQuad});
}
