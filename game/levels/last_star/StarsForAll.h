#pragma once
#include "game/objects/Draggables.h"

class Animator;

// Stars that shine the further the higher they hang. In order once everybody below sits in their light.
class StarsForAll : public Draggables {
 public:
  std::vector<Ref<Animator>> cats;      // they are told in the light of how many "Stars" they sit
  std::vector<Ref<SceneObject>> pools;  // that each star casts on the roof, two units wide
  SETTINGS(Draggables, cats, pools)

  bool CheckSolved() override;

 protected:
  void Update() override;

 private:
  void Cast(SceneObject& pool, const SceneObject& star) const;
  int ShiningOn(const SceneObject& cat) const;
};
