#pragma once
#include "engine/core/Component.h"

class DirtyObject;
class Dirtyables;
class LevelObject;
class Powder;
class SpriteRenderer;
struct GameEventData;

// The powder at a feast of colours. It is the first of the feast's things itself: 0 as long as the player's hand has
// the colour of a heap. That comes off on what the hand presses next, or on whom it lets go; those that it only passes
// stay as they are. A clean hand tickles. The others sit round it in their order, and are 0 as long as they have a
// colour that nobody beside them has.
class PowderTray : public Component {
 public:
  Ref<Dirtyables> feast;
  std::vector<Ref<Powder>> heaps;
  Ref<SpriteRenderer> print;  // of the hand, in the heap where it has been
  SETTINGS(Component, feast, heaps, print)

  bool IsOnlyHandClean() const;                             // everybody else has colour
  bool IsPowderInHand() const;                              // or on it
  DirtyObject* TwinBeside(const DirtyObject& guest) const;  // the nearer one of the same colour, or none

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;

 private:
  bool IsHandColoured() const;
  void Touched(LevelObject& thing);
  void Colour(DirtyObject& guest);
  void Judge(DirtyObject& guest);
  void ReachInto(Powder& heap);
  void CleanerTaken(LevelObject& cleaner);
  void WipeHand();
  void HandChanged(LevelObject&, GameEventData&);
  DirtyObject* GuestUnderHand() const;
  void LetGo(LevelObject& heapOrCleaner);

  Ref<Powder> m_powder;  // that was taken last
};
