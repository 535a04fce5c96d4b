#pragma once
#include "game/answers/Reason.h"

class Answers;
class Drawer;

// A patient in the tray that is open: it thinks of what it misses, and the handles stir, behind which that lies. It
// waits until the hand has tried some part in vain.
class MissesItsOwn : public Reason {
 public:
  Ref<Drawer> tray;
  std::vector<Ref<LevelObject>> parts;
  std::vector<Ref<Answers>> handles;  // of the other trays
  SETTINGS(Reason, tray, parts, handles)

  bool Holds() const override;
  void Show() override;
};
