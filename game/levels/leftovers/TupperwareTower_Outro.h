#pragma once
#include "game/interludes/Interlude.h"

class StackableGrid;
class TupperwareTower;

// The end of a tower that lies beside it: the view rises up to the moon, where the last boxes fall, and the finale
// plays. Its animation then calls FinaleComplete.
class TupperwareTower_Outro : public Interlude {
 public:
  Ref<SceneObject> finale;                   // with an Animator that knows the trigger "Finale"; may be its own object
  float finaleStartDelay = 1;                // seconds after the rise
  Ref<SceneObject> finaleSecondaryElements;  // likewise
  float transitionUpHeight = 10;             // units above the top of the tower, and half a screen more
  float transitionSpeed = 1;                 // seconds of the rise
  float dropBlocksDelay = 1;                 // seconds from its beginning to the first falling box
  SETTINGS(Interlude, finale, finaleStartDelay, finaleSecondaryElements, transitionUpHeight, transitionSpeed,
           dropBlocksDelay)
  OPERATIONS(Interlude, HideFallingBlocks, FinaleComplete)

  void QueueOutroMusic();  // of the QueueMusic on its own object
  void OnTrigger() override;
  void TestInterlude() override;

  // ---- Called by its animation
  void HideFallingBlocks();
  void FinaleComplete() { InterludeEventPerformed(); }

 protected:
  void Started() override;

 private:
  void TransitionUpwards();
  void DoFallingBlocks();
  void DoFinale();

  Ref<TupperwareTower> tower;
  Ref<StackableGrid> fallingBlocks;
};
