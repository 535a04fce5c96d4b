#include "game/audio/SongClock.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/dance/catintro/RadialCatIntro.h"
#include "game/levels/dance/rings/RadialDanceParty.h"
#include "game/mechanics/sliding/PanObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Vec2 Around(float degrees, float distance) { return HeadingOf(degrees).Turned({distance, 0}); }

// As soon as it has come in, and lies still.
void Await(LevelPlayer& player, const std::string& thing) {
  player.Until(("for " + thing).c_str(), [&] {
    const SceneObject& awaited = player.Thing(thing);
    return awaited.IsActive() && awaited.Scale().x > 0.99f && awaited.Get<LevelObject>()->Interactable();
  });
  player.Wait(1);
}

// A hand that finds out by itself how much too late it is.
void Stroke(LevelPlayer& player) {
  auto& intro = *player.Thing("Under the Cover").Get<RadialCatIntro>();
  player.Tap("Lap");
  player.Wait(1);
  float early = 0.04f;  // as a part of the way from note to note
  for (int strokes = 0; strokes < 60 && intro.ConsecutiveHitCount() < 6; ++strokes) {
    player.Until("a note", [&] { return SongClock::Get().PartOfStep(4) > 1 - early; });
    const int before = intro.ConsecutiveHitCount();
    player.Tap("Lap");
    if (intro.ConsecutiveHitCount() <= before) early = early < 0.5f ? early + 0.07f : 0.04f;
    player.Wait(0.8f);
  }
  player.Until("the first dance", [&] { return intro.IsComplete; });
}

void Turn(LevelPlayer& player, const std::string& plate, int times) {
  Await(player, plate);
  while (times--) player.Tap(plate);
}

void Pull(LevelPlayer& player, const std::string& thing, Vec2 to) {
  Await(player, thing);
  player.Try(thing, to);
}

void Roll(LevelPlayer& player, const std::string& ball) {
  Await(player, ball);
  auto& round = *player.Thing(ball).Get<PanObject>();
  for (int i = 0; i < 6 && !round.Placed(); ++i) {
    const Vec2 off{round.panOffset.x - Round(round.panOffset.x), round.panOffset.y - Round(round.panOffset.y)};
    const Vec2 way = off * round.PanTileSize();
    player.Try(ball, player.At(ball) + Unit(way) * std::min(Length(way), 1.2f));
  }
  EXPECT_TRUE(round.Placed()) << ball;
}

const LevelSolution s_lunch{
    "Round Table", "RadialDance_0",
    {Stroke,
     [](LevelPlayer& player) { Turn(player, "Right Plate", 3), Turn(player, "Left Plate", 2), Turn(player, "Lower Plate", 1); },
     [](LevelPlayer& player) { Pull(player, "Yolk 1", {0, 3.2f}); },
     [](LevelPlayer& player) { Pull(player, "Fork 1", {0, 3.6f}); },
     [](LevelPlayer& player) { Roll(player, "Peel 1"), Roll(player, "Peel 2"), Roll(player, "Peel 3"); },
     [](LevelPlayer& player) { Roll(player, "Spines"); },
     [](LevelPlayer& player) { Pull(player, "Piece 1", {0, 1.5f}); },
     [](LevelPlayer& player) { Pull(player, "Strawberry 1", {2.9f, 0}); },
     [](LevelPlayer& player) { Pull(player, "Strawberry 1", Around(30, 2.5f)); },
     [](LevelPlayer& player) { Pull(player, "Strawberry 1", Around(30, 4.6f)); },
     [](LevelPlayer& player) { Await(player, "Cat of the Dish"), player.Circle("Cat of the Dish", 1500); }}};

}  // namespace
