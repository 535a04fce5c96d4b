#pragma once
#include "game/objects/ObjectController.h"

class AudioClip;
class ComputerError;
class LevelObject;

// The windows that the cat has opened: solved once they are all shut. It lies outside what it hides then.
class ComputerErrorsController : public ObjectController {
 public:
  Ref<SceneObject> CatDisplay;  // hidden with the last of them
  std::vector<Ref<ComputerError>> Errors;
  Asset<AudioClip> ErrorsDismissedSFX;
  SETTINGS(ObjectController, CatDisplay, Errors, ErrorsDismissedSFX)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Dismissed(LevelObject&);
};
