#pragma once
#include "engine/core/Tweens.h"
#include "game/answers/Beckons.h"

class Animator;
class CactiRootsEndLevelInterlude;
class DragObjectBase;
class ObjectsOrder;
class Shuffleables;

// A row that pleases the eye alone. What stands in it hops, one after the other, so that its roots are heard, and
// somebody can't bear it: at once where it looks neat, else only for a hand that has rested long. Whatever the hand
// pulls out is heard as well.
class OutOfTune : public Beckons {
 public:
  Ref<Shuffleables> row;
  Ref<ObjectsOrder> heights;               // that they look neat in
  Ref<CactiRootsEndLevelInterlude> roots;  // it knows their notes
  Ref<Animator> listener;                  // its trigger is "Winces"
  SETTINGS(Beckons, row, heights, roots, listener)

 protected:
  void Started() override;
  void Enabled() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  bool AreHopping() const;
  bool LooksNeat() const;
  void Taken(DragObjectBase& taken);

  std::vector<TweenId> m_moves;  // of those that hop
  float m_soil = 0;              // its height
};
