#pragma once
#include "engine/core/Callback.h"
#include "engine/core/SharedList.h"
#include "engine/maths/Curve.h"

class DragObjectBase;

ENUM(LayoutSortType, None, Forwards, Backwards)  // what is drawn in front: nothing, the line's end, or its start

// A line that sags or bends, such as a thread with beads on it. Its objects spread evenly from start to end. One in the
// hand keeps the point nearest to it; the others make room, and never pass each other.
class LayoutController : public Component {
 public:
  struct LayoutDetails {
    LayoutSortType ordering = LayoutSortType::None;
    Ref<SceneObject> start, end;
    Curve curve;                 // how far the line bends aside, over 0 to 1; a straight one without it
    float curveHeightScale = 1;  // units; of a line from left to right, above 0 is downwards
    RECORD(ordering, start, end, curve, curveHeightScale)
  };
  struct LayoutPoint {
    int index = 0;  // from the start
    Vec2 position, up;
  };
  using Objects = SharedList<Ref<DragObjectBase>>;

  LayoutDetails layoutDetails;
  SETTINGS(Component, layoutDetails)

  Objects currentOrder;  // from the line's end to its start: the very list that was laid out last

  // Reorders the list, too. It tells of each object that has reached its point, which may be at once.
  void LayoutObjects(Objects layoutObjects, bool tweenToPosition, float tweenSeconds,
                     Callback<DragObjectBase&> onObjectPositioned = {});
  void SetLayoutRenderOrder(const Objects& shuffleObjects) const;
  // Each in front of the one before it, or behind. What is carried past them is seen in front of all.
  static void DrawAsRow(std::vector<Ref<DragObjectBase>> row, bool firstInFront);

  std::vector<LayoutPoint> GetLayoutPoints(int objectCount) const;
  Vec2 GetLayoutNormalPos(float layoutPosUp, Vec2& layoutNormal) const;  // at 0 to 1 of the way
  Vec2 GetLayoutNormalPos(float layoutPosUp) const;
  static float GetLayoutLineLength(const LayoutDetails& layoutDetails);

 private:
  std::vector<DragObjectBase*> FromStartToEnd(std::vector<DragObjectBase*> objects,
                                              const std::vector<LayoutPoint>& points) const;
};
