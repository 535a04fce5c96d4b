#pragma once
#include "game/objects/DraggablesBase.h"

class IndexedAnimation;

// Pairs of eyes that sleep until they come over their own head. From then on they look at the hand, and blink. What
// puts them in order is another controller with the same pairs, on which this one depends. It stands first, or a pair
// has come over its head for the other one alone.
class CatEyesController : public DraggablesBase {
 public:
  struct CatObject {
    Ref<LevelObject> catEyes;                      // with the animation that opens them
    Ref<SceneObject> focus;                        // what they look at; the hand when left empty
    Ref<SceneObject> leftEyePupil, rightEyePupil;  // the middle of each eye
    float focalPointDist = 0;  // how far behind the picture it is: the further, the calmer they look
    float eyePivotDist = 0;    // how far a pupil goes from its middle
    Ref<SceneObject> leftEyeFocalPoint, rightEyeFocalPoint;  // the pupils that are seen
    RECORD(catEyes, focus, leftEyePupil, rightEyePupil, focalPointDist, eyePivotDist, leftEyeFocalPoint,
           rightEyeFocalPoint)
  };

  std::vector<CatObject> catObjects;  // in the order of dragObjects
  float levelEndDelay = 1;            // seconds from what it depends on to its own end
  bool blinkEnabled = false;
  float blinkTime = 5;           // seconds from one blink to the next, and the longest that chance may ask for
  bool randomizeBlink = false;   // any of them, after any time in the range; else one after the other
  Vec2 blinkTimeRange = {0, 0};  // seconds

  SETTINGS(DraggablesBase, catObjects, levelEndDelay, blinkEnabled, blinkTime, randomizeBlink, blinkTimeRange)

  std::vector<Ref<IndexedAnimation>> catEyeAnimations;

  void OnTargetEntered(DragObject& dragObj, Collider& target) override;

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void DependencySolved(ObjectController&);
  void EndLevel();
  void Blink();
  static void Aim(const CatObject& cat);

  float m_blinkTimer = 0;
  int m_eyesIndex = -1;  // whose eyes blinked last
};
