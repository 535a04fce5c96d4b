#pragma once
#include "game/daily/RuzirEdozManager.h"
#include "game/flow/GameManager.h"
#include "game/layouts/LaidOutLevel.h"
#include "tests/levels/LevelPlayer.h"

// A level's content that nobody plays, to draw days from. The game has to run.
SceneObject& UnseenCopy(const std::string& content);
template <class Randomizer> Randomizer& DaysOf(const std::string& content) {
  return *UnseenCopy(content).Get<Randomizer>();
}

// Plays a kind of day, as on one day again and again.
class DayPlayer : public LevelPlayer {
 public:
  explicit DayPlayer(const std::string& kind = "", Vec2 screen = {1920, 1080}, bool isDrawn = std::getenv("SHOTS"));
  DayPlayer(const std::string& kind, int seed) : DayPlayer(kind) { Begin(seed); }

  // What a seed gives, without a scene.
  template <class Randomizer> auto Draw(int seed) {
    Random random(seed);
    return m_unseen->Get<Randomizer>()->Draw(random);
  }
  void Choose(const LevelInterface& kind);
  void Begin(int seed);                 // anew, or where the day was left
  void UntilItHasBegun();               // and all that grows or makes room for itself is there
  void GoBack();                        // and what was found is recorded
  void See(const std::string& moment);  // SHOTS=folder keeps a picture
  RuzirEdozDetails& Today() { return *Manager().RuzirEdozManager->RuzirEdoz(); }

 private:
  const LevelInterface* m_kind = nullptr;
  Ref<SceneObject> m_unseen;
};

// How any day of a level is solved, where that takes more than putting each thing on a place of its own. Stated once,
// in the level's own file; LayoutsTest and RandomHandsTest play it.
struct DaySolution {
  DaySolution(const std::string& content, Move solve) { All().emplace_back(content, std::move(solve)); }
  static Move Of(const LevelInterface& day);

 private:
  static std::vector<std::pair<std::string, Move>>& All();
};

// In the first order that is still open.
void PutRowInOrder(LevelPlayer& player);

// What lies on top comes first. With more rounds than one, what finds no free place drives something else from its own,
// which then has its turn again; and what only comes once the others have theirs is waited for.
void PutAllOnPlaces(LevelPlayer& player, int rounds = 1);
