#pragma once
#include "engine/audio/AudioClip.h"
#include "game/answers/Beckons.h"

// A console that was put away in the middle of a game: it leans out of its place, and peeps.
class AsksToBePlayed : public Beckons {
 public:
  std::vector<Asset<AudioClip>> sounds;
  SETTINGS(Beckons, sounds)

 protected:
  void Update() override;
  bool IsDue() const override;  // (replaces)
  void Beckon() override;       // (replaces)
};
