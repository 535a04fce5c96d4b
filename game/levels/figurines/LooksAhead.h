#pragma once
#include "engine/render/Sprite.h"
#include "game/answers/Reason.h"

class DragObject;

// A figurine that stares into space until a Groupables has found something to be close before its nose, and looks
// straight through strangers. After a long rest of the hand it has reason to sigh.
class LooksAhead : public Reason {
 public:
  std::vector<Ref<DragObject>> things, noses;
  Asset<Sprite> stares, sees, blushes;  // with nothing, one of the things, or another nose before its own
  SETTINGS(Reason, things, noses, stares, sees, blushes)

  bool Holds() const override { return !IsNear(things) && !IsNear(noses) && Hand().IsLong(); }

 protected:
  void Update() override;

 private:
  bool IsNear(const std::vector<Ref<DragObject>>& some) const;
};
