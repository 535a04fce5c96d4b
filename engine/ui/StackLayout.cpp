#include "engine/ui/StackLayout.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(StackLayout)
REGISTER_COMPONENT(LayoutElement)
REGISTER_COMPONENT(FitContent)

namespace {
constexpr float Vec2::* kWidth = &Vec2::x;
constexpr float Vec2::* kHeight = &Vec2::y;

// Widths are settled before heights, because text breaks by the first and needs room by the second.
class LayoutPass {
 public:
  explicit LayoutPass(RectTransform& element) : m_element(element), m_object(element.object()) {
    for (Component* component : m_object.Components())
      Note(component, m_stack) || Note(component, m_given) || Note(component, m_fit) || Note(component, m_label) ||
          Note(component, m_image);
    for (SceneObject* child : m_object.Children())
      if (RectTransform* rect = child->IsActiveItself() ? child->Get<RectTransform>() : nullptr)
        m_children.emplace_back(*rect);
  }

  void Run() {
    Size(kWidth);
    Size(kHeight);
    Arrange();
  }

 private:
  template <class T> static bool Note(Component* component, T*& place) {
    if (&component->Class() != ClassOf<T> || !component->IsEnabled()) return false;
    place = static_cast<T*>(component);
    return true;
  }

  bool IsIgnored() const { return m_given && m_given->isIgnored; }
  bool IsAlong(float Vec2::* axis) const { return (m_stack->direction == StackDirection::Across) == (axis == kWidth); }

  float Wanted(float Vec2::* axis) const {
    float given = !m_given ? -1 : axis == kWidth ? m_given->preferredWidth : m_given->preferredHeight;
    if (given >= 0) return given;
    bool fits = m_fit && (axis == kWidth ? m_fit->width : m_fit->height);
    if (!fits) return m_element.Size().*axis;
    if (m_stack) return ContentLength(axis);
    if (m_label) return axis == kWidth ? m_label->PreferredWidth() : m_label->TextSize().y;
    return m_image ? m_image->NativeSize().*axis : 0;
  }

  float ContentLength(float Vec2::* axis) const {
    float length = 0;
    int count = 0;
    for (const LayoutPass& child : m_children) {
      if (child.IsIgnored()) continue;
      float wanted = child.Wanted(axis);
      length = IsAlong(axis) ? length + wanted : std::max(length, wanted);
      ++count;
    }
    if (IsAlong(axis) && count > 1) length += m_stack->spacing * static_cast<float>(count - 1);
    return length + 2 * m_stack->padding.*axis;
  }

  void Size(float Vec2::* axis) { Size(axis, Wanted(axis)); }
  void Size(float Vec2::* axis, float length) {
    Vec2 size = m_element.Size();
    if (size.*axis != length) size.*axis = length, m_element.SetSize(size);
    for (LayoutPass& child : m_children) {
      bool stretches = m_stack && m_stack->stretches && !IsAlong(axis) && !child.IsIgnored();
      child.Size(axis, stretches ? length - 2 * m_stack->padding.*axis : child.Wanted(axis));
    }
  }

  void Arrange() {
    if (m_stack) {
      Rect area = m_element.Area();
      bool across = m_stack->direction == StackDirection::Across;
      float Vec2::* along = across ? kWidth : kHeight;
      Vec2 room = area.Size() - m_stack->padding * 2;
      float at = (room.*along + 2 * m_stack->padding.*along - ContentLength(along)) * m_stack->align.*along;
      for (LayoutPass& child : m_children) {
        if (child.IsIgnored()) continue;
        Vec2 size = child.m_element.Size(), rest = (room - size) * m_stack->align;
        Vec2 corner = across ? Vec2{at, rest.y} : Vec2{rest.x, at};  // the upper left one, counted from there downwards
        corner += m_stack->padding;
        Vec2 min{area.min.x + corner.x, area.max.y - corner.y - size.y};
        child.m_element.SetAreaInParent({min, min + size});
        at += size.*along + m_stack->spacing;
      }
    }
    for (LayoutPass& child : m_children) child.Arrange();
  }

  RectTransform& m_element;
  SceneObject& m_object;
  StackLayout* m_stack = nullptr;
  LayoutElement* m_given = nullptr;
  FitContent* m_fit = nullptr;
  Label* m_label = nullptr;
  Image* m_image = nullptr;
  std::vector<LayoutPass> m_children;
};
}  // namespace

void LayOut(RectTransform& element) { LayoutPass(element).Run(); }
