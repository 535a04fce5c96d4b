#include "engine/animation/Animator.h"
#include "game/answers/Answers.h"
#include "game/audio/Music.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Beside what lies on the tray, and not over its middle, where that is taken.
const std::vector<Move> s_laid{Put("Cup", {6.1f, -1.1f}), Put("Bowl", {4.2f, -1.4f}), Put("Fish", {6.6f, -3.85f}),
                               Put("Spoon", {4, -3.9f})};
const Move s_serve = Put("Tray", {-4.45f, 0.05f});

const LevelSolution s_served{"Supper Tray", "Served", {s_laid[0], s_laid[1], s_laid[2], s_laid[3], s_serve}};

TEST(SupperTray, CarriesWhatWouldSlideOffTheCat) {
  LevelPlayer player("Supper Tray");
  const Vec2 floor = player.At("Cup");
  player.Try("Cup", {-4, 0});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Cup") - floor), 0.1f);
  s_serve(player);
  player.Put("Cup", {-4, 1});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Cup") - Vec2(-4, 1)), 0.3f);
  EXPECT_TRUE(player.Loose("Knitting").Placed()) << "it has come along";
  for (const char* supper : {"Bowl", "Fish"}) player.Put(supper, {-6, -1});
  EXPECT_EQ(player.Solution(), "");
  player.Put("Spoon", {-4, -1.5f});
  player.Until("it is served", [&] { return player.Solution() == "Served"; }, 3);
}

TEST(SupperTray, IsClearedOntoTheTable) {
  for (const char* thing : {"Watch", "Knitting"}) {
    LevelPlayer player("Supper Tray");
    const Vec2 tray = player.At(thing), table{5.9f, 3.4f};
    player.Try(thing, {-4, 0});
    player.Until("it is shown where things stay", [&] { return player.Thing("Tray").Get<Answers>()->IsMoving(); }, 1);
    player.Wait(1);
    EXPECT_LT(Length(player.At(thing) - tray), 0.3f);
    player.Put(thing, table);
    player.Wait(1);
    EXPECT_LT(Length(player.At(thing) - table), 0.3f) << thing << " has room there";
  }
}

TEST(SupperTray, IsNotForSlippers) {
  LevelPlayer player("Supper Tray");
  const auto thinks = [&] { return player.Thing("Thought of Food").Get<Animator>()->CurrentState().name == "Beckon"; };
  player.Put("Watch", {5.9f, 3.4f});
  player.Wait(2);
  EXPECT_FALSE(thinks());
  player.Put("Slipper", {6.7f, -3.3f});
  player.Until("the cat thinks of something to eat", thinks);
}

TEST(SupperTray, IsWantedOnTheCatOnceItIsLaid) {
  LevelPlayer player("Supper Tray");
  for (const Move& move : s_laid) move(player);
  player.Until("the cat thinks of it",
               [&] { return player.Thing("Thought of the Tray").Get<Animator>()->CurrentState().name == "Beckon"; });
}

TEST(SupperTray, StartsTheGramophoneNextDoor) {
  LevelPlayer player("Supper Tray");
  for (const Move& move : s_served.moves) move(player);
  player.Until("the music comes from there", [] { return Music::Instance()->GetMixerGroup() == "Gramophone"; }, 5);
  player.GoOn();
  player.GoesOnTo("Gramophone");
  player.Wait(3);
  EXPECT_EQ(player.Solution(), "");
  for (const LevelSolution& solution : LevelSolution::All())
    if (solution.level == "Gramophone")
      for (const Move& move : solution.moves) move(player);
  player.Until("it plays", [&] { return player.Solution() != ""; }, 5);
  EXPECT_EQ(Music::Instance()->GetMixerGroup(), "Music");
}

}  // namespace
