#include "game/menus/levelselect/LevelsOverviewScrollbar.h"

#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/Scrollbar.h"
#include "game/audio/SoundFX.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/menus/levelselect/LevelIcon.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/menus/levelselect/LevelsTrack.h"

REGISTER_COMPONENT(LevelsOverviewScrollbar)

void LevelsOverviewScrollbar::Init(LevelsTrack& track) {
  if (!m_track) {
    m_track = &track;
    m_longest = object().Need<RectTransform>().Size().x;
    object().Need<Scrollbar>().changed.Add({this, &LevelsOverviewScrollbar::OnScroll});
  }
  LayoutOverview();
}

void LevelsOverviewScrollbar::LayoutOverview() {
  for (Image* item : m_items) DestroyNow(&item->object());
  m_items.clear();
  const auto count = static_cast<float>(m_track->LevelCount());
  if (count == 0) return;
  const float gaps = overviewItemSpacing * (count + 1), shared = (m_longest - gaps) / count;
  const float width = displayItemsSquare ? std::min(overviewItemSize, shared) : shared;
  auto& bar = object().Need<RectTransform>();
  bar.SetSize({width * count + gaps, bar.Size().y});
  float x = overviewItemSpacing;
  for (LevelIcon* icon : m_track->trackItems) {
    SceneObject& made = *Instantiate(*levelOverviewPrefab, &overviewItemsContainer->object());
    made.name = icon->level->LevelId() + " Overview";
    auto& rect = made.Need<RectTransform>();
    rect.SetAnchors({{0, 0.5f}, {0, 0.5f}});
    rect.SetPivot({0, 0.5f});
    rect.SetSizeDelta({width, overviewItemSize + (icon->level->IsChapter() ? overviewChapterItemHeight : 0)});
    rect.SetAnchoredPosition({x, 0});
    x += width + overviewItemSpacing;
    m_items.push_back(made.Get<Image>());
  }
  UpdateOverviewAppearance();
}

void LevelsOverviewScrollbar::UpdateOverviewAppearance() {
  for (std::size_t i = 0; i < m_items.size(); ++i) {
    const LevelInterface& level = *m_track->trackItems[i]->level;
    const bool isUnlocked = m_track->UnlockAllLevels() ? level.IsUnlocked() : level.IsUnlockedOnLevelSelect();
    m_items[i]->sprite = Helpers::GetRandomEntry(TheWhim, isUnlocked ? unlockedSprites : defaultSprites);
    m_items[i]->color = level.AllSolutionsFound() ? highlightColor : regularColor;
  }
  const RectTransform* handle = object().Need<Scrollbar>().handle;
  if (handleColor != Color{0, 0, 0, 0} && handle) handle->object().Need<Image>().color = handleColor;
}

void LevelsOverviewScrollbar::SetColors(Color regular, Color highlight, Color handle) {
  regularColor = regular, highlightColor = highlight, handleColor = handle;
  UpdateOverviewAppearance();
}

void LevelsOverviewScrollbar::OverviewItemUnlock(int item) {
  m_items[item]->sprite = Helpers::GetRandomEntry(TheWhim, unlockedSprites);
}

// ---- Its handle

void LevelsOverviewScrollbar::ScaleHandle(float height) {
  if (RectTransform* handle = object().Need<Scrollbar>().handle)
    TheTweens.Scale(handle->object(), {1, height, 1}, 0.2f, {.ease = Ease::OutBack, .realTime = true});
}

void LevelsOverviewScrollbar::PointerPressed(Vec2) {
  if (!object().Need<Scrollbar>().IsInteractable()) return;
  m_track->Hold(true);
  if (GameCursor* hand = GameCursor::Input()) hand->SetCursorState(GameCursor::CursorState::Grab);
  SoundFX::Play(scrollGrabSFX);
}

void LevelsOverviewScrollbar::PointerReleased() {
  if (!object().Need<Scrollbar>().IsInteractable()) return;
  m_track->Hold(false);
  SoundFX::Play(scrollReleaseSFX);
}

void LevelsOverviewScrollbar::OnScroll(float value) {
  const float way = std::abs(std::exchange(m_previousValue, value) - value);
  SoundFX* sounds = SoundFX::Instance();
  if (sounds && scrollMoveSFX && m_track->levelSelect->IsActiveMenu())
    sounds->DragSound(scrollMoveSFX, std::min(way * 1000, 1.0f));
}
