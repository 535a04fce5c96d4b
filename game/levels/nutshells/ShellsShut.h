#pragma once
#include "game/interludes/Interlude.h"

class Nutshell;

// The shells shut again, one in the other, until the first nut stands there as before.
class ShellsShut : public Interlude {
 public:
  std::vector<Ref<Nutshell>> lower, upper;  // halves, the smallest first
  Ref<SceneObject> whole;                   // what they become, where it is
  SETTINGS(Interlude, lower, upper, whole)

  void OnTrigger() override;

 private:
  Routine Shut();
};
