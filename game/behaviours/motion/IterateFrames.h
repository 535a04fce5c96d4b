#pragma once
#include "engine/core/Component.h"

class LevelObject;
class PolygonCollider;
class Sprite;
class SpriteRenderer;

// Shows one picture after the other, all the time or only while its object moves: washing that flaps as it is carried,
// paper that crumples.
class IterateFrames : public Component {
 public:
  INNER_ENUM(IterateType, Always, OnMoveOrInteract, OnMoveLocal, OnInputDrag, OnMoveLocalOrDrop, Disabled)
  INNER_ENUM(IterateFrameType, Random, Linear)

  float frameRate = 0;        // seconds that a picture stays; at 0 it never changes by itself
  float minFrameRate = 0.1f;  // the least of them, with mapSpeedToFramerate
  IterateType iterateType = IterateType::Always;
  IterateFrameType framesType = IterateFrameType::Random;
  bool mapSpeedToFramerate = false;  // the faster it moves, the faster they change
  Ref<LevelObject> dragObject;       // what it belongs to, whose collider follows the pictures' outline; may be empty
  bool goToFrameOnPlaced = false;    // a certain one, for as long as that is placed
  int placedTargetFrame = 0;
  Ref<SpriteRenderer> spriteRenderTarget;  // shows them
  std::vector<Asset<Sprite>> spriteFrames;
  SETTINGS(Component, frameRate, minFrameRate, iterateType, framesType, mapSpeedToFramerate, dragObject,
           goToFrameOnPlaced, placedTargetFrame, spriteRenderTarget, spriteFrames)

 protected:
  void Created() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  bool IsDue(bool hasMoved) const;
  Routine IterateSprite();
  int NextFrame();
  void Show(int frame);
  void OnObjectClickReleased(LevelObject&);
  void OnObjectPlaced(LevelObject&);
  void OnObjectUnplaced(LevelObject&);

  IterateType m_unplacedIterateType = IterateType::Always;
  float m_initialFrameRate = 0;
  bool m_iterating = false;  // the present picture has to stay
  Vec3 m_prevObjPos;
  int m_prevRandomSpriteIndex = 0;  // in a row, the next one
  Ref<PolygonCollider> m_adjustableCollider;
};
