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

TEST(PizzaForNine, WhoGetsNothingDrumsOnceAllIsHandedOut) {
  LevelPlayer player("Pizza for Nine");
  for (int i = 1; i <= 4; ++i)
    for (const char* topping : {"Sardine ", "Olive "}) Serve(topping + std::to_string(i), i)(player);
  const auto drums = [&](const char* arm) { return std::abs(player.Thing(arm).Rotation()) > 2; };
  const float pan = player.At("Black Arm").x;
  player.Until("who has nothing", [&] { return drums("White Arm 6"); }, 2.5f);
  EXPECT_FALSE(drums("White Arm 1")) << "it has two";
  EXPECT_EQ(player.At("Black Arm").x, pan) << "one after the other";
}

}  // namespace
