#pragma once
#include "game/mechanics/dance/clicker/ClickResponse.h"

// Plays an animation with each press. Its parameter "Beat" goes from 0 to 1 between those that are wanted, and "Count"
// is how many were good. Once an animation has faded its picture out, it is gone.
class AnimationClickResponse : public ClickResponse {
 public:
  std::string clickAnimKey = "Click", successKey = "Success", missKey = "Miss";  // triggers of its own animator
  SETTINGS(ClickResponse, clickAnimKey, successKey, missKey)

  void OnClick() override { Play(clickAnimKey); }
  void OnSuccess() override { Play(successKey); }
  void OnMiss() override { Play(missKey); }

 protected:
  void Update() override;

 private:
  void Play(const std::string& key);
};
