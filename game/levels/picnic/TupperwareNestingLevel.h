#pragma once
#include "engine/core/Ease.h"
#include "game/flow/Level.h"

class LevelInterface;
class TupperwareLids;
class TupperwareNesting;

// Boxes that fit into each other, and lids that fit none. At first a box comes up, then what is to go into it.
class TupperwareNestingLevel : public Level {
 public:
  static constexpr int startOrder = 1;  // after all that comes up has seen where it belongs

  Ref<TupperwareNesting> nestingController;
  Ref<TupperwareLids> lids;
  float introTransitionSpeed = 1;         // seconds in which the things come
  float introSpinObjTransitionSpeed = 1;  // and before them the first child of the first phase, which is the box
  Ease introTransitionEase = Ease::OutBack;
  bool skipIntro = false;
  std::vector<Ref<SceneObject>> scenery;  // stays in view as the level leaves; all else in it hides
  SETTINGS(Level, nestingController, lids, introTransitionSpeed, introSpinObjTransitionSpeed, introTransitionEase,
           skipIntro, scenery)

 protected:
  void Enabled() override;
  void Started() override;

 private:
  const std::vector<SceneObject*>& FirstThings() const;
  void ComeUp(LevelInterface&);
  void ThingsComeUp();
  void SomethingSolved(GameEventData& details);
  void Hide(LevelInterface&);

  bool m_introDidTrigger = false;
};
