#include "engine/render/Camera.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/levels/sparkler/MatchboxesObjectController.h"
#include "game/levels/sparkler/MissesMixture.h"
#include "game/mechanics/fire/Matchbox.h"
#include "tests/levels/LevelPlayer.h"
#include "tests/levels/Thoughts.h"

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

TEST(Sparkler, SortedByColourItsMatchesMakeSomebodyThinkOfMixing) {
  LevelPlayer player("Sparkler");
  for (const char* color : {"Denim", "Tomato", "Yellow"})
    for (const char* number : {" 1", " 2"})
      Drop(std::string(color) + " Match" + number, std::string(color) + " Box")(player);
  player.Until("they think of it", [&] { return SomebodyThinks(player); }, 6);
  for (int i = 0; i < 3; ++i) s_allColours.moves[static_cast<std::size_t>(i)](player);
  for (int i = 0; i < 14; ++i, player.Wait(0.5f)) EXPECT_FALSE(SomebodyThinks(player)) << "there are all colours";
}

TEST(Sparkler, SomebodyThinksOfTheMixtureThatIsMissing) {
  LevelPlayer player("Sparkler");
  const auto& thought = *player.Thing("Thought of Mixing").Get<MissesMixture>();
  const auto isOf = [&](const char* wish) { return SomebodyThinks(player) && thought.wish->sprite->name == wish; };
  Drop("Denim Match 1", "White Box")(player);
  player.Until("of orange", [&] { return isOf("match_head_honey"); });
  Drop("Tomato Match 1", "Yellow Box")(player);
  player.Until("of green", [&] { return isOf("match_head_fern"); });
}

TEST(Sparkler, AWhiteMatchThatStaysInItsBoxMakesSomebodyThinkOfLight) {
  LevelPlayer player("Sparkler");
  for (std::size_t i = 0; i + 1 < s_allColours.moves.size(); ++i) s_allColours.moves[i](player);
  Drop("Yellow Match 2", "White Box")(player);
  const auto& thought = *player.Thing("Thought of Mixing").Get<MissesMixture>();
  player.Until("they think of it", [&] { return thought.wish->sprite == thought.light && SomebodyThinks(player); }, 7);
}

// The boxes that hop now and then.
std::vector<std::string> Asking(LevelPlayer& player) {
  std::vector<std::string> asking;
  for (int i = 0; i < 400; ++i) {
    player.Frames(1);
    for (const char* color : {"Tomato", "Honey", "Yellow", "White", "Fern", "Denim", "Plum"})
      if (player.At(std::string(color) + " Box").y > 0.6f && !Helpers::Contains(asking, color)) asking.push_back(color);
  }
  return asking;
}

using Boxes = std::vector<std::string>;

TEST(Sparkler, TheWhiteBoxAsksForTheLastOneThatStandsElsewhere) {
  LevelPlayer player("Sparkler");
  for (std::size_t i = 0; i + 1 < s_allColours.moves.size(); ++i) s_allColours.moves[i](player);
  player.Put("Yellow Match 2", player.At("Shelf") + Vec2{-6.32f, 0});
  player.Wait(1);
  EXPECT_FALSE(player.Thing("Yellow Match 2").Get<Match>()->InMatchbox());
  EXPECT_EQ(Asking(player), Boxes{"White"});
}

TEST(Sparkler, TheBoxThatMixesAMissingColourAsksAndWhereItsMatchIsLeansToIt) {
  LevelPlayer player("Sparkler");
  for (const char* color : {"Tomato", "Yellow", "Denim"})
    for (const char* number : {" Match 1", " Match 2"})
      Drop(std::string(color) + number, std::string(color) + " Box")(player);
  const auto leans = [&](const char* box) { return ShorterTurn(0, player.Thing(box).Rotation()); };
  player.Until("it leans", [&] { return leans("Tomato Box") < -4; }, 6);
  EXPECT_NEAR(leans("Denim Box"), 0, 0.1f);
  EXPECT_EQ(Asking(player), Boxes{"Yellow"});
  Drop("Tomato Match 1", "Yellow Box")(player);
  player.Until("orange", [&] { return ColorOf(player, "Tomato Match 1") == MatchColor::OrangexSolidStriped; }, 5);
}

TEST(Sparkler, WhatABoxCannotChangeStaysInItAndLeans) {
  LevelPlayer player("Sparkler");
  const std::pair<const char*, const char*> drops[] = {{"Tomato Match 1", "Honey Box"},
                                                       {"Yellow Match 1", "Honey Box"},
                                                       {"Tomato Match 2", "Fern Box"},
                                                       {"Denim Match 1", "White Box"},
                                                       {"Denim Match 2", "White Box"}};
  for (const auto& [match, box] : drops) Drop(match, box)(player);
  player.Wait(2);
  for (const auto& [match, box] : drops)
    EXPECT_EQ(player.Thing(match).Get<Match>()->Matchbox, player.Thing(box).Get<Matchbox>()) << match;
  EXPECT_EQ(ColorOf(player, "Yellow Match 1"), MatchColor::YellowxStriped);
  for (const char* wrong : {"Tomato Match 1", "Tomato Match 2", "Denim Match 2"})
    EXPECT_GT(std::abs(ShorterTurn(0, player.Thing(wrong).LocalRotation())), 5) << wrong;
}

TEST(Sparkler, WhatIsLetGoBesideTheBoxesFallsIntoTheOneBelow) {
  LevelPlayer player("Sparkler");
  player.Put("Tomato Match 1", player.At("Honey Box") + Vec2{0, 4});
  player.Wait(1);
  EXPECT_EQ(player.Thing("Tomato Match 1").Get<Match>()->Matchbox, player.Thing("Honey Box").Get<Matchbox>());
}

TEST(Sparkler, WhatIsLetGoUnderTheTableComesBackToWhereItWas) {
  LevelPlayer player("Sparkler");
  const Vec2 first = player.At("Denim Match 1");
  player.Put("Denim Match 1", player.At("Yellow Box") + Vec2{0, -4});
  player.Wait(1.5f);
  EXPECT_LT(Length(player.At("Denim Match 1") - first), 0.3f);
  Drop("Tomato Match 1", "Tomato Box")(player);
  player.Put("Tomato Match 1", player.At("Yellow Box") + Vec2{0, -4});
  player.Wait(1.5f);
  const Match& match = *player.Thing("Tomato Match 1").Get<Match>();
  EXPECT_EQ(match.Matchbox, player.Thing("Tomato Box").Get<Matchbox>());
  EXPECT_EQ(match.Color, MatchColor::RedxSolid);
}

TEST(Sparkler, StaysInViewInANarrowerWindow) {
  LevelPlayer player("Sparkler", With::Mouse, {2560, 1080});
  s_allColours.moves[0](player);
  Camera::screen = {1920, 1080};
  player.Wait(0.5f);
  EXPECT_FALSE(player.Thing("Yellow Match 1").Get<Match>()->InMatchbox()) << "they only draw together";
  for (std::size_t i = 1; i < s_allColours.moves.size(); ++i) s_allColours.moves[i](player);
  player.Until("it is solved", [&] { return !player.Solution().empty(); });
}

TEST(Sparkler, ABoxThatKeepsTheColourStaysOpen) {
  LevelPlayer player("Sparkler");
  auto& puzzle = *player.Level()->LevelTransform()->GetInChildren<MatchboxesObjectController>();
  std::vector<TransmuteDetails> table = puzzle.ColorTransmuteDetails;
  table.push_back({MatchColor::GreenxBurntStriped, {{MatchColor::RedxSolid, MatchColor::RedxSolid}}});
  for (Matchbox* box : puzzle.Matchboxes) box->Init(table);
  player.Put("Tomato Match 1", player.At("Fern Box") + Vec2{0, 0.9f});
  for (int i = 0; i < 120; ++i) {
    player.Frames(1);
    for (const Matchbox* box : puzzle.Matchboxes) ASSERT_EQ(box->ActionState, Matchbox::State::Open);
  }
  EXPECT_EQ(player.Thing("Tomato Match 1").Get<Match>()->Matchbox, player.Thing("Fern Box").Get<Matchbox>());
}

}  // namespace
