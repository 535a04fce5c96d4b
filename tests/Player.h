#pragma once
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/platform/App.h"
#include "engine/render/Pixels.h"
#include "tests/TestHand.h"

class GameManager;
enum class GameStateType;
class LevelInterface;

// Plays the real game from its first screen on: moves the pointer, presses, drags, and looks at what came of it. Time
// passes in frames of a sixtieth of a second, as fast as the machine can.
class Player {
 public:
  struct Setup {
    std::string folder = CONTENT;
    bool keepsSave = false;      // of whoever played before
    bool seesIntro = false;      // or begins at the title
    std::string level;           // or in this one, as ./run LEVEL does
    std::optional<Vec2> window;  // to look at; pixels
  };
  Player() : Player(Setup()) {}
  explicit Player(const Setup& setup);
  ~Player();

  LogCatcher log;
  App app;
  TestHand hand;

  GameManager& Manager();
  LevelInterface* Level();                      // that runs; null for none
  SceneObject& Thing(const std::string& name);  // in the running level, or anywhere; throws when there is none
  Vec2 At(const std::string& thing) { return Thing(thing).Position().xy(); }
  Ref<SceneObject> taken;  // what the hand has held last

  void Frames(int count = 1);
  void Wait(float seconds) { Frames(static_cast<int>(seconds * 60)); }
  template <class Condition> void Until(const char* what, Condition holds, float seconds = 45) {
    for (float passed = 0; passed < seconds; passed += 1 / 60.0f)
      if (holds()) return;
      else Frames(1);
    ADD_FAILURE() << "in vain: " << what << ", in " << Whereabouts();
  }
  void Arrive(GameStateType state);  // waits until that screen is there, and nothing slides any more

  // ---- Places are in the world.
  void Point(Vec2 to);  // on the way it passes all that lies between
  void Press();
  void Release();
  void Click(Vec2 at);
  using Way = std::vector<Vec2>;                                                                     // past some places
  void Drag(const std::string& thing, Vec2 to, const Way& past = {}) { Drag(At(thing), to, past); }  // and let go there
  void Drag(Vec2 from, Vec2 to, const Way& past = {});
  void DragByFinger(Vec2 from, Vec2 to, const Way& past = {});
  void DragByStick(Vec2 from, Vec2 to, const Way& past = {});
  void JumpTo(const std::string& thing);            // by the keys that lead from thing to thing
  void CarryByKeys(Vec2 to, const Way& past = {});  // what lies under the hand

  void LookAtWorld(const std::string& key);  // on the title: the campaign, or an expansion
  void Begin(const std::string& level);      // from the title, as if the player had come that far

  static Pixels Look(const std::string& name);  // what the player sees; SHOTS=folder keeps it under this name
  static Vec2 OnScreen(Vec2 world);

 private:
  std::string Whereabouts();
  template <class Push> void Steer(Vec2 to, Push push, float tolerance = 0.3f);
  void SlideFinger(Vec2 from, Vec2 to);

  Vec2 m_pointer;
};
