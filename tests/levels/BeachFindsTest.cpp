#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/arrangements/PlaceableObject.h"
#include "tests/levels/DayPlayer.h"

namespace {

// Two twins opposite each other, or what has none onto the line, where nothing else lies on either side.
void LayMirrored(LevelPlayer& player, PlaceableObject& find) {
  PlaceableObject* twin = find.Partner();
  const Vec2 half = find.collider->WorldBounds().Size().xy() * 0.4f;
  auto isFree = [&](Vec2 at) {
    return std::ranges::none_of(player.Level()->allLevelObjects(), [&](const Ref<LevelObject>& other) {
      return other != &find && other != twin &&
             !Common(other->collider->WorldBounds().Flat(), {at - half, at + half}).IsEmpty();
    });
  };
  for (float y = -2.8f; y <= 2.8f; y += 0.2f)
    for (float x = twin ? 1.2f : 0; x <= (twin ? 4.4f : 0); x += 0.2f) {
      if (!isFree({x, y}) || !isFree({-x, y})) continue;
      player.Drag(find.object().Position().xy(), {x, y});
      if (twin) player.Drag(twin->object().Position().xy(), {-x, y});
      return player.Wait(0.5f);
    }
}

const DaySolution s_mirrored{"daily/levels/beach_finds", [](LevelPlayer& player) {
                               constexpr int rounds = 3;  // a place may only come free
                               for (int round = 0; round < rounds; ++round)
                                 for (const auto& find : std::vector(player.Level()->allLevelObjects()))
                                   if (find && !find->Placed()) LayMirrored(player, *As<PlaceableObject>(&*find));
                             }};
const LevelStep s_page{"Beach Finds", 2};

}  // namespace
