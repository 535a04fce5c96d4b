#include <algorithm>

#include "engine/animation/Animator.h"
#include "game/audio/Music.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_byColour{
    "Buttons",
    "Groupables_0",
    {Put("Tomato 2a", {0.6f, -1}), Put("Tomato 4a", {-0.8f, -0.6f}), Put("Tomato 4b", {-0.9f, -2}),
     Put("Lagoon 4b", {3.3f, 3.4f}), Put("Lagoon 2a", {3.2f, 2.1f}), Put("Lagoon 2b", {4.6f, 3}),
     Put("Honey 2b", {-5.6f, 1.6f}), Put("Honey 2a", {-7, 0.2f}), Put("Honey 4b", {-5.6f, -1.2f})}};
const LevelSolution s_byHoles{
    "Buttons",
    "Groupables_1",
    {Put("Honey 2a", {2, 1}), Put("Tomato 2b", {2, -0.4f}), Put("Lagoon 2b", {3.4f, -1.8f}),
     Put("Tomato 2a", {3.4f, 1}), Put("Lagoon 2a", {2, -1.8f}), Put("Lagoon 4b", {-4.2f, 0.2f}),
     Put("Tomato 4b", {-5.6f, -1.2f}), Put("Honey 4b", {-4.2f, -1.2f}), Put("Tomato 4a", {-4.2f, 1.6f}),
     Put("Lagoon 4a", {-5.6f, 1.6f})}};
const std::vector<Move> kPairs{Put("Tomato 4a", {-7.2f, -1.5f}), Put("Honey 2a", {5.3f, -0.5f}),
                               Put("Tomato 2a", {-1.1f, 0.6f}),  Put("Lagoon 2a", {0.8f, -3.6f}),
                               Put("Honey 4a", {-2.7f, -3.4f}),  Put("Lagoon 4b", {3.3f, 3.5f})};
const LevelSolution s_byBoth{"Buttons", "Groupables_2", kPairs};
// One of each colour; those with as many holes.
const LevelSolution s_oneOfEach{
    "Buttons",
    "Groupables_3",
    {Put("Honey 2a", {-7.2f, 1.2f}), Put("Tomato 2a", {4.1f, -3.4f}), Put("Honey 2b", {3.2f, -1.8f}),
     Put("Tomato 4a", {0.1f, 3.5f}), Put("Honey 4a", {1, 2}), Put("Tomato 2b", {-5.6f, 2.1f}),
     Put("Tomato 4b", {-4.4f, -0.6f}), Put("Honey 4b", {-3.4f, -2.1f})}};

bool IsSewn(LevelPlayer& player, const std::string& button) { return player.Thing(button).Child("Thread")->IsActive(); }

TEST(Buttons, ThreadShowsWhichHeapsAreRight) {
  LevelPlayer player("Buttons");
  EXPECT_FALSE(IsSewn(player, "Honey 2b"));
  kPairs[1](player);
  EXPECT_TRUE(IsSewn(player, "Honey 2a") && IsSewn(player, "Honey 2b"));
  player.Put("Lagoon 2b", player.At("Honey 2b") + Vec2{0, -1.3f});
  EXPECT_TRUE(IsSewn(player, "Honey 2a") && IsSewn(player, "Honey 2b")) << "what is whole stays so";
  EXPECT_FALSE(IsSewn(player, "Lagoon 2b"));
}

TEST(Buttons, APairComesUndoneInAHeapOfOthers) {
  LevelPlayer player("Buttons");
  player.Put("Tomato 4a", {-5.4f, -2.9f});
  EXPECT_TRUE(IsSewn(player, "Tomato 4a") && IsSewn(player, "Tomato 4b"));
  player.Put("Honey 4a", {-7.2f, -1.1f});
  player.Put("Lagoon 4b", {-5.4f, -1.1f});
  EXPECT_FALSE(IsSewn(player, "Tomato 4a") || IsSewn(player, "Tomato 4b"));
}

TEST(Buttons, APairStaysSewnWhateverAHeapBesideItTouchesInTurn) {
  for (const float x : {-1.6f, -1.5f, -1.3f, -1.0f}) {
    LevelPlayer player("Buttons");
    player.Put("Honey 4a", {-3.7f, -1.6f});
    float y = 2.9f;
    for (const char* button : {"Lagoon 2a", "Lagoon 2b", "Lagoon 4a", "Lagoon 4b"}) {
      player.Put(button, {x, y});
      EXPECT_TRUE(IsSewn(player, "Honey 4a") && IsSewn(player, "Honey 4b")) << x << button;
      y -= 1.8f;
    }
  }
}

TEST(Buttons, AreNeverAllSewnBeforeTheyAreInOrder) {
  LevelPlayer player("Buttons");
  const auto areAllSewn = [&] {
    return std::ranges::all_of(player.Level()->allLevelObjects(),
                               [&](const LevelObject* one) { return !one || IsSewn(player, one->object().name); });
  };
  for (int round = 0; round < 2; ++round)  // the second time, none is in the way any more
    for (int i = 0; i < 4; ++i) {
      const std::string holes = std::array{"2a", "2b", "4a", "4b"}[i];
      const Vec2 square{1.8f * float(i % 2), -1.8f * float(i / 2)};
      player.Put("Tomato " + holes, Vec2{-7.4f, 3.4f} + square);
      player.Put("Lagoon " + holes, Vec2{-7.4f, -1.4f} + square);
      player.Put("Honey " + holes, Vec2{0, i < 2 ? 3.4f : -3.4f} + Vec2{1.8f * float(i % 2), 0});
      EXPECT_FALSE(areAllSewn()) << round << holes;
    }
  EXPECT_EQ(player.Solution(), "");
}

TEST(Buttons, EachRowIsSewnAtOnceAndStaysSoHoweverCloseTheNextOne) {
  for (const float apart : {1.8f, 2.1f, 2.9f}) {
    LevelPlayer player("Buttons");
    const std::vector<std::string> holes{"2a", "4a", "2b", "4b"};
    for (int round = 0; round < 2; ++round)  // the second time, none is in the way any more
      for (int i = 0; i < 4; ++i) {
        player.Put("Tomato " + holes[i], {-7.4f + 3.9f * i, i % 2 ? -4 : -2.1f});
        player.Put("Honey " + holes[i], {-7.4f + 3.9f * i, i % 2 ? -2.1f : -4});
      }
    for (int i = 0; i < 4; ++i) player.Put("Lagoon " + holes[i], {-3 + apart * i, 3.9f});
    for (const std::string& hole : holes) EXPECT_TRUE(IsSewn(player, "Lagoon " + hole)) << apart << hole;
    for (int i = 0; i < 4; ++i) {
      player.Put("Honey " + holes[i], {-3 + apart * i, 2.05f});
      for (const std::string& hole : holes)
        EXPECT_TRUE(IsSewn(player, "Lagoon " + hole)) << apart << hole << " beside " << i;
    }
    for (const std::string& hole : holes) EXPECT_TRUE(IsSewn(player, "Honey " + hole)) << apart << hole;
    for (int i = 0; i < 4 && player.Solution().empty(); ++i) player.Put("Tomato " + holes[i], {-3 + apart * i, 0.2f});
    player.Wait(2);
    EXPECT_EQ(player.Solution(), "Groupables_0") << apart;
  }
}

TEST(Buttons, MayLieInRowsAsFarApartAsTheyStandInThem) {
  LevelPlayer player("Buttons");
  for (int round = 0; round < 2; ++round) {  // the second time, none is in the way any more
    float y = 3;
    for (const char* colour : {"Tomato ", "Honey ", "Lagoon "}) {
      float x = -5;
      for (const char* holes : {"2a", "4a", "2b", "4b"}) {
        if (player.Solution().empty()) player.Put(std::string(colour) + holes, {x, y});
        x += 3;
      }
      y -= 3;
    }
  }
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "Groupables_0");
}

TEST(Buttons, OneFarFromItsHeapIsStillMissingThoughItLiesLevelWithIt) {
  LevelPlayer player("Buttons");
  const auto putInRows = [&](std::initializer_list<const char*> buttons, Vec2 first) {
    int i = 0;
    for (const char* button : buttons) player.Put(button, first + Vec2{1.8f * float(i % 3), -1.8f * float(i / 3)}), ++i;
  };
  for (int round = 0; round < 2; ++round) {  // the second time, none is in the way any more
    putInRows({"Tomato 4a", "Tomato 4b", "Honey 4a", "Honey 4b", "Lagoon 4a", "Lagoon 4b"}, {-7, -1.4f});
    putInRows({"Honey 2a", "Tomato 2a"}, {3.1f, 2.9f});
    putInRows({"Lagoon 2b", "Honey 2b", "Tomato 2b"}, {1.3f, 1});
    player.Put("Lagoon 2a", {-7.1f, 2.9f});
  }
  player.Wait(1);
  EXPECT_EQ(player.Solution(), "");
  player.Put("Lagoon 2a", {1.3f, 2.9f});
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "Groupables_1");
}

TEST(Buttons, MayLieInPairsOfOneColourWithEitherKindOfHoles) {
  LevelPlayer player("Buttons");
  for (const Move& move : {Put("Tomato 4a", {4.9f, 1}), Put("Tomato 4b", {0.3f, -1.4f}), Put("Honey 2a", {-5.6f, 2}),
                           Put("Honey 2b", {-4.1f, -1.6f}), Put("Lagoon 2a", {1.9f, 1.7f})})
    move(player);
  EXPECT_EQ(player.Solution(), "");
  player.Put("Lagoon 4b", {4.1f, -3.4f});
  EXPECT_EQ(player.Solution(), "Groupables_2");
}

TEST(Buttons, MayLieInTwoHeapsThatAreAlike) {
  LevelPlayer player("Buttons");
  for (int round = 0; round < 2; ++round)  // the second time, none is in the way any more
    for (const char* which : {"a", "b"}) {
      float y = 3;
      for (const char* colour : {"Tomato ", "Honey ", "Lagoon "}) {
        const float x = *which == 'a' ? -7 : 1;
        if (player.Solution().empty()) player.Put(colour + std::string("2") + which, {x, y});
        if (player.Solution().empty()) player.Put(colour + std::string("4") + which, {x + 1.8f, y});
        y -= 1.8f;
      }
    }
  EXPECT_EQ(player.Solution(), "Groupables_3");
}

TEST(Buttons, MayFollowARuleInTwoWaysAtOnce) {
  // Of four heaps with one of each colour, the upper left two meet: they are half of all.
  const std::vector<Move> heaps{Put("Honey 4b", {-5.4f, -3.1f}), Put("Lagoon 4b", {-6.3f, -1.3f}),
                                Put("Honey 4a", {-3.2f, 2.5f}),  Put("Lagoon 4a", {-4.9f, 1.8f}),
                                Put("Honey 2a", {0.2f, 2.2f}),   Put("Lagoon 2a", {-1.4f, 0.9f}),
                                Put("Honey 2b", {3.5f, 1.6f}),   Put("Lagoon 2b", {5.3f, 1})};
  // Only the blue pairs have one of either kind.
  std::vector<Move> pairs = kPairs;
  pairs[3] = Put("Lagoon 2a", {3.7f, 3.5f}), pairs[5] = Put("Lagoon 4b", {0.5f, -3.4f});
  for (const auto& [moves, solution] : {std::pair{heaps, "Groupables_3"}, {pairs, "Groupables_2"}}) {
    LevelPlayer player("Buttons");
    for (const Move& move : moves) move(player);
    EXPECT_EQ(player.Solution(), solution);
  }
}

TEST(Buttons, AllInOneHeapTheCatDrawsThemApart) {
  LevelPlayer player("Buttons");
  const auto draws = [&] { return player.Thing("Cat").Get<Animator>()->CurrentState().name == "Draws Apart"; };
  player.Wait(3);
  EXPECT_FALSE(draws());
  int i = 0;
  for (const char* button : {"Lagoon 2a", "Tomato 4a", "Honey 2a", "Lagoon 4a", "Tomato 2a", "Honey 4a", "Lagoon 4b",
                             "Tomato 2b", "Honey 2b", "Tomato 4b", "Honey 4b", "Lagoon 2b"}) {
    player.Try(button, Vec2{-3 + 1.8f * float(i % 4), 1.6f - 1.8f * float(i / 4)});
    ++i;
  }
  player.Until("it does", draws, 5);
  for (int seconds = 0; seconds < 12; ++seconds, player.Wait(1)) ASSERT_FALSE(seconds > 2 && draws()) << "they are two";
  EXPECT_EQ(player.Solution(), "");
}

TEST(Buttons, LieAsLooselyAsTheyLikeInTheirPartOfTheTable) {
  LevelPlayer player("Buttons");
  const std::vector<const char*> colours{"Tomato", "Lagoon", "Honey"};
  for (int round = 0; round < 2; ++round)  // the second time, none is in the way any more
    for (int i = 0; i < 6 && player.Solution().empty(); ++i) {
      const float up = 3.4f - 3.3f * float(i / 2), aside = i % 2 ? 2.7f : 0;
      const std::string name = colours[(i + i / 3) % 3], which = i < 3 ? "a" : "b";
      player.Put(name + " 4" + which, {-7.3f + aside, up + (i % 2 ? -0.5f : 0.1f)});
      if (player.Solution().empty()) player.Put(name + " 2" + which, {1.2f + aside, up + (i % 2 ? 0.1f : -0.5f)});
    }
  player.Wait(2);
  EXPECT_EQ(player.Solution(), "Groupables_1");
}

TEST(Buttons, SortedByHolesWaitForWhoeverGoesOn) {
  LevelPlayer player("Buttons");
  for (const Move& move : s_byHoles.moves) move(player);
  EXPECT_TRUE(IsSewn(player, "Honey 2a") && IsSewn(player, "Honey 4a"));
  player.Point(player.At("Honey 2a"));
  player.Press();
  player.Wait(3);
  EXPECT_EQ(player.Solution(), "") << "it is still in the hand";
  player.Release();
  player.Wait(3);
  EXPECT_EQ(player.Solution(), "Groupables_1");
}

TEST(Buttons, NeverHideEachOther) {
  LevelPlayer player("Buttons");
  player.Put("Lagoon 2b", player.At("Honey 2b") + Vec2{0.05f, 0});
  EXPECT_GT(Length(player.At("Lagoon 2b") - player.At("Honey 2b")), 1.7f);
}

TEST(Buttons, HoldWhenTheCatSweepsTheTableAndOnlyTheReelFliesOff) {
  LevelPlayer player("Buttons");
  for (const Move& move : s_byColour.moves) move(player);
  player.Wait(1);
  const std::vector<Ref<LevelObject>> buttons = player.Level()->allLevelObjects();
  std::vector<Vec2> lay;
  for (const LevelObject* button : buttons) lay.push_back(button->object().Position().xy());
  player.Until("the reel flies off", [&] { return !player.Thing("Reel").IsActive(); }, 20);
  player.Until("it comes back", [&] { return player.Thing("Reel Returns").IsActive(); });
  player.Wait(1);
  for (std::size_t i = 0; i < lay.size(); ++i)
    EXPECT_LT(Length(buttons[i]->object().Position().xy() - lay[i]), 0.05f) << buttons[i]->object().name;
}

TEST(Buttons, TheCatAddsSomethingWithMoreHolesOrAnotherColourWhereThereIsRoom) {
  for (const auto& [way, brings] : {std::pair{&s_byHoles, "More Holes"}, {&s_byColour, "Fourth Colour"}}) {
    LevelPlayer player("Buttons");
    for (const Move& move : way->moves) move(player);
    SceneObject& gift = *player.Thing(brings).Child("Gift");
    player.Until(brings, [&] { return gift.IsActive(); }, 20);
    player.Wait(3);
    for (const LevelObject* button : player.Level()->allLevelObjects())
      EXPECT_GT(Length(button->object().Position().xy() - gift.Position().xy()), 2) << button->object().name;
  }
}

TEST(Buttons, SortedBothWaysTheyBecomeAFish) {
  LevelPlayer player("Buttons");
  for (const Move& move : kPairs) move(player);
  player.Until("the nose", [&] { return Length(player.At("Tomato 2a") - Vec2{-5.5f, -0.3f}) < 0.01f; });
  player.Until("the tail", [&] { return Length(player.At("Lagoon 4b") - Vec2{3.7f, -2.3f}) < 0.01f; });
  const auto buttons = player.Level()->allLevelObjects();
  for (const LevelObject* a : buttons)
    for (const LevelObject* b : buttons)
      EXPECT_TRUE(a == b || Length(a->object().Position().xy() - b->object().Position().xy()) > 1.74f);
}

TEST(Buttons, BringTheMusicBackThoughTheLevelBeginsAnewInTheSilence) {
  LevelPlayer player("Buttons");
  const Music& music = *Music::Instance();
  EXPECT_TRUE(music.IsPlaying());
  for (const Move& move : s_byColour.moves) move(player);
  player.Until("silence", [&] { return !music.IsPlaying(); });
  player.Manager().levelManager->ResetLevel(false);
  player.Wait(1);
  EXPECT_TRUE(music.IsPlaying());
  EXPECT_EQ(player.Solution(), "");
}

}  // namespace
