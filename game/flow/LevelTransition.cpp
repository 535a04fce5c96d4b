#include "game/flow/LevelTransition.h"

#include <algorithm>

#include "engine/core/Waits.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Renderer.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(LevelTransition)

const Level& LevelTransition::Content() const { return object().Need<Level>(); }

void LevelTransition::Pause(bool paused) {
  m_isPaused = paused;
  TheTweens.Pause(m_step, paused);
}

void LevelTransition::Stop() {
  m_start.Stop();
  m_waiting.Stop();
  TheTweens.Cancel(std::exchange(m_step, 0));
}

// ---- In

void LevelTransition::In() {
  m_start = StartInPlace();
  m_waiting = BeginIn();
}

// What the content measures as it starts is to be true, so for that moment it stands where it will be played.
Routine LevelTransition::StartInPlace() {
  const Vec3 below{0, -100};  // nothing of it is seen yet, however tall it is
  object().SetLocalPosition(below);
  co_await BeforeStarts();
  object().SetLocalPosition({});
  co_await AfterStarts();
  object().SetLocalPosition(below);
}

Routine LevelTransition::BeginIn() {
  while (m_isPaused) co_await NextFrame();
  const float ownDelay = Content().overrideTransitionDelays.x;
  m_step = TheTweens.Call(ownDelay > 0 ? ownDelay : TheLevels().transitionInDelay, {this, &LevelTransition::SlideIn},
                          {.on = &object()});
}

// The usual height, or so far below that the view ends above it.
static float HeightBelowView() {
  const Helpers::Edges view = Helpers::WorldScreenEdges();
  return std::min(view.bottom * TheLevels().offscreenMargin, view.bottom - view.top);
}

void LevelTransition::Surround(DrawOrder& list, Surroundings& around) const {
  const float y = object().Position().y;
  const Rect& view = list.View();
  const Vec2 corner{view.max.x, Helpers::WorldScreenEdges().top + y};
  if (IsRunning() && !m_isLeaving && y < 0) around.clip = Common(around.clip, {view.min, corner});
}

void LevelTransition::SlideIn() {
  const TweenId delay = m_step;
  object().SetPosition({0, HeightBelowView()});
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionIn>({.LevelInterface = level});
  if (m_step != delay) return;  // restarted or left
  SlideTo(0, {Ease::OutCubic, Ease::OutBack}, Content().overrideTransitionOvershoot.x,
          {this, [this] {
             level->SetInteractable(!Content().conditionMet);  // it may have been solved on the way
             level->HasComeIn();
           }});
  if (SoundFX* sounds = SoundFX::Instance(); sounds && !level->TransitionSilently) sounds->TransitionIn(*level);
  level->QueueLevelMusic(false);
}

// ---- Out

void LevelTransition::Out(bool vanish, bool silently, float delay, Callback<> onComplete) {
  m_waiting = BeginOut(vanish, silently, delay, std::move(onComplete));
}

Routine LevelTransition::BeginOut(bool vanish, bool silently, float delay, Callback<> onComplete) {
  while (m_isPaused || m_step) co_await NextFrame();  // it may still be sliding in
  const float ownDelay = level->Skipped() ? 0 : Content().overrideTransitionDelays.y;
  auto slideOut = [=, this] { SlideOut(vanish, silently, onComplete); };
  m_step = TheTweens.Call(ownDelay > 0 ? ownDelay : delay, {this, slideOut}, {.on = &object()});
}

void LevelTransition::SlideOut(bool vanish, bool silently, const Callback<>& onComplete) {
  const TweenId delay = m_step;
  m_isLeaving = true;  // first it dips, and shows what lies above the view
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionOut>({.LevelInterface = level});
  if (m_step != delay) return;  // restarted or left
  if (vanish) return onComplete();
  SlideTo(HeightAboveView(), {Ease::InCubic, Ease::InBack}, Content().overrideTransitionOvershoot.y, onComplete);
  if (SoundFX* sounds = SoundFX::Instance(); sounds && !silently) sounds->TransitionOut(*level);
}

// ---- Either way

// Who hears of its end still sees the transition, and may begin another one.
void LevelTransition::SlideTo(float y, Eases eases, float ownOvershoot, Callback<> onComplete) {
  auto complete = [this, onComplete] {
    const TweenId finished = m_step;
    onComplete();
    if (m_step == finished) m_step = 0;
  };
  const bool isPlain = level->IsChapter() || ownOvershoot == 0;
  m_step = TheTweens.MoveLocalY(object(), y, TheLevels().transitionSpeed,
                                {.ease = isPlain ? eases.plain : eases.overshooting,
                                 .overshoot = ownOvershoot > 0 ? ownOvershoot : TheLevels().transitionOvershoot,
                                 .onComplete = {this, complete}});
}

// The usual height, or beyond it if something would still be in view there.
float LevelTransition::HeightAboveView() const {
  const Helpers::Edges view = Helpers::WorldScreenEdges();
  const float now = object().Position().y;
  float height = view.top * TheLevels().offscreenMargin;
  const std::vector<Renderer*> parts = object().AllInChildren<Renderer>();
  auto isSeen = [&](const Renderer* part) {
    constexpr float rounding = 1e-3f;
    const float moved = height - now;
    const Bounds bounds = part->WorldBounds();
    return bounds.Max().y + moved > view.bottom + rounding && bounds.Min().y + moved < view.top - rounding;
  };
  while (true) {
    const auto seen = std::find_if(parts.begin(), parts.end(), isSeen);
    if (seen == parts.end()) return height;
    height = now + view.top - (*seen)->WorldBounds().Min().y;
  }
}
