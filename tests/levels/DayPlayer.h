#pragma once
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/layouts/LaidOutLevel.h"
#include "tests/levels/LevelPlayer.h"

// Plays a kind of day as on one day, again and again.
class DayPlayer : public LevelPlayer {
 public:
  explicit DayPlayer(const std::string& kind);

  // What a seed gives, without a scene.
  template <class Randomizer> auto Draw(int seed) {
    Random random(seed);
    return m_unseen->Get<Randomizer>()->Draw(random);
  }
  void Begin(int seed);                 // anew, or where the day was left
  void GoBack();                        // and what was found is recorded
  void See(const std::string& moment);  // SHOTS=folder keeps a picture
  RuzirEdozDetails& Today() { return *Manager().RuzirEdozManager->RuzirEdoz(); }

 private:
  const LevelInterface* m_kind;
  Ref<SceneObject> m_unseen;
};
