#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Move Serve(std::string topping, int slice) {
  return [=](LevelPlayer& player) { player.Put(topping, player.At("On Slice " + std::to_string(slice))); };
}

const LevelSolution s_theTipsAreANinth{
    "Pizza for Nine",
    "Distributables_0",
    {Serve("Sardine 1", 4), Serve("Sardine 2", 3), Serve("Sardine 3", 5), Serve("Sardine 4", 6), Serve("Olive 1", 1),
     Serve("Olive 2", 2), Serve("Olive 3", 8), Serve("Olive 4", 7), Put("Tomato", {0.2f, -0.2f})}};

TEST(PizzaForNine, HasNoSliceThatIsWideEnoughForTheTomato) {
  LevelPlayer player("Pizza for Nine");
  const Vec2 lay = player.At("Tomato");
  player.Try("Tomato", player.At("On Slice 4"));
  player.Wait(1);
  EXPECT_FALSE(player.Loose("Tomato").Placed());
  EXPECT_LT(Length(player.At("Tomato") - lay), 0.1f) << "it slides back";
}

TEST(PizzaForNine, TheBlackCatThinksOfTheTomatoInTheMiddle) {
  LevelPlayer player("Pizza for Nine");
  const auto thinks = [&] { return player.Thing("Thought of the Middle").Child("Bubble")->LocalScale().x > 0.5f; };
  const Vec2 lay = player.At("Tomato");
  player.Try("Tomato", {4.2f, -3});
  player.Until("it goes back", [&] { return Length(player.At("Tomato") - lay) < 0.1f; }, 3);
  player.Try("Tomato", {4.2f, -3});
  player.Until("given it by the paw", thinks);
  player.Until("it goes back", [&] { return Length(player.At("Tomato") - lay) < 0.1f; }, 3);
  player.Until("it has thought", [&] { return !thinks(); }, 4);
  for (std::size_t i = 0; i + 1 < s_theTipsAreANinth.moves.size(); ++i) s_theTipsAreANinth.moves[i](player);
  EXPECT_FALSE(thinks());
  player.Until("only that is left", thinks);
}

// Fish by the crust and olives by the tip, as there is room.
TEST(PizzaForNine, WhoGetsNothingDrumsAndShakesTheEmptySliceOnceAllIsHandedOut) {
  LevelPlayer player("Pizza for Nine");
  for (int i = 1; i <= 4; ++i) {
    const Vec2 slice = player.At("On Slice " + std::to_string(i));
    player.Put("Sardine " + std::to_string(i), slice * 1.15f);
    player.Put("Olive " + std::to_string(i), slice * 0.57f);
  }
  player.Put("Tomato", {0, 0});
  const auto moves = [&](const char* thing) { return std::abs(player.Thing(thing).Rotation()) > 2; };
  const float pan = player.At("Black Arm").x;
  player.Until("who has nothing", [&] { return moves("White Arm 6") && moves("Slice 6"); }, 1.5f);
  EXPECT_FALSE(moves("White Arm 1") || moves("Slice 1")) << "it has two";
  EXPECT_EQ(player.At("Black Arm").x, pan) << "it has the middle";
}

}  // namespace
