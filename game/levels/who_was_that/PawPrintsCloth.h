#pragma once
#include "game/mechanics/cleaning/ClearingObject.h"

class ObjectController;

// Wipes paw prints away. With the last one it slips out of the hand, and back to where it lay at first.
class PawPrintsCloth : public ClearingObject {
 public:
  Ref<ObjectController> owningController;  // of those prints
  SETTINGS(ClearingObject, owningController)

 protected:
  void Created() override;
  void Enabled() override;

 private:
  void TakeCollider();
  void PrintsAreGone(ObjectController&);

  Vec3 m_home;  // in its section
};
