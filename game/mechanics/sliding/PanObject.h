#pragma once
#include "game/mechanics/sliding/PanObjectBase.h"

// A picture that goes round under the hand and is placed where it fits: a strip of wallpaper behind the thing that its
// print belongs to. Its Pannables say whether all of them fit together.
class PanObject : public PanObjectBase {
 public:
  std::vector<Vec2> solutionOffsets;  // where it fits; those with the same number belong to one solution
  Vec2 successThreshhold;             // how far beside that is near enough, as a part of the picture's size
  std::vector<Vec2> reachesUpTo;      // let go between a solution and this, it goes on there, too: for each of them
  bool staysOnTheWay = false;         // as soon as the hand has brought it there, it slips out of that
  bool alignOnPlaced = false;         // near enough, it goes there by itself: at once
  bool alignOnSolved = true;          // or when all of them fit
  bool doPlacedSound = false;
  SETTINGS(PanObjectBase, solutionOffsets, successThreshhold, reachesUpTo, staysOnTheWay, alignOnPlaced, alignOnSolved,
           doPlacedSound)

  std::vector<int> activeSolutions;  // the numbers of those that it is near enough to, when it was last judged

  void CheckSolutionOffsets();  // judges it anew

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void PannableClicked();
  void PannableSolved(GameEventData& data);
  bool Fits(std::size_t solution) const;
  void CheckPannablePlacement();
  void AlignPannable();
};
