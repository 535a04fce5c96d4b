#include "game/levels/biscuits/Envies.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/objects/Draggables.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(Envies)

int Envies::CountOn(const Collider& place, const ObjectSets& kind) const {
  const auto liesThere = [&](DragObject* thing) {
    return !thing->isBeingHeld && thing->ActiveTarget() == &place && kind.ObjectIsInASet(thing->object());
  };
  return static_cast<int>(std::ranges::count_if(*object().NeedInParents<Draggables>().dragObjects, liesThere));
}

// What somebody has more of than this one, all kinds together.
int Envies::MoreThanOwn(const Collider& plate) const {
  int more = 0;
  for (const ObjectSets* kind : kinds) more += std::max(0, CountOn(plate, *kind) - CountOn(*own, *kind));
  return more;
}

const SceneObject* Envies::Missed() const {
  for (const ObjectSets* kind : kinds) {
    const auto& all = kind->sets.front().objects;
    if (all.size() > 1 && CountOn(*own, *kind) == 0) return &all.front()->object();
  }
  return nullptr;
}

Vec2 Envies::Seen() const {
  const Vec2 eyes = object().Position().xy();
  const Collider* richest = nullptr;
  int most = 0;
  for (const Collider* plate : plates)
    if (const int more = MoreThanOwn(*plate); more > most) most = more, richest = plate;
  if (napkin && MoreThanOwn(*napkin) - 1 > most) richest = napkin;
  const DragObject* nearest = nullptr;
  for (DragObject* thing : *object().NeedInParents<Draggables>().dragObjects) {
    if (thing->isBeingHeld) return thing->object().Position().xy();
    auto way = [&](const DragObject& to) { return Length(to.object().Position().xy() - eyes); };
    if (!thing->ActiveTarget() && (!nearest || way(*thing) < way(*nearest))) nearest = thing;
  }
  if (richest) return richest->object().Position().xy();
  return nearest ? nearest->object().Position().xy() : own->object().Position().xy();
}

void Envies::LateUpdate() {
  m_look = Approach(m_look, Unit(Seen() - object().Position().xy()) * reach, TheClock.frame, 8);
}

void Envies::Surround(DrawOrder&, Surroundings& around) const { around.Shift({.at = m_look}); }
