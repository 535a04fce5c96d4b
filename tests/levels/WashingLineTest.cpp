#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/mechanics/switches/ToggleObject.h"
#include "game/objects/DragObject.h"
#include "tests/levels/Thoughts.h"

namespace {

// The places on a line shift with what hangs there.
Move Hang(const char* thing, const char* place) {
  return [=](LevelPlayer& player) { player.Put(thing, player.At(place)); };
}

// What stands below, so that nothing drips into it.
void TurnOver(LevelPlayer& player) {
  for (const char* open : {"Sun Boots", "Flame Boots", "Moon Boots", "Dish"}) player.Tap(open);
}

const LevelSolution s_overShoes{
    "Washing Line",
    "DraggablesOrdered_0",
    {Hang("Flame Jumper", "Upper 2"), Hang("Moon Jumper", "Upper 4"), Hang("Sun Jumper", "Upper 1"),
     Hang("Waves Jumper", "Upper 3"), Hang("Moon Trousers", "Lower 3"), Hang("Flame Trousers", "Lower 2"),
     Hang("Sun Trousers", "Lower 1"), Hang("Moon Trousers", "Lower 4"), Hang("Waves Socks", "Lower 3"), TurnOver},
    0,
    0.5f};
const LevelSolution s_bySize{
    "Washing Line",
    "DraggablesOrdered_1",
    {Hang("Sun Jumper", "Upper 2"), Hang("Moon Jumper", "Upper 3"), Hang("Waves Jumper", "Upper 1"),
     Hang("Moon Trousers", "Lower 3"), Hang("Sun Trousers", "Lower 2"), Hang("Flame Trousers", "Lower 4"),
     Hang("Waves Socks", "Lower 1"), TurnOver},
    0,
    0.5f};

TEST(WashingLine, HangsFromLargeToSmallToo) {
  LevelPlayer player("Washing Line");
  for (const Move& move :
       {Hang("Moon Jumper", "Upper 2"), Hang("Flame Jumper", "Upper 1"), Hang("Waves Jumper", "Upper 4"),
        Hang("Sun Trousers", "Lower 3"), Hang("Waves Socks", "Lower 4"), Move(TurnOver)})
    move(player);
  EXPECT_EQ(player.Solution(), "DraggablesOrdered_1");
  EXPECT_NEAR(player.At("Flame Jumper").x, player.At("Flame Trousers").x, 0.001f) << "one above the other";
}

TEST(WashingLine, EachLineMayFollowARuleOfItsOwn) {
  constexpr std::size_t jumpersOverShoes = 4, jumpersBySize = 3;  // moves
  for (const bool isUpperBySize : {true, false}) {
    LevelPlayer player("Washing Line");
    const auto& upper = (isUpperBySize ? s_bySize : s_overShoes).moves;
    const auto& lower = (isUpperBySize ? s_overShoes : s_bySize).moves;
    for (std::size_t i = 0; i < (isUpperBySize ? jumpersBySize : jumpersOverShoes); ++i) upper[i](player);
    for (std::size_t i = isUpperBySize ? jumpersOverShoes : jumpersBySize; i < lower.size(); ++i) lower[i](player);
    EXPECT_EQ(player.Solution(), "DraggablesOrdered_1");
  }
}

TEST(WashingLine, EachLineMayRunItsOwnWayBySize) {
  LevelPlayer player("Washing Line");
  for (const Move& move :
       {Hang("Moon Jumper", "Upper 2"), Hang("Flame Jumper", "Upper 1"), Hang("Waves Jumper", "Upper 4")})
    move(player);
  for (std::size_t i = 3; i < s_bySize.moves.size(); ++i) s_bySize.moves[i](player);
  EXPECT_EQ(player.Solution(), "DraggablesOrdered_1");
}

TEST(WashingLine, TheCatsOwnMayHangOnEitherLine) {
  for (const LevelSolution* solution : {&s_overShoes, &s_bySize}) {
    const bool isOverShoes = solution == &s_overShoes;
    LevelPlayer player("Washing Line");
    std::vector<Move> moves = solution->moves;
    moves[3 - !isOverShoes] = Hang("Waves Socks", isOverShoes ? "Upper 3" : "Upper 1");
    *std::prev(moves.end(), 2) = Hang("Waves Jumper", isOverShoes ? "Lower 3" : "Lower 1");
    for (const Move& move : moves) move(player);
    EXPECT_EQ(player.Solution(), solution->id);
  }
}

TEST(WashingLine, BootsStampBelowWhatIsNotTheirsOnceAllHangs) {
  LevelPlayer player("Washing Line");
  const auto moves = [&](const char* thing) { return player.Thing(thing).Get<Answers>()->IsMoving(); };
  player.Tap("Flame Boots");
  EXPECT_TRUE(moves("Flame Jumper") && moves("Flame Trousers"));
  EXPECT_FALSE(moves("Moon Jumper"));
  player.Wait(3);
  EXPECT_FALSE(moves("Sun Boots")) << "something is still in the basket";
  Hang("Waves Jumper", "Upper 2")(player);
  Hang("Waves Socks", "Lower 3")(player);
  player.Until("they stamp, and it swings", [&] { return moves("Sun Boots") && moves("Sun Jumper"); }, 3);
  EXPECT_FALSE(moves("Flame Boots") || moves("Flame Jumper")) << "one after the other";
  player.Wait(10);
  EXPECT_FALSE(SomebodyThinks(player)) << "the cat has its own";
}

TEST(WashingLine, DripsIntoWhateverIsNotTurnedOver) {
  LevelPlayer player("Washing Line");
  const auto brim = [&](const char* boots) { return player.Thing(boots).AtPath("Water/Brim")->LocalScale().y; };
  const auto& moonBoots = *player.Thing("Moon Boots").Get<ToggleObject>();
  player.Tap("Moon Boots");
  EXPECT_TRUE(moonBoots.IsToggledOn);
  player.Until("they stand up again", [&] { return !moonBoots.IsToggledOn; }, 2);
  for (std::size_t i = 0; i + 1 < s_overShoes.moves.size(); ++i) s_overShoes.moves[i](player);
  EXPECT_EQ(brim("Sun Boots"), 0);
  player.Tap("Moon Boots");
  player.Until("it is full", [&] { return brim("Sun Boots") >= 1; }, 4);
  EXPECT_EQ(brim("Moon Boots"), 0);
  for (const char* open : {"Sun Boots", "Flame Boots", "Dish"}) player.Tap(open);
  EXPECT_EQ(player.Solution(), "DraggablesOrdered_0");
}

TEST(WashingLine, NoBootsMindAnOrderBySize) {
  LevelPlayer player("Washing Line");
  for (std::size_t i = 0; i + 1 < s_bySize.moves.size(); ++i) s_bySize.moves[i](player);
  player.Wait(3);
  for (int i = 0; i < 20; ++i, player.Wait(0.3f))
    for (const char* boots : {"Sun Boots", "Flame Boots", "Moon Boots", "Dish"})
      EXPECT_FALSE(player.Thing(boots).Get<Answers>()->IsMoving()) << boots;
}

TEST(WashingLine, ThingsChangePlacesWhereOneIsLetGoOnAnother) {
  LevelPlayer player("Washing Line");  // in which one place is free
  const float left = player.At("Moon Jumper").x;
  Hang("Flame Jumper", "Upper 1")(player);
  player.Wait(0.6f);
  EXPECT_LT(player.At("Flame Jumper").x, left + 0.8f);
  EXPECT_GT(player.At("Moon Jumper").x, 1) << "where the other one was";
  EXPECT_NEAR(player.At("Moon Jumper").y, player.At("Flame Jumper").y, 0.01f);
  for (const char* jumper : {"Moon Jumper", "Flame Jumper"}) EXPECT_TRUE(player.Loose(jumper).InsideTarget()) << jumper;
}

TEST(WashingLine, NothingThatFallsHidesTheBoots) {
  LevelPlayer player("Washing Line");
  player.Put("Waves Socks", player.At("Flame Boots") + Vec2{0, 0.8f});
  player.Wait(1);
  EXPECT_GT(player.At("Waves Socks").y, player.At("Flame Boots").y + 1) << "they lie on top";
  player.Put("Sun Trousers", {-5.6f, -1.5f});
  player.Wait(1);
  EXPECT_LT(player.At("Sun Trousers").y, -2);
  EXPECT_LT(player.Thing("Sun Trousers").Get<SpriteRenderer>()->sortingLayer,
            player.Thing("Sun Boots").Get<SpriteRenderer>()->sortingLayer)
      << "they lie behind";
}

TEST(WashingLine, WhatComesBackHangsOverTheBasketsRimAgain) {
  LevelPlayer player("Washing Line");
  for (const char* own : {"Waves Jumper", "Waves Socks"}) {
    const Vec2 lay = player.At(own);
    player.Try(own, player.At("Cat") + Vec2{0, 2.4f});
    player.Wait(2);
    EXPECT_LT(Length(player.At(own) - lay), 0.1f) << own;
  }
}

TEST(WashingLine, TheCatThinksOfHerOwnWashingOnceOnlyThatIsMissing) {
  LevelPlayer player("Washing Line");
  for (std::size_t i : {0, 1, 2, 4, 5, 6, 7}) s_overShoes.moves[i](player);
  player.Try("Waves Jumper", player.At("Cat") + Vec2{0, 2.4f});
  const SceneObject& bubble = *player.Thing("Cold").Child("Bubble");
  player.Until("she minds it on her face", [&] { return bubble.LocalScale().x > 0.5f; });
  player.Until("that is over", [&] { return bubble.LocalScale().x < 0.5f; }, 4);
  player.Until("it comes again", [&] { return bubble.LocalScale().x > 0.5f; });
  EXPECT_GT(std::abs(player.At("Waves Jumper").x - player.At("Cat").x), 2);
}

TEST(WashingLine, TheCatWearsItsJumperInTheEnd) {
  LevelPlayer player("Washing Line");
  for (const Move& move : s_overShoes.moves) move(player);
  player.Until("it is dressed", [&] { return player.Thing("Worn Jumper").IsActive(); }, 6);
  EXPECT_FALSE(player.Thing("Waves Jumper").IsActive());
}

TEST(WashingLine, IsPeggedOnLineByLineAndNotBefore) {
  LevelPlayer player("Washing Line");
  const auto isPegged = [&](const char* thing) { return player.Thing(thing).Child("Pegs")->IsActive(); };
  for (std::size_t i : {0, 1}) s_bySize.moves[i](player);
  player.Wait(1);
  EXPECT_FALSE(isPegged("Sun Jumper")) << "in order, but one is missing";
  s_bySize.moves[2](player);
  player.Until("the upper line is pegged on", [&] { return isPegged("Sun Jumper") && isPegged("Waves Jumper"); }, 2);
  EXPECT_FALSE(isPegged("Sun Trousers"));
  player.Put("Waves Jumper", {6, -2});
  player.Until("nothing holds it", [&] { return !isPegged("Sun Jumper") && !isPegged("Waves Jumper"); }, 2);
}

TEST(WashingLine, BySizeTheCatGetsTheLargestJumper) {
  LevelPlayer player("Washing Line");
  for (const Move& move : s_bySize.moves) move(player);
  player.Until(
      "it lands on it", [&] { return Length(player.At("Flame Jumper") - player.At("Over Its Head")) < 0.1f; }, 6);
  EXPECT_FALSE(player.Thing("Worn Jumper").IsActive());
}

}  // namespace
