/*
 * Starts at scale zero and grows to its own scale, after the dance's planned entrance;
 * DanceCompleted then scales it to its exit size, if leaves is on.
 */
#include "game/mechanics/dance/rings/DanceScenery.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/RadialDance.h"

REGISTER_COMPONENT(DanceScenery)

void DanceScenery::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_DanceCompleted>(this, &DanceScenery::DanceCompleted);
}

void DanceScenery::Started() {
  const auto* dance = object().GetInParents<RadialDance>();
  m_scale = object().LocalScale();
  object().SetLocalScale({0, 0, m_scale.z});
  TheTweens.Scale(object(), m_scale, entrance.time, entrance.After(dance ? dance->plannedEntranceTiming : 0).Options());
}

void DanceScenery::DanceCompleted(RadialDance&) {
  // leftSize is a factor: a scale of 2 with a leftSize of 3 ends at 6.
  if (leaves) TheTweens.Scale(object(), {m_scale.x * leftSize, m_scale.y * leftSize, 1}, exit.time, exit.Options());
}
