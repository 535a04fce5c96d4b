#pragma once
#include "game/objects/DragObject.h"

// Hands a grab on to a second object, so that both are carried together.
class DragObjectRelative : public DragObject {
 public:
  Ref<DragObjectBase> RelativeObj;
  bool syncRelativeObjLiftAmount = false;  // the other one rises as high as this one
  SETTINGS(DragObject, RelativeObj, syncRelativeObjLiftAmount)

  Ref<DragObjectBase> GrabbedRelative;  // the last one that a grab was handed on to

  void SetRelativeObject(DragObjectBase* relativeObj) { RelativeObj = relativeObj; }
  void ObjectClicked();  // for the controller that carries both
  void ObjectReleased();

 protected:
  using DragObject::ObjectClicked, DragObject::ObjectReleased;
  void Update() override;
};
