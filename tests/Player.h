#pragma once
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/platform/App.h"
#include "engine/render/Pixels.h"
#include "tests/TestHand.h"

class GameManager;
class LevelInterface;

// Plays the real game from its first screen on: moves the pointer, presses, drags, and looks at what came of it. Time
// passes in frames of a sixtieth of a second, as fast as the machine can.
class Player {
 public:
  enum class Save { None, Kept };  // of whoever played before
  explicit Player(Save save = Save::None) : Player(App::Seen::NotAtAll, {}, save) {}
  explicit Player(Vec2 window) : Player(App::Seen::InWindow, window, Save::None) {}  // to look at; pixels
  ~Player();

  App app;
  TestHand hand;
  LogCatcher log;

  GameManager& Game();
  LevelInterface* Level();
  SceneObject& Thing(const std::string& name);  // in the running level, or anywhere; throws when there is none
  Vec2 At(const std::string& thing) { return Thing(thing).Position().xy(); }

  void Frames(int count);
  void Wait(float seconds) { Frames(static_cast<int>(seconds * 60)); }
  template <class Condition> void Until(const char* what, Condition holds, float seconds = 20) {
    for (float passed = 0; passed < seconds; passed += 1 / 60.0f)
      if (holds()) return;
      else Frames(1);
    ADD_FAILURE() << "in vain: " << what;
  }

  // ---- Places are in the world.
  void Point(Vec2 to);  // on the way it passes all that lies between
  void Press();
  void Release();
  void Click(Vec2 at);
  void Drag(const std::string& thing, Vec2 to);  // and let go there
  void DragByFinger(const std::string& thing, Vec2 to);
  void DragByStick(const std::string& thing, Vec2 to);

  void Begin(const std::string& level);  // from the title, as if the player had come that far
  Pixels Look(const std::string& name);  // what the player sees; SHOTS=folder keeps it under this name

  static Vec2 OnScreen(Vec2 world);

 private:
  Player(App::Seen seen, Vec2 window, Save save);
  void Steer(Vec2 to);

  Vec2 m_pointer;
};
