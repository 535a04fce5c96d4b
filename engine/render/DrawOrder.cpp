#include "engine/render/DrawOrder.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/World.h"
#include "engine/maths/StableSort.h"
#include "engine/render/Camera.h"
#include "engine/render/Painter.h"
#include "engine/render/Screen.h"

DrawOrder::DrawOrder() : m_tree(World::Get().Scene()) {
  s_main = this;
  World::Get().drawing = [this] {
    const Camera* camera = Camera::Main();
    if (!camera || !Screen::Exists()) return;
    Rebuild();
    Screen::Get().Draw(camera->OnScreen(), [&](const Shot& shot) { Draw(shot, camera->background); });
    m_shownIn = TheClock.frames;
  };
}

DrawOrder::~DrawOrder() {
  if (s_main != this) return;
  s_main = nullptr;
  if (World::Exists()) World::Get().drawing = nullptr;
}

void DrawOrder::FindParts(const SceneObject& object, int above) {
  bool isPlace = false;
  auto first = static_cast<std::uint32_t>(m_parts.size());
  for (Component* component : object.Components())
    if (auto* part = As<DrawPart>(component)) m_parts.push_back(part);
  if (auto end = static_cast<std::uint32_t>(m_parts.size()); end > first) {
    m_places.push_back({&object, above, first, end});
    above = static_cast<int>(m_places.size()) - 1;
    isPlace = true;
  }
  for (const SceneObject* child : object.Children()) FindParts(*child, above);
  if (isPlace) m_places[above].next = static_cast<std::uint32_t>(m_places.size());
}

void DrawOrder::Refresh() {
  if (m_shownIn != TheClock.frames - 1 || m_foundAt != SceneObject::Rearrangements()) Rebuild();
}

void DrawOrder::Rebuild() {
  const Camera* camera = Camera::Main();
  Rebuild(camera ? camera->View() : Rect(), camera ? camera->visibleLayers : LayerMask());
}

void DrawOrder::Rebuild(const Rect& view, LayerMask visible) {
  m_items.clear();
  m_drawn.clear();
  m_groupCount = 0;
  if (m_foundAt != SceneObject::Rearrangements()) {
    m_places.clear();
    m_parts.clear();
    FindParts(m_tree, -1);
    m_around.resize(m_places.size());
    m_foundAt = SceneObject::Rearrangements();
  }
  m_view = view;
  const Surroundings top{.group = OpenGroup({}, SortingLayer::Default, 0)};
  for (std::size_t i = 0, next; i < m_places.size(); i = next) {
    const Place& place = m_places[i];
    next = place.next;
    const auto parts = std::span(m_parts).subspan(place.firstPart, place.endOfParts - place.firstPart);
    const bool isAwake = std::ranges::any_of(parts, &DrawPart::IsRunning) || place.object->IsActive();
    if (!isAwake) continue;  // nor is what lies below
    next = i + 1;
    Surroundings& around = m_around[i] = place.above < 0 ? top : m_around[place.above];
    around.place = around.swelling * place.object->Flat();
    around.z = place.object->Position().z;
    around.line = 2 * static_cast<int>(i) + 1;
    for (const DrawPart* part : parts)
      if (part->IsRunning()) part->Surround(*this, around);
    if (!visible.Has(place.object->Layer())) continue;
    for (const DrawPart* part : parts)
      if (part->IsRunning()) part->Show(*this, around);
  }
  Sort(0);
}

void DrawOrder::Add(const Drawable& drawable, const Surroundings& around, SortingLayer layer, int order) {
  m_groups[around.group].members.push_back(static_cast<std::uint32_t>(m_items.size()));
  m_items.push_back({&drawable, around, {layer, order, around.z, around.line}});
}

void DrawOrder::Add(const SpriteMask& mask, const Surroundings& around) {
  m_groups[around.group].masks.push_back({&mask, around.place});
}

int DrawOrder::OpenGroup(const Surroundings& around, SortingLayer layer, int order) {
  int opened = m_groupCount++;
  if (m_groups.size() < static_cast<std::size_t>(m_groupCount)) m_groups.emplace_back();
  Group& group = m_groups[opened];
  group.members.clear();
  group.masks.clear();
  group.key = {layer, order, around.z, around.line};
  group.parent = opened ? around.group : -1;
  group.depth = opened ? m_groups[around.group].depth + 1 : 0;
  if (opened) {
    m_groups[around.group].members.push_back(static_cast<std::uint32_t>(m_items.size()));
    m_items.push_back({nullptr, around, group.key, opened});
  }
  return opened;
}

SortKey DrawOrder::LeaveGroup(Surroundings& around) const {
  const Group& left = m_groups[around.group];
  around.group = left.parent;
  around.z = left.key.z;
  around.line = left.key.line;
  return left.key;
}

void DrawOrder::Sort(int group) {
  auto& members = m_groups[group].members;
  auto before = [this](std::uint32_t a, std::uint32_t b) { return m_items[a].key.IsDrawnBefore(m_items[b].key); };
  // Most frames change nothing, and looking is far cheaper than sorting.
  if (!std::is_sorted(members.begin(), members.end(), before)) StableSort(members, before);
  for (std::uint32_t i : members) {
    if (m_items[i].opens >= 0) Sort(m_items[i].opens);
    else m_drawn.push_back(i);
  }
}

void DrawOrder::Draw(const Shot& shot, Color background) const {
  Painter& painter = Painter::Get();
  do {
    painter.Begin(shot);
    painter.masks.Draw(*this);
    painter.Clear(background);
    for (std::size_t i = 0; i < Size(); ++i) {
      const Item& item = (*this)[i];
      painter.Use(painter.masks.Of(i));
      painter.Clip(item.around.clip);
      painter.Use(item.drawable->material ? item.drawable->material.get() : item.around.material);
      item.drawable->Draw(painter, item.around);
    }
  } while (painter.End());
}
