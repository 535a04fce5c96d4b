#pragma once
#include "game/objects/Draggables.h"

class Animator;

// Stars that shine the further the higher they hang. In order once everybody below sits in their light.
class StarsForAll : public Draggables {
 public:
  std::vector<Ref<Animator>> cats;  // they are told in the light of how many "Stars" they sit
  SETTINGS(Draggables, cats)

  bool CheckSolved() override;

 protected:
  void Update() override;

 private:
  int ShiningOn(const SceneObject& cat) const;
};
