#pragma once
#include "engine/core/Component.h"

struct GameEventData;

// What the achievements add up.

class HintsTakenCounter : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;

 private:
  void HintTaken(GameEventData&);
};

// Things that lie in their places when a level is solved.
class TidiedObjectCounter : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;

 private:
  void LevelComplete(GameEventData& data);
};

// Daily puzzles, days in a row, and skipped levels.
class PuzzleCounter : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;

 private:
  void LevelComplete(GameEventData& data);
};
