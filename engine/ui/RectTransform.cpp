/*
 * Keeps an element's local position in step with its anchors, its pivot and the areas above it.
 * SetAnchoredPosition stores the anchored position together with the local one it led to, so
 * AnchoredPosition can later add whatever the object was moved by directly. A change of size,
 * anchors or pivot goes down the tree through PlaceChildren, because the children's origins lie in
 * this area. A change of position does not, as their places are relative to this object.
 */
#include "engine/ui/RectTransform.h"

#include "engine/content/ContentValue.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(RectTransform)

void Read(const ContentValue& from, Anchors& anchors) {
  auto& [min, max] = anchors;
  ReadNumbers(from, {&min.x, &min.y, &max.x, &max.y}, 2, "[x, y] or [left, bottom, right, top]");
  if (from.json.isArray() && from.json.size() == 2) max = min;
}

void Read(const ContentValue& from, RectTransform::AnchoredPlace&) {
  from.Wrong("is written as \"at\", beside the RectTransform");
}

RectTransform* RectTransform::Above() const {
  SceneObject* parent = object().Parent();
  return parent ? parent->Get<RectTransform>() : nullptr;
}

Vec2 RectTransform::Size() const {
  Vec2 stretch = m_anchors.max - m_anchors.min;
  if (Same(stretch, {})) return m_sizeDelta;
  RectTransform* above = Above();
  // Anchors from 0 to 1 under a parent 1000 wide, with a size delta of -40, give 960.
  return above ? above->Size() * stretch + m_sizeDelta : m_sizeDelta;
}

Vec2 RectTransform::Origin() const {
  RectTransform* above = Above();
  return above ? above->Area().At(m_anchors.At(m_pivot)) : Vec2();
}

Vec2 RectTransform::AnchoredPosition() const {
  Vec2 now = object().LocalPosition().xy();
  auto& [position, placedAt, owner, parent] = m_anchoredPosition;
  if (!parent) return now;
  // A copy still names the element it was copied from as owner. While it stands at placedAt, the
  // stored position holds under its new parent too.
  bool isFreshCopy = owner != this && Same(now, placedAt);
  if (parent == object().Parent() || isFreshCopy) return position + now - placedAt;
  return now - Origin();  // under a new parent it stays where it is
}

void RectTransform::SetAnchoredPosition(Vec2 position) {
  Vec2 at = Origin() + position;
  m_anchoredPosition = {position, at, this, object().Parent()};
  Vec3 now = object().LocalPosition();
  if (!Same(now.xy(), at)) object().SetLocalPosition({at, now.z});
}

// An element is on its canvas's layer, by which cameras leave things out.
void RectTransform::Created() {
  if (RectTransform* above = Above(); above && object().Layer() == 0) object().SetLayer(above->object().Layer());
  Place();
}

void RectTransform::Place() {
  SetAnchoredPosition(AnchoredPosition());
  PlaceChildren();
}

void RectTransform::PlaceChildren() {
  for (SceneObject* child : object().Children())
    if (RectTransform* rect = child->Get<RectTransform>()) rect->Place();
}

void RectTransform::SetAnchors(const Anchors& anchors) {
  // Read before the anchors change, since under a new parent it is measured from Origin, which
  // depends on them.
  Vec2 position = AnchoredPosition();
  m_anchors = anchors;
  SetAnchoredPosition(position);
  PlaceChildren();
}

void RectTransform::SetPivot(Vec2 pivot) {
  Vec2 position = AnchoredPosition();
  m_pivot = pivot;
  SetAnchoredPosition(position);
  PlaceChildren();
}

void RectTransform::SetSizeDelta(Vec2 size) {
  if (Same(size, m_sizeDelta)) return;
  m_sizeDelta = size;
  PlaceChildren();
}

void RectTransform::SetOffsets(Vec2 min, Vec2 max) {
  SetSizeDelta(max - min);
  // Offsets of 10 and -10 give a size delta of -20 and, with the pivot at 0.5, position 0.
  SetAnchoredPosition(min + SizeDelta() * m_pivot);
}

Rect RectTransform::AreaInParent() const {
  Rect area = Area();
  Vec2 at = object().LocalPosition().xy();
  return {area.min + at, area.max + at};
}

void RectTransform::SetAreaInParent(const Rect& area) {
  SetSize(area.Size());
  SetAnchoredPosition(area.At(m_pivot) - Origin());
}

// Clockwise from the lower left; Dropdown relies on the first being a lower one.
std::array<Vec2, 4> RectTransform::WorldCorners() const {
  const Affine& place = object().Flat();
  Rect area = Area();
  return {place(area.min), place({area.min.x, area.max.y}), place(area.max), place({area.max.x, area.min.y})};
}
