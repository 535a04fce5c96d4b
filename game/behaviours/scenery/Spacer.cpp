#include "game/behaviours/scenery/Spacer.h"

#include "engine/physics/BoxCollider.h"
#include "game/helpers/Hierarchy.h"

REGISTER_COMPONENT(Spacer)

static float WidthOf(const SceneObject& object) {
  const auto* box = object.Get<BoxCollider>();
  return box ? box->Size().x : 0;
}

float Spacer::spacing() const {
  const std::size_t shadows = Helpers::FindChildrenWithTag(object(), "Shadow").size();
  const int gaps = static_cast<int>(object().Children().size() - shadows) - 1;
  return gaps > 0 ? lineDistance() / gaps : 0;  // what is alone stays at the start
}

void Spacer::ApplySpacing() {
  if (startPoint == endPoint) return;
  const Vec3 along = Unit(endPoint - startPoint);
  const Vec3 from = startPoint + along * insetStart, to = endPoint - along * insetEnd;
  if (distributeSpaceBetween) SpaceBetween(from.x);
  else SpaceEvenly(from, to);
}

void Spacer::SpaceEvenly(Vec3 from, Vec3 to) {
  const float step = spacing();
  float way = 0;
  for (SceneObject* child : object().Children()) {
    child->SetLocalPosition(MoveTowards(from, to, way));
    way += step;
  }
}

void Spacer::SpaceBetween(float from) {
  const std::vector<SceneObject*>& children = object().Children();
  float gap = lineDistance();
  for (const SceneObject* child : children) gap -= WidthOf(*child);
  gap /= std::max<std::size_t>(children.size(), 2) - 1;
  for (SceneObject* child : children) {
    const Vec3 place = child->LocalPosition();
    child->SetLocalPosition({from + WidthOf(*child) / 2, place.y, place.z});
    from += WidthOf(*child) + gap;
  }
}
