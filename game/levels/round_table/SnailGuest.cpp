#include "game/levels/round_table/SnailGuest.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/audio/SongClock.h"
#include "game/events/GameEventManager.h"

REGISTER_COMPONENT(SnailGuest)

void SnailGuest::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_DanceEntered>(this, &SnailGuest::NextCourse);
}

// A stretch with each beat.
void SnailGuest::Update() {
  if (m_course < 0 || stops.empty()) return;
  const Vec2 stop = stops[std::min<std::size_t>(static_cast<std::size_t>(m_course), stops.size() - 1)];
  const Vec3 now = object().LocalPosition(), to(stop, now.z);
  if (now == to) return;
  const float stretch = HeadingOf(180 * SongClock::Get().PartOfStep(2)).sin;
  object().SetLocalPosition(MoveTowards(now, to, speed * 2 * stretch * TheClock.frame));
  const bool hasArrived = object().LocalPosition() == to;
  object().SetLocalScale({1 + (hasArrived ? 0 : 0.06f * stretch), 1, 1});
}
