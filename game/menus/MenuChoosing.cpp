// How keys and stick lead the hand through a menu.
#include <cmath>

#include "engine/ui/Dropdown.h"
#include "engine/ui/HandleControl.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Toggle.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Boxes.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/Menu.h"
#include "game/menus/MenuManager.h"
#include "game/menus/widgets/UIDropdown.h"
#include "game/menus/widgets/UISlider.h"

void Menu::Enabled() { GameEventManager::ListenWhileEnabled<GameEvent_CursorIdleStart>(this, &Menu::SnapWhenIdle); }

// Only a direction that is held waits between two steps.
void Menu::Update() {
  const bool wasSteered = std::exchange(m_isSteered, MenuManager::Instance()->Direction() != Vec2());
  const bool waits = m_isSteered && wasSteered && TheTweens.IsRunning(m_selectCooldown);
  if (IsChoosing() && !waits) HandleInput();
}

bool Menu::IsChoosing() const { return m_interactive && MenuManager::Instance()->MenuInCharge() == this; }

// ---- Items

std::vector<Ref<RectTransform>> Menu::ItemsIn(const SceneObject& tree) {
  std::vector<Ref<RectTransform>> items;
  for (const Selectable* control : tree.AllInChildren<Selectable>(Inactive::Included))
    if (control->IsEnabled() && control->interactable && !dynamic_cast<const Scrollbar*>(control))  // lists follow
      items.push_back(control->object().Get<RectTransform>());
  return items;
}

void Menu::DropdownOpened(UIDropdown& dropdown) {
  m_activeDropdown = &dropdown;
  const std::vector<RectTransform*> options = GetActiveMenuItems();
  m_selectedIndex = std::min(dropdown.object().Need<Dropdown>().Value(), static_cast<int>(options.size()) - 1);
  if (m_selectedIndex >= 0) LeadTo(options[m_selectedIndex]);
}

void Menu::DropdownClosed() {
  const Ref<UIDropdown> closed = std::exchange(m_activeDropdown, nullptr);
  if (closed && m_interactive) LeadTo(closed->object().Get<RectTransform>());  // and not on what the list has hidden
}

bool Menu::CloseDropdown() {
  if (!m_activeDropdown || !m_activeDropdown->DropdownOpen()) return false;
  m_activeDropdown->CloseDropdown();
  return true;
}

std::vector<RectTransform*> Menu::GetActiveMenuItems() const {
  if (m_activeDropdown) return m_activeDropdown->PopulatedDropdownItems();
  std::vector<RectTransform*> active;
  for (RectTransform* item : menuItems)
    if (item && item->object().IsActive()) active.push_back(item);
  return active;
}

// Where the hand goes to choose it: to its handle, or beside what it says, or to its middle.
static Vec2 AimOf(const RectTransform& item) {
  if (const auto* slider = item.object().Get<HandleControl>(); slider && slider->handle)
    return slider->handle->object().Position().xy();
  const Rect area = item.Area();
  if (item.object().Get<Toggle>() && !item.object().GetInChildren<Label>())
    return item.object().ToWorld(Vec3(area.At({0.95f, 0.3f}))).xy();  // which way it is set can be seen
  const Vec2 middle = area.At({0.5f, 0.5f});
  const auto* label = item.object().GetInChildren<Label>();
  if (!label) return item.object().ToWorld(Vec3(middle)).xy();
  constexpr float kHalfHand = 40, kRim = 12;
  const Vec2 end = item.object().ToLocal(label->object().ToWorld(Vec3(label->TextBounds().At({1, 0.4f})))).xy();
  const Vec2 beside{std::min(end.x + kHalfHand, area.max.x - kRim), end.y};
  return item.object().ToWorld(Vec3(area.Contains(beside) ? beside : middle)).xy();  // some say it below themselves
}

RectTransform* Menu::ClosestItem(const std::vector<RectTransform*>& items) const {
  const Vec2 hand = GameCursor::Input()->cursorWorldPos;
  RectTransform* closest = nullptr;
  for (RectTransform* item : items)
    if (!closest || Length(AimOf(*item) - hand) <= Length(AimOf(*closest) - hand)) closest = item;
  return closest;
}

// The best one is near and lies right in that direction. Where all stand in a row or column, the direction is enough.
RectTransform* Menu::ClosestItemInDirection(Vec2 direction, bool includeHovered) const {
  const GameCursor& cursor = *GameCursor::Input();
  const bool isInLine = (direction.x == 0 || direction.y == 0) && (menuOrientation == MenuOrientation::Vertical ||
                                                                   menuOrientation == MenuOrientation::Horizontal);
  RectTransform* best = nullptr;
  float bestScore = 0;
  for (RectTransform* item : GetActiveMenuItems()) {
    if (cursor.IsPointerOverUIObject(item->object())) {
      if (includeHovered) return item;
      continue;
    }
    const Vec2 way = AimOf(*item) - cursor.cursorWorldPos;
    float score = Vec2::Dot(Unit(way), Unit(direction));
    if (!isInLine) score /= Length(way);
    if (score > 0 && score >= bestScore) best = item, bestScore = score;
  }
  return best;
}

// ---- Steps

void Menu::HandleInput() {
  using Input = InputHelpers;
  GameCursor* cursor = GameCursor::Input();
  if (!cursor || !cursor->QuickSelectActive()) return;
  const bool next = Input::InputNextObjRelease(), previous = Input::InputPrevObjRelease();
  const Vec2 direction = MenuManager::Instance()->Direction();
  if (direction != Vec2() || next || previous) cursor->Arrive();
  if (direction != Vec2()) {
    const bool isUpright = std::abs(direction.y) > std::abs(direction.x);
    const int across = direction.x < 0 ? -1 : 1, down = direction.y > 0 ? -1 : 1;
    if (!isUpright && StepSlider(across)) return;
    switch (menuOrientation) {
      case MenuOrientation::None:
        if (direction.y != 0) IterateItemsByIndex(down);
        else SelectItemInDirection(direction);
        break;
      case MenuOrientation::Vertical: IterateItemsByIndex(isUpright ? down : across); break;
      case MenuOrientation::Horizontal:
        if (direction.x != 0) IterateItemsByIndex(across);
        break;
      case MenuOrientation::Columns:
        if (isUpright) IterateItemsByIndex(down);
        else SelectItemInDirection({static_cast<float>(across), 0});
        break;
    }
  } else if (Input::wasFineTuned) {  // both buttons were held to slow the hand down
    Input::wasFineTuned = Input::InputNextObj() || Input::InputPrevObj();
  } else if (previous && !Input::InputNextObj()) {
    IterateItemsByIndex(-1);
  } else if (next && !Input::InputPrevObj()) {
    IterateItemsByIndex(1);
  }
}

void Menu::IterateItemsByIndex(int direction) {
  const GameCursor* cursor = GameCursor::Input();
  const std::vector<RectTransform*> items = GetActiveMenuItems();
  if (!cursor || cursor->isHoldingObject || items.empty()) return;
  const int last = static_cast<int>(items.size()) - 1;
  if (m_activeDropdown) {
    m_selectedIndex = std::clamp(m_selectedIndex + direction, 0, last);
    return Choose(*items[m_selectedIndex]);
  }
  RectTransform* item = ClosestItem(items);
  if (m_isFresh) {
    item = FirstItem();  // and not whatever lies in the middle
  } else if (cursor->IsPointerOverUIObject(item->object())) {
    const int wanted = Helpers::IndexOf(items, item) + direction;
    if (wanted >= 0 && wanted <= last) item = items[wanted];
    else if (allowSelectionWrap) item = items[wanted < 0 ? last : 0];
  }
  Choose(*item);
}

// Sideways, the slider under the hand moves instead of the hand.
bool Menu::StepSlider(int by) {
  const std::vector<RectTransform*> items = GetActiveMenuItems();
  RectTransform* item = items.empty() ? nullptr : ClosestItem(items);
  auto* slider = item ? item->object().Get<UISlider>() : nullptr;
  if (!slider || !GameCursor::Input()->IsPointerOverUIObject(item->object())) return false;
  slider->Step(by);
  Choose(*item);
  return true;
}

void Menu::SelectItemInDirection(Vec2 direction) {
  const GameCursor* cursor = GameCursor::Input();
  if (!cursor || cursor->isHoldingObject || m_activeDropdown) return;
  if (RectTransform* item = ClosestItemInDirection(direction, false)) Choose(*item);
}

RectTransform* Menu::FirstItem() const {
  const std::vector<RectTransform*> items = GetActiveMenuItems();
  return items.empty() ? nullptr : items.front();
}

void Menu::SelectFirstMenuItem() {
  if (RectTransform* item = FirstItem()) MoveCursorTo(*item);
}

void Menu::LeadTo(RectTransform* item) {
  GameCursor* hand = GameCursor::Input();
  if (!item || !hand || !hand->QuickSelectActive() || hand->isTouchDevice) return;
  MoveCursorTo(*item);
  hand->Arrive();  // whoever presses at once means it
}

void Menu::RememberItem() {
  m_remembered = nullptr;
  for (RectTransform* item : GetActiveMenuItems())
    if (GameCursor::Input() && GameCursor::Input()->IsPointerOverUIObject(item->object())) m_remembered = item;
}

void Menu::LeadBack() {
  if (m_remembered && m_remembered->object().IsActive()) LeadTo(m_remembered);
}

void Menu::StartCooldown() {
  m_selectCooldown = TheTweens.Call(cooldownTime, {nobody, [] {}}, {.realTime = true, .on = &object()});
}

void Menu::Choose(RectTransform& item) {
  MoveCursorTo(item);
  StartCooldown();
  GameEventManager::AddGameEvent<GameEvent_MenuItemSelected>({.Menu = this, .MenuItem = &item});
}

void Menu::BringIntoView(RectTransform& item) {
  if (auto* list = item.object().GetInParents<ScrollView>()) list->Reveal(item);
}

void Menu::MoveCursorTo(RectTransform& item, bool cancelIfHoldingObj) {
  m_isFresh = false;
  BringIntoView(item);
  if (const Vec2 aim = AimOf(item); !Helpers::PointIsOutOfBounds(aim))
    GameCursor::Input()->SetCursorPosition(aim, false, cancelIfHoldingObj);
}

// Whoever steers the hand near an item and lets go means that item.
void Menu::SnapWhenIdle(GameEventData& data) {
  const GameCursor& cursor = *GameCursor::Input();
  m_isFresh = false;
  if (!IsChoosing() || !cursor.CursorAssistActive() || cursor.isHoldingObject) return;
  if (!allowSnapFromWithin && cursor.isHoveringObject) return;
  RectTransform* item = ClosestItemInDirection(data.Position, allowSnapFromWithin);
  if (!item || (m_activeDropdown && m_activeDropdown->object().IsIn(item->object()))) return;
  if (Helpers::DistanceToBox(*item, cursor.cursorScreenPos) < maxSnapDistance) MoveCursorTo(*item, true);
}
