#pragma once
#include "engine/core/Component.h"
#include "engine/render/Sprite.h"

class DragObject;

// A figurine that stares into space until a Groupables has found something to be close before its nose.
class LooksAhead : public Component {
 public:
  std::vector<Ref<DragObject>> things, noses, strangers;
  Asset<Sprite> stares, sees, blushes;  // with nothing, one of the things or strangers, or another nose before its own
  SETTINGS(Component, things, noses, strangers, stares, sees, blushes)

  // Who could be there: its counterpart, or once that looks at something, one of the things that nobody looks at yet,
  // another one each time. Null when it is content.
  const DragObject* Misses(int times) const;
  bool SeesCounterpart() const { return IsNear(noses); }
  bool LooksLeft() const;

 protected:
  void Update() override;

 private:
  bool IsNear(const std::vector<Ref<DragObject>>& some) const;
};
