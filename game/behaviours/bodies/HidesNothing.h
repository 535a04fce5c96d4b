#pragma once
#include "engine/core/Component.h"

class Collider;
class DragObjectBase;

// A thing under which none of its kind gets lost. What lies loose where it comes to rest, once the hand has let it go,
// changes places with it; from several it goes back. Taken out of a place of a puzzle, it goes back to where it first
// lay: nothing gets in there by itself.
class HidesNothing : public Component {
 public:
  bool isSeenFromSide = false;  // then nothing lies behind it either
  bool sparesPiles = true;      // or what lies in a pile, and doesn't belong there, isn't buried either
  SETTINGS(Component, isSeenFromSide, sparesPiles)

 protected:
  void Enabled() override;

 private:
  bool LiesLoose(const DragObjectBase& thing) const;
  bool IsInTheWayOf(const DragObjectBase& other) const;
  Vec3 FreedBy(const std::vector<DragObjectBase*>& others, Vec3 place) const;  // the place itself if nothing lies there
  void PickedUp(DragObjectBase& thing);
  void AtRest(DragObjectBase& thing);

  bool m_wasHeld = false;
  Ref<Collider> m_takenOutOf;
};
