#pragma once
#include "engine/core/Component.h"

class ShuffleablesRelative;
struct GameEventData;

// Draws what the hand takes from a row, and the rows that come before it in the list, in front of the others.
class ShuffleablesRelativeSortingManager : public Component {
 public:
  std::vector<Ref<ShuffleablesRelative>> relativeShuffleables;
  SETTINGS(Component, relativeShuffleables)

  int ShuffleTierForTopHeldObject() const;  // the first row of which something is held; -1 for none

 protected:
  void Enabled() override;

 private:
  void SetRelativesShuffleSort(GameEventData& details);
};
