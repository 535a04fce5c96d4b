#pragma once
#include "engine/core/Component.h"

class Expandable;
class LevelObject;
struct GameEventData;

// A curtain among others on one rail. What bars its neighbours' way moves along with it, so that they are pushed along,
// and gives way a little as long as the hand holds one of them: let go, they swing back. The curtain that was taken
// last pushes the others, and is pushed by none.
class CurtainMotionRangeAdjuster : public Component {
 public:
  // How far the neighbours may go: out is to the right, in is to the left. Any may be empty.
  Ref<SceneObject> LeftAdjacentCurtainExtensionLimit, LeftAdjacentCurtainCompressionLimit;
  Ref<SceneObject> RightAdjacentCurtainExtensionLimit, RightAdjacentCurtainCompressionLimit;
  float motionRange = 0;                                      // units by which these give way
  Ref<CurtainMotionRangeAdjuster> LeftCurtain, RightCurtain;  // the neighbours; may be empty
  SETTINGS(Component, LeftAdjacentCurtainExtensionLimit, LeftAdjacentCurtainCompressionLimit,
           RightAdjacentCurtainExtensionLimit, RightAdjacentCurtainCompressionLimit, motionRange, LeftCurtain,
           RightCurtain)

  Ref<Expandable> curtain;  // on the same object

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void PickedUp(GameEventData& data);
  void Dropped(LevelObject& dropped);
  void Open(float direction);  // 1, or -1 to take it back: all those to the left, then all those to the right

  bool m_isHeld = false;  // what leaves its place is picked up once more in the same grab
};
