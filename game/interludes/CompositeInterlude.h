#pragma once
#include "game/interludes/Interlude.h"

// Several scenes that make one. Its parts are Manual and keep their own delays, so they can overlap or follow one
// another; several composites may share one. It is over when all parts are.
class CompositeInterlude : public Interlude {
 public:
  std::vector<Ref<Interlude>> componentInterludes;
  SETTINGS(Interlude, componentInterludes)

  void OnTrigger() override;
  void Refuse() override;  // with the parts that nobody else has queued

 protected:
  void Started() override;
  void Update() override;
};
