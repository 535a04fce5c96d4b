#pragma once
#include <functional>

#include "engine/core/SceneObject.h"
#include "engine/core/Single.h"

// Brings the pointer to interface elements and to colliders in the world, whatever moves it: mouse, finger or stick.
// It reads no device; the game moves it once a frame.
class EventSystem : public Single<EventSystem> {
 public:
  static constexpr float kDragDistance = 0.1f;  // units that a press may wander and still be a click

  void MovePointer(Vec2 world, bool isPressed);
  void Scroll(Vec2 notches);  // at the pointer's place; up and right are positive

  std::vector<SceneObject*> ElementsAt(Vec2 world) const;            // of the interface, topmost first
  std::function<std::vector<SceneObject*>(Vec2 world)> collidersAt;  // topmost first; heard where no element lies above

  SceneObject* Selected() const { return m_selected; }  // what was pressed last, until it is cleared
  void Select(SceneObject* object) { m_selected = object; }

 private:
  SceneObject* TopmostAt(Vec2 world) const;
  void Hover(SceneObject* top);
  void Press(SceneObject* top);
  void Drag();
  void Release(SceneObject* top);

  std::vector<Ref<SceneObject>> m_over;  // from the topmost one upwards in the tree
  Ref<SceneObject> m_pressed, m_dragTarget, m_selected;
  Vec2 m_at, m_pressedAt;
  bool m_isPressed = false, m_isDragging = false;
};
