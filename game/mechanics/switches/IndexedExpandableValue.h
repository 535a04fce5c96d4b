#pragma once
#include "game/mechanics/switches/IndexedAttribute.h"

class Expandable;

// Follows how far something is pulled out: between two extensions it has one index, beyond them another.
class IndexedExpandableValue : public IndexedAttribute {
 public:
  struct HandleIndexPair {
    float minValue = 0, maxValue = 0;  // neither belongs to it
    int index = 0;
    RECORD(minValue, maxValue, index)
  };
  Ref<Expandable> expandableObj;
  std::vector<HandleIndexPair> expandableToIndicesTable;  // of several that fit it is the last; of none, 0
  bool UpdateIndexPassively = true;  // all the time; off: when it is let go, and when it has come to rest
  SETTINGS(IndexedAttribute, expandableObj, expandableToIndicesTable, UpdateIndexPassively)

  Range IndexRange() const override;  // up to the highest index in the table

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void CheckIndex(Expandable&) { UpdateIndex(); }
  void UpdateIndex();
};
