#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/next_please/PlantLevel.h"
#include "game/levels/next_please/Plant_LevelRandomizer.h"
#include "tests/levels/DayPlayer.h"

namespace {

// Where the hand can take it, and nothing else.
Vec2 GripOf(LevelPlayer& player, const LevelObject& leaf) {
  const Bounds area = leaf.collider->WorldBounds();
  auto hasElse = [&](Vec2 at) {
    return std::ranges::any_of(player.Level()->allLevelObjects(), [&](const LevelObject* other) {
      return other && other != &leaf && other->collider && other->collider->Contains(at);
    });
  };
  for (const float x : {0.0f, 0.5f, -0.5f})
    for (const float y : {0.0f, 0.5f, -0.5f})
      if (const Vec2 at = area.centre.xy() + area.extents.xy() * Vec2{x, y};
          leaf.collider->Contains(at) && !hasElse(at))
        return at;
  return area.centre.xy();
}

const DaySolution s_plucked{"daily/levels/next_please", [](LevelPlayer& player) {
                              for (const Ref<LevelObject>& leaf : std::vector(player.Level()->allLevelObjects())) {
                                if (!leaf || leaf->Placed()) continue;
                                player.Drag(GripOf(player, *leaf), {7, -1});
                                player.Wait(0.5f);
                                EXPECT_TRUE(leaf->Placed()) << leaf->object().Path() << " is plucked";
                              }
                            }};

const LevelStep s_page{"Next, Please", 2};

// Whoever looks for a leaf's twin finds it right opposite, or sees that there is none.
TEST(NextPlease, HasAFewLeavesWithoutATwin) {
  LevelPlayer player("");
  auto& days = DaysOf<Plant_LevelRandomizer>("daily/levels/next_please");
  for (int seed = 0; seed < 1000; ++seed) {
    Random random(seed);
    const Plant plant = days.Draw(random);
    auto middle = [](const Plant::Leaf& leaf) {
      return leaf.place->at + HeadingOf(leaf.place->degrees).Turned({0, 1.28f * leaf.place->scale});
    };
    int alone = 0;
    for (const Plant::Leaf& leaf : plant.leaves) {
      const Vec2 opposite = middle(leaf) * Vec2{-1, 1};
      float nearest = 9;
      for (const Plant::Leaf& other : plant.leaves)
        if (&other != &leaf) nearest = std::min(nearest, Length(middle(other) - opposite));
      if (leaf.isValidPluckable) ASSERT_GT(nearest, 0.5f) << "it has a false twin on day " << seed;
      else ASSERT_LT(nearest, 0.01f) << "it lacks its twin on day " << seed;
      if (!leaf.isValidPluckable) ASSERT_GT(std::abs(opposite.x), 0.3f) << "it hides its twin on day " << seed;
      alone += leaf.isValidPluckable;
    }
    ASSERT_EQ(alone, 4) << seed;
  }
}

struct Barber : testing::Test, DayPlayer {
  Barber() : DayPlayer("Next, Please", 3) {}
  std::vector<PluckLeaf*> Leaves(bool odd) {
    std::vector<PluckLeaf*> leaves = Level()->LevelTransform()->AllInChildren<PluckLeaf>();
    std::erase_if(leaves, [&](const PluckLeaf* leaf) { return leaf->isValidPluckable != odd; });
    return leaves;
  }
  void Pluck(const PluckLeaf& leaf) {
    Drag(leaf.collider->WorldBounds().centre.xy(), {7, -1});
    Wait(0.3f);
  }
  std::string Customer() { return Thing("Customer").Get<Animator>()->CurrentState().name; }
};

TEST_F(Barber, AllGrowsBackAfterAWrongOne) {
  PluckLeaf &odd = *Leaves(true).front(), &twin = *Leaves(false).front();
  const Vec2 home = twin.object().Position().xy();
  Pluck(odd);
  EXPECT_TRUE(odd.plucked);
  Pluck(twin);
  Until("it has grown back", [&] { return !twin.plucked; });
  EXPECT_FALSE(odd.plucked);
  EXPECT_EQ(twin.object().Position().xy(), home);
  Wait(1);
  EXPECT_EQ(twin.renderer->object().LocalScale().x, 1) << "as large as it was";
}

TEST_F(Barber, ATwinWavesWhenTheOtherOneIsTaken) {
  const std::vector<PluckLeaf*> paired = Leaves(false);
  const Vec2 opposite = paired[0]->object().LocalPosition().xy() * Vec2{-1, 1};
  const PluckLeaf& twin = **std::ranges::min_element(
      paired, {}, [&](const PluckLeaf* leaf) { return Length(leaf->object().LocalPosition().xy() - opposite); });
  auto waves = [&] { return std::abs(SignedAngle(twin.renderer->object().LocalRotation())); };
  Point(paired[0]->collider->WorldBounds().centre.xy());
  Press();
  Point({7, -1});
  Until("it waves", [&] { return waves() > 8; }, 1);
  Release();
  Wait(3);
  EXPECT_LT(waves(), 0.1f);
}

TEST_F(Barber, TheHatIsThrownOffByTheLastOne) {
  const std::vector<PluckLeaf*> odd = Leaves(true);
  for (const PluckLeaf* leaf : odd) {
    EXPECT_EQ(Customer(), "Still");
    Pluck(*leaf);
    if (leaf == odd[odd.size() - 2]) {
      EXPECT_EQ(Customer(), "Tries");
      Wait(3);
    }
  }
  Until("it stays on", [&] { return Customer() == "Start"; });
}

}  // namespace
