#pragma once
#include "engine/core/Component.h"

class Animator;
class IndexedAttribute;
class LevelObject;

// The face of a robot that hangs its antennas, and smiles as soon as both are up. With one it is half content. Where
// it has a heart, it does neither without that, and is half content with it alone.
class Robot9FaceManager : public Component {
 public:
  Ref<IndexedAttribute> leftAntenna, rightAntenna;  // up at 1
  Ref<LevelObject> heart;                           // may be empty
  std::string goToHappyFace = "Happy Face";         // switches of the animator beside it
  std::string goToHalfHappyFace = "Half Happy Face";
  SETTINGS(Component, leftAntenna, rightAntenna, heart, goToHappyFace, goToHalfHappyFace)

  bool isHappy = false, isHalfHappy = false;

 protected:
  void Created() override;
  void Update() override;

 private:
  Ref<Animator> faceAnimator;
};
