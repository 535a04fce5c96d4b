#include <algorithm>

#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr float kGrooves[] = {2.78f, 4.3f, 5.82f, 7.34f};

const Move s_pullTail = Put("Tail", {0.88f, -2.65f});

std::vector<Move> InOrder(const char* first, const char* second, const char* third, const char* last) {
  return {Put(first, {kGrooves[0], 0}), Put(second, {kGrooves[1], 0}), Put(third, {kGrooves[2], 0}),
          Put(last, {kGrooves[3], 0}), s_pullTail};
}

const LevelSolution s_byLength{"Pencils", "Draggables_0",
                               InOrder("Tomato Pencil", "Lagoon Pencil", "Honey Pencil", "Plum Pencil")};
const LevelSolution s_rainbow{"Pencils", "Draggables_1",
                              InOrder("Tomato Pencil", "Honey Pencil", "Lagoon Pencil", "Plum Pencil"), 0,
                              2};  // it is drawn

TEST(Pencils, EitherOrderMayBeginAtEitherEnd) {
  struct Case {
    std::vector<Move> moves;
    const char* solution;
  };
  for (const Case& c : {Case{InOrder("Plum Pencil", "Honey Pencil", "Lagoon Pencil", "Tomato Pencil"), "Draggables_0"},
                        Case{InOrder("Plum Pencil", "Lagoon Pencil", "Honey Pencil", "Tomato Pencil"), "Draggables_1"},
                        Case{InOrder("Lagoon Pencil", "Tomato Pencil", "Honey Pencil", "Plum Pencil"), ""}}) {
    LevelPlayer player("Pencils");
    for (const Move& move : c.moves) move(player);
    EXPECT_EQ(player.Solution(), c.solution);
  }
}

TEST(Pencils, AMixedTrayCanBeSortedAfterAll) {
  LevelPlayer player("Pencils");
  for (const Move& move : InOrder("Lagoon Pencil", "Tomato Pencil", "Plum Pencil", "Honey Pencil")) move(player);
  EXPECT_TRUE(player.Loose("Lagoon Pencil").isMisfit) << "it lies askew";
  const SceneObject& thought = *player.Thing("Drawn Thought").Child("Bubble");
  player.Until("the drawn cat thinks of steps", [&] { return thought.LocalScale().y > 0.9f; }, 3);
  player.Put("Tomato Pencil", {kGrooves[0], 0});
  player.Put("Honey Pencil", {kGrooves[2], 0});
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "Draggables_0") << "they have changed places";
}

TEST(Pencils, KeysCarryThemToFreeGroovesAndFindThemThere) {
  LevelPlayer player("Pencils", With::Keys);
  for (int i = 0; const char* pencil : {"Plum Pencil", "Lagoon Pencil", "Honey Pencil"}) {
    player.JumpTo(pencil);
    player.hand.PressKey("Space"), player.Frames(3);
    player.PressButton("D", ""), player.Wait(0.5f);
    player.hand.ReleaseKey("Space"), player.Wait(0.5f);
    EXPECT_NEAR(player.At(pencil).x, kGrooves[i++], 0.1f) << pencil;
  }
  for (const char* pencil : {"Honey Pencil", "Plum Pencil", "Lagoon Pencil"}) {
    player.JumpTo("Tomato Pencil");
    player.JumpTo(pencil);
    player.hand.PressKey("Space"), player.Frames(3);
    EXPECT_TRUE(player.Loose(pencil).isBeingHeld) << pencil;
    player.hand.ReleaseKey("Space"), player.Wait(0.5f);
  }
}

TEST(Pencils, NoneFitsIntoTheCrookedGroove) {
  LevelPlayer player("Pencils");
  const Vec2 lay = player.At("Tomato Pencil");
  const float atRest = player.At("Tail").y;
  player.Try("Tomato Pencil", {0.88f, -0.3f});
  player.Until("the tail knocks at it", [&] { return player.At("Tail").y < atRest - 1.5f; }, 2);
  player.Wait(2);
  EXPECT_LT(Length(player.At("Tomato Pencil") - lay), 0.3f);
}

TEST(Pencils, TheTailStaysInItsGrooveOrSlipsBackUp) {
  LevelPlayer player("Pencils");
  const float atRest = player.At("Tail").y;
  const SceneObject& ink = player.Thing("Ink");
  player.Try("Tail", {0.88f, 1.5f});
  player.Wait(1);
  EXPECT_NEAR(player.At("Tail").y, atRest, 0.01f);
  EXPECT_FALSE(ink.IsActive());
  player.Try("Tail", {0.88f, 0.7f});
  player.Wait(1);
  EXPECT_NEAR(player.At("Tail").y, -2.65f, 0.01f) << "at any time, and the rest of the way by itself";
  EXPECT_TRUE(ink.IsActive()) << "the drawn cat is black";
}

TEST(Pencils, TheTailStaysWithinReachAsLongAsAllAreInOrder) {
  std::vector<Move> inOrder = InOrder("Tomato Pencil", "Lagoon Pencil", "Honey Pencil", "Plum Pencil");
  std::vector<Move> mixed = InOrder("Lagoon Pencil", "Tomato Pencil", "Plum Pencil", "Honey Pencil");
  auto comesDown = [](LevelPlayer& player, std::vector<Move>& moves) {
    const float atRest = player.At("Tail").y;
    moves.pop_back();
    for (const Move& move : moves) move(player);
    player.Wait(3);
    return player.At("Tail").y < atRest - 1.8f;
  };
  {
    LevelPlayer player("Pencils");
    EXPECT_FALSE(comesDown(player, mixed));
  }
  LevelPlayer player("Pencils");
  EXPECT_TRUE(comesDown(player, inOrder));
  const float offered = player.At("Tail").y;
  const SceneObject& thought = *player.Thing("Drawn Thought").Child("Bubble");
  for (int seconds = 0; seconds < 12; ++seconds) {
    player.Wait(1);
    EXPECT_LT(thought.LocalScale().y, 0.1f) << "nobody minds their order";
    EXPECT_NEAR(player.At("Tail").y, offered, 0.2f) << "after " << seconds << " seconds";
  }
  player.Put("Tomato Pencil", {-4, 0});
  player.Until("it leaves while one is missing", [&] { return player.At("Tail").y > offered + 1.8f; }, 2);
  player.Put("Tomato Pencil", {kGrooves[0], 0});
  player.Until("it comes again", [&] { return player.At("Tail").y < offered + 0.1f; }, 3);
  s_pullTail(player);
  EXPECT_EQ(player.Solution(), "Draggables_0");
}

TEST(Pencils, SayWhereInTheRainbowTheyAreWithColourAssist) {
  LevelPlayer player("Pencils");
  for (bool isWanted : {false, true}) {
    SaveSystem::data->playerPrefs.colourblindMode = isWanted;
    player.Put("Plum Pencil", {isWanted ? -3.0f : -5.0f, 0});
    EXPECT_EQ(player.Thing("Plum Wheel").Child("Disc")->IsActive(), isWanted);
    EXPECT_EQ(player.At("Plum Wheel"), player.Thing("Plum Pencil").Child("Top")->Position().xy());
    EXPECT_NE(player.Thing("Plum Wheel").Child("Disc")->Need<Canvas>().sortingLayer, SortingLayer::Interface)
        << "menus lie on it";
  }
}

bool IsAskedAboutColours() {
  const UIModalContent* shown = MenuManager::Instance()->modalWindow->Content();
  return shown && shown->object().name == "Colours Asked";
}

TEST(Pencils, AskOnceAndBeforeAnythingIsPlayedWhetherClearerColoursAreWanted) {
  for (const bool wanted : {false, true}) {
    LevelPlayer player{Player::Setup()};
    const auto& isAsked = IsAskedAboutColours;
    player.Choose("Play");
    player.GoesOnTo("Pencils");
    player.Until("they have come in", [&] { return player.Level()->TransitionInCompleted(); });
    EXPECT_FALSE(isAsked()) << "they are to be seen first";
    player.Until("the question", isAsked, 1.2f);
    const Vec2 place = player.At("Tomato Pencil");
    player.Try("Tomato Pencil", {kGrooves[0], 0});
    player.hand.PressKey("Escape"), player.Frames(3);
    player.hand.ReleaseKey("Escape");
    player.Wait(1);
    EXPECT_EQ(player.At("Tomato Pencil"), place);
    EXPECT_TRUE(isAsked());
    if (wanted) player.Choose("Confirm");
    for (int press = 0; press < 2 && !wanted; ++press) {  // the first one leads to the no
      player.hand.PressKey("Space"), player.Wait(0.1f);
      player.hand.ReleaseKey("Space"), player.Wait(0.5f);
    }
    player.Until("play", [&] { return player.Level()->interactable(); }, 1);
    EXPECT_EQ(player.Level()->IsInColourblindMode(), wanted);
    EXPECT_TRUE(SaveSystem::ReadFile()->seenColourAssistPrompt);
    player.Put("Tomato Pencil", {kGrooves[0], 0});
    EXPECT_TRUE(player.Loose("Tomato Pencil").Placed());
    player.Manager().levelManager->ResetLevel(false);
    player.Wait(3);
    EXPECT_FALSE(isAsked()) << "nobody is asked twice";
  }
}

TEST(Pencils, AskAboutColoursOnlyOnceTheHandRests) {
  LevelPlayer player{Player::Setup()};
  player.Choose("Play");
  player.GoesOnTo("Pencils");
  player.Until("they have come in", [&] { return player.Level()->TransitionInCompleted(); });
  for (int times = 0; times < 4; ++times, player.Wait(0.5f)) player.Point({times % 2 ? 1.0f : 3.0f, -1});
  EXPECT_FALSE(IsAskedAboutColours()) << "it is on its way";
  player.Point(player.At("Tomato Pencil"));
  player.Press();
  player.Wait(2);
  EXPECT_TRUE(player.Loose("Tomato Pencil").isBeingHeld);
  player.Point({kGrooves[0], 0});
  player.Release();
  player.Until("the question", IsAskedAboutColours, 1.3f);
  player.Wait(1);
  player.Choose("Confirm");
  player.Until("play", [&] { return player.Level()->interactable(); }, 1);
  EXPECT_TRUE(player.Loose("Tomato Pencil").Placed()) << "what has been done stays";
}

TEST(Pencils, AskAboutColoursWhereTheyCanBeSeen) {
  for (const std::string level : {"Pencils", "Spice Rack"}) {
    LevelPlayer player(level);
    SaveSystem::data->seenColourAssistPrompt = false;
    player.Manager().levelManager->ResetLevel(false);
    player.Until("the question", IsAskedAboutColours, 2);
    player.Wait(1.5f);
    const auto corners = MenuManager::Instance()->modalWindow->modalBox->WorldCorners();
    const auto areaOf = [](const Rect& part) { return part.IsEmpty() ? 0 : part.Size().x * part.Size().y; };
    for (const LevelObject* thing : player.Level()->allLevelObjects()) {
      const Rect picture = thing->renderer->WorldBounds().Flat();
      EXPECT_LT(areaOf(Common(picture, {corners[0], corners[2]})), areaOf(picture) / 2) << thing->object().name;
    }
  }
}

}  // namespace
