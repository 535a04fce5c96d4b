#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "game/flow/SaveSystem.h"
#include "game/input/EnableWithSpecificControlSchemeTargetDelegate.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/input/Vibration.h"
#include "game/objects/DragObject.h"
#include "tests/TestHand.h"

namespace {

struct GameInput : testing::Test {
  World world;
  Content content{CONTENT};
  Input input;
  TestHand hand;
  GameCursor& cursor = *NewObject("Cursor")->Add<GameCursor>();

  GameInput() { cursor.isTouchDevice = false; }
  void Frame(float seconds = 1 / 60.0f) { world.Frame(seconds); }
};

TEST_F(GameInput, SeveralButtonsAreAskedAtOnce) {
  hand.PressKey("Escape");
  Frame();
  EXPECT_TRUE(PadloomPlayerActions::GetButtonDown(PadloomActions::Enter | PadloomActions::Start));
  EXPECT_EQ(PadloomPlayerActions::LastInteraction(), PadloomActions::Start);
  EXPECT_EQ(PadloomPlayerActions::GetActions(PadloomActions::None), PadloomActions::None);
  EXPECT_FALSE(InputHelpers::InputGrab());
  EXPECT_EQ(PadloomPlayerActions::LastInteraction(), PadloomActions::Start);
  hand.PressMouse();
  Frame();
  EXPECT_EQ(PadloomPlayerActions::GetActions(PadloomPlayerActions::AllPadloomActions),
            PadloomActions::Enter | PadloomActions::Start);
}

TEST_F(GameInput, EveryNameIsInTheMapping) {
  LogCatcher log;
  PadloomPlayerActions::GetActions(PadloomPlayerActions::AllPadloomActions);
  for (int value = 0; value <= static_cast<int>(PadloomValue::DPadV); ++value)
    PadloomPlayerValue::GetAxis(static_cast<PadloomValue>(value));
  EXPECT_EQ(log.errors, std::vector<std::string>{});
}

TEST_F(GameInput, AStickOrTheButtonsChooseADirection) {
  auto chosen = [] {
    std::string all;
    if (InputHelpers::SelectInDirection()) all += "stick ";
    if (InputHelpers::SelectHorizontal()) all += "horizontal ";
    if (InputHelpers::SelectVertical()) all += "vertical ";
    if (InputHelpers::SelectUp()) all += "up ";
    if (InputHelpers::SelectDown()) all += "down ";
    if (InputHelpers::SelectLeft()) all += "left ";
    if (InputHelpers::SelectRight()) all += "right ";
    return all;
  };
  hand.PlugIn();
  struct Case {
    float x, y;  // down is positive
    const char* chosen;
  };
  for (const Case& c :
       {Case{0.2f, 0, ""}, Case{0.5f, 0.5f, "stick down right "}, Case{-1, 0.3f, "stick horizontal down left "},
        Case{0, -1, "stick vertical up "}, Case{0, 0, ""}}) {
    hand.Push("rightx", c.x);
    hand.Push("righty", c.y);
    Frame();
    EXPECT_EQ(chosen(), c.chosen) << c.x << " " << c.y;
  }
  for (auto& [button, direction] :
       {std::pair("dpup", "up "), {"dpdown", "down "}, {"dpleft", "left "}, {"dpright", "right "}}) {
    hand.PressPad(button);
    Frame();
    EXPECT_EQ(chosen(), direction);
    hand.ReleasePad(button);
  }
}

TEST_F(GameInput, TargetsMayBeForOneKindOfController) {
  EnableWithSpecificControlSchemeTargetDelegate& rule =
      *NewObject("Rule")->Add<EnableWithSpecificControlSchemeTargetDelegate>();
  rule.ActiveModes = {Controller::Type::Mouse};
  auto& thing = *NewObject("Thing")->Add<DragObject>();
  auto& target = *NewObject("Target")->Add<BoxCollider>();
  hand.PressMouse();
  Frame();
  EXPECT_TRUE(rule.PermitTargetDetection(thing, target, nullptr));
  hand.PressKey("Space");
  Frame();
  EXPECT_FALSE(rule.PermitTargetDetection(thing, target, nullptr));
}

TEST(JoystickModels, AreKnownByTheirNames) {
  using Model = InputHelpers::JoystickModel;
  for (auto& [name, model] : {std::pair("XInput Gamepad 1", Model::XInput),
                              {"Joy-Con (L)", Model::JoyConL},
                              {"Pro Controller", Model::ProController},
                              {"Wireless Controller", Model::Unknown}})
    EXPECT_EQ(InputHelpers::GetJoystickModel(name), model) << name;

  for (auto& [kind, model] : {std::pair(SDL_CONTROLLER_TYPE_XBOX360, Model::XInput),
                              {SDL_CONTROLLER_TYPE_XBOXONE, Model::XboxOneController},
                              {SDL_CONTROLLER_TYPE_PS4, Model::SonyDualShock4},
                              {SDL_CONTROLLER_TYPE_PS5, Model::SonyDualSense},
                              {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_PRO, Model::ProController},
                              {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_LEFT, Model::JoyConL},
                              {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_RIGHT, Model::JoyConR},
                              {SDL_CONTROLLER_TYPE_NINTENDO_SWITCH_JOYCON_PAIR, Model::JoyConDual},
                              {SDL_CONTROLLER_TYPE_UNKNOWN, Model::Unknown}})
    EXPECT_EQ(InputHelpers::GetJoystickModel(Joystick::NameOf(kind, "Wireless Controller")), model) << kind;
}

// ---- Rumble

struct Rumbling : GameInput {
  Vibration& vibration = *NewObject("Vibration")->Add<Vibration>();
  Rumbling() { UsePad(); }
  ~Rumbling() { SaveSystem::data = nullptr; }
  void UsePad() {
    if (input.Joysticks().empty()) hand.PlugIn();
    hand.PressPad("x");
    Frame();
    hand.ReleasePad("x");
  }
  std::string After(float seconds) {
    for (float t = 0; t < seconds - 0.001f; t += 0.05f) Frame(0.05f);
    return std::to_string(std::lround(hand.heavyMotor * 100)) + " " +
           std::to_string(std::lround(hand.lightMotor * 100));
  }
};

TEST_F(Rumbling, HasItsLevelAndTime) {
  vibration.defaultIntensity = 0.4f;
  vibration.Pulse(-1, 0);
  EXPECT_EQ(After(0), "40 40");
  EXPECT_EQ(After(0.15f), "0 0");
  vibration.Drag(0);
  EXPECT_EQ(After(0), "40 40");
  vibration.Drag(0.5f);
  EXPECT_EQ(After(0), "50 50");
  vibration.Pickup();
  EXPECT_EQ(After(0.9f), "100 100");
  EXPECT_EQ(After(0.2f), "0 0");
}

TEST_F(Rumbling, IsOnlyForWhoWantsAndFeelsIt) {
  hand.MoveMouse({5, 5});
  Frame();
  vibration.Rumble();
  EXPECT_EQ(After(0), "0 0") << "the player holds a mouse";
  cursor.isTouchDevice = true;
  vibration.Rumble();
  EXPECT_EQ(After(0), "100 100");
  vibration.Pulse(0.1f, 0.1f);
  SaveSystem::data = std::make_shared<SaveData>();
  SaveSystem::data->playerPrefs.vibration = false;
  vibration.Rumble();
  EXPECT_EQ(After(0), "10 10") << "it is switched off";
}

TEST_F(Rumbling, FollowsASound) {
  std::vector<float> samples(1000);
  for (int i = 0; i < 1000; ++i) samples[i] = i < 500 ? -0.25f : 0.5f;
  Curve curve = vibration.GetVibrationCurveForClip(AudioClip("slide", samples));
  ASSERT_EQ(curve.Keys().size(), 100u);
  EXPECT_FLOAT_EQ(curve.At(0), 1);
  EXPECT_FLOAT_EQ(curve.At(99), 2);
  for (auto& silent : {std::vector<float>(99, 1), std::vector<float>(1000, 0), std::vector<float>(1000, -1)})
    EXPECT_TRUE(vibration.GetVibrationCurveForClip(AudioClip("silent", silent)).IsEmpty());

  vibration.drive = 1;
  vibration.SFXVibration(std::make_shared<AudioClip>("slide", samples, 1, 500));  // two seconds
  EXPECT_EQ(After(0.3f), "50 50");
  EXPECT_EQ(After(0.4f), "100 100");
  EXPECT_EQ(After(0.4f), "0 0");
}

}  // namespace
