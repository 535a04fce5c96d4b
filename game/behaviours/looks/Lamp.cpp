#include "game/behaviours/looks/Lamp.h"

REGISTER_COMPONENT(Lamp)

static std::vector<Lamp*> s_lit;

const std::vector<Lamp*>& Lamp::Lit() { return s_lit; }
void Lamp::Enabled() { s_lit.push_back(this); }
void Lamp::Disabled() { std::erase(s_lit, this); }

Vec2 Lamp::Towards(Vec2 point) {
  Vec2 all;
  for (const Lamp* lamp : s_lit) {
    const Vec2 way = lamp->object().Position().xy() - point;
    const float part = Length(way) / lamp->Reach();
    if (part < 1 && part > 0.01f) all += way * ((1 - part * part) / Length(way));
  }
  return Length(all) > 1 ? all * (1 / Length(all)) : all;
}
