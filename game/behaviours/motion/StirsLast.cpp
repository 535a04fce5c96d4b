#include "game/behaviours/motion/StirsLast.h"

#include "engine/core/SceneObject.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/looks/Answers.h"
#include "game/flow/Level.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(StirsLast)

void StirsLast::Beckon() {
  constexpr std::size_t few = 2;
  std::vector<DragObjectBase*> left;
  std::size_t placed = 0;
  for (LevelObject* object : object().Get<Level>()->allLevelObjects) {
    auto* thing = dynamic_cast<DragObjectBase*>(object);
    if (!thing || !thing->grabbable || !thing->object().IsActive()) continue;  // a door stays where it is
    if (SitsWell(*thing)) ++placed;
    else left.push_back(thing);
  }
  if (left.size() > few || placed <= left.size()) return;
  for (DragObjectBase* thing : left) {
    auto* stirs = thing->object().Get<Answers>();
    if (!stirs) {
      stirs = thing->object().Add<Answers>();
      stirs->motion = Answers::Motion::Hop;
      stirs->strength = 2;
    }
    stirs->Answer();
    if (thing->objectSFX) thing->objectSFX->Collide();
  }
}
