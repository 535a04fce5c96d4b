#pragma once
#include "game/flow/Level.h"

class Animator;
class BreakableObject;
class DragObject;
class Draggables;

// A star that is swiped apart as soon as it is whole. When its breakable piece has broken, nothing is left of it but
// the fragments, and its animator is told "Burst".
class DLC2StarFinale : public Level {
 public:
  Ref<Draggables> MainStarDraggables;   // its pieces
  Ref<Draggables> FragmentsDraggables;  // they fly to where they lie
  float swipeDelay = 0;  // seconds from its being whole until its animator, on this object, is told "Swipe"
  SETTINGS(Level, MainStarDraggables, FragmentsDraggables, swipeDelay)
  OPERATIONS(Level, ReawakenStars, SetStarBreakable)

  // ---- For events of the swipe's clips
  void ReawakenStars();  // its pieces come off
  void SetStarBreakable(const std::string& breakType);

 protected:
  void Enabled() override;

 private:
  void StarIsWhole(GameEventData& data);
  void PickedUp(DragObject& piece);
  void HoldsTogether(DragObject& piece);
  void Burst(DragObject& piece);
  BreakableObject* Star() const;  // its breakable piece, or null

  bool m_isSwiping = false;  // from its being whole until the pieces come off
};
