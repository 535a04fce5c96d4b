#include "game/levels/crumb_street/ParcelOfCrumbs.h"

#include "engine/core/Waits.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/Hop.h"
#include "game/levels/crumb_street/CrumbStreet.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "game/mechanics/peeling/Removables.h"

REGISTER_COMPONENT(ParcelOfCrumbs)

Routine ParcelOfCrumbs::Play() {
  const Routine passing = PassOn();
  co_await Until([&] { return !passing.IsRunning(); });

  SceneObject &box = parcel->object(), &whoOpens = dweller->object();
  const float side = box.Position().x > 0 ? -1.0f : 1.0f;
  Hop(whoOpens, box.LocalPosition().xy() + Vec2{side * 1.2f, 0}, 1.4f, 0.7f);
  co_await Seconds(0.9f);
  parcel->sprite = opened;
  SoundFX::Play(rustle);
  for (std::size_t i = 0; i < crumbs->removableObjects.size(); ++i) {
    Share(i);
    co_await Seconds(0.25f);
  }
  InterludeEventPerformed();
  while (true) {  // for joy
    Hop(whoOpens, whoOpens.LocalPosition().xy(), 0.45f, 0.4f);
    co_await Seconds(0.55f);
  }
}

// Along the hands, and down before the last door.
Routine ParcelOfCrumbs::PassOn() {
  constexpr float hop = 0.4f, outside = 10, before = -0.5f;
  SceneObject& box = parcel->object();
  std::vector<Vec2> way;
  for (const CrumbStreet::Gift& gift : street->gifts) way.push_back(gift.window->Position().xy());
  const Bounds last = (*street->dragObjects).back()->collider->WorldBounds();
  way.push_back({last.centre.x, last.Min().y + before});
  box.SetPosition({way.front().x < last.centre.x ? -outside : outside, way.front().y, 0});
  box.SetActive(true);
  for (std::size_t i = 0; i < way.size(); ++i) {
    Hop(box, way[i], 0.9f, hop);
    co_await Seconds(hop);
    SoundFX::Instance()->Placed(static_cast<int>(i));
    SceneObject& house = (*street->dragObjects)[i]->object();
    Hop(house, house.LocalPosition().xy(), 0.18f, 0.2f);
  }
}

// Into a window, or to whoever has opened the parcel.
void ParcelOfCrumbs::Share(std::size_t crumb) {
  constexpr float seconds = 0.6f;
  constexpr Vec3 bite{0.5f, 0.5f, 1};
  SceneObject& thrown = crumbs->removableObjects[crumb]->object();
  const bool isForNeighbour = crumb < street->gifts.size();
  const SceneObject& eater = isForNeighbour ? *street->gifts[crumb].window : dweller->object();
  thrown.SetPosition(parcel->object().Position());
  thrown.SetActive(true);
  auto eat = [this, thrown = Ref(&thrown)] {
    thrown->SetActive(false);
    SoundFX::Play(patter);
  };
  TheTweens.Scale(thrown, bite, seconds, {.ease = Ease::InQuad});
  Hop(thrown, eater.Position().xy(), 1.6f, seconds, {this, eat});
}
