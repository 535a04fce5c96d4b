#pragma once
#include "game/objects/ObjectController.h"

class Animator;
class LevelObject;
class Shuffleables;

// Somebody who lies below the middle of a row of lights, and sleeps only while a dark one hangs there. The animator
// beside this hears what they do under each. A row that is in order, but wakes them, is interrupted: they get "Minds",
// and the night "BreaksOff", as it had just begun to fall.
class SleepsInTheDark : public ObjectController {
 public:
  struct Glow {
    std::vector<Ref<LevelObject>> lights;
    std::string does;
    RECORD(lights, does)
  };
  Ref<Shuffleables> row;
  std::vector<Glow> glows;  // from the darkest, under which they sleep
  Ref<Animator> night;
  SETTINGS(ObjectController, row, glows, night)

 protected:
  void Started() override;
  void Update() override;

 private:
  const Glow* Above() const;

  const Glow* m_above = nullptr;
  bool m_hasMinded = false;  // this row
};
