#pragma once
#include <functional>

#include "tests/DevicePlayer.h"

class DragObject;

// Plays one level as a person does, with the device that it is given. Without a level it waits at the title.
class LevelPlayer : public DevicePlayer {
 public:
  explicit LevelPlayer(const std::string& level, With device = With::Mouse, Vec2 screen = {1920, 1080},
                       bool isDrawn = false);
  explicit LevelPlayer(const Setup& setup) : DevicePlayer(With::Mouse, setup) {}
  ~LevelPlayer();  // nothing may have been logged as an error or a warning

  void Solve(int way = 0);                       // the running level, by the moves that its own test states
  void AnswerDialog(const std::string& button);  // if one is up
  void SeeCredits();                             // to the title, past their last card
  void GoOn();                                   // from the solved level, as soon as that is offered

  DragObject& Loose(const std::string& name);
  std::string Solution();  // empty as long as the level isn't solved
  bool IsSaved();          // a solution of the running level
  void GoesOnTo(const std::string& level);
};

using Move = std::function<void(LevelPlayer&)>;
inline Move Put(std::string thing, Vec2 to) {
  return [=](LevelPlayer& player) { player.Put(thing, to); };
}
inline Move Tap(std::string thing) {
  return [=](LevelPlayer& player) { player.Tap(thing); };
}

// One way to solve a level, stated once for all tests, in the level's own file:
//   static const LevelSolution s_inOrder{"Pencils", "Draggables_0", {Put("Tomato Pencil", {-3, 0}), ...}};
// EveryLevelTest plays it with each device and on several kinds of screen. SHOTS=folder ./test keeps a picture of the
// level at its start, in play and solved.
struct LevelSolution {
  std::string level, id;
  std::vector<Move> moves;
  int movesAfterPage = 0;         // the last ones, if they hide again what the cat's notebook is to show
  float secondsToPicture = 0.2f;  // from the last move until all that is in order can be seen together
  LevelSolution(std::string level, std::string id, std::vector<Move> moves, int movesAfterPage = 0,
                float secondsToPicture = 0.2f);

  std::vector<Move> Until(std::size_t move) const;  // those before it

  static std::vector<LevelSolution>& All();
  static std::vector<std::string> Levels();  // that have any
};

// One more page of the notebook, for a step of a level that asks for several things: LEVEL_STEP, as its Hints name it.
struct LevelStep {
  std::string level, step;
  std::vector<Move> moves;  // up to it
  float secondsToPicture = 0.2f;
  int day = -1;
  LevelStep(std::string level, std::string step, std::vector<Move> moves, float secondsToPicture = 0.2f);

  // Of a kind of day: one that shows what they all ask for, by its seed. Without moves it is solved.
  LevelStep(std::string kind, int day, std::string step = "1", float secondsToPicture = 0.2f,
            std::vector<Move> moves = {});

  static std::vector<LevelStep>& All();
};
std::string PlainName(std::string name);  // for a test: letters and digits
inline void PrintTo(const LevelSolution& solution, std::ostream* out) { *out << solution.level << ", " << solution.id; }
