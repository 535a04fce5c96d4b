#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObject;

// A cat squeezed in under a board. Once all things are up there and not in order, or the hand has only moved them about
// below, it knocks its head against the board: what stands wrong up there comes down, and all else hops. There is no
// room below for one thing on another either.
class KnocksFromBelow : public Component {
 public:
  Ref<Collider> board;
  std::vector<Ref<DragObject>> things;
  std::vector<Ref<Collider>> tops;  // the places on some of them
  std::string trigger = "Knocks";   // of its animator, which calls Knock
  SETTINGS(Component, board, things, tops, trigger)
  OPERATIONS(Component, Knock)

  void Knock();

 protected:
  void Update() override;

 private:
  bool IsUp(const DragObject& thing) const;

  Ref<DragObject> m_lastHeld;
  float m_rested = 0;      // seconds since anything moved
  bool m_isAsked = false;  // the hand has put something down since the last knock
};
