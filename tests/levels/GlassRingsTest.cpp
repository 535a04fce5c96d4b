#include "engine/maths/Numbers.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/mechanics/cleaning/Clearables.h"
#include "game/objects/LevelObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Below the vase, there is a ring, too, and what doesn't go.
Move WipeBelowTheVase() {
  return [](LevelPlayer& player) { player.Try("Cloth", {0.25f, -0.95f}); };
}

void SeeTheSmokeClear(LevelPlayer& player) { player.Wait(3); }

const LevelSolution s_covered{
    "Glass Rings",
    "Table",
    {Put("Glass", {5.9f, 2.5f}), Put("Cloth", {3.5f, -1.9f}), Put("Cloth", {-3.3f, 0.3f}), Put("Cloth", {-6.3f, -2.7f}),
     Put("Poppies", {-3, 1.5f}), WipeBelowTheVase(), SeeTheSmokeClear, Put("Poppies", {1.6f, 0.55f})}};

TEST(GlassRings, TheGlassLeavesOneWhereverItIsPutOnTheBareTable) {
  LevelPlayer player("Glass Rings");
  auto& rings = player.Thing("Rings").Get<Clearables>()->ClearableObjects;
  for (Vec2 at : {Vec2{-1, -2}, {-5, -1}}) {
    player.Put("Glass", at);
    player.Wait(0.7f);
  }
  EXPECT_EQ(rings.size(), 6u);
  player.Put("Glass", {5.9f, 2.5f});
  player.Wait(0.7f);
  EXPECT_EQ(rings.size(), 6u) << "but not on its coaster";
  player.Put("Cloth", {-1, -2});
  auto count = [&] { return std::ranges::count_if(rings, [](const LevelObject* ring) { return !ring->Placed(); }); };
  const auto left = count();
  EXPECT_LT(left, 6);
  player.Put("Glass", {-1, 3});
  player.Wait(0.7f);
  EXPECT_EQ(rings.size(), 6u) << "one that was wiped away is back";
  EXPECT_EQ(count(), left + 1);
}

TEST(GlassRings, TheCoasterStirsForAGlassOnTheBareTable) {
  LevelPlayer player("Glass Rings");
  const auto stirs = [&] { return player.Thing("Coaster").Get<Answers>()->IsMoving(); };
  player.Put("Glass", {-1, -2});
  player.Until("it stirs", stirs, 3);
  player.Put("Glass", {5.9f, 2.5f});
  player.Wait(1);
  for (int frame = 0; frame < 300; ++frame, player.Frames()) ASSERT_FALSE(stirs());
}

TEST(GlassRings, TheRingBelowTheVaseStaysUntilThatIsMoved) {
  LevelPlayer player("Glass Rings");
  WipeBelowTheVase()(player);
  const auto* ring = player.Thing("Ring 4").Get<LevelObject>();
  EXPECT_FALSE(ring->Placed());
  player.Put("Cloth", {5, -2});
  player.Put("Poppies", {-3.5f, -2});
  WipeBelowTheVase()(player);
  EXPECT_TRUE(ring->Placed());
}

TEST(GlassRings, TheVaseStaysWhereItIsPushedAside) {
  for (const Vec2 aside : {Vec2{-0.2f, 1.1f}, {-1.2f, -1.5f}}) {
    LevelPlayer player("Glass Rings");
    const Vec2 to = player.At("Poppies") + aside;
    player.Put("Poppies", to);
    player.Wait(1);
    EXPECT_LT(Length(player.At("Poppies") - to), 0.1f);
  }
}

TEST(GlassRings, TheVaseStirsWhenOnlyWhatItHidesIsLeft) {
  LevelPlayer player("Glass Rings");
  player.Put("Glass", {5.9f, 2.5f});
  for (Vec2 ring : {Vec2{3.5f, -1.9f}, {-3.3f, 0.3f}, {-6.3f, -2.7f}}) player.Put("Cloth", ring);
  const float still = player.Thing("Poppies").Rotation();
  player.Until("it stirs", [&] { return std::abs(player.Thing("Poppies").Rotation() - still) > 3; }, 4);
}

TEST(GlassRings, TheVaseCoversNeitherTheGlassNorItsCoaster) {
  for (const char* below : {"Glass", "Coaster", "Cloth"}) {
    LevelPlayer player("Glass Rings");
    const Vec2 stood = player.At("Poppies");
    player.Try("Poppies", player.At(below));
    player.Wait(1);
    EXPECT_LT(Length(player.At("Poppies") - stood), 0.1f) << below;
  }
}

TEST(GlassRings, TheVaseStandsOnNoEdgeOfGlassOrCloth) {
  LevelPlayer player("Glass Rings");
  const Vec2 stood = player.At("Poppies");
  player.Try("Poppies", player.At("Glass") + Vec2{1.3f, -1.6f});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Poppies") - stood), 0.1f) << "that is half below it";
  player.Put("Poppies", {-3.5f, -2});
  WipeBelowTheVase()(player);
  player.Wait(1);
  EXPECT_GT(Length(player.At("Cloth") - stood), 2.7f) << "there the vase belongs";
}

TEST(GlassRings, TheVaseCoversTheBurnAsTheHandPutsItThere) {
  LevelPlayer player("Glass Rings");
  player.Wait(1);
  EXPECT_GT(std::abs(player.Thing("Poppies").Rotation()), 30) << "at first its tips look out";
  for (const Move& move : s_covered.moves) move(player);
  player.Wait(0.3f);
  const Vec2 cloth = player.At("Cloth");
  const auto isStraight = [&] { return std::abs(ShorterTurn(0, player.Thing("Poppies").Rotation())) < 1; };
  EXPECT_TRUE(isStraight());
  EXPECT_FALSE(player.Thing("Petal 3").IsActive()) << "none falls there";
  player.Until("the end", [&] { return player.Level()->Completed(); });
  EXPECT_TRUE(isStraight());
  EXPECT_EQ(player.At("Cloth"), cloth) << "it stays where the hand has left it";
}

}  // namespace
