#pragma once
#include "game/flow/Level.h"

class Animator;
class BreakableObject;
class DragObject;
class Draggables;

// A star that is swiped apart as often as it is whole: of its pieces first one, then two, and so on. When its breakable
// piece has broken, nothing is left of it but the fragments, and its animator is told "Burst".
class DLC2StarFinale : public Level {
 public:
  Ref<Draggables> MainStarDraggables;   // its pieces, in the order in which they come off
  Ref<Draggables> FragmentsDraggables;  // they fly to where they lie
  float swipeDelay = 0;  // seconds from then until its animator, on this object, is told as "Swipe" how often it was
  SETTINGS(Level, MainStarDraggables, FragmentsDraggables, swipeDelay)
  OPERATIONS(Level, ReawakenStars, SetStarBreakable)

  // ---- For events of the swipe's clips
  void ReawakenStars();  // as many of its pieces as there have been swipes come off
  void SetStarBreakable(const std::string& breakType);

 protected:
  void Enabled() override;

 private:
  void StarIsWhole(GameEventData& data);
  void PickedUp(DragObject& piece);
  void HoldTogether(DragObject&);
  void Burst(DragObject& piece);
  BreakableObject* Star() const;  // its breakable piece, or null

  std::size_t m_swipeCount = 0;
  bool m_isSwiping = false;  // from its being whole until the pieces come off
};
