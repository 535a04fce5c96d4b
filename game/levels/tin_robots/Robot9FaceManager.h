#pragma once
#include "engine/core/Component.h"

class Animator;
class IndexedAttribute;

// The face of a robot that hangs its antennas, and smiles as soon as both are up.
class Robot9FaceManager : public Component {
 public:
  Ref<IndexedAttribute> leftAntenna, rightAntenna;  // up at 1
  std::string goToHappyFace = "Happy Face";         // a switch of the animator beside it
  SETTINGS(Component, leftAntenna, rightAntenna, goToHappyFace)

  bool isHappy = false;

 protected:
  void Created() override;
  void Update() override;

 private:
  Ref<Animator> faceAnimator;
};
