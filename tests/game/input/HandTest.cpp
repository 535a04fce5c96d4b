#include "engine/input/Input.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameStates.h"
#include "game/flow/SaveSystem.h"
#include "game/menus/widgets/SpriteButton.h"
#include "game/objects/ClickTrigger.h"
#include "tests/OnEvent.h"
#include "tests/game/input/Table.h"

namespace {

// ---- Every device does the same

enum class With { Mouse, Finger, Keys, Pad };

struct Hand : Table, testing::WithParamInterface<With> {
  Hand() {
    if (GetParam() == With::Pad) hand.PlugIn();
  }

  void SetPressed(bool down) {
    Vec2 at = cursor().cursorScreenPos;
    switch (GetParam()) {
      case With::Mouse: down ? hand.PressMouse() : hand.ReleaseMouse(); break;
      case With::Finger: down ? hand.Touch(at) : hand.Lift(at); break;
      case With::Keys: down ? hand.PressKey("Space") : hand.ReleaseKey("Space"); break;
      case With::Pad: down ? hand.PressPad("a") : hand.ReleasePad("a"); break;
    }
    Frames();
  }

  void Push(float x, float y) {
    if (GetParam() == With::Pad) return hand.Push("leftx", x), hand.Push("lefty", -y);
    for (auto& [key, push] : {std::pair{"Left", -x}, {"Right", x}, {"Up", y}, {"Down", -y}})
      push > 0.2f ? hand.PressKey(key) : hand.ReleaseKey(key);
  }

  template <class EachFrame> void GoTo(Vec2 world, EachFrame eachFrame) {
    Vec2 way = world - cursor().cursorWorldPos;
    for (int i = 0; i < 300 && Length(way) > 0.4f; ++i, way = world - cursor().cursorWorldPos) {
      if (GetParam() == With::Mouse) hand.MoveMouse(OnScreen(world));
      else if (GetParam() == With::Finger) hand.Slide(OnScreen(world));
      else Push(Clamp(way.x, -1, 1), Clamp(way.y, -1, 1));
      Frames();
      eachFrame();
    }
    EXPECT_LT(Length(way), 0.4f) << "never arrives";
  }
  void GoTo(const char* thing) {
    if (GetParam() == With::Finger) cursor().UpdateCursorScreenPosition(PixelOf(thing));  // where it will touch
    else GoTo(Thing(thing).Position().xy(), [] {});
  }
};

TEST_P(Hand, TakesAThingCarriesItAndLetsGo) {
  GoTo("Book");
  EXPECT_EQ(cursor().isHoveringObject, GetParam() != With::Finger);
  SetPressed(true);
  ASSERT_EQ(Held(), "Book");
  EXPECT_TRUE(cursor().isHoldingDragObject);
  SceneObject& book = Thing("Book");
  Vec2 grip = book.Position().xy() - cursor().cursorWorldPos;
  for (Vec2 to : {Vec2{-4, -1}, Vec2{-6, 2}, Vec2{0, -3}})
    GoTo(to, [&] { EXPECT_EQ(book.Position().xy() - cursor().cursorWorldPos, grip) << "in the very frame"; });
  SetPressed(false);
  EXPECT_EQ(Held(), "nothing");
  EXPECT_FALSE(book.Get<DragObject>()->isBeingHeld);
}

TEST_P(Hand, PressesButtons) {
  int clicks = 0;
  Thing("Pause").Get<Button>()->clicked.Add({nobody, [&] { ++clicks; }});
  GoTo("Pause");
  SetPressed(true);
  SetPressed(false);
  EXPECT_EQ(clicks, 1);
}

INSTANTIATE_TEST_SUITE_P(By, Hand, testing::Values(With::Mouse, With::Finger, With::Keys, With::Pad));

// ---- What it takes

TEST_F(Table, TheTopmostThingThatMayBeTakenIsTaken) {
  PressAt(PixelOf("Lid"));
  EXPECT_EQ(Held(), "Lid");
  Release();
  Thing("Lid").SetPosition({-2, 2});
  Thing("Lid").Get<LevelObject>()->SetInteractable(false);
  PressAt(PixelOf("Lid"));
  EXPECT_EQ(Held(), "Pot");
  Release();
  Thing("Lid").SetLayer("UI");
  Thing("Lid").Get<SpriteRenderer>()->sortingOrder = 1000;
  PressAt(PixelOf("Lid"));
  EXPECT_EQ(Held(), "nothing") << "it bars the way";
}

TEST_F(Table, WhatHasABodyFollowsAsClosely) {
  PressAt(PixelOf("Ball"));
  ASSERT_EQ(Held(), "Ball");
  Vec2 grip = Thing("Ball").Position().xy() - cursor().cursorWorldPos;
  for (Vec2 to : {Vec2{-5.5f, -3}, Vec2{-2, -2}, Vec2{-3, -3.5f}}) {
    hand.MoveMouse(OnScreen(to));
    Frames();
    EXPECT_LT(Length(Thing("Ball").Position().xy() - cursor().cursorWorldPos - grip), 0.005f);
  }
}

TEST_F(Table, ANearMissCounts) {
  PressAt(OnScreen({-6, 3.2f}));
  EXPECT_EQ(Held(), "Book");
  Release();
  PressAt(OnScreen({-4.5f, 3.5f}));
  EXPECT_EQ(Held(), "nothing");
}

TEST_F(Table, WhatIsNotCarriedIsSoonLetGo) {
  PressAt(PixelOf("Bell"));
  EXPECT_EQ(Held(), "Bell");
  Frames(13);
  EXPECT_EQ(Held(), "Bell");
  Frames(3);
  EXPECT_EQ(Held(), "nothing");
  Release();

  PressAt(PixelOf("Bell"));
  Release();
  PressAt(PixelOf("Book"));
  Frames(20);
  EXPECT_EQ(Held(), "Book") << "that was meant for the bell";
}

TEST_F(Table, AClickTriggerOnTopHearsTheClickFirst) {
  std::string heard;
  OnEvent<GameEvent_OnClick> onClick([&](GameEventData&) { heard += "click "; });
  OnEvent<GameEvent_TriggerClicked> onTrigger([&](GameEventData& data) { heard += data.Trigger->object().name + " "; });
  PressAt(PixelOf("Switch"));
  EXPECT_EQ(heard, "click Switch ");
  EXPECT_EQ(Held(), "Switch") << "it lets the click through, but has no level object that could refuse";
  Release();
  Thing("Switch").Get<ClickTrigger>()->allowClickPropogation = false;
  PressAt(PixelOf("Switch"));
  EXPECT_EQ(heard, "click Switch click Switch ");
  EXPECT_EQ(Held(), "nothing");
}

TEST_F(Table, APictureCanFeelLikeAButton) {
  SceneObject& picture = Thing("Switch");
  DestroyNow(picture.Get<ClickTrigger>());
  auto& button = *picture.Add<SpriteButton>();
  const Color &shown = picture.Get<SpriteRenderer>()->color, pale, dark{0, 0, 0};
  button.hoverColor = dark;
  Frames(2);
  auto point = [&](const char* at) { hand.MoveMouse(PixelOf(at)), Frames(2); };
  point("Switch");
  EXPECT_EQ(shown, dark);
  EXPECT_TRUE(cursor().isPointing());
  point("Book");
  EXPECT_EQ(shown, pale);
  EXPECT_FALSE(cursor().isPointing());

  button.oneShot = true;
  PressAt(PixelOf("Switch"));
  Frames(3);
  EXPECT_GT(picture.LocalScale().x, 1);
  Release();
  Wait(1.2f);
  EXPECT_FLOAT_EQ(picture.LocalScale().x, 1);
  point("Book");
  EXPECT_EQ(shown, dark) << "it stays pressed";
  PressAt(PixelOf("Switch"));
  Frames(3);
  EXPECT_FLOAT_EQ(picture.LocalScale().x, 1) << "once is enough";
}

TEST_F(Table, OutsidePlayTheHandTakesWhatMenusOffer) {
  PressAt(PixelOf("Eraser"));
  EXPECT_EQ(Held(), "nothing");
  Release();
  GameManager::Instance()->SetGameState<Menu_GameState>();
  Frames(5);
  PressAt(PixelOf("Eraser"));
  EXPECT_EQ(Held(), "Eraser");
  EXPECT_TRUE(cursor().isHoldingDragObject);
  Release();
  PressAt(PixelOf("Book"));
  EXPECT_EQ(Held(), "nothing");
}

// ---- When it lets go

TEST_F(Table, ATapCanHold) {
  cursor().isInTapToHold = true;
  PressAt(PixelOf("Book"));
  Release();
  EXPECT_EQ(Held(), "Book");
  PressAt(OnScreen({0, 0}));
  EXPECT_EQ(Held(), "nothing");
  Release();

  hand.Touch(PixelOf("Toy") + Vec2{0, -80});
  Frames(2);
  EXPECT_NE(Held(), "nothing");
  hand.Lift(PixelOf("Toy"));
  Frames();
  EXPECT_EQ(Held(), "nothing") << "a finger holds while it touches";
}

TEST_F(Table, WhateverEndsTheHoldOpensTheHand) {
  auto takeBook = [this] {
    PressAt(PixelOf("Book"));
    ASSERT_EQ(Held(), "Book");
  };
  auto expectOpen = [this](const char* what) {
    EXPECT_EQ(Held(), "nothing") << what;
    EXPECT_FALSE(cursor().isHoldingObject) << what;
    Release();
    hand.MoveMouse(OnScreen({0, 0}));
    Frames();
    EXPECT_EQ(cursor().cursorState, GameCursor::CursorState::Hand) << what;
  };
  takeBook();
  hand.MoveMouse({-30, 500});
  Frames();
  EXPECT_FALSE(cursor().cursorActive());
  expectOpen("the mouse leaves the view");

  takeBook();
  cursor().HideCursor();
  Frames();
  cursor().Reset();
  expectOpen("the hand is hidden");

  takeBook();
  GameManager::Instance()->SetGameState<Menu_GameState>();
  Frames();
  expectOpen("the player pauses");
  while (GameManager::Instance()->IsTransitioning) Frames();
  GameManager::Instance()->SetGameState<Gameplay_GameState>();
  Frames(30);

  takeBook();
  SceneObject& book = Thing("Book");
  const Vec2 lies = book.Position().xy();
  book.SetActive(false);
  Frames();
  book.SetActive(true);
  hand.MoveMouse(OnScreen({2, 1}));
  Frames(3);
  EXPECT_EQ(book.Position().xy(), lies) << "it returns into no hand";
  expectOpen("the book is switched off");

  takeBook();
  DestroyAtFrameEnd(&Thing("Book"));
  Frames(2);
  expectOpen("the book vanishes");
}

TEST_F(Table, ASecondFingerLetsGo) {
  hand.Touch(PixelOf("Book"));
  Frames();
  EXPECT_EQ(Held(), "Book");
  EXPECT_FALSE(cursor().cursorSprite->object().IsActive());
  Vec2 there = cursor().cursorScreenPos;
  hand.Touch({900, 100}, 1);
  Frames();
  EXPECT_EQ(Held(), "nothing");
  hand.Slide({300, 300});
  Frames();
  EXPECT_EQ(cursor().cursorScreenPos, there) << "two fingers don't point";
  hand.Lift({900, 100}, 1);
  Frames(2);
  EXPECT_EQ(cursor().cursorScreenPos, (Vec2{300, 300}));
}

TEST_F(Table, AFingerTakesNothingOutOfAnotherHand) {
  PressAt(PixelOf("Book"));
  Vec2 there = At("Book");
  hand.Touch(OnScreen({4, -3}));
  Frames(2);
  EXPECT_EQ(Held(), "nothing");
  EXPECT_LT(Length(At("Book") - there), 0.1f) << "it doesn't jump to the finger";
}

TEST_F(Table, APulledOutControllerDropsWhatItHolds) {
  for (bool tapToHold : {false, true}) {
    cursor().isInTapToHold = tapToHold;
    hand.PlugIn();
    hand.Push("leftx", 1);
    Frames(2);
    hand.Push("leftx", 0);
    cursor().UpdateCursorScreenPosition(PixelOf("Book"));
    hand.PressPad("a");
    Frames();
    ASSERT_EQ(Held(), "Book");
    hand.PullOut();
    Frames();
    EXPECT_EQ(Held(), "nothing");
    EXPECT_FALSE(Thing("Book").Get<DragObject>()->isBeingHeld);
    EXPECT_EQ(cursor().cursorState, GameCursor::CursorState::Hand);
  }
}

// ---- How it looks

TEST_F(Table, TheHandShowsWhatItCanDo) {
  const Image& picture = *cursor().cursorSprite;
  hand.MoveMouse(OnScreen({0, -2}));
  Frames(2);
  EXPECT_EQ(picture.color.a, cursor().inactiveOpacity);
  EXPECT_EQ(picture.sprite, cursor().cursorHand);
  hand.MoveMouse(PixelOf("Book"));
  Frames(30);
  EXPECT_EQ(picture.color.a, 1);
  EXPECT_EQ(picture.object().LocalScale().x, cursor().cursorEnlargeScale);
  hand.PressMouse();
  Frames();
  EXPECT_EQ(picture.sprite, cursor().cursorGrab) << "at once";
  EXPECT_EQ(picture.object().Position().xy(), cursor().cursorWorldPos);
  Release();
  hand.MoveMouse(OnScreen({0, -2}));
  Frames();
  EXPECT_EQ(picture.object().LocalScale().x, 1);

  cursor().SetCursorMode(GameCursor::CursorMode::Cat);
  cursor().SetCursorState(GameCursor::CursorState::Eraser);
  EXPECT_EQ(picture.sprite, cursor().catPaw);
  cursor().SetCursorState(GameCursor::CursorState::Grab);
  EXPECT_EQ(picture.sprite, cursor().catPawGrab);
}

TEST_F(Table, TheScreensEdgeIsStillInside) {
  for (Vec2 size : {Vec2{1920, 1080}, Vec2{1366, 768}, Vec2{2340, 1080}, Vec2{1024, 768}, Vec2{1, 1} * 777}) {
    Camera::screen = size;
    for (Vec2 corner : {Vec2(), size, Vec2{0, size.y}, Vec2{size.x, 0}}) {
      hand.MoveMouse(corner);
      Frames();
      EXPECT_FALSE(cursor().CursorIsOutOfBounds()) << size.x << " x " << size.y;
    }
  }
  Camera::screen = Camera::kFixedPixels;
}

// ---- Where it goes, and how fast

TEST_F(Table, TheHandGlidesToWhereItIsSent) {
  hand.PressKey("Up");
  Frames();
  hand.ReleaseKey("Up");
  cursor().SetCursorPosition({-6, 2});
  Frames(6);
  EXPECT_TRUE(cursor().CursorIsPositioning());
  Frames(7);
  EXPECT_FALSE(cursor().CursorIsPositioning());
  EXPECT_EQ(cursor().cursorWorldPos, (Vec2{-6, 2}));

  cursor().SetCursorPosition(At("Toy") + Vec2{0, 0.9f});
  Frames(3);
  hand.PressKey("Space");
  Frames();
  EXPECT_EQ(cursor().cursorWorldPos, (At("Toy") + Vec2{0, 0.9f})) << "whoever presses on the way means the goal";
  hand.ReleaseKey("Space");
  Frames();
  cursor().SetCursorPosition({-6, 2});
  Frames(13);

  cursor().SetCursorPosition({0, 0});
  Frames(3);
  hand.MoveMouse(OnScreen({-6, 2}));
  Frames(20);
  EXPECT_EQ(cursor().cursorWorldPos, (Vec2{-6, 2})) << "the player knows better";

  hand.PressKey("Up");
  hand.ReleaseKey("Up");
  Frames(2);
  cursor().SetCursorPosition({0, 0}, false, true);
  hand.PressKey("Space");
  Frames(2);
  EXPECT_EQ(Held(), "Book");
  EXPECT_FALSE(cursor().CursorIsPositioning());
}

TEST_F(Table, ASavedSpeedThatIsNotOfferedIsTheUsualOne) {
  struct Case {
    int saved, usual;
    float speed;
  };
  for (auto [saved, usual, speed] : std::vector<Case>{{2, 1, 3}, {-1, 1, 2}, {7, 0, 1}, {-5, 2, 3}, {7, 9, 1}}) {
    SaveSystem::data->playerPrefs.sensitivity = saved;
    cursor().defaultSensitivityIndex = usual;
    EXPECT_EQ(cursor().GetCursorSensitivityPref(), speed) << saved << ", " << usual;
  }
}

TEST_F(Table, TheNextSceneHasAHandOfItsOwn) {
  PressAt(PixelOf("Book"));
  Ref<GameCursor> before = &cursor();
  Content::Get().ChangeScene("MainScene");
  Frames(10);
  EXPECT_FALSE(before);
  EXPECT_EQ(cursor().cursorScreenPos, Input::Get().pointer.Position());
  Release();
  PressAt(PixelOf("Book"));
  EXPECT_EQ(Held(), "Book");
  EXPECT_EQ(log.errors, std::vector<std::string>());
}

}  // namespace
