#pragma once
#include "game/answers/Reason.h"

class DragObjectBase;
class IndexedAttribute;

// A ship that would like to sail on through the glasses. As long as they aren't as they should be it goes as far as it
// gets, and turns back: its animator is told "Low 1" when the tea of the first glass is lower than the sea, or "High 2"
// when that of the second one is higher.
class TriesTheWay : public Reason {
 public:
  std::vector<Ref<IndexedAttribute>> glasses;  // in the order in which it comes to them
  int sea = 0;                                 // its height, as a state of the glasses
  std::vector<Ref<DragObjectBase>> ice;        // as long as any of it falls, it waits
  SETTINGS(Reason, glasses, sea, ice)

  bool Holds() const override;
  void Show() override;
};
