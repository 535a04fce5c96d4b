#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/OrderState.h"

struct GameEventData;

// A row whose things belong to those of a partner row, the first of its dependencies: saucers with cups on them. The
// one at each place belongs to the partner's at the same place. Without a partner it is a row like any other.
class ShuffleablesRelative : public Shuffleables {
 public:
  INNER_ENUM(RelativeMode, DelegateClicks, NestInside)  // the hand takes both, or the partner's things stand on these

  RelativeMode relativeMode = RelativeMode::DelegateClicks;
  bool shuffleIsOverriden = false;  // its things ride along with its partner's, and make no room by themselves
  SETTINGS(Shuffleables, relativeMode, shuffleIsOverriden)

  ShuffleablesRelative* RelativeShuffle() const;  // or null
  Objects RelativeObjects() const;                // the partner's, as they stand

  // Pairs them anew, if need be after a look at how the partner's stand now.
  void RefreshRelativeObjects(bool sortRelativeShuffle);
  std::vector<OrderState> OrdersForSolution(int solutionId) const;  // as last found by GetSolutionId

  void SetupObjects() override;
  bool TryLayoutObjects() const override { return HasObjectsInShuffle() && !shuffleIsOverriden; }
  int GetSolutionId() override;  // both rows have to match, and read in the same direction; the last order counts
  void UpdateSolvedCondition() override;

 protected:
  void Enabled() override;
  void ObjectDropped(DragObjectBase& dropped) override;

 private:
  void ObjectClicked(DragObjectBase& clicked);
  void ObjectReleased(DragObjectBase& released);
  void RelativeClicked(GameEventData& data);  // anything was: it tests whether that is one of its partner's
  void RelativeReleased(GameEventData& data);
  void RelativeDropped(GameEventData& data);
  void SortRelatives();
  void SeatRelatives();
  void SeatRelativesLater();
  void TakeRelativesAlong(DragObjectBase& clicked);
  template <class Step> void HandOn(DragObjectBase& member, Step step);
  int SolutionCount() const;

  bool m_isHandingOn = false;  // a click or release, which doesn't come back
  TweenId m_settling = 0;
};
