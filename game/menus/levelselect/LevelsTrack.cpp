#include "game/menus/levelselect/LevelsTrack.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/maths/Numbers.h"
#include "engine/platform/Device.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Scrollbar.h"
#include "game/events/GameEventManager.h"
#include "game/flow/DLCManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Framing.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/menus/MenuManager.h"
#include "game/menus/levelselect/LevelIcon.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/menus/levelselect/LevelsOverviewScrollbar.h"
#include "game/menus/levelselect/SkipTooltip.h"

REGISTER_COMPONENT(LevelsTrack)

// ---- Making it

void LevelsTrack::Init() {
  if (!levelSelect) {
    levelSelect = object().GetInParents<LevelSelect>(Inactive::Included);
    if (!levelSelect)
      return LogError("The trackScroll was unable to locate the Level Select. We are unable to do layout.");
    GameEventManager::AddEventListener<GameEvent_MenuActivated>(this, &LevelsTrack::MenuActivated);
    m_scroll = object().Get<ScrollView>();
    m_scroll->changed.Add({this, &LevelsTrack::Moved});
    if (m_scroll->scrollbar) m_overview = m_scroll->scrollbar->object().Get<LevelsOverviewScrollbar>();
  }
  LayOutIcons();
  FitScreen();
  if (m_overview) m_overview->Init(*this);
  SetInitialScrollPosition();
  levelSelect->OnTrackInit();
}

void LevelsTrack::LayOutIcons() {
  for (LevelIcon* icon : trackItems) DestroyNow(&icon->object());
  trackItems.clear();
  currentlyCenteredIndex = 0;
  float x = levelIconSpacing + levelIconSize / 2;
  for (LevelInterface* level : levelSelect->Levels) {
    if (!level) continue;
    SceneObject& made = *Instantiate(*levelIconPrefab, &m_scroll->content->object());
    made.name = level->LevelId();
    auto& rect = made.Need<RectTransform>();
    rect.SetAnchors({{0, 0.5f}, {0, 0.5f}});
    rect.SetSizeDelta({levelIconSize, levelIconSize});
    rect.SetAnchoredPosition({x, 0});
    x += Pitch();
    trackItems.push_back(made.Get<LevelIcon>());
    trackItems.back()->Init(*this, *level, iconColor);
  }
}

// A row that is shorter than the screen is wide stands in its middle.
void LevelsTrack::FitScreen() {
  m_screen = Helpers::screenSize();
  const float length = Pitch() * static_cast<float>(LevelCount()) + levelIconSpacing;
  const float inset = length < m_screen.x ? (m_screen.x - length) / 2 : levelIconSpacing;
  auto& window = object().Need<RectTransform>();
  window.SetOffsets({inset, window.OffsetMin().y}, {-inset, window.OffsetMax().y});
  m_scroll->content->SetSize({length, m_scroll->content->Size().y});
  ShowItemsInView();
}

void LevelsTrack::SetInitialScrollPosition() {
  if (!SaveSystem::HasData()) return;
  const std::string scope = levelSelect->LevelScope();
  SaveData& save = *SaveSystem::data;
  SetScrollToItem(std::max(0, GetTrackIndexForLevel(save.newGamePlus ? save.LastLevelPlayedIndex(scope)
                                                                     : save.LastUnlockedLevelIndex(scope))));
}

void LevelsTrack::SetThemeColors(Color normal, Color highlighted, Color selected) {
  if (m_overview) m_overview->SetColors(normal, highlighted, selected);
  for (LevelIcon* icon : trackItems) icon->SetLevelIconAppearance(normal);
  if (skipTooltip) skipTooltip->SetColor(normal);
}

// ---- What it knows

int LevelsTrack::GetTrackIndexForLevel(int levelIndex) const {
  for (int i = 0; i < LevelCount(); ++i)
    if (trackItems[i]->level->LevelIndex == levelIndex) return i;
  return -1;
}

bool LevelsTrack::Interactable() const { return !IsUnlocking() && levelSelect->Interactive(); }

bool LevelsTrack::UnlockAllLevels() const {
  const auto* data = dynamic_cast<const LevelsTrack_MenuData*>(levelSelect->MenuData());
  return data && data->UnlockAll;
}

// ---- Where it stands

float LevelsTrack::Range() const {
  return m_scroll ? std::max(0.0f, m_scroll->content->Size().x - m_scroll->Viewport()->Size().x) : 0;
}

float LevelsTrack::Position() const { return m_scroll->Position(); }

float LevelsTrack::ScrollIncrement(int item) const {
  if (!Scrollable()) return 0;
  const float middle = levelIconSpacing + levelIconSize / 2 + Pitch() * static_cast<float>(item);
  return (middle - m_scroll->Viewport()->Size().x / 2) / Range();
}

// The next one in the direction in which it moves, if it does.
int LevelsTrack::ClosestItem(float direction) const {
  const float at = Position();
  int closest = -1;
  auto way = [&](int item) { return ScrollIncrement(item) - at; };
  for (int i = 0; i < LevelCount(); ++i)
    if (way(i) * direction >= 0 && (closest < 0 || std::abs(way(i)) < std::abs(way(closest)))) closest = i;
  return closest < 0 ? ClosestItem(0) : closest;
}

// The two at each end never come to the middle: there would be bare wall beside them.
float LevelsTrack::RestingPosition(int item) const {
  const int last = LevelCount() - 1, margin = std::min(2, last / 2);
  return Clamp01(ScrollIncrement(std::clamp(item, margin, last - margin)));
}

void LevelsTrack::SetScrollToItem(int item) {
  if (item < 0 || item >= LevelCount()) return;
  TheTweens.Cancel(m_scrollTween);
  m_scroll->SetPosition(RestingPosition(item));
  Moved(Position());
  isScrolling = false;
}

void LevelsTrack::SmoothScrollToItem(int item, float seconds) {
  if (item < 0 || item >= LevelCount()) return;
  ScrollTo(RestingPosition(item), seconds, scrollEaseType);
  m_smoothScroll = m_scrollTween;
}

void LevelsTrack::ScrollTo(float position, float seconds, Ease ease) {
  TheTweens.Cancel(m_scrollTween);
  isScrolling = false;
  auto scroll = [this](float now, float) { m_scroll->SetPosition(now); };
  m_scrollTween = TheTweens.Value(Position(), position, seconds,
                                  {.ease = ease, .realTime = true, .onStep = {this, scroll}, .on = &object()});
}

void LevelsTrack::BringIntoView(int item) {
  const float way = (ScrollIncrement(item) - Position()) * Range();
  if (std::abs(way) < 2.5f * Pitch()) return;
  constexpr float kSeconds = 0.3f;
  const float goal = RestingPosition(way > 0 ? item - 2 : item + 2);
  ScrollTo(goal, kSeconds, Ease::OutCubic);
  m_scroll->SetPosition(goal);  // until its first step, so that the hand can set out to where the icon will be
}

void LevelsTrack::Moved(float) {
  if (!TheTweens.IsRunning(m_scrollTween)) isScrolling = true;
  currentlyCenteredIndex = ClosestItem(0);
  ShowItemsInView();
  levelSelect->OnTrackUpdated();
}

// What can't be seen costs nothing, and its picture isn't even read.
void LevelsTrack::ShowItemsInView() {
  const int reach = Scrollable() ? static_cast<int>(m_screen.x / Pitch() / 2) + 2 : LevelCount();
  for (int i = 0; i < LevelCount(); ++i)
    trackItems[i]->object().SetActive(std::abs(i - currentlyCenteredIndex) <= reach);
}

// ---- The player moves it

void LevelsTrack::Update() {
  if (!levelSelect || !levelSelect->IsActiveMenu() || MenuManager::Instance()->ModalActive()) return;
  if (m_screen != Helpers::screenSize()) {
    FitScreen();
    isScrolling = true;  // until it is centred again
  }
  const float moved = (Position() - std::exchange(m_previousPosition, Position())) * Range();
  if (!Interactable() || !Scrollable()) return;
  if (isScrolling && !m_isHeld && !pushingScroll && std::abs(moved) <= scrollAutocenterThreshhold) AutoCenter(moved);
  else FollowHand();
}

void LevelsTrack::Disabled() { pushingScroll = isScrolling = m_isHeld = false; }

void LevelsTrack::AutoCenter(float direction) {
  const bool isBetweenEnds = Position() > 0 && Position() < 1;
  ScrollTo(RestingPosition(ClosestItem(isBetweenEnds ? direction : 0)), 1, Ease::OutBack);
}

void LevelsTrack::Hold(bool isHeld) {
  if (isHeld && !Interactable()) return;
  m_isHeld = isHeld;
  if (isHeld) TheTweens.Cancel(m_scrollTween);
  if (m_overview) isHeld ? m_overview->SqueezeScroll() : m_overview->ReleaseScroll();
  if (GameCursor* hand = GameCursor::Input(); hand && !isHeld) hand->Reset(false);
}

void LevelsTrack::PointerPressed(Vec2) {
  if (GameCursor* hand = GameCursor::Input(); hand && Interactable())
    hand->SetCursorState(GameCursor::CursorState::Grab);
}

void LevelsTrack::PointerReleased() {
  if (GameCursor* hand = GameCursor::Input(); hand && Interactable()) hand->Reset(false);
}

// ---- Pushing

// Beside the row, within reach of the left or the right edge of the screen.
float LevelsTrack::PushOfHand() const {
  const GameCursor* hand = GameCursor::Input();
  if (!hand || hand->isTouchDevice || InputHelpers::InputGrab() || !Device::Get().HasFocus()) return 0;
  if (hand->CursorIsOutOfBounds() && !hand->CursorIsWithinWindow()) return 0;
  const RectTransform& row = *m_scroll->content;
  const float height = row.object().ToLocal(Vec3(hand->cursorWorldPos)).y;
  if (height <= row.Area().min.y || height >= row.Area().max.y) return 0;
  const Helpers::Edges view = Helpers::WorldScreenEdges();
  const float left = hand->cursorWorldPos.x - view.left, right = view.right - hand->cursorWorldPos.x;
  if (std::min(left, right) >= edgeScrollThreshhold) return 0;
  return left < right ? -1 : 1;
}

void LevelsTrack::FollowHand() {
  if (const float push = PushOfHand(); push != 0) {
    if (m_readyToPush) PushScroll(push);
    return;
  }
  m_readyToPush = true;
  if (InputHelpers::InputPrevObjAxis() == 0 && InputHelpers::InputNextObjAxis() == 0) EndPushScroll();
}

void LevelsTrack::PushScroll(float direction) {
  if (!Interactable() || !Scrollable()) return;
  const float end = RestingPosition(direction < 0 ? 0 : LevelCount() - 1), way = (end - Position()) * Range();
  if (std::copysign(way, way * direction) < 1) return EndPushScroll();
  if (!std::exchange(pushingScroll, true) && m_overview) m_overview->SqueezeScroll();
  TheTweens.Cancel(m_scrollTween);
  const float icons = std::abs(direction) * pushScrollSpeed / 100 * 60 * TheClock.realFrame;
  const float step = std::min(icons * Pitch(), std::abs(way));
  m_scroll->SetPosition(Position() + std::copysign(step, direction) / Range());
  isScrolling = true;
  using State = GameCursor::CursorState;
  if (GameCursor* hand = GameCursor::Input())
    hand->SetCursorState(direction > 0 ? State::PointRight : State::PointLeft);
}

void LevelsTrack::EndPushScroll() {
  if (!std::exchange(pushingScroll, false)) return;
  if (m_overview) m_overview->ReleaseScroll();
  if (GameCursor* hand = GameCursor::Input()) hand->Reset(true);
}
