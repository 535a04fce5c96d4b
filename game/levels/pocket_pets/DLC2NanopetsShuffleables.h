#pragma once
#include "game/mechanics/rows/Shuffleables.h"

class Indexables;

// Pocket pets in a bunk, each beside the one it dreams of. It counts once all are asleep.
class DLC2NanopetsShuffleables : public Shuffleables {
 public:
  static constexpr int SLEEPING_SOLUTION_INDEX = 0;

  Ref<Indexables> screenIndexables;  // their screens; asleep in its first solution
  Ref<SceneObject> lastDream;        // plays from the right; turned round when the row is. May be empty
  SETTINGS(Shuffleables, screenIndexables, lastDream)

  bool CheckSolutionIsLegal(int solutionId) const override;
  void OnSolved() override;

 protected:
  void Enabled() override;

 private:
  void ScreenChanged(DragObjectBase&) { UpdateSolvedCondition(); }
};
