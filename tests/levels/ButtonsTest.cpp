#include <algorithm>

#include "engine/ui/Canvas.h"
#include "game/audio/Music.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/menus/MenuManager.h"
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

TEST(Buttons, ThreadShowsWhichHeapsAreRight) {
  LevelPlayer player("Buttons");
  auto isThreaded = [&](const char* button) { return player.Thing(button).Child("Thread")->IsActive(); };
  EXPECT_FALSE(isThreaded("Honey 2b"));
  kPairs[1](player);
  EXPECT_TRUE(isThreaded("Honey 2a") && isThreaded("Honey 2b"));
  player.Put("Lagoon 2b", player.At("Honey 2b") + Vec2{0, -1.3f});
  EXPECT_FALSE(isThreaded("Honey 2a") || isThreaded("Honey 2b") || isThreaded("Lagoon 2b")) << "a stray among them";
  player.Put("Lagoon 2b", {2.3f, -3.4f});
  EXPECT_TRUE(isThreaded("Honey 2a") && isThreaded("Honey 2b"));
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
  EXPECT_EQ(player.Solution(), "Groupables_1");
}

TEST(Buttons, NeverHideEachOther) {
  LevelPlayer player("Buttons");
  player.Put("Lagoon 2b", player.At("Honey 2b") + Vec2{0.05f, 0});
  EXPECT_GT(Length(player.At("Lagoon 2b") - player.At("Honey 2b")), 1.7f);
}

TEST(Buttons, AreSweptOffTheTableOnceTheyHaveBeenPraised) {
  LevelPlayer player("Buttons");
  for (const Move& move : s_byColour.moves) move(player);
  const std::vector<Ref<LevelObject>> buttons = player.Level()->allLevelObjects();
  EXPECT_EQ(buttons.size(), 12u);
  const auto isGone = [](const LevelObject* button) {
    return Helpers::PointIsOutOfBounds(button->object().Position().xy());
  };
  const CanvasGroup& praise = *player.Thing("Praise").Get<CanvasGroup>();
  player.Until("the praise", [&] { return praise.alpha == 1; });
  player.Until("its end", [&] {
    EXPECT_TRUE(std::ranges::none_of(buttons, isGone));
    return praise.alpha == 0;
  });
  player.Until("an empty table", [&] { return std::ranges::all_of(buttons, isGone); });
  player.Until("the reel falls", [&] { return !player.Thing("Reel").IsActive(); });
}

TEST(Buttons, SortedByHolesTheCatAddsSomethingWithMoreOfThem) {
  LevelPlayer player("Buttons");
  for (const Move& move : s_byHoles.moves) move(player);
  SceneObject& cheese = player.Thing("Cheese");
  player.Until("the cheese", [&] { return cheese.IsActive(); });
  player.Wait(3);
  for (const LevelObject* button : player.Level()->allLevelObjects())
    EXPECT_GT(Length(button->object().Position().xy() - cheese.Position().xy()), 2) << button->object().name;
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

TEST(Buttons, OffersClearerColoursOnceAndGoesOnWithThem) {
  LevelPlayer player("Buttons");
  SaveSystem::data->seenColourAssistPrompt = false;
  player.Manager().levelManager->ResetLevel(false);
  player.Until("it begins", [&] { return player.Level()->interactable(); });
  player.Wait(1);
  EXPECT_TRUE(player.Level()->interactable()) << "it is to be seen first";
  player.Point(player.At("Honey 2a"));
  player.Press();
  player.Wait(2);
  EXPECT_FALSE(MenuManager::Instance()->ModalActive()) << "not as long as something is held";
  player.Release();
  player.Until(
      "the question", [] { return MenuManager::Instance()->ModalActive(); }, 1);
  player.Wait(1.2f);
  const Ref<Level> content = player.Level()->Level();
  player.Choose("Confirm");
  player.Until("play", [&] { return player.Level()->interactable(); });
  EXPECT_TRUE(SaveSystem::data->playerPrefs.colourblindMode);
  EXPECT_TRUE(content) << "it did not begin anew";
  player.Manager().levelManager->ResetLevel(false);
  player.Wait(3);
  EXPECT_FALSE(MenuManager::Instance()->ModalActive());
}

}  // namespace
