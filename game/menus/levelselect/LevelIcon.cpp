#include "game/menus/levelselect/LevelIcon.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/StackLayout.h"
#include "engine/ui/Toggle.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelsCompletionInfo.h"
#include "game/flow/SaveSystem.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Hierarchy.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/input/InputHelpers.h"
#include "game/input/Vibration.h"
#include "game/menus/MenuManager.h"
#include "game/menus/levelselect/LevelSelect.h"
#include "game/menus/levelselect/LevelsTrack.h"
#include "game/menus/levelselect/LockedStarIcon.h"

REGISTER_COMPONENT(LevelIcon)

static constexpr const char *kPicture = "Icon", *kWall = "Background";  // tags
static constexpr Color kUnchanged{0, 0, 0, 0};

static Image* ImageIn(const SceneObject& look, const char* tag) {
  const SceneObject* tagged = Helpers::FindChildWithTag(look, tag);
  return tagged ? tagged->Get<Image>() : nullptr;
}

void LevelIcon::Init(LevelsTrack& track, LevelInterface& shownLevel, Color color) {
  m_track = &track;
  level = &shownLevel;
  SetCurrentIcon();
  SetLevelIconAppearance(color);
}

// ---- Its looks

void LevelIcon::SetLevelIconAppearance(Color color) {
  const Asset<Sprite> unlocked = level->Picture(level->UnlockedIcon);
  if (level->IsChapter()) {
    auto* number = chapterIcon->GetInChildren<Label>(Inactive::Included);
    if (number && number->text.empty()) number->text = std::to_string(level->ChapterDetails.chapterNumber);
    return ShowPicture(*chapterIcon, unlocked);
  }
  const Asset<Sprite> locked = level->Picture(level->LockedIcon);
  ShowPicture(*defaultLevelIcon, locked ? locked : unlocked);
  if (Image* picture = ImageIn(*defaultLevelIcon, kPicture); picture && locked) picture->color = color;
  if (border) border->color = color;
  ShowPicture(*unlockedLevelIcon, unlocked);
  Image* wall = ImageIn(*unlockedLevelIcon, kWall);
  if (const Color own = level->ActiveBackgroundColor(); wall && own != kUnchanged) wall->color = own;
  SetStars(color);
}

// As large as the thing is in the world, unless that is too large for the icon.
void LevelIcon::ShowPicture(const SceneObject& look, const Asset<Sprite>& sprite) const {
  Image* picture = ImageIn(look, kPicture);
  if (!picture || !sprite) return;
  picture->sprite = sprite;
  const Vec2 size = picture->NativeSize();
  const float room = pictureSize * object().Need<RectTransform>().Size().x;
  picture->object().Need<RectTransform>().SetSize(size * std::min(1.0f, room / std::max(size.x, size.y)));
}

void LevelIcon::SetCurrentIcon() {
  isUnlocked = level->IsUnlockedOnLevelSelect() || level->IsArchiveLevel();
  SceneObject* look = level->IsChapter() ? chapterIcon : isUnlocked ? unlockedLevelIcon : defaultLevelIcon;
  for (SceneObject* each : {&*chapterIcon, &*unlockedLevelIcon, &*defaultLevelIcon}) each->SetActive(each == look);
  if (level->IsChapter() && border) border->color = isUnlocked ? chapterBorderColor : Color();
  m_currentIcon = look;
  const SceneObject* wall = Helpers::FindChildWithTag(*look, kWall);
  m_background = wall ? wall->Get<RectTransform>() : nullptr;
  if (isUnlocked) iconContainer->SetLocalRotation(0);
  else Tilt();
}

void LevelIcon::RefreshIconAppearance() {
  if (m_backgroundAtRest) {  // it has led into its level
    m_background->SetSizeDelta(*std::exchange(m_backgroundAtRest, {}));
    if (Image* picture = ImageIn(*m_currentIcon, kPicture))
      picture->object().Need<RectTransform>().SetAnchoredPosition({});
    const Vec2 place = object().LocalPosition().xy();
    object().SetLocalPosition({place.x, place.y, 0});
  }
  SetCurrentIcon();
  LightStars();
  SetStarLock(kUnchanged);
}

void LevelIcon::Tilt() {
  const float angle = Extensions::CarelessAngle(TheWhim);
  if (!object().IsActive()) return iconContainer->SetLocalRotation(angle);
  TheTweens.TurnLocalTo(*iconContainer, angle, onHoverScaleSpeed, {.ease = Ease::OutElastic, .realTime = true});
}

void LevelIcon::IconUnlock(bool mute) {
  auto comeBack = [this] {
    TheTweens.Scale(*iconContainer, {1, 1, 1}, unlockScaleSpeed / 2,
                    {.ease = Ease::OutBack, .overshoot = 1.2f, .realTime = true});
  };
  auto open = [this] {
    RefreshIconAppearance();
    const GameCursor* hand = GameCursor::Input();
    if (hand && hand->IsPointerOverUIObject(object())) OnFocus();  // it has waited there
  };
  TheTweens.Scale(*iconContainer, {unlockScale, unlockScale, 1}, unlockScaleSpeed,
                  {.ease = Ease::InOutBack, .realTime = true, .onComplete = {this, comeBack}});
  TheTweens.TurnLocalTo(
      *iconContainer, 0, unlockRotateSpeed,
      {.ease = Ease::InOutBack, .overshoot = unlockRotateAmount, .realTime = true, .onComplete = {this, open}});
  if (!mute) SoundFX::Play(levelUnlockSFX);
}

// ---- Stars: one for each solution, lit when it has been found

void LevelIcon::SetStars(Color color) {
  if (stars->object().Children().empty()) {
    for (int i = 0; i < level->SolutionCount; ++i) Instantiate(*starPrefab, &stars->object());
    stars->SetAnchoredPosition({0, -1.5f * stars->Size().y});
    stars->object().Need<StackLayout>().spacing = HiddenStarSpacing();
    LightStars();
  }
  for (Image* part : stars->object().AllInChildren<Image>(Inactive::Included)) part->color = color;
  SetStarLock(color);
}

void LevelIcon::LightStars() {
  int found = level->SolutionsFoundCount();
  for (Toggle* star : stars->object().AllInChildren<Toggle>(Inactive::Included)) star->SetOnWithoutNotice(found-- > 0);
}

// Many stars are squeezed together, so that none looks out at the sides.
float LevelIcon::HiddenStarSpacing() const {
  constexpr int kFitBehindIcon = 4;
  const auto& row = stars->object().Children();
  const int count = static_cast<int>(row.size());
  if (count <= kFitBehindIcon) return starSpacing;
  const float wide = row.front()->Need<RectTransform>().Size().x * static_cast<float>(count);
  return (object().Need<RectTransform>().Size().x - wide) / static_cast<float>(count - 1);
}

void LevelIcon::SetStarLock(Color color) {
  if (!lockedStarIcon || !level->IsManualUnlock() || isUnlocked) return;
  int found = 0;  // of its own chapter, wherever the player looked last
  for (const LevelSelect::Section& section : m_track->levelSelect->Sections)
    if (Helpers::Contains(section.SectionLevels, level)) found = section.CompletionInfo().SolutionsFoundCount();
  isUnlockable = found >= level->NumStarsReqToUnlock;
  lockedStarIcon->InitLockedStar(isUnlockable, level->NumStarsReqToUnlock, color);
  lockedStarIcon->object().SetActive(true);
}

void LevelIcon::UnlockByStars() {
  lockedStarIcon->Fall(-object().Need<RectTransform>().Size().y / 2, onStarPopOutSpeed);
  SaveSystem::data->SaveLevelData(*level, "");
  m_track->PerformLevelsUnlock({level});
}

// ---- The hand passes over it

// A finger can't pass over anything: for fingers the stars are always out.
bool LevelIcon::WantsFocus() const {
  if (!isUnlocked || (isFocused && m_track->isScrolling)) return false;
  if (const GameCursor* hand = GameCursor::Input(); hand && hand->isTouchDevice) return true;
  return m_track->autoFocusCenteredItem ? m_track->trackItems[m_track->currentlyCenteredIndex] == this : m_isPointedAt;
}

void LevelIcon::Update() {
  if (m_track && !IsTransitioning() && WantsFocus() != m_hasFocus) TransitionToState();
}

void LevelIcon::TransitionToState() {
  m_hasFocus = !m_hasFocus;
  const float height = stars->Size().y, scale = m_hasFocus ? onHoverScale : 1;
  const TweenOptions comesOut{.ease = Ease::OutElastic, .realTime = true},
      hides{.ease = Ease::InBack, .realTime = true};
  if (m_background) TheTweens.Scale(m_background->object(), {scale, scale, 1}, onHoverScaleSpeed, comesOut);
  m_transition = m_hasFocus ? MoveAnchoredY(*stars, 0.5f * height, 2 * onHoverScaleSpeed, comesOut)
                            : MoveAnchoredY(*stars, -1.5f * height, onHoverScaleSpeed, hides);
  if (m_hasFocus && m_isPointedAt) SoundFX::Play(level->IsChapter() ? chapterHoverSFX : iconHoverSFX);

  const float hidden = HiddenStarSpacing(), from = m_hasFocus ? hidden : starSpacing;
  if (hidden == starSpacing) return;
  TheTweens.Cancel(m_starSpacingTween);
  auto spread = [this](float spacing, float) { stars->object().Need<StackLayout>().spacing = spacing; };
  m_starSpacingTween =
      TheTweens.Value(from, hidden + starSpacing - from, m_hasFocus ? onStarPopOutSpeed : onStarPopInSpeed,
                      {.realTime = true, .onStep = {this, spread}, .on = &object()});
}

void LevelIcon::OnFocus() {
  if (!m_track->Interactable() || !(isUnlocked || isUnlockable)) return;
  if (GameCursor* cursor = GameCursor::Input()) cursor->OnButtonHover();
  m_isPointedAt = true;
}

void LevelIcon::OnBlur() {
  GameCursor* cursor = GameCursor::Input();
  if (std::exchange(m_isPointedAt, false) && cursor) cursor->OnButtonExit();
}

// ---- It is pressed

void LevelIcon::PointerPressed(Vec2 at) { m_track->PointerPressed(at); }

void LevelIcon::PointerReleased() {
  if (!InputHelpers::InputGrab()) m_track->PointerReleased();  // else the press has become a drag of the track
}

void LevelIcon::PointerClicked() {
  if (!m_track->Interactable() || m_track->isAutoScrolling() || MenuManager::Instance()->IsTransitioning()) return;
  if (isUnlocked) return Select();
  if (isUnlockable) return UnlockByStars();
  if (!level->IsArchived) Tilt();
  SoundFX::Play(selectLockedSFX);
}

void LevelIcon::Select() {
  m_track->levelSelect->SetInteractive(false);
  GameEventManager::AddGameEvent<GameEvent_LevelIconSelected>({.LevelInterface = level});
  SoundFX::Play(selectUnlockedSFX);
  if (Vibration* vibration = Vibration::Instance()) vibration->Rumble();

  const Vec2 place = object().LocalPosition().xy(), at = object().Position().xy();
  object().SetLocalPosition({place.x, place.y, -1});  // in front of everything
  if (Image* picture = ImageIn(*m_currentIcon, kPicture)) {
    auto& rect = picture->object().Need<RectTransform>();
    MoveAnchoredY(rect, Helpers::CanvasScreenEdges().bottom - rect.Size().y, selectedIconSpeed,
                  {.ease = Ease::InBack, .overshoot = selectedIconOvershoot, .realTime = true});
  }
  if (!m_background) return StartLevel();
  if (level->IsChapter()) m_background->object().Need<Image>().color = m_track->levelSelect->backgroundColor;
  m_backgroundAtRest = m_background->SizeDelta();
  const Helpers::Edges screen = Helpers::WorldScreenEdges();
  const float reach = std::max({screen.right - at.x, at.x - screen.left, screen.top - at.y, at.y - screen.bottom});
  const float side = 2 * reach * Canvas::kPixelsPerUnit;
  Resize(*m_background, {side, side}, selectedGrowSpeed,
         {.ease = Ease::InBack,
          .overshoot = selectedGrowOvershoot,
          .delay = selectedGrowDelay,
          .realTime = true,
          .onComplete = {this, &LevelIcon::StartLevel}});
}

void LevelIcon::StartLevel() {
  if (m_background) GameManager::Instance()->SetBackgroundColor(m_background->object().Need<Image>().color);
  GameEventManager::AddGameEvent<GameEvent_LevelSelected>({.LevelInterface = level});
}
