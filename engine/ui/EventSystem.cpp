/*
 * Turns the pointer's place and pressed state into hover, press, drag, click and scroll notices.
 * Each MovePointer finds the topmost object, settles hovering first, then compares the pressed
 * state with the last one to press, drag or release. Press picks the targets that Drag and Release
 * notify, wherever the pointer has gone since. Tell reaches the running components of one object;
 * the way up the tree is walked by NearestThatHears and Hover.
 */
#include "engine/ui/EventSystem.h"

#include <algorithm>

#include "engine/core/World.h"
#include "engine/render/DrawOrder.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvents.h"

REGISTER_COMPONENT(HoverEvents)

namespace {
template <class Handler> bool Hears(const SceneObject& object) {
  return std::ranges::any_of(object.Components(),
                             [](Component* component) { return component->IsRunning() && As<Handler>(component); });
}

// Handlers may switch off or destroy anything, themselves included.
template <class Handler, class... Values, class... Given>
void Tell(SceneObject* object, void (Handler::*notice)(Values...), Given... values) {
  if (!object) return;
  for (Component* component : std::vector(object->Components()))
    if (auto* handler = component->IsRunning() ? As<Handler>(component) : nullptr)
      World::Guard(component, "a pointer event", [&] { (handler->*notice)(values...); });
}

template <class Handler> SceneObject* NearestThatHears(SceneObject* object) {
  while (object && !Hears<Handler>(*object)) object = object->Parent();
  return object;
}
}  // namespace

void EventSystem::MovePointer(Vec2 world, bool isPressed) {
  m_at = world;
  SceneObject* top = TopmostAt(world);
  Hover(top);
  if (isPressed && !m_isPressed) Press(top);
  if (isPressed) Drag();
  if (!isPressed && m_isPressed) Release(top);
  m_isPressed = isPressed;
}

void EventSystem::Scroll(Vec2 notches) {
  Tell(NearestThatHears<IPointerScroll>(TopmostAt(m_at)), &IPointerScroll::Scrolled, notches);
}

// What was drawn last is touched first.
std::vector<SceneObject*> EventSystem::ElementsAt(Vec2 world) const {
  std::vector<SceneObject*> hits;
  if (!DrawOrder::Exists()) return hits;
  DrawOrder& drawn = DrawOrder::Get();
  drawn.Refresh();
  for (std::size_t i = drawn.Size(); i-- > 0;)
    if (auto* element = dynamic_cast<const Graphic*>(drawn[i].drawable))
      if (element->IsRunning() && element->Touches(world, drawn[i].around)) hits.push_back(&element->object());
  return hits;
}

SceneObject* EventSystem::TopmostAt(Vec2 world) const {
  std::vector<SceneObject*> hits = ElementsAt(world);
  // Colliders are asked only when no element is hit, so even an element that hears nothing shields
  // them.
  if (hits.empty() && collidersAt) hits = collidersAt(world);
  return hits.empty() ? nullptr : hits.front();
}

// From one button to its neighbour in the same panel, only the buttons are told: the panel is in
// both lists.
void EventSystem::Hover(SceneObject* top) {
  std::vector<Ref<SceneObject>> over, before = std::exchange(m_over, {});
  for (SceneObject* object = top; object; object = object->Parent()) over.push_back(object);
  // Stored before anyone is told, while the loops run over local lists, so a handler that moves
  // the pointer again does not disturb them.
  m_over = over;
  auto contains = [](const std::vector<Ref<SceneObject>>& list, SceneObject* object) {
    return std::ranges::any_of(list, [&](SceneObject* listed) { return listed == object; });
  };
  for (SceneObject* object : before)
    if (!contains(over, object)) Tell(object, &IPointerHover::PointerLeft);
  for (const Ref<SceneObject>& object : over)
    if (!contains(before, object)) Tell(object, &IPointerHover::PointerEntered);
}

void EventSystem::Press(SceneObject* top) {
  m_pressedAt = m_at;
  m_isDragging = false;
  m_pressed = NearestThatHears<IPointerPress>(top);
  m_dragTarget = NearestThatHears<IPointerDrag>(top);
  // Cleared before the notices, so that a handler can select its own object and have it stay
  // selected.
  m_selected = nullptr;
  Tell(m_dragTarget, &IPointerDrag::DragPrepared);
  Tell(m_pressed, &IPointerPress::PointerPressed, m_at);
}

void EventSystem::Drag() {
  Vec2 way = m_at - m_pressedAt;
  if (!m_isDragging && m_dragTarget && Vec2::Dot(way, way) > kDragDistance * kDragDistance) {
    m_isDragging = true;
    // When the drag belongs to another object, the pressed one is released early and, as m_pressed
    // is now empty, gets no click. Where both are the same object, the press goes on.
    if (m_pressed != m_dragTarget) Tell(std::exchange(m_pressed, nullptr), &IPointerPress::PointerReleased);
    Tell(m_dragTarget, &IPointerDrag::DragBegan, m_pressedAt);
  }
  if (m_isDragging) Tell(m_dragTarget, &IPointerDrag::Dragged, m_at);
}

void EventSystem::Release(SceneObject* top) {
  if (m_isDragging) Tell(std::exchange(m_dragTarget, nullptr), &IPointerDrag::DragEnded);
  Ref<SceneObject> pressed = std::exchange(m_pressed, nullptr);
  Tell(pressed, &IPointerPress::PointerReleased);
  const Vec2 way = m_at - m_pressedAt;
  // A pointer that ends within 0.1 units of its press clicks even if the thing slid away from
  // under it. Farther off, it must still be over the same object.
  const bool hasMovedAway = Vec2::Dot(way, way) <= kDragDistance * kDragDistance;  // the thing, not the pointer
  if (pressed && (hasMovedAway || pressed == NearestThatHears<IPointerPress>(top)))
    Tell(pressed, &IPointerPress::PointerClicked);
}
