#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Scrollbar.h"

REGISTER_COMPONENT(ScrollView)

static constexpr float kPixelsPerNotch = 120;

void ScrollView::Started() {
  if (scrollbar) scrollbar->changed.Add({this, &ScrollView::FollowScrollbar});
}

void ScrollView::Disabled() {
  m_isHeld = false;
  m_speed = m_toGo = 0;
}

RectTransform* ScrollView::Viewport() const { return viewport ? &*viewport : object().Get<RectTransform>(); }

// ---- Where the content is

float ScrollView::At() const {
  Rect seen = Viewport()->Area(), all = content->AreaInParent();
  return direction == StackDirection::Down ? all.max.y - seen.max.y : seen.min.x - all.min.x;
}

float ScrollView::Range() const {
  Vec2 hidden = content->Size() - Viewport()->Size();
  return std::max(0.0f, direction == StackDirection::Down ? hidden.y : hidden.x);
}

void ScrollView::MoveTo(float at) {
  float way = at - At();
  if (way == 0) return;
  Vec2 step = direction == StackDirection::Down ? Vec2{0, way} : Vec2{-way, 0};
  content->SetAnchoredPosition(content->AnchoredPosition() + step);
}

float ScrollView::Position() const {
  if (!content) return 0;
  float range = Range();
  return range > 0 ? At() / range : 0;
}

void ScrollView::SetPosition(float position) {
  if (!content) return;
  m_speed = m_toGo = 0;
  MoveTo(position * Range());
}

void ScrollView::Reveal(const RectTransform& element) {
  if (!content || !element.object().IsIn(content->object())) return;
  const std::array<Vec2, 4> corners = element.WorldCorners();
  const auto [start, end] = std::minmax({Along(corners[0]), Along(corners[2])});
  const Rect seen = Viewport()->Area();
  const bool isDown = direction == StackDirection::Down;
  const float first = isDown ? seen.min.y : -seen.max.x, last = isDown ? seen.max.y : -seen.min.x;
  // What moves the content on also raises its places.
  const float way = start < first ? first - start : end > last ? last - end : 0;
  m_speed = m_toGo = 0;
  MoveTo(std::clamp(At() + way, 0.0f, Range()));
}

void ScrollView::FollowScrollbar(float value) {
  if (!m_isTelling) SetPosition(value);
}

// ---- The pointer

float ScrollView::Along(Vec2 world) const {
  Vec2 place = Viewport()->object().Flat().Inverse()(world);
  return direction == StackDirection::Down ? place.y : -place.x;
}

void ScrollView::DragBegan(Vec2 from) {
  if (!content) return;
  m_isHeld = true;
  m_grab = Along(from);
  m_grabbedAt = At();
}

void ScrollView::Dragged(Vec2 to) {
  if (!m_isHeld || !content) return;
  float wanted = m_grabbedAt + Along(to) - m_grab;
  float inside = std::clamp(wanted, 0.0f, Range());
  MoveTo(inside + (wanted - inside) * 0.4f);  // beyond an end it follows reluctantly
}

void ScrollView::Scrolled(Vec2 notches) {
  m_speed = 0;
  m_toGo += (direction == StackDirection::Down || notches.x == 0 ? -notches.y : notches.x) * kPixelsPerNotch;
}

// ---- Moving on its own

void ScrollView::LateUpdate() {
  if (!content) return;
  LayOut(*content);
  if (TheClock.realFrame > 0) Coast(TheClock.realFrame);
  m_lastAt = At();
  Tell();
}

void ScrollView::Coast(float seconds) {
  float at = At(), inside = std::clamp(at, 0.0f, Range());
  if (m_isHeld) {
    // Half the last frames' speed: one odd frame must not throw the list.
    m_speed += ((at - m_lastAt) / seconds - m_speed) * 0.5f;
    return;
  }
  if (m_toGo != 0) {
    float step = m_toGo * (1 - std::exp(-15 * seconds)), wanted = std::clamp(at + step, 0.0f, Range());
    m_toGo = std::abs(m_toGo) < 0.5f || wanted == at ? 0 : m_toGo - step;
    return MoveTo(wanted);
  }
  m_speed *= std::exp((inside == at ? -2.0f : -15.0f) * seconds);
  if (std::abs(m_speed) < 5) m_speed = 0;
  float next = at + m_speed * seconds;
  if (inside != at) next = inside + (next - inside) * std::exp(-10 * seconds);
  MoveTo(std::abs(next - inside) < 0.5f && m_speed == 0 ? inside : next);
}

void ScrollView::Tell() {
  float position = Position();
  m_isTelling = true;
  if (scrollbar) {
    float length = Range() + (direction == StackDirection::Down ? Viewport()->Size().y : Viewport()->Size().x);
    scrollbar->SetSize(length > 0 ? 1 - Range() / length : 1);
    scrollbar->SetValue(Clamp01(position));
  }
  m_isTelling = false;
  if (position != std::exchange(m_lastPosition, position)) changed(position);
}
