#include "game/levels/draughts/OtherSide.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Vec2 Square(LevelPlayer& player, int row, int column) {
  return player.At("Board") + Vec2{column - 2.5f, 2.5f - row} * 1.3f;
}
Move PutOn(const char* man, int row, int column) {
  return [=](LevelPlayer& player) { player.Put(man, Square(player, row, column)); };
}
void SeeTheCatLieDown(LevelPlayer& player) {
  player.Until("the cat lifts its tail", [&] { return player.Loose("Sixth Piece").Interactable(); }, 10);
  player.Wait(0.5f);
  EXPECT_LT(Length(player.At("Sixth Piece") - player.At("Under the Tail")), 0.05f);
}
void SeeTheButtonAsk(LevelPlayer& player) {
  const SceneObject& thought = player.Thing("The Missing One");
  player.Until("the button thinks of the sun", [&] { return thought.Child("Bubble")->LocalScale().x > 0.9f; });
  EXPECT_LT(Length(thought.Position().xy() - player.At("Button")), 0.1f);
}
void Exchange(LevelPlayer& player) { player.Put("Sixth Piece", player.At("Button")); }

const LevelSolution s_allMeet{
    "Draughts",
    "Draggables_0",
    {PutOn("Honey 1", 5, 1), PutOn("Honey 2", 5, 3), PutOn("Honey 3", 4, 0), PutOn("Honey 4", 4, 2),
     PutOn("Honey 5", 5, 5), PutOn("Button", 4, 4), SeeTheCatLieDown, SeeTheButtonAsk, Exchange},
    0,
    1.6f};

void WaitForTheCat(LevelPlayer& player) {
  const OtherSide& cat = *player.Thing("Truce").Get<OtherSide>();
  player.Until("it plays", [&] { return cat.IsPlaying(); }, 2);
  player.Until("it has played", [&] { return !cat.IsPlaying(); }, 10);
}

void SetUpOnDark(LevelPlayer& player) {
  const char* men[] = {"Honey 1", "Honey 2", "Honey 3", "Honey 4", "Honey 5", "Button"};
  for (int i = 0; i < 6; ++i)
    if (!player.Loose(men[i]).InsideTarget() || player.Loose(men[i]).Placed())
      PutOn(men[i], i < 3 ? 5 : 4, i < 3 ? 2 * i : 2 * i - 5)(player);
}
void ExpectSolved(LevelPlayer& player) {
  SeeTheCatLieDown(player);
  Exchange(player);
  player.Until("it is solved", [&] { return player.Solution() == "Draggables_0"; }, 3);
}

TEST(Draughts, WhoeverMeetsNobodyHasTheBoardPulledUpBelowTheirMen) {
  LevelPlayer player("Draughts");
  SetUpOnDark(player);
  const float board = player.At("Board").y;
  const Vec2 man = player.At("Honey 4"), plum = player.At("Plum 5");
  WaitForTheCat(player);
  EXPECT_NEAR(player.At("Board").y, board + 1.3f, 0.01f);
  EXPECT_LT(Length(player.At("Honey 4") - man), 0.01f);
  EXPECT_LT(Length(player.At("Plum 5") - plum - Vec2{0, 1.3f}), 0.01f) << "its own go along";
  for (const char* stands : {"Honey 4", "Honey 5", "Button"}) EXPECT_TRUE(player.Loose(stands).Placed()) << stands;

  PutOn("Honey 1", 4, 1)(player);
  PutOn("Honey 2", 4, 3)(player);
  PutOn("Honey 3", 4, 5)(player);
  WaitForTheCat(player);
  EXPECT_NEAR(player.At("Board").y, board + 1.3f, 0.01f) << "half of them have been met";
  player.Until("the cat thinks of the others",
               [&] { return player.Thing("Light Squares").Child("Bubble")->LocalScale().x > 0.9f; });

  PutOn("Honey 1", 4, 0)(player);
  PutOn("Honey 2", 4, 2)(player);
  PutOn("Honey 3", 4, 4)(player);
  ExpectSolved(player);
}

TEST(Draughts, WhoeverInsistsOnDarkSquaresHasTheBoardPushedBack) {
  LevelPlayer player("Draughts");
  const float board = player.At("Board").y;
  SetUpOnDark(player);
  WaitForTheCat(player);
  SetUpOnDark(player);
  ExpectSolved(player);
  EXPECT_NEAR(player.At("Board").y, board, 0.01f);
}

TEST(Draughts, WhoStandsFurtherInFrontMakesRoomForTheCat) {
  LevelPlayer player("Draughts");
  const int rows[] = {3, 3, 3, 2, 2, 2}, columns[] = {1, 3, 5, 0, 2, 4};
  const char* men[] = {"Honey 1", "Honey 2", "Honey 3", "Honey 4", "Honey 5", "Button"};
  for (int i = 0; i < 6; ++i) PutOn(men[i], rows[i], columns[i])(player);
  SeeTheCatLieDown(player);
  for (int i = 0; i < 6; ++i) {
    EXPECT_LT(player.At(men[i]).y, Square(player, 3, 0).y - 1) << men[i];
    for (int k = 0; k < i; ++k) EXPECT_GT(Length(player.At(men[i]) - player.At(men[k])), 1) << men[i];
  }
  Exchange(player);
  player.Until("it is solved", [&] { return player.Solution() == "Draggables_0"; }, 3);
}

TEST(Draughts, TheCatDoesNotLieDownWhileAManIsInTheHand) {
  LevelPlayer player("Draughts");
  for (std::size_t i = 0; i < 6; ++i) s_allMeet.moves[i](player);
  const OtherSide& cat = *player.Thing("Truce").Get<OtherSide>();
  player.Until("it plays", [&] { return cat.IsPlaying(); }, 2);
  player.Point(player.At("Honey 1"));
  player.Press();
  player.Until("it has played", [&] { return !cat.IsPlaying(); }, 10);
  player.Point(Square(player, 3, 1));
  player.Release();
  ExpectSolved(player);
  EXPECT_GT(Length(player.At("Honey 1") - player.At("Honey 2")), 1);
}

TEST(Draughts, NoPieceLiesOnOneOfTheOthersUnderTheTailOrInTheCream) {
  LevelPlayer player("Draughts");
  const Vec2 lay = player.At("Honey 3");
  for (const char* taken : {"Plum 2", "Sixth Piece", "Saucer"}) {
    player.Try("Honey 3", player.At(taken));
    player.Wait(1);
    EXPECT_LT(Length(player.At("Honey 3") - lay), 0.1f) << taken;
  }
}

}  // namespace
