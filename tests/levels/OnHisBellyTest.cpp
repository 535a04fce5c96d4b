#include <set>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/on_his_belly/Batteries_LevelRandomizer.h"
#include "game/levels/on_his_belly/BatteryBox.h"
#include "tests/levels/DayPlayer.h"
#include "tests/levels/Packing.h"

namespace {

// Each set in the compartment that it was made for.
Packing AsMade(const SceneObject& level) {
  const Batteries& day = level.Get<OnHisBellyLevel>()->layout;
  const BatteryBox& box = *level.Get<BatteryBox>();
  Packing packed;
  for (std::size_t i = 0; i < day.compartments.size(); ++i) {
    const auto& [pos, size] = day.box.rects[i];
    const Vec2Int each = day.compartments[i].size;
    int count = 0;
    for (const GridObject* battery : box.gridObjects) {
      if (static_cast<const Battery*>(battery)->asleep != day.compartments[i].asleep) continue;
      const int columns = size.x / each.x, x = pos.x + count % columns * each.x, y = pos.y + count / columns * each.y;
      packed[battery] = battery->GetPositionInCell(*box.grid->GetCellAtIndex(box.grid->GetCellIndex(x, y)));
      ++count;
    }
  }
  return packed;
}

const DaySolution s_asMade{"daily/levels/on_his_belly",
                           [](LevelPlayer& player) { PackAll(player, AsMade(*player.Level()->LevelTransform())); }};
const LevelStep s_page{"On His Belly", 2};

struct OnHisBelly : testing::Test, DayPlayer {
  OnHisBelly() : DayPlayer("On His Belly", 0) {}

  BatteryBox& box = *Level()->LevelTransform()->Get<BatteryBox>();

  void Put(const GridObject& battery, Vec2 to) {
    Drag(battery.object().Position().xy(), to);
    Wait(0.5f);
  }
};

TEST_F(OnHisBelly, BatteriesWakeUpOnceTheirCompartmentIsFull) {
  Packing packed = AsMade(*Level()->LevelTransform());
  const auto isAwake = [](const GridObject& one) {
    return one.renderer->sprite == static_cast<const Battery&>(one).awake;
  };
  int woke = 0;
  for (std::size_t i = box.gridObjects.size(); i-- > 0;) {
    Put(*box.gridObjects[i], packed[box.gridObjects[i]]);
    ASSERT_TRUE(box.gridObjects[i]->Placed()) << i;
    const int awake =
        static_cast<int>(std::ranges::count_if(box.gridObjects, [&](const auto& one) { return isAwake(*one); }));
    EXPECT_TRUE(awake == 0 || awake >= woke) << "whoever is awake stays so";
    woke = awake;
  }
  EXPECT_EQ(woke, box.gridObjects.size());
  Until("he turns over", [&] { return Solution() == "BatteryBox_0" && Thing("Toy").IsActive(); }, 4);
}

// What a compartment may hold is a matter of sizes alone.
TEST_F(OnHisBelly, EachCompartmentGetsBatteriesThatFillIt) {
  auto& randomizer = *Level()->LevelTransform()->Get<Batteries_LevelRandomizer>();
  for (int seed = 0; seed < 500; ++seed) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const Batteries day = randomizer.Draw(random);
    std::set<const Sprite*> pictures;
    std::set<std::pair<int, int>> sizes;
    std::size_t total = 0;
    for (std::size_t i = 0; i < day.compartments.size(); ++i) {
      const Batteries::Compartment& filling = day.compartments[i];
      EXPECT_EQ(filling.count * filling.size.x * filling.size.y, day.box.rects[i].Area());
      EXPECT_TRUE(pictures.insert(&*filling.asleep).second);
      sizes.emplace(filling.size.x, filling.size.y);
      total += filling.count;
    }
    EXPECT_EQ(day.places.size(), total);
    EXPECT_GT(sizes.size(), 1) << "any battery fits anywhere";
  }
}

}  // namespace
