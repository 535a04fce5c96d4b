#pragma once
#include "engine/ui/PointerEvents.h"
#include "engine/ui/StackLayout.h"

class RectTransform;
class Scrollbar;

// A window onto something longer. It follows the pointer, coasts when let go, and springs back from its ends.
class ScrollView : public Component, public IPointerDrag, public IPointerScroll {
 public:
  StackDirection direction = StackDirection::Down;
  Ref<RectTransform> content;   // whatever moves it scrolls the view
  Ref<RectTransform> viewport;  // empty: the own rectangle
  Ref<Scrollbar> scrollbar;     // may be empty
  BoundEvent<float> changed;    // at the frame's end, whatever moved the content

  SETTINGS(Component, direction, content, viewport, scrollbar, changed)
  OPERATIONS(Component, SetPosition)

  float Position() const;  // 0 at the left or upper end to 1, and beyond them while pulled over
  void SetPosition(float position);
  void Reveal(const RectTransform& element);  // moves no further than to show all of it
  bool IsHeld() const { return m_isHeld; }
  RectTransform* Viewport() const;

  void DragPrepared() override { m_speed = m_toGo = 0; }
  void DragBegan(Vec2 from) override;
  void Dragged(Vec2 to) override;
  void DragEnded() override { m_isHeld = false; }
  void Scrolled(Vec2 notches) override;

 protected:
  void Started() override;
  void LateUpdate() override;
  void Disabled() override;

 private:
  void FollowScrollbar(float value);
  void Tell();
  float At() const;     // how far the content has moved towards its end, in canvas pixels
  float Range() const;  // how far it can
  void MoveTo(float at);
  float Along(Vec2 world) const;
  void Coast(float seconds);

  float m_speed = 0, m_lastAt = 0, m_grabbedAt = 0, m_grab = 0;
  float m_toGo = 0;  // what the wheel has yet to move
  float m_lastPosition = 0;
  bool m_isHeld = false, m_isTelling = false;
};
