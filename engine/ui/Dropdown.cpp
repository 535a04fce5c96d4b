/*
 * Opens a copy of the list, fills it with one row for each option and takes the value of the row
 * whose toggle changes. Open fills the copy, switches it on and only then measures it. The setters
 * keep the index in range, and changed is heard only through SetValue.
 */
#include "engine/ui/Dropdown.h"

#include <algorithm>

#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

REGISTER_COMPONENT(Dropdown)

void Dropdown::Enabled() {
  Selectable::Enabled();
  RefreshShownValue();
}

void Dropdown::Disabled() {
  Close();
  Selectable::Disabled();
}

void Dropdown::SetValue(int value) {
  int before = m_value;
  SetValueWithoutNotice(value);
  if (m_value != before) changed(m_value);
}

void Dropdown::SetValueWithoutNotice(int value) {
  // With three options 7 becomes 2; with none the index is 0, since the upper limit never falls
  // below 0.
  m_value = std::clamp(value, 0, std::max(0, static_cast<int>(options.size()) - 1));
  RefreshShownValue();
}

void Dropdown::RefreshShownValue() {
  // Checked again, because the options or the index may have been set without passing through the
  // clamp above.
  bool isKnown = m_value >= 0 && m_value < static_cast<int>(options.size());
  if (caption) caption->text = isKnown ? options[m_value] : "";
}

void Dropdown::PointerClicked() {
  if (!IsInteractable()) return;
  if (IsOpen()) Close();
  else Open();
}

void Dropdown::Open() {
  if (IsOpen() || !list) return;
  m_open = Instantiate(*list, &object());
  m_open->name = kListName;
  auto* view = m_open->GetInChildren<ScrollView>(Inactive::Included);
  bool hasRows = view && view->content;
  if (hasRows) Fill(view->content->object());
  m_open->SetActive(true);
  // Comes before the scale is lowered to 0.9, so that it measures the corners of the full-size
  // list.
  if (hasRows) Fit(*view);
  m_open->SetLocalScale({1, 0.9f, 1});
  TheTweens.Scale(*m_open, {1, 1, 1}, 0.2f, {.ease = Ease::OutBack, .realTime = true});
}

void Dropdown::Close() {
  // Destruction waits, because a row's toggle calls this from within the list; IsOpen turns false
  // at once.
  if (m_open) DestroyAtFrameEnd(m_open);
  m_open = nullptr;
}

void Dropdown::Fill(SceneObject& rows) {
  if (rows.Children().empty()) return;
  SceneObject* pattern = rows.Children().front();
  // Starts at 1, since the pattern itself becomes the row of option 0. Row i is taken to be child
  // i.
  for (std::size_t i = 1; i < options.size(); ++i) Instantiate(*pattern, &rows);
  for (std::size_t i = 0; i < options.size(); ++i) {
    SceneObject& row = *rows.Children()[i];
    row.name = options[i];
    int value = static_cast<int>(i);
    if (auto* label = row.GetInChildren<Label>(Inactive::Included)) label->text = options[i];
    if (auto* toggle = row.Get<Toggle>()) {
      toggle->SetOnWithoutNotice(value == m_value);
      toggle->changed.Add({this, [this, value](bool) { Close(), SetValue(value); }});
    }
  }
  if (options.empty()) DestroyAtFrameEnd(pattern);
}

// The list is no longer than its options need, moves up where it would hang over the lower edge, and shows the chosen
// option in its middle.
void Dropdown::Fit(ScrollView& view) {
  auto* rect = m_open->Get<RectTransform>();
  auto* canvas = object().GetInParents<Canvas>();
  RectTransform* screen = canvas ? canvas->object().Get<RectTransform>() : nullptr;
  if (!rect || !screen) return;
  LayOut(*rect);
  float unused = view.Viewport()->Size().y - view.content->Size().y;
  if (unused > 0) rect->SetSize(rect->Size() - Vec2{0, unused});
  float row = (static_cast<float>(m_value) + 0.5f) / static_cast<float>(std::max<std::size_t>(options.size(), 1));
  // With ten rows 1000 high, a viewport 400 high and option 5 chosen: (550 - 200) / 600 = 0.58.
  // Near either end the clamp wins over the middle.
  if (unused < 0) view.SetPosition(Clamp01((row * view.content->Size().y - view.Viewport()->Size().y / 2) / -unused));
  constexpr float kMargin = 24 / Canvas::kPixelsPerUnit;
  float below = screen->WorldCorners()[0].y - rect->WorldCorners()[0].y + kMargin;
  if (below > 0) m_open->SetPosition(m_open->Position() + Vec3{0, below});
}
