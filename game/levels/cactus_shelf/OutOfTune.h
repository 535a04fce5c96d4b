#pragma once
#include "engine/core/Tweens.h"
#include "game/answers/Beckons.h"

class Animator;
class CactiRootsEndLevelInterlude;
class DragObjectBase;
class Shuffleables;

// A row that pleases the eye alone. Whoever stands in it comes out of the soil, one after the other, until all hang
// there: their roots are seen side by side, and heard, and somebody can't bear it. The hand can take them out of the
// air.
class OutOfTune : public Beckons {
 public:
  Ref<Shuffleables> row;
  Ref<CactiRootsEndLevelInterlude> roots;  // it knows their notes
  Ref<Animator> listener;                  // its trigger is "Winces"
  SETTINGS(Beckons, row, roots, listener)

 protected:
  void Started() override;
  void Enabled() override;
  bool IsDue() const override;
  void Beckon() override;  // (replaces)

 private:
  bool AreOut() const;
  void Taken(DragObjectBase& taken);

  std::vector<TweenId> m_moves;  // of those that are out, or on the way
  float m_soil = 0;              // its height
};
