#pragma once
#include "game/interludes/Interlude.h"

class Nutshell;

// The last shell is shut, with all others in it, and comes back to where it stood as before.
class ShellsShut : public Interlude {
 public:
  std::vector<Ref<Nutshell>> halves;  // of the largest, the lower one first
  std::vector<Ref<SceneObject>> inside;
  Ref<SceneObject> whole;  // what they become, where it is
  SETTINGS(Interlude, halves, inside, whole)

  void OnTrigger() override;

 private:
  Routine ComeBack();
};
