#include "game/levels/picnic/TupperwareNesting.h"

#include "engine/physics/Collider.h"
#include "engine/render/Renderer.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(TupperwareNesting)

SceneObject& TupperwareNesting::Stack(int index) const { return tupperwareStacks[index].objectController->object(); }

void TupperwareNesting::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &TupperwareNesting::PhaseSolved);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectDidEnterTarget>(this, &TupperwareNesting::Twitch);
}

void TupperwareNesting::Init() {
  if (!level) level = LevelInterface::Active();
  const int count = static_cast<int>(tupperwareStacks.size());
  for (int i = 0; i < count; ++i) {
    Stack(i).SetActive(i == 0);
    if (!tupperwareStacks[i].ignoreSortingGroup) Stack(i).Add<SortingGroup>()->sortingOrder = count - i;
  }
}

// ---- From one to the next

void TupperwareNesting::PhaseSolved(GameEventData& details) {
  const int count = static_cast<int>(tupperwareStacks.size());
  if (m_activeControllerIndex == count) return;
  const StackPhase outgoing = tupperwareStacks[m_activeControllerIndex];
  if (!outgoing.objectController || details.ObjectController != outgoing.objectController) return;
  const bool isLast = ++m_activeControllerIndex == count;

  for (int i = 0; i < m_activeControllerIndex; ++i) Shrink(i, outgoing, isLast);
  m_stackControllerScales.clear();
  TheTweens.Call(phaseTransitionDelay, {this, [this, outgoing] { PutAway(outgoing); }}, {.on = &object()});
  if (isLast) Finish(outgoing);
  else BringIn(tupperwareStacks[m_activeControllerIndex], outgoing.transitionSpeed);
  if (SoundFX* sounds = SoundFX::Instance(); sounds && doPlacedSound) sounds->Placed(-1);
}

void TupperwareNesting::Shrink(int index, const StackPhase& outgoing, bool isLast) {
  SceneObject& stack = Stack(index);
  const bool isKnown = index < static_cast<int>(m_stackControllerScales.size());  // it may be twitching just now
  const Vec3 to = (isKnown ? m_stackControllerScales[index] : stack.LocalScale()) * outgoing.scaleShrink;
  const float angle = stack.Rotation() - outgoing.rotateAmount;
  auto begin = [=, this, stack = Ref(&stack)] {
    TheTweens.CancelAll(*stack);
    auto shrunk = [this, to] { m_stackControllerScales.push_back(to); };
    TheTweens.Scale(*stack, to, outgoing.transitionSpeed, {.ease = Ease::InOutCubic, .onComplete = {this, shrunk}});
    TheTweens.TurnTo(*stack, angle, outgoing.transitionSpeed, {.ease = Ease::InOutCubic});
    if (!isLast) SoundFX::Play(phaseTransitionSFX, transitionVolume);
  };
  TheTweens.Call(phaseTransitionDelay, {this, begin}, {.on = &stack});
}

void TupperwareNesting::PutAway(const StackPhase& outgoing) {
  level->SetInteractable(false);
  outgoing.objectController->SetEnabled(false);
  for (LevelObject* packed : outgoing.objectController->object().AllInChildren<LevelObject>(Inactive::Included)) {
    packed->SetInteractable(false);
    packed->object().SetLayer("Ignore Raycast");
  }
}

void TupperwareNesting::BringIn(const StackPhase& next, float seconds) {
  ObjectController& puzzle = *next.objectController;
  GameEventManager::AddGameEvent<GameEvent_ObjectControllerEnteredPhase>({.ObjectController = &puzzle, .Index = -1});
  SceneObject& stack = puzzle.object();
  const float larger = 1 + (next.scaleShrink == 1 ? 0.5f : 1 - next.scaleShrink);
  stack.SetRotation(next.rotateAmount);
  stack.SetLocalScale({larger, larger, 1});
  stack.SetActive(true);
  auto swingIn = [=, this, puzzle = Ref(&puzzle)] {
    SceneObject& box = puzzle->object();
    TheTweens.Scale(box, {1, 1, 1}, seconds, {.ease = Ease::InOutCubic});
    if (auto* music = box.Get<QueueMusic>(); music && Music::Instance()) Music::Instance()->QueueSong(music, false);
    auto isIn = [this, puzzle] {
      level->SetInteractable(true);
      puzzle->SetEnabled(true);
    };
    TheTweens.TurnTo(box, 0, seconds, {.ease = Ease::InOutCubic, .onComplete = {this, isIn}});
  };
  TheTweens.Call(phaseTransitionDelay, {this, swingIn}, {.on = &stack});
}

void TupperwareNesting::Finish(const StackPhase& last) {
  SetSolved(true);
  SoundFX::Play(lastPhaseTransitionSFX, transitionVolume);
  auto tell = [this] { Report(true, Dependencies::Ignored); };
  auto returnInput = [this] { level->SetInteractable(true); };
  // Not before it has been taken.
  TheTweens.Call(std::max(last.transitionSpeed, phaseTransitionDelay), {this, returnInput}, {.on = &object()});
  TheTweens.Call(last.transitionSpeed, {this, tell}, {.on = &object()});
}

// ---- Meanwhile

void TupperwareNesting::Twitch(GameEventData& details) {
  if (!details.Target) return;
  const int shrunk = static_cast<int>(m_stackControllerScales.size());
  for (int i = 0; i < std::min(m_activeControllerIndex, shrunk); ++i) {
    SceneObject& stack = Stack(i);
    if (!details.Target->Contains(stack.Position().xy())) continue;
    const Vec3 rest = m_stackControllerScales[i];
    TheTweens.CancelAll(stack);
    auto stop = [stack = Ref(&stack), rest] { stack->SetLocalScale(rest); };
    TheTweens.Scale(stack, rest * stackReactScaleAmount, stackReactScaleSpeed,
                    {.ease = Ease::Punch, .onComplete = {this, stop}});
  }
}
