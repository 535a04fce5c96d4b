#pragma once
#include "game/behaviours/motion/Beckons.h"

class Answers;
class Drawer;

// A patient in the tray that is open: it thinks of what it misses, and the handles stir, behind which that lies.
class MissesItsOwn : public Beckons {
 public:
  Ref<Drawer> tray;
  std::vector<Ref<LevelObject>> parts;
  std::vector<Ref<Answers>> handles;  // of the other trays
  SETTINGS(Beckons, tray, parts, handles)

 protected:
  bool IsDue() const override;  // (extends)
  void Beckon() override;       // (extends)
};
