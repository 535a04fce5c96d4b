#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Callback.h"
#include "game/objects/LevelObject.h"

// Clicked, not carried: it goes from one state into another, as soon as all that it depends on is placed.
class SwitchedObject : public LevelObject {
 public:
  SETTINGS(LevelObject)

 protected:
  void Enabled() override;
  // Shows a new state, with one of the sounds. `onShown` is called once the longest clip that has begun is over.
  void Show(const std::vector<AnimTrigger>& triggers, const std::vector<Asset<AudioClip>>& sounds, Callback<> onShown);

  // ---- Hooks of the kinds
  virtual void OnClicked() {}
  virtual float Animate(Animator& animator, const std::string& trigger);  // for how many seconds (extend)

 private:
  void OnObjectClicked();
  void OnObjectPlaced(GameEventData&);
};
