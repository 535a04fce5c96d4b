#include "game/menus/success/LevelSuccess.h"

#include <algorithm>

#include "engine/core/Waits.h"
#include "engine/maths/Numbers.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/StackLayout.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/input/InputHelpers.h"
#include "game/input/Vibration.h"
#include "game/menus/success/CascadingStripes.h"
#include "game/menus/success/LevelCompletionStar.h"

REGISTER_COMPONENT(LevelSuccess)

void LevelSuccess::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(this, &LevelSuccess::LevelHasComeIn);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelComplete>(this, &LevelSuccess::LevelComplete);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionOut>(this, &LevelSuccess::LevelLeaves);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelStopped, GameEvent_LevelReset>(this, &LevelSuccess::LevelIsGone);
}

// Its stars are down before the next one comes.
void LevelSuccess::LevelLeaves(GameEventData&) {
  TheTweens.Cancel(m_pop);
  for (LevelCompletionStar* star : Stars()) star->Leave(GameManager::Instance()->levelManager->transitionSpeed);
}

void LevelSuccess::LevelIsGone(GameEventData&) {
  TheTweens.Cancel(m_pop);
  ClearStars();
}

void LevelSuccess::Started() {
  LineUp();
  PlaceLabel(0);
}

void LevelSuccess::Update() {
  if ((!debugStripes && !debugStars) || !InputHelpers::InputGrabPress()) return;
  if (debugStripes) stripes->Trigger();
  if (LevelInterface* level = LevelInterface::Active(); level && debugStars) {
    SetupCompletionStars(*level);
    PopCompletionStars(*level);
  }
}

static bool IsCelebrated(const LevelInterface& level) {
  return &level == LevelInterface::Active() && level.LevelType == LevelType::Puzzle && level.SolutionCount > 0 &&
         !level.DoCompleteSilently();
}

// Nothing of this play is recorded yet.
void LevelSuccess::LevelHasComeIn(GameEventData& data) {
  if (IsCelebrated(*data.LevelInterface)) SetupCompletionStars(*data.LevelInterface);
}

void LevelSuccess::LevelComplete(GameEventData& data) {
  const LevelInterface& level = *data.LevelInterface;
  if (IsCelebrated(level)) {
    if (doFlashOnLevelComplete && flash) DoCompletionFlash();
    PopCompletionStars(level);
  }
  if (level.ShowRetryMenu()) ShowRetryMenu(level.Level());
}

// ---- Stars

std::vector<LevelCompletionStar*> LevelSuccess::Stars() const {
  return stars->object().AllInChildren<LevelCompletionStar>();
}

void LevelSuccess::ClearStars() {
  for (SceneObject* old : std::vector(stars->object().Children())) DestroyAtFrameEnd(old);
}

void LevelSuccess::SetupCompletionStars(const LevelInterface& level) {
  ClearStars();
  for (int i = 0; i < level.SolutionCount; ++i) {
    SceneObject& star = *Instantiate(*starPrefab, &stars->object());
    star.SetLocalScale({});
    star.Need<LevelCompletionStar>().SetLit(i < level.NumSolutionsFound());
  }
}

void LevelSuccess::PopCompletionStars(const LevelInterface& level) {
  const int found = level.NumSolutionsFound();
  const bool isSolved = level.Solved();
  const bool isNew = isSolved && std::ranges::count_if(Stars(), &LevelCompletionStar::IsLit) < found;
  auto pop = [=, this] {
    SoundFX::Play(isNew ? newStarSfx : isSolved ? defaultStarSfx : noStarSfx);
    LineUp();
    const std::vector<LevelCompletionStar*> row = Stars();
    for (int i = 0; i < static_cast<int>(row.size()); ++i)
      row[i]->Trigger(i < found, starStagger * static_cast<float>(i));
    if (!isSolved) return;  // skipped: there is nothing to praise
    if (showLabel) PopLabel(static_cast<int>(row.size()));
    stripes->Trigger();
    if (Vibration* vibration = Vibration::Instance()) isNew ? vibration->Rumble() : vibration->Pulse(0.5f, 0.33f);
  };
  m_pop = TheTweens.Call(isSolved ? successTriggerDelay : 0, {this, pop}, {.on = &stars->object()});
}

void LevelSuccess::LineUp() {
  constexpr float kGap = 18;  // canvas pixels
  LayOut(*stars);
  const Vec2 row = stars->Size() * stars->object().LocalScale().x;
  m_labelPos = stars->AnchoredPosition() + Vec2{row.x + kGap, 0};
}

// ---- What goes with them

void LevelSuccess::DoCompletionFlash() const {
  auto fade = [this](float alpha, float) { flash->color.a = alpha; };
  TheTweens.Value(flashOpacity, 0, flashSpeed,
                  {.ease = Ease::OutSine, .realTime = true, .onStep = {flash, fade}, .on = &flash->object()});
}

void LevelSuccess::PlaceLabel(float part) const {
  constexpr float kWay = 56;  // canvas pixels, from the edge
  label->object().Need<RectTransform>().SetAnchoredPosition(m_labelPos - Vec2{0, kWay * (1 - part)});
  label->alpha = Clamp(part, 0, 1);
}

void LevelSuccess::PopLabel(int numStars) {
  TweenOptions come{.ease = labelPopInTween,
                    .realTime = true,
                    .onStep = {this, [this](float part, float) { PlaceLabel(part); }},
                    .on = &label->object()};
  TweenOptions leave = come;
  leave.ease = labelPopOutTween;
  leave.delay = labelStays + starStagger * static_cast<float>(numStars);
  come.onComplete = {this, [this, leave] { TheTweens.Value(1, 0, labelPopSpeed, leave); }};
  TheTweens.CancelAll(label->object());
  TheTweens.Value(0, 1, labelPopSpeed, come);
}

// ---- What comes next

// A solved level has no other way on, so the request is repeated until the state of the game allows it.
Routine LevelSuccess::ShowRetryMenu(Ref<Level> solved) {
  co_await Seconds(successTriggerDelay);
  GameManager& game = TheGame();
  while (solved && game.GameState->GameStateType() != GameStateType::Retry) {
    if (game.GameState->GameStateType() == GameStateType::Game && !game.IsTransitioning)
      game.SetGameState<RetryUI_GameState>();
    co_await NextFrame();
  }
}

void LevelSuccess::ShowReplayMenu(const LevelInterface& level) {
  std::vector<Color> inUse;
  if (const Color background = level.ActiveBackgroundColor(); background != Color{0, 0, 0, 0})
    inUse.push_back(background);
  for (const Image* paper : stripes->object().AllInChildren<Image>()) inUse.push_back(paper->color);
  auto show = [inUse] {
    GameManager::Instance()->SetGameState<ReplayUI_GameState>(std::make_shared<ReplayUI_GameStateData>(inUse));
  };
  TheTweens.Call(level.DoCompleteSilently() ? 0 : successTriggerDelay, {this, show}, {.on = &object()});
}
