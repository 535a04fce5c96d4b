#pragma once
#include <array>

#include "engine/core/Component.h"
#include "engine/maths/Geometry.h"

// Fractions of the parent's rectangle. Content writes [x, y] for a point, which a fixed size is pinned to, and
// [left, bottom, right, top] for a rectangle, which the element stretches with.
struct Anchors {
  Vec2 min{0.5f, 0.5f}, max{0.5f, 0.5f};
  Vec2 At(Vec2 fraction) const { return min + (max - min) * fraction; }
};
void Read(const ContentValue& from, Anchors& anchors);

// The place and size of an interface element, in the pixels of its canvas. Content gives the place as the object's own
// "at", counted from the anchors. Whatever else moves the object, by its local or world position, moves it from there.
class RectTransform : public Component {
 public:
  SETTINGS(Component, m_anchors, m_pivot, m_sizeDelta, m_anchoredPosition)

  const Anchors& GetAnchors() const { return m_anchors; }
  Vec2 Pivot() const { return m_pivot; }  // fraction of its own rectangle that is placed, turned and scaled about
  Vec2 SizeDelta() const { return m_sizeDelta; }  // what its size has beyond the distance of its anchors
  Vec2 AnchoredPosition() const;                  // of the pivot, from the same fraction between the anchors

  // All of these keep the anchored position, and everything below follows at once.
  void SetAnchors(const Anchors& anchors);
  void SetPivot(Vec2 pivot);
  void SetSizeDelta(Vec2 size);
  void SetSize(Vec2 size) { SetSizeDelta(size - (Size() - SizeDelta())); }  // with the present anchors
  void SetAnchoredPosition(Vec2 position);

  // How far its lower left and upper right corners lie from their anchors.
  Vec2 OffsetMin() const { return AnchoredPosition() - SizeDelta() * Pivot(); }
  Vec2 OffsetMax() const { return OffsetMin() + SizeDelta(); }
  void SetOffsets(Vec2 min, Vec2 max);

  Vec2 Size() const;
  Rect Area() const { return Rect::Pinned(m_pivot, Size()); }  // seen from its pivot
  Rect AreaInParent() const;                                   // its own turn left out
  void SetAreaInParent(const Rect& area);
  std::array<Vec2, 4> WorldCorners() const;  // from the lower left one, clockwise
  RectTransform* Above() const;              // its parent's; null for a canvas

  void Place();  // itself and all below, after the parent's rectangle changed

 protected:
  void Created() override;
  void SettingsAnimated() override { Place(); }

 private:
  // Kept with the local position that was made from it, so that foreign moves show, also in a copy.
  struct AnchoredPlace {
    Vec2 position, placedAt;
    const void *owner = nullptr, *parent = nullptr;  // null before the first placing: then the two are the same
  };
  friend void Read(const ContentValue& from, AnchoredPlace& place);

  void PlaceChildren();
  Vec2 Origin() const;  // where an anchored position of 0 lies, seen from the parent's pivot

  Anchors m_anchors;
  Vec2 m_pivot{0.5f, 0.5f}, m_sizeDelta;
  AnchoredPlace m_anchoredPosition;
};
