// The game as it looks on five kinds of screen.
#include <cmath>

#include "engine/platform/Files.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/flow/GameManager.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/success/LevelCompletionStar.h"
#include "tests/Player.h"
#include "tests/drawn/DrawnScene.h"

namespace {
constexpr Color kTomato = Color::Hex(0xd8583f), kLagoon = Color::Hex(0x2f8788), kInk = Color::Hex(0x3b2b40),
                kMilk = Color::Hex(0xfdf4e3), kHoney = Color::Hex(0xe8a63c);

struct Screens : testing::TestWithParam<Vec2> {
  static void SetUpTestSuite() { DrawnScene::CloseScreen(); }
  Player player{{.window = GetParam()}};

  // The mean colour around a point of the world, since inks are speckled.
  static testing::AssertionResult Shows(const Pixels& shown, Vec2 point, Color ink) {
    Color mean{0, 0, 0};
    for (float x : {-0.04f, 0.0f, 0.04f})
      for (float y : {-0.04f, 0.0f, 0.04f}) {
        Color seen = DrawnScene::At(shown, point + Vec2{x, y});
        mean = {mean.r + seen.r / 9, mean.g + seen.g / 9, mean.b + seen.b / 9};
      }
    float difference = std::abs(mean.r - ink.r) + std::abs(mean.g - ink.g) + std::abs(mean.b - ink.b);
    if (difference < 0.15f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "it shows " << mean.r << ", " << mean.g << ", " << mean.b;
  }

  float PointsHigh(const std::string& control) {  // a finger needs some 40
    const auto corners = player.Thing(control).Get<RectTransform>()->WorldCorners();
    return (corners[1].y - corners[0].y) * Camera::Main()->PixelsPerUnit() / Screen::pixelsPerPoint;
  }

  void TearDown() override {
    for (const std::string& error : player.log.errors) ADD_FAILURE() << error;
  }
};

TEST_P(Screens, ShowTheTitle) {
  Pixels title = player.Look("title");
  EXPECT_TRUE(Shows(title, player.At("Play") + Vec2{1.2f, 0}, kTomato));
  EXPECT_TRUE(Shows(title, player.At("Quit") + Vec2{1.2f, 0}, kLagoon));
  EXPECT_TRUE(Shows(title, player.At("Cat") + Vec2{-0.4f, 0.8f}, kInk));
  for (const char* button : {"Play", "Levels", "Quit", "Next World", "Post", "To Next Door"})
    EXPECT_GT(PointsHigh(button), 40) << button;
  int letters = 0;
  for (float x = -0.5f; x < 0.5f; x += 0.01f) letters += DrawnScene::At(title, player.At("Play") + Vec2{x, 0}).b > 0.8f;
  EXPECT_GT(letters, 10) << "milk on tomato";
}

TEST_P(Screens, ShowTheSettings) {
  player.Click(player.At("Settings"));
  player.Wait(1);
  SceneObject& menus = player.Thing("Settings Menu");
  player.Look("settings");
  EXPECT_GT(PointsHigh("Music Slider"), 40);
  const std::string size = std::to_string(int(GetParam().x)) + "x" + std::to_string(int(GetParam().y));
  EXPECT_TRUE(player.Thing("Resolution List").Get<Dropdown>()->caption->text.starts_with(size))
      << "what the window has";
  auto* list = menus.GetInChildren<ScrollView>();
  const float hidden = list->content->Size().y - list->Viewport()->Size().y;
  list->SetPosition(60 / hidden);
  player.Frames(2);
  Pixels scrolled = player.Look("settings scrolled");
  Vec2 knob = menus.GetInChildren<Slider>()->handle->object().Position().xy();
  float edge = list->Viewport()->WorldCorners()[1].y;
  ASSERT_NEAR(knob.y, edge, 0.3f);
  EXPECT_FALSE(Shows(scrolled, {knob.x - 0.2f, edge - 0.12f}, kMilk));
  EXPECT_TRUE(Shows(scrolled, {knob.x - 0.2f, edge + 0.2f}, kMilk)) << "cut off by the list's window";

  auto* language = menus.GetInChildren<Dropdown>();
  language->options = {"English", "Français", "Deutsch", "Español", "日本語", "한국어", "简体中文", "Polski", "Türkçe"};
  language->SetValue(5);
  language->Open();
  player.Frames(20);
  player.Look("settings list");
}

TEST_P(Screens, ShowThePause) {
  player.Begin("Shelf");
  EXPECT_GT(PointsHigh("Pause"), 40);
  player.Click(player.At("Pause"));
  player.Wait(1);
  Pixels pause = player.Look("pause");
  EXPECT_TRUE(Shows(pause, player.At("Resume") + Vec2{1.6f, 0}, kTomato));
}

TEST_P(Screens, ShowTheDailyPuzzle) {
  SaveSystem::data->seenDTStreakTutorial = true;
  EXPECT_GT(PointsHigh("Post"), 40);
  player.Click(player.At("Post"));
  player.Arrive(GameStateType::RuzirEdoz);
  player.Wait(0.5f);
  const Vec2 letter = player.At("Letter"), paper = letter + Vec2{-2.2f, 0};
  EXPECT_TRUE(Shows(player.Look("daily letter"), paper, kMilk));
  player.Click(letter);
  player.Wait(4);
  EXPECT_FALSE(Shows(player.Look("daily thing"), paper, kMilk)) << "it has flown off";
  EXPECT_GT(PointsHigh("Leave Street"), 35);
}

TEST_P(Screens, TellThatTheGameCannotBeSaved) {
  player.Begin("Shelf");
  Files::before = [](Files::Step, const std::string&) { throw std::runtime_error("No space left on device"); };
  EXPECT_FALSE(player.Manager().SaveGame());
  player.log.errors.clear();
  player.Frames(20);
  player.Point(player.At("Clock"));
  player.Press();
  EXPECT_FALSE(GameCursor::Input()->interactedObj) << "nothing behind the dialog can be taken";
  player.Release();
  player.Look("not saved");
  Files::before = nullptr;
  player.Click(player.At("Confirm"));
  player.Wait(0.5f);
  EXPECT_FALSE(player.Manager().menuManager->ModalActive());
}

TEST_P(Screens, ShowALevel) {
  player.Begin("Shelf");
  player.Frames(2);
  Pixels shelf = player.Look("shelf");
  EXPECT_TRUE(Shows(shelf, player.At("Jug") + Vec2{-0.2f, -0.6f}, kLagoon));

  player.Point(player.At("Clock"));
  player.Press();
  player.Point(player.At("Jug"));
  player.Wait(0.5f);
  EXPECT_TRUE(Shows(player.Look("shelf held"), player.At("Clock") + Vec2{0.3f, 0.4f}, kMilk)) << "before all else";
  player.Release();
  player.Wait(1.5f);  // the jug makes room

  constexpr float onTheBoard = 0.6f;
  for (auto [thing, x] : {std::pair{"Clock", -6.9f}, {"Jug", -5.0f}, {"Bowl", -3.1f}, {"Plant", -1.2f}}) {
    player.Drag(thing, {x, onTheBoard});
    player.Wait(1);
  }
  player.Wait(5);
  const Vec2 flank = player.Thing("Board").Child("Cat")->Position().xy() + Vec2{-0.5f, 0.7f};
  EXPECT_TRUE(Shows(player.Look("shelf done"), flank, kInk)) << "the cat has leapt up";
}

TEST_P(Screens, CelebrateASolvedLevel) {
  player.Begin("Pencils");
  for (auto [thing, place] : {std::pair{"Tomato Pencil", Vec2{2.78f, 0}},
                              {"Lagoon Pencil", {4.3f, 0}},
                              {"Honey Pencil", {5.82f, 0}},
                              {"Plum Pencil", {7.34f, 0}},
                              {"Tail", {0.88f, -2.65f}}}) {
    player.Drag(thing, place);
    player.Wait(0.5f);
  }
  player.Until("its star comes", [&] {
    const auto* star = player.Thing("Earned Stars").GetInChildren<LevelCompletionStar>();
    return star && star->IsLit();
  });
  player.Wait(0.1f);
  player.Look("solved 1 wrapped");
  player.Wait(0.8f);
  const auto topArm = [&](int star) {  // of what hangs there, which soon falls
    return player.Thing("Earned Stars").Children()[star]->Children()[0]->Position().xy() + Vec2{0, 0.16f};
  };
  Pixels burst = player.Look("solved 2 burst");
  EXPECT_TRUE(Shows(burst, topArm(0), kHoney)) << "the star of this solution";
  EXPECT_FALSE(Shows(burst, topArm(1), kHoney)) << "that of the other one, in its paper";
  player.Until("the dialog", [&] { return player.Manager().menuManager->ModalActive(); });
  player.Wait(1);
  player.Look("solved 3 dialog");
  player.Click(player.At("Confirm"));
  player.Wait(1.5f);
  Pixels offered = player.Look("solved 4 bar");
  EXPECT_GT(PointsHigh("Next Level"), 40);
  const auto besideText = [&](const std::string& button) {
    const auto corners = player.Thing(button).Get<RectTransform>()->WorldCorners();
    return Vec2{Lerp(corners[0].x, corners[2].x, 0.12f), (corners[0].y + corners[2].y) / 2};
  };
  EXPECT_TRUE(Shows(offered, besideText("Another Way"), kLagoon));
  EXPECT_TRUE(Shows(offered, besideText("Next Level"), kTomato));
  player.Click({0, 3});
  player.Wait(1);
  player.Look("solved 5 tab");
}

INSTANTIATE_TEST_SUITE_P(On, Screens,
                         testing::Values(Vec2{1920, 1080}, Vec2{2560, 1440}, Vec2{2400, 1080}, Vec2{1024, 768},
                                         Vec2{844, 390}));
}  // namespace
