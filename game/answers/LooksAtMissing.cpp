#include "game/answers/LooksAtMissing.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/audio/SoundFX.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/LooseThings.h"

REGISTER_COMPONENT(LooksAtMissing)

LevelObject* LooksAtMissing::OnlyMissing() {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || !level->interactable()) return nullptr;
  LevelObject* missing = nullptr;
  for (DragObjectBase* thing : LooseThings(level->allLevelObjects())) {
    if (thing->SitsWell()) continue;
    if (missing) return nullptr;
    missing = thing;
  }
  return missing;
}

const SceneObject* LooksAtMissing::Seen() {
  if (watched) return watched;
  const LevelObject* missing = OnlyMissing();
  const bool hadPatience = m_since < patience;
  m_since = missing ? m_since + TheClock.frame : 0;
  if (!missing || m_since < patience) return nullptr;
  if (hadPatience) SoundFX::Play(sounds);
  return &missing->object();
}

void LooksAtMissing::LateUpdate() {
  const SceneObject* seen = Seen();
  const Vec2 goal = seen ? Unit((seen->Position() - object().Position()).xy()) * reach : Vec2();
  m_look = Approach(m_look, goal, TheClock.frame, 8);
}

void LooksAtMissing::Surround(DrawOrder&, Surroundings& around) const { around.Shift({.at = m_look}); }
