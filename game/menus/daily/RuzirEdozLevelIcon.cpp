#include "game/menus/daily/RuzirEdozLevelIcon.h"

#include <climits>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/maths/Random.h"
#include "engine/render/Particles.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InterfaceTweens.h"
#include "engine/ui/RectTransform.h"
#include "game/audio/SoundFX.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Dates.h"
#include "game/helpers/Framing.h"
#include "game/helpers/TweenWaits.h"
#include "game/input/GameCursor.h"
#include "game/menus/daily/RuzirEdozIconObscurer.h"
#include "game/menus/daily/RuzirEdozMenu.h"
#include "game/menus/daily/StarPaths.h"

REGISTER_COMPONENT(RuzirEdozLevelIcon)

static Vec3 Sized(float scale) { return {scale, scale, 1}; }
static void Tell(const SceneObject& icon, const char* what) {
  if (auto* animator = icon.Get<Animator>()) animator->SetTrigger(what);
}

// ---- Its day

const RuzirEdozDetails* RuzirEdozLevelIcon::Day() const {
  return TheGame().RuzirEdozManager->GetPlayedDay(m_dateString);
}
DateTime RuzirEdozLevelIcon::IconDate() const { return Helpers::DateStringToDateTime(m_dateString).Date(); }
bool RuzirEdozLevelIcon::Opened() const { return Day() && Day()->IsOpened(); }

void RuzirEdozLevelIcon::Init(const RuzirEdozDetails& day, bool doBackgroundAnim) {
  m_dateString = day.dateString;
  m_level = day.IsPlayable() ? TheGame().levelManager->GetLevelInterface(day.levelIndex) : nullptr;
  m_doBackgroundAnim = doBackgroundAnim && m_level;  // whose day is unknown lies on a white wall
  if (!std::exchange(m_initialized, true)) {
    m_initialBgSize = IconBackgroundRect->object().Need<RectTransform>().Size();
    m_initialIconScale = object().LocalScale().xy();
    m_siblingIndex = IconContainer ? IconContainer->object().SiblingIndex() : 0;
  }
  Reset();
  SetIcon(m_level ? m_level->Picture(m_level->UnlockedIcon) : nullptr);
  IconBackgroundRect->color =
      m_level && m_level->ActiveBackgroundColor().a > 0 ? m_level->ActiveBackgroundColor() : Color();
  SetStarCompletion();
  SetUnlocked(Opened());
  object().SetActive(true);
}

// As large as the thing is in the world, unless there is less room.
void RuzirEdozLevelIcon::SetIcon(const Asset<Sprite>& sprite) {
  IconImage->sprite = sprite;
  IconImage->SetEnabled(sprite != nullptr);
  if (!sprite) return;
  const Vec2 size = IconImage->NativeSize(), room = IconRect->Size();
  IconImage->object().Need<RectTransform>().SetSize(size * std::min({1.0f, room.x / size.x, room.y / size.y}));
}

void RuzirEdozLevelIcon::SetUnlocked(bool unlocked) {
  if (m_isUnlocking) return;
  Tell(object(), unlocked ? "Open" : "Covered");
  const bool isLarge = ScaleIconOnUnlock && unlocked;
  object().SetLocalScale(isLarge ? Sized(IconGrowOnUnlockScale) : Vec3(m_initialIconScale, 1));
  SetStarPosition(unlocked);
  SetStarVisibility(unlocked, false);
  if (IconObscurer) IconObscurer->SetState(unlocked);
}

void RuzirEdozLevelIcon::DoIconUnlock() {
  if (Opened() || std::exchange(m_isUnlocking, true)) return;
  object().SetActive(true);
  Tell(object(), "Opens");
  TheGame().OnRuzirEdozOpened(m_dateString);
  const Callback<> isOpen = {this, [this] { m_isUnlocking = false; }};
  if (IconObscurer) IconObscurer->DoUnlock(isOpen);
  else isOpen();
  if (ScaleIconOnUnlock)
    TheTweens.Scale(object(), Sized(IconGrowOnUnlockScale), IconGrowOnUnlockScaleTime,
                    {.ease = Ease::InOutBack, .delay = IconGrowOnUnlockDelay, .realTime = true});
  PlayStarEntryAnim(false);
}

// ---- The hand

void RuzirEdozLevelIcon::PointerEntered() {
  if (GameCursor* cursor = GameCursor::Input()) cursor->OnButtonHover();
  object().NeedInParents<RuzirEdozMenu>().DailyEnter(*this);
}

void RuzirEdozLevelIcon::PointerLeft() {
  if (GameCursor* cursor = GameCursor::Input()) cursor->OnButtonExit();
  object().NeedInParents<RuzirEdozMenu>().DailyExit(*this);
}

void RuzirEdozLevelIcon::PointerClicked() {
  Tell(object(), "Pressed");
  object().NeedInParents<RuzirEdozMenu>().DailySelected(*this);
}

void RuzirEdozLevelIcon::Focus() {
  if (!IsCovered()) PlayStarEntryAnim(false);
  TheTweens.Scale(IconRect->object(), Sized(IconFocusScale), IconFocusScaleTime,
                  {.ease = Ease::InOutBack, .overshoot = IconFocusScaleOvershoot});
  if (Opened()) SoundFX::Play(IconHoverSfx);
}

void RuzirEdozLevelIcon::Blur() { TheTweens.Scale(IconRect->object(), {1, 1, 1}, IconFocusScaleTime); }

void RuzirEdozLevelIcon::Selected() {
  GameEventManager::AddGameEvent<GameEvent_LevelSelected>({.LevelInterface = m_level});
  if (IconContainer) IconContainer->object().SetSiblingIndex(INT_MAX);
  SoundFX::Play(IconClickSfx);
  LeadIntoLevel();
}

Routine RuzirEdozLevelIcon::LeadIntoLevel() {
  auto& picture = IconImage->object().Need<RectTransform>();
  const float below = object().ToLocal({0, Helpers::WorldScreenEdges().bottom, 0}).y - IconRect->Size().y;
  co_await Ended(MoveAnchoredY(picture, below, IconExitDropTime,
                               {.ease = Ease::InBack, .overshoot = IconExitOvershoot, .realTime = true}));
  co_await Ended(GrowDailyImageBackground());
  TheGame().SetBackgroundColor(IconBackgroundRect->color);
  if (const RuzirEdozDetails* day = Day())
    TheGame().SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(*day));
  Reset();
}

TweenId RuzirEdozLevelIcon::GrowDailyImageBackground() {
  SetStarVisibility(false, false);
  auto& wall = IconBackgroundRect->object().Need<RectTransform>();
  if (!wall.object().IsActiveItself()) wall.SetSize({});
  wall.object().SetActive(true);
  const Helpers::Edges screen = Helpers::WorldScreenEdges();
  const Vec2 at = wall.object().Position().xy();
  const float reach = std::max({screen.right - at.x, at.x - screen.left, screen.top - at.y, at.y - screen.bottom});
  const float side = 2 * reach / std::abs(wall.object().Scale().x);
  return Resize(wall, {side, side}, IconBackgroundGrowTime,
                {.ease = Ease::InBack, .overshoot = IconBackgroundGrowOvershoot, .realTime = true});
}

// As it was before it led into a level, at rest.
void RuzirEdozLevelIcon::Reset() {
  for (SceneObject* part : {&IconRect->object(), &IconImage->object(), &IconBackgroundRect->object()})
    TheTweens.CancelAll(*part);
  IconRect->object().SetLocalScale({1, 1, 1});
  IconImage->object().Need<RectTransform>().SetAnchoredPosition({});
  IconBackgroundRect->object().Need<RectTransform>().SetSize(m_initialBgSize);
  if (IconBackgroundAnim) IconBackgroundAnim->SetActive(m_doBackgroundAnim);
  IconBackgroundRect->object().SetActive(!m_doBackgroundAnim);
  if (IconContainer) IconContainer->object().SetSiblingIndex(m_siblingIndex);
  TheTweens.CancelAll(StarImage->object());
  SetStarVisibility(false, false);
  SetStarPosition(false);
  ToggleStarParticles(false);
}

// ---- Its star

void RuzirEdozLevelIcon::SetStarVisibility(bool visible, bool bringToFront) {
  StarImage->object().SetActive(visible);
  if (auto* canvas = StarImage->object().Get<Canvas>()) canvas->SetEnabled(bringToFront);
}

void RuzirEdozLevelIcon::SetStarPosition(bool show) {
  StarImage->object().SetLocalPosition({0, show ? StarEntryTargetY : 0, 0});
  StarImage->object().SetLocalScale(show ? Vec3(1, 1, 1) : Vec3());  // or it peeps out behind a small picture
  m_starEntered = show;
}

void RuzirEdozLevelIcon::SetStarCompletion() {
  const float found = Day() ? static_cast<float>(Day()->SolvedIds().size()) : 0;
  const float part = m_level && m_level->SolutionCount > 0 ? found / static_cast<float>(m_level->SolutionCount) : 0;
  StarImage->sprite = part >= 1 ? FullStar : EmptyStar;
  if (StarFill) StarFill->fillAmount = part < 1 ? part : 0;
}

TweenId RuzirEdozLevelIcon::PlayStarEntryAnim(bool isPostLevelEntry) {
  if (std::exchange(m_starEntered, true)) return 0;
  SetStarVisibility(true, false);
  auto grow = [this](float, float part) { StarImage->object().SetLocalScale(Sized(std::min(1.0f, 2 * part))); };
  return TheTweens.MoveLocalY(StarImage->object(), StarEntryTargetY, StarEntryAnimTime,
                              {.ease = StarEntryAnimType,
                               .overshoot = StarEntryAnimOvershoot,
                               .delay = StarEntryAnimDelay + (isPostLevelEntry ? StarPostLevelEntryDelay : 0),
                               .realTime = true,
                               .onStep = {this, grow}});
}

TweenId RuzirEdozLevelIcon::PlayStarPopAnim() {
  SoundFX::Play(StarPopSfx);
  auto fill = [this](float, float part) {
    if (part >= 0.25f) SetStarCompletion();
  };
  return TheTweens.Scale(
      StarImage->object(), Sized(StarPopTargetScale), StarPopAnimTime,
      {.ease = StarPopAnimType, .overshoot = StarPopAnimOvershoot, .delay = StarPopAnimDelay, .onStep = {this, fill}});
}

TweenId RuzirEdozLevelIcon::PlayStarPathingAnim() {
  if (!StarPaths || StarPaths->PathCount() == 0) return 0;
  ToggleStarParticles(true);
  auto fly = [this, path = TheWhim.Int(0, StarPaths->PathCount())](float way, float) {
    StarImage->object().SetPosition(Vec3(StarPaths->GetPathPos(path, way)));
    StarImage->object().SetLocalScale(Sized(1 + std::sin(kPi * way)));
  };
  return TheTweens.Value(0, 1, StarPaths->PathTime,
                         {.ease = StarPathAnimType,
                          .onStep = {this, fly},
                          .onComplete = {this, [this] { ToggleStarParticles(false); }},
                          .on = &StarImage->object()});
}

void RuzirEdozLevelIcon::ToggleStarParticles(bool particlesOn) {
  for (Particles* sparks : StarImage->object().AllInChildren<Particles>(Inactive::Included))
    sparks->object().SetActive(particlesOn);
}
