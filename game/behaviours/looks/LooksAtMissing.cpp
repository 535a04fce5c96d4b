#include "game/behaviours/looks/LooksAtMissing.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "game/audio/SoundFX.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LooksAtMissing)

LevelObject* LooksAtMissing::OnlyMissing() {
  const LevelInterface* level = LevelInterface::Active();
  if (!level || !level->interactable()) return nullptr;
  LevelObject* missing = nullptr;
  for (LevelObject* object : level->allLevelObjects()) {
    const auto* thing = dynamic_cast<const DragObjectBase*>(object);
    if (!thing || !thing->grabbable || !thing->object().IsActive()) continue;  // a door stays where it is
    const auto* onTarget = dynamic_cast<const DragObject*>(thing);
    if (thing->Placed() && !(onTarget && onTarget->isMisfit)) continue;
    if (missing) return nullptr;
    missing = object;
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
