#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

// Hung from the left, by where they look: R for right, L for left.
std::vector<Move> Hung(const std::string& looks) {
  std::vector<const char*> right{"Fox", "Sailor", "King"}, left{"Mermaid", "Goose", "Queen"};
  std::vector<Move> moves;
  for (int place = 0; place < 6; ++place) {
    std::vector<const char*>& side = looks[place] == 'R' ? right : left;
    moves.push_back(Put(side.back(), {2.0f * place - 5, 2}));
    side.pop_back();
  }
  return moves;
}

const LevelSolution s_dance{"Puppets", "Draggables_0", Hung("RLRLRL"), 0, 0};
const LevelSolution s_quarrel{"Puppets", "Draggables_1", Hung("RRRLLL"), 0, 0};
const LevelSolution s_sulk{"Puppets", "Draggables_2", Hung("LLLRRR"), 0, 0};

TEST(Puppets, WhoLooksAtWhomDecides) {
  for (auto [looks, solution] : {std::pair{"LRLRLR", "Draggables_0"},  // two couples, and who looks away from them
                                 {"LRLRRL", "Draggables_0"},
                                 {"RLLRRL", "Draggables_0"},
                                 {"LRRLLR", ""},  // one couple
                                 {"RLLLRR", ""}}) {
    LevelPlayer player("Puppets");
    for (const Move& move : Hung(looks)) move(player);
    player.Wait(2);
    EXPECT_EQ(player.Solution(), solution) << looks;
  }
}

TEST(Puppets, ThePlayBeginsAsSoonAsTheCurtainHasBeenDown) {
  LevelPlayer player("Puppets");
  for (const Move& move : Hung("RLRLRL")) move(player);
  player.Until("they dance", [&] { return player.Thing("King").Get<Animator>()->CurrentState().name == "Dance"; }, 3);
}

TEST(Puppets, TheGooseDoesntSurviveTheFox) {
  LevelPlayer player("Puppets");
  const auto looks = [&](const char* picture) {
    return player.Thing("Goose").AtPath("Side/Play/Paper")->Get<SpriteRenderer>()->sprite->name == picture;
  };
  float x = -5;
  for (const char* puppet : {"King", "Queen", "Sailor", "Mermaid", "Fox", "Goose"})
    player.Put(puppet, {std::exchange(x, x + 2), 2});
  player.Until("she is gone", [&] { return player.Thing("Goose").AtPath("Side/Play")->LocalScale().x == 0; }, 4);
  player.Until("she hangs there again", [&] { return looks("puppet_goose_bandaged"); }, 3);
  EXPECT_EQ(player.Solution(), "");
  player.Wait(1);
  player.Put("Goose", {-3, 2});
  EXPECT_EQ(player.At("Queen").x, 5) << "they have changed places";
  player.Wait(1.5f);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Puppets, WhoeverSeesNoFaceLooksForOne) {
  LevelPlayer player("Puppets");
  for (const Move& move : Hung("LRRLLR")) move(player);
  player.Wait(2);
  auto does = [&](const char* puppet) { return player.Thing(puppet).Get<Animator>()->CurrentState().name; };
  for (const char* puppet : {"Sailor", "Goose"}) EXPECT_EQ(does(puppet), "Nods") << puppet;
  for (const char* puppet : {"Queen", "King", "Mermaid", "Fox"}) EXPECT_EQ(does(puppet), "Searches") << puppet;
  player.Put("Goose", {0, -2});
  EXPECT_EQ(does("Sailor"), "Calm") << "until all hang again";
}

TEST(Puppets, TheOneThatIsLeftOverStirs) {
  LevelPlayer player("Puppets");
  std::vector<Move> moves = Hung("RLRLRL");
  moves.pop_back();
  for (const Move& move : moves) move(player);
  const auto stirs = [&](const char* puppet) {
    const auto* answers = player.Thing(puppet).Get<Answers>();
    return answers && answers->IsMoving();
  };
  player.Until("she does", [&] { return stirs("Mermaid"); }, 10);
  EXPECT_FALSE(stirs("Queen"));
}

TEST(Puppets, ChangePlacesOnAHook) {
  LevelPlayer player("Puppets");
  const Vec2 leaning = player.At("King");
  player.Put("Goose", {-1, 2});
  player.Put("King", {-1, 2});
  player.Wait(1);
  EXPECT_LT(Length(player.At("King") - Vec2{-1, 3.3f}), 0.01f);
  EXPECT_LT(Length(player.At("Goose") - leaning), 0.3f) << "where he stood";
  player.Put("Fox", {-3, 2});
  player.Put("King", {-3, 2});
  player.Wait(1);
  EXPECT_LT(Length(player.At("Fox") - Vec2{-1, 3.3f}), 0.01f);
  player.Put("Fox", {-3, -1.5f});
  player.Wait(1);
  EXPECT_LT(player.At("Fox").y, -1.8f) << "it may also stand on the floor";
}

}  // namespace
