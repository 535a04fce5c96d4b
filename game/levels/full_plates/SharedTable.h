#pragma once
#include "game/objects/ObjectController.h"

class Answers;
class Collider;
class DragObject;
class Neighbour;

// A table with plates, which neighbours reach from their windows. Let go before a window, a plate goes in there, and
// comes back below it; anywhere else it returns at once. It is in order once there is something of everybody's.
class SharedTable : public ObjectController {
 public:
  std::vector<Ref<DragObject>> plates;  // each with an IndexedSprite. Where they lie at first are their places
  std::vector<Ref<Neighbour>> neighbours;
  Ref<Answers> cat;  // has no use for any of them
  SETTINGS(ObjectController, plates, neighbours, cat)

  bool HasTreatOf(const Neighbour& neighbour) const;
  bool IsHeldBefore(const Collider& window) const;           // any of the plates
  bool IsAtRest() const;                                     // neither does the hand have a plate, nor a neighbour
  Vec3 MakeRoom(DragObject& plate, const Neighbour& above);  // and tells where

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void LetGo(DragObject& plate);
  void Changed(DragObject&) { Judge(); }
  void Judge();

  std::vector<Vec3> m_places;  // of each plate
};
