#include "game/answers/Answers.h"
#include "game/menus/MenuManager.h"
#include "game/menus/success/RetryMenu.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 kCard{0.25f, 1.35f};

// Whoever looks for the second way finds the card whole.
Move Join(const char* piece, Vec2 place) {
  return [=](LevelPlayer& player) {
    if (!player.Loose(piece).Placed()) player.Put(piece, kCard + place);
  };
}

void ScareUpTheButterfly(LevelPlayer& player) {
  player.Wait(3);
  player.Tap("Butterfly");
  player.Wait(1.5f);
}

std::vector<Move> Mended(std::initializer_list<Move> then) {
  std::vector<Move> moves{Join("Lighthouse", {-1.7f, 0.9f}), Join("Stamp", {1.7f, 0.9f}), Join("Rock", {-1.8f, -0.9f}),
                          Join("Waves", {0, -0.9f}),         Join("Boat", {1.7f, -0.9f}), ScareUpTheButterfly};
  moves.insert(moves.end(), then);
  return moves;
}

const LevelSolution s_album{"Postcard", "Keeping_0", Mended({Put("Whole Card", {-4.7f, 0})})};
const LevelSolution s_letters{"Postcard", "Keeping_1", Mended({Put("Whole Card", {5.5f, 0})})};

TEST(Postcard, ThePawHoldsTheCardUntilTheButterflyIsScaredUp) {
  LevelPlayer player("Postcard");
  player.Try("Cloud", {0, -3});
  EXPECT_LT(Length(player.At("Cloud") - kCard), 1);
  EXPECT_TRUE(player.Loose("Cloud").Placed());
  player.Drag("Butterfly", player.At("Butterfly") + Vec2{0.3f, 0.5f});  // there is only the letters' bow yet
  std::vector<Move> moves = Mended({});
  moves.pop_back();
  for (const Move& move : moves) move(player);
  player.Wait(3);
  EXPECT_NEAR(player.At("Album").x, -4.8f, 0.01f) << "the album comes for it";
  for (Vec2 corner : {Vec2{-2.3f, -1.5f}, {2.3f, -1.5f}, {2.3f, 1.5f}}) {
    player.Drag(kCard + corner, {-4.7f, 0});
    EXPECT_LT(Length(player.At("Whole Card") - kCard), 0.1f) << corner.x;
    const float holds = player.At("Paw").y;
    player.Until("the paw presses it down", [&] { return player.At("Paw").y > holds + 0.2f; }, 1);
    player.Wait(2);
  }
  ScareUpTheButterfly(player);
  EXPECT_GT(player.At("Paw").y, 8);
  player.Put("Whole Card", {0, -2});
  EXPECT_LT(player.At("Whole Card").y, -1.5f);
}

TEST(Postcard, TheSecondWayBeginsWithTheWholeCard) {
  LevelPlayer player("Postcard");
  player.Solve(0);
  player.Until("the other way is offered", [&] {
    player.AnswerDialog("Confirm");
    return MenuManager::Instance()->GetMenu<RetryMenu>()->IsReady();
  });
  player.Choose("Another Way");
  player.Wait(5);
  EXPECT_TRUE(player.Thing("Whole Card").IsActive());
  EXPECT_LT(Length(player.At("Whole Card") - kCard), 0.1f);
}

TEST(Postcard, TheWholeCardStaysWhereItIsLaidAside) {
  LevelPlayer player("Postcard");
  for (const Move& move : Mended({})) move(player);
  player.Wait(2);
  for (Vec2 aside : {Vec2{5.4f, -2.6f}, {2.7f, -1.5f}, {2.9f, 1.9f}, {0, -2.8f}}) {
    player.Put("Whole Card", aside);
    player.Wait(1);
    EXPECT_LT(Length(player.At("Whole Card") - aside), 0.3f) << aside.x;
    EXPECT_FALSE(player.Loose("Whole Card").Placed());
  }
  for (const char* keeper : {"Corners", "String"})
    player.Until("it is asked for", [&] { return player.Thing(keeper).Get<Answers>()->IsMoving(); }, 20);
}

TEST(Postcard, PiecesThatFitHoldTogetherWhereverTheyLie) {
  LevelPlayer player("Postcard");
  const auto isBeside = [&](const char* piece, const char* other) {
    const std::string place = " Place";
    const Vec2 inTheWhole = player.At(piece + place) - player.At(other + place);
    return Length(player.At(piece) - player.At(other) - inTheWhole) < 0.01f;
  };
  player.Put("Waves", player.At("Boat") + Vec2{1.7f, 0});
  player.Wait(1);
  EXPECT_FALSE(isBeside("Waves", "Boat")) << "on its wrong side";
  player.Put("Waves", player.At("Boat") + Vec2{-1.9f, 0.2f});
  player.Wait(1);
  const Vec2 boat = player.At("Boat");
  EXPECT_TRUE(isBeside("Waves", "Boat"));
  player.Put("Waves", player.At("Waves") + Vec2{-1, 1.5f});
  player.Wait(1);
  EXPECT_TRUE(isBeside("Waves", "Boat")) << "where one goes, the other goes along";
  EXPECT_GT(Length(player.At("Boat") - boat), 1.5f);
  player.Put("Rock", player.At("Waves") + Vec2{-1.7f, 0.2f});
  player.Wait(1);
  EXPECT_FALSE(player.Loose("Rock").Placed());
  player.Try("Boat", player.At("Stamp"));
  player.Wait(1);
  EXPECT_TRUE(isBeside("Waves", "Boat") && isBeside("Rock", "Waves")) << "covering nothing";
  player.Put("Boat", player.At("Boat Place") + Vec2{0.3f, -0.3f});
  player.Wait(1);
  for (const char* piece : {"Rock", "Waves", "Boat"}) EXPECT_TRUE(player.Loose(piece).Placed()) << piece;
}

TEST(Postcard, ASinglePieceIsNeitherKeptNorCovered) {
  LevelPlayer player("Postcard");
  const Vec2 first = player.At("Stamp");
  for (const char* taken : {"Letters", "Cloud"}) {
    for (int times = 0; times < 2; ++times) {
      player.Try("Stamp", player.At(taken));
      player.Wait(1);
      EXPECT_LT(Length(player.At("Stamp") - first), 0.2f) << "it slides back from the " << taken;
    }
    const SceneObject& thought = *player.Thing("Thought of Mending").Child("Bubble");
    EXPECT_EQ(thought.LocalScale().x > 0.9f, taken == std::string("Letters")) << "letters want a whole card";
    player.Wait(3);
  }
  player.Put("Stamp", player.At("Boat") + Vec2{0.3f, 0.2f});
  player.Wait(2);
  EXPECT_GT(Length(player.At("Stamp") - player.At("Boat")), 1.5f) << "one moves out of the other";
}

}  // namespace
