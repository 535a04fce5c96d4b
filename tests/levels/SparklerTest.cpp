#include "game/flow/LevelInterface.h"
#include "game/levels/sparkler/Matchbox.h"
#include "tests/levels/LevelPlayer.h"

namespace {

MatchColor ColorOf(LevelPlayer& player, const std::string& match) { return player.Thing(match).Get<Match>()->Color; }

// Over the open tray of a box. Then it is waited until no box moves.
Move Drop(const std::string& match, const std::string& box) {
  return [=](LevelPlayer& player) {
    player.Put(match, player.At(box) + Vec2{0, 0.9f});
    const auto boxes = player.Level()->LevelTransform()->AllInChildren<Matchbox>();
    player.Until("the boxes stand still", [&] {
      return std::ranges::none_of(boxes, [](const Matchbox* box) {
        using enum Matchbox::State;
        return box->IsActiveMatchbox() || box->ActionState == Opening || box->ActionState == Closing;
      });
    });
    player.Wait(0.8f);  // until what has jumped has landed
  };
}

// The last colour makes them one white match, the fourth of them. Taken out, it slips from the hand.
Move DropTheLast(const std::string& match) {
  return [=](LevelPlayer& player) {
    Drop(match, "White Box")(player);
    player.Try("Tomato Match 2", {1.5f, -2});
  };
}

const LevelSolution s_allColours{
    "Sparkler",
    "MatchboxesObjectController_0",
    {Drop("Tomato Match 2", "Yellow Box"), Drop("Denim Match 2", "Tomato Box"), Drop("Yellow Match 2", "Denim Box"),
     Drop("Tomato Match 1", "White Box"), Drop("Yellow Match 1", "White Box"), Drop("Denim Match 1", "White Box"),
     Drop("Tomato Match 2", "White Box"), Drop("Denim Match 2", "White Box"), DropTheLast("Yellow Match 2")},
    true};

TEST(Sparkler, AMatchGoesOnToTheBoxOfItsNewColour) {
  struct Case {
    const char *match, *box, *goal;
    MatchColor color;
  };
  LevelPlayer player("Sparkler");
  for (const Case& c : {Case{"Tomato Match 1", "Yellow Box", "Honey Box", MatchColor::OrangexSolidStriped},
                        {"Tomato Match 1", "Tomato Box", "Tomato Box", MatchColor::RedxSolid},  // and back
                        {"Denim Match 1", "Yellow Box", "Fern Box", MatchColor::GreenxBurntStriped},
                        {"Yellow Match 1", "Yellow Box", "Yellow Box", MatchColor::YellowxStriped},
                        {"Tomato Match 2", "Plum Box", "Plum Box", MatchColor::RedxSolid}}) {
    SCOPED_TRACE(std::string(c.match) + " into " + c.box);
    Drop(c.match, c.box)(player);
    EXPECT_EQ(ColorOf(player, c.match), c.color);
    EXPECT_EQ(player.Thing(c.match).Get<Match>()->Matchbox, player.Thing(c.goal).Get<Matchbox>());
  }
}

TEST(Sparkler, TheWhiteBoxWantsNoTwoAlike) {
  LevelPlayer player("Sparkler");
  for (const char* match :
       {"Tomato Match 1", "Tomato Match 2", "Yellow Match 1", "Yellow Match 2", "Denim Match 1", "Denim Match 2"})
    Drop(match, "White Box")(player);
  EXPECT_EQ(ColorOf(player, "Denim Match 1"), MatchColor::BluexBurnt);
  EXPECT_EQ(player.Thing("Tomato Match 1").Rotation(), 0);
  EXPECT_NE(player.Thing("Tomato Match 2").Rotation(), 0) << "it leans";
}

TEST(Sparkler, TheWhiteBoxAsksOnceEveryMatchStandsUpright) {
  LevelPlayer player("Sparkler");
  const float still = player.At("White Box").y;
  auto highest = [&] {
    float y = still;
    for (int i = 0; i < 300; ++i) player.Frames(1), y = std::max(y, player.At("White Box").y);
    return y - still;
  };
  for (const char* color : {"Tomato", "Yellow", "Denim"})
    for (const char* number : {" Match 1", " Match 2"}) {
      EXPECT_LT(highest(), 0.01f) << color << number << " is still missing";
      Drop(std::string(color) + number, std::string(color) + " Box")(player);
    }
  EXPECT_GT(highest(), 0.1f);
  Drop("Denim Match 1", "Plum Box")(player);
  EXPECT_LT(highest(), 0.01f) << "one leans";
}

TEST(Sparkler, WhatIsLetGoBesideTheBoxesFallsIntoTheOneBelow) {
  LevelPlayer player("Sparkler");
  player.Put("Tomato Match 1", player.At("Fern Box") + Vec2{0, 4});
  player.Wait(1);
  EXPECT_EQ(player.Thing("Tomato Match 1").Get<Match>()->Matchbox, player.Thing("Fern Box").Get<Matchbox>());
}

}  // namespace
