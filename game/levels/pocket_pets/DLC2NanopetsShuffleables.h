#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/rows/Shuffleables.h"

class Indexables;

// Pocket pets in a bunk, each beside the one it dreams of. Only asleep are they in order: left so, whoever is still
// awake nods off, one after the other.
class DLC2NanopetsShuffleables : public Shuffleables {
 public:
  static constexpr int SLEEPING_SOLUTION_INDEX = 0;

  Ref<Indexables> screenIndexables;  // their screens; asleep in its first solution
  Ref<SceneObject> lastDream;        // plays from the right; turned round when the row is. May be empty
  SETTINGS(Shuffleables, screenIndexables, lastDream)

  bool CheckSolutionIsLegal(int solutionId) const override;
  void UpdateSolvedCondition() override;
  void OnSolved() override;

 protected:
  void Enabled() override;
  void ObjectPickedUp(DragObjectBase& pet) override;

 private:
  void ScreenChanged(DragObjectBase&) { UpdateSolvedCondition(); }
  void NextNodsOff();

  TweenId m_lullaby = 0;
};
