#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/input/Input.h"
#include "engine/render/Camera.h"
#include "tests/TestHand.h"

namespace {

struct InputTest : testing::Test {
  World world;
  Content content{CONTENT};
  Input input;
  TestHand hand;
  LogCatcher log;

  ~InputTest() { EXPECT_EQ(log.errors, expected); }
  std::vector<std::string> expected;
  void Frame(float seconds = 1 / 60.0f) { world.Frame(seconds); }
  std::string State(const char* action) {
    const InputAction& a = input.Action(action);
    return std::string(a.down ? "down " : "") + (a.held ? "held " : "") + (a.up ? "up " : "");
  }
};

TEST_F(InputTest, EveryDeviceGrabs) {
  hand.PlugIn();
  struct Case {
    const char* device;
    std::function<void()> press, release;
    Controller::Type type;
  };
  for (const Case& c :
       {Case{"mouse", [&] { hand.PressMouse(); }, [&] { hand.ReleaseMouse(); }, Controller::Type::Mouse},
        Case{"finger", [&] { hand.Touch({5, 5}); }, [&] { hand.Lift({5, 5}); }, Controller::Type::Custom},
        Case{"key", [&] { hand.PressKey("Space"); }, [&] { hand.ReleaseKey("Space"); }, Controller::Type::Keyboard},
        Case{"pad", [&] { hand.PressPad("a"); }, [&] { hand.ReleasePad("a"); }, Controller::Type::Joystick}}) {
    SCOPED_TRACE(c.device);
    c.press();
    Frame();
    EXPECT_EQ(State("Grab"), "down held ");
    ASSERT_TRUE(input.ActiveController());
    EXPECT_EQ(input.ActiveController()->type, c.type);
    EXPECT_TRUE(input.ActiveController()->AnyButtonDown());
    Frame();
    EXPECT_EQ(State("Grab"), "held ");
    c.release();
    Frame();
    EXPECT_EQ(State("Grab"), "up ");
    c.press(), c.release();  // a tap between two frames
    Frame();
    EXPECT_EQ(State("Grab"), "down held ");
    Frame();
    EXPECT_EQ(State("Grab"), "up ");
    Frame();
    EXPECT_EQ(State("Grab"), "");
  }
}

TEST_F(InputTest, LongAndDoublePresses) {
  const InputAction& grab = input.Action("Grab");
  std::string story;
  auto frames = [&](int count) {
    while (count--) {
      Frame(0.1f);
      story += grab.longPressDown     ? 'L'
               : grab.longPressUp     ? 'l'
               : grab.doublePressDown ? 'D'
               : grab.doublePressUp   ? 'd'
                                      : '.';
    }
  };
  auto press = [&](int count) {
    hand.PressMouse();
    frames(count);
    hand.ReleaseMouse();
    frames(1);
  };
  press(7), press(1), press(1), press(1), frames(5), press(2);
  EXPECT_EQ(story,
            ".....L.l..Dd........"
            "..");
}

TEST_F(InputTest, ThePointerFollowsWhateverMoves) {
  int moves = 0;
  input.pointer.moved.Add({nobody, [&] { ++moves; }});
  auto at = [&] { return input.pointer.Position(); };
  hand.MoveMouse({100, 200});
  Frame();
  EXPECT_EQ(at(), Vec2({100, 200}));
  Frame();
  EXPECT_EQ(moves, 1);

  hand.Touch({480, 270});
  hand.Touch({500, 500}, 1);
  Frame();
  EXPECT_EQ(at(), Vec2({480, 270}));
  hand.Slide({495, 303.75f});
  Frame();
  EXPECT_EQ(at(), Vec2({495, 303.75f}));
  ASSERT_EQ(input.Touches().size(), 2u);
  EXPECT_EQ(input.Touches()[0].movement, Vec2({15, 33.75f}));
  hand.Lift({500, 500}, 1);
  hand.Lift({510, 337.5f});
  Frame();
  EXPECT_EQ(at(), Vec2({510, 337.5f})) << "where the finger left";
  EXPECT_EQ(input.Touches().size(), 0u);

  hand.PlugIn();
  hand.Push("leftx", 1);
  hand.Push("lefty", -1);
  input.pointer.speed = 0.5f;
  Frame();
  EXPECT_GT(at().x, 510);
  EXPECT_GT(at().y, 338);
  for (int i = 0; i < 600; ++i) Frame();
  EXPECT_EQ(at(), Camera::screen) << "it stays on the screen";
  input.pointer.speed = 0;
  input.pointer.SetPosition({7, 7});
  Frame();
  EXPECT_EQ(at(), Vec2({7, 7}));

  input.pointer.enabled = false;
  hand.MoveMouse({100, 200});
  Frame();
  EXPECT_EQ(at(), Vec2({7, 7}));
}

TEST_F(InputTest, AClickCountsWhereItHappened) {
  auto at = [&] { return input.pointer.Position(); };
  hand.MoveMouse({100, 100});
  hand.PressMouse();
  hand.MoveMouse({300, 100});  // all between two frames
  Frame();
  EXPECT_EQ(at(), Vec2({100, 100}));
  Frame();
  EXPECT_EQ(at(), Vec2({300, 100}));
  hand.ReleaseMouse();
  hand.MoveMouse({500, 100});
  Frame();
  EXPECT_EQ(State("Grab"), "up ");
  EXPECT_EQ(at(), Vec2({300, 100}));
  Frame();
  EXPECT_EQ(at(), Vec2({500, 100}));

  hand.Touch({480, 270});
  hand.Slide({960, 270});
  Frame();
  EXPECT_EQ(at(), Vec2({480, 270}));
  Frame();
  EXPECT_EQ(at(), Vec2({960, 270}));
  EXPECT_EQ(input.Touches()[0].movement, Vec2({480, 0}));
}

TEST_F(InputTest, OneThingIsLetGoBeforeTheNextIsTakenAlsoWithinAFrame) {
  hand.MoveMouse({100, 100});
  hand.PressMouse();
  Frame();
  hand.MoveMouse({200, 100});
  hand.ReleaseMouse();
  hand.MoveMouse({400, 100});
  hand.PressMouse();
  hand.MoveMouse({500, 100});
  struct Case {
    const char* state;
    float x;
  };
  for (const Case& c : {Case{"up ", 200}, {"down held ", 400}, {"held ", 500}}) {
    Frame();
    EXPECT_EQ(State("Grab"), c.state);
    EXPECT_EQ(input.pointer.Position().x, c.x) << c.state;
  }
}

TEST_F(InputTest, ControllersComeAndGoWhilePlaying) {
  std::string story;
  input.activeControllerChanged.Add(
      {nobody, [&] { story += (input.ActiveController() ? input.ActiveController()->name : "none") + ", "; }});
  Frame();
  EXPECT_EQ(input.ActiveController(), nullptr);
  hand.PlugIn("Pro Controller");
  Frame();
  EXPECT_EQ(story, "") << "it has not been used yet";
  hand.Push("leftx", 0.2f);
  Frame();
  EXPECT_EQ(story, "") << "a worn stick is no player";
  hand.PressKey("Left");
  Frame();
  hand.PressPad("a");
  Frame();
  EXPECT_TRUE(input.Action("Grab").held);
  hand.PullOut();
  Frame();
  EXPECT_EQ(story, "Keyboard, Pro Controller, Keyboard, ");
  EXPECT_TRUE(input.Action("Grab").up);
  EXPECT_TRUE(input.Joysticks().empty());
}

TEST_F(InputTest, SticksHaveADeadZoneAndCanBeSwitchedOff) {
  hand.PlugIn();
  hand.Push("rightx", 0.1f);
  Frame();
  const InputAction& select = input.Action("Quick Select Horizontal");
  EXPECT_EQ(select.axis, 0);
  EXPECT_NEAR(select.rawAxis, 0.1f, 0.001f);
  hand.Push("rightx", -1);
  Frame();
  EXPECT_NEAR(select.axis, -1, 0.001f);
  input.LetJoysticksDrive(select.id, false);
  Frame();
  EXPECT_EQ(select.axis, 0);
}

TEST_F(InputTest, MotorsRunForTheirTime) {
  hand.PlugIn();
  Joystick* pad = input.Joysticks()[0];
  ASSERT_EQ(pad->MotorCount(), 2);
  pad->SetVibration(0, 0.5f, 0.15f);
  pad->SetVibration(1, 7, 1);
  EXPECT_NEAR(hand.heavyMotor, 0.5f, 0.01f);
  EXPECT_EQ(hand.lightMotor, 1);
  Frame(0.1f), Frame(0.1f);
  EXPECT_EQ(hand.heavyMotor, 0);
  EXPECT_EQ(hand.lightMotor, 1);
  pad->StopVibration();
  EXPECT_EQ(hand.lightMotor, 0);
}

TEST_F(InputTest, AnUnknownActionIsLoggedOnce) {
  for (int i = 0; i < 3; ++i) EXPECT_FALSE(input.Action("Grap").held);
  expected = {R"(no input action "Grap"; did you mean "Grab"?)"};
}

}  // namespace
