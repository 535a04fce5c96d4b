#include "game/levels/crumb_street/ParcelOfCrumbs.h"

#include "engine/core/Waits.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/Hop.h"
#include "game/levels/crumb_street/CrumbStreet.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "game/mechanics/peeling/Removables.h"

REGISTER_COMPONENT(ParcelOfCrumbs)

void ParcelOfCrumbs::Started() {
  Interlude::Started();
  for (const RemovableObject* crumb : crumbs->removableObjects) m_lay.push_back(crumb->object().Position().xy());
}

Routine ParcelOfCrumbs::Play() {
  const Routine passing = PassOn();
  co_await Until([&] { return !passing.IsRunning(); });

  SceneObject &box = parcel->object(), &whoOpens = dweller->object();
  const float side = box.Position().x > 0 ? -1.0f : 1.0f;
  whoOpens.SetPosition(box.Position());
  whoOpens.SetActive(true);
  Hop(whoOpens, whoOpens.LocalPosition().xy() + Vec2{side * 1.2f, 0}, 0.7f, 0.4f);
  co_await Seconds(0.9f);
  parcel->sprite = opened;
  SoundFX::Play(rustle);
  for (std::size_t i = 0; i < m_lay.size(); ++i) {
    FlyBack(i);
    co_await Seconds(0.12f);
  }
  InterludeEventPerformed();
  while (true) {  // for joy
    Hop(whoOpens, whoOpens.LocalPosition().xy(), 0.45f, 0.4f);
    co_await Seconds(0.55f);
  }
}

// Along the hands, and down to the last door.
Routine ParcelOfCrumbs::PassOn() {
  constexpr float hop = 0.4f, outside = 10, doorstep = -1.05f;
  SceneObject& box = parcel->object();
  std::vector<Vec2> way;
  for (const CrumbStreet::Gift& gift : street->gifts) way.push_back(gift.window->Position().xy());
  const Vec2 last = (*street->dragObjects).back()->object().Position().xy();
  way.push_back(last + Vec2{0, doorstep});
  box.SetPosition({way.front().x < last.x ? -outside : outside, way.front().y, 0});
  box.SetActive(true);
  for (std::size_t i = 0; i < way.size(); ++i) {
    Hop(box, way[i], 0.9f, hop);
    co_await Seconds(hop);
    SoundFX::Instance()->Placed(static_cast<int>(i));
    SceneObject& house = (*street->dragObjects)[i]->object();
    Hop(house, house.LocalPosition().xy(), 0.18f, 0.2f);
  }
}

void ParcelOfCrumbs::FlyBack(std::size_t crumb) {
  SceneObject& thrown = crumbs->removableObjects[crumb]->object();
  thrown.SetPosition(parcel->object().Position());
  thrown.SetActive(true);
  auto land = [this] { SoundFX::Play(patter); };
  Hop(thrown, m_lay[crumb], 2.2f, 0.7f, {this, land});
}
