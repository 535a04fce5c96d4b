/*
 * Plays the intro of the boxes and ties them to the lids. Unless it is skipped, Started sets the
 * first phase's things 1.25 world heights lower before it starts the nesting controller; once the
 * level is in, ComeUp locks input and raises the box, and the end of that tween sets off
 * ThingsComeUp, which raises the rest and gives input back. The lids come in when the nesting
 * controller is solved.
 */
#include "game/levels/picnic/TupperwareNestingLevel.h"

#include "engine/animation/Animator.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/RunningLevel.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Lists.h"
#include "game/levels/picnic/TupperwareLids.h"
#include "game/levels/picnic/TupperwareNesting.h"

REGISTER_COMPONENT(TupperwareNestingLevel)

static float IntroOffsetY() { return 1.25f * Helpers::worldSize().y; }

const std::vector<SceneObject*>& TupperwareNestingLevel::FirstThings() const {
  return nestingController->tupperwareStacks[0].objectController->object().Children();
}

void TupperwareNestingLevel::Enabled() {
  Level::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this,
                                                                         &TupperwareNestingLevel::SomethingSolved);
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionOut>(this, &TupperwareNestingLevel::Hide);
  // Started asks the same switch: what was not set lower must not be raised either.
  if (!skipIntro)
    GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &TupperwareNestingLevel::ComeUp);
}

void TupperwareNestingLevel::Started() {
  Level::Started();
  if (!skipIntro) {
    GameEventManager::AddGameEvent<GameEvent_ObjectControllerEnteredPhase>(
        {.ObjectController = nestingController->tupperwareStacks[0].objectController, .Index = -1});
    for (SceneObject* thing : FirstThings())
      thing->SetLocalPosition(thing->LocalPosition() - Vec3{0, IntroOffsetY(), 0});
  }
  nestingController->Init();
}

void TupperwareNestingLevel::ComeUp(LevelInterface& level) {
  // A second run would lock input again and raise the other things by one more offset.
  if (std::exchange(m_introDidTrigger, true)) return;
  level.SetInteractable(false);
  SceneObject& box = *FirstThings().front();
  if (auto* animator = box.Get<Animator>()) animator->SetTrigger("Spin");
  // The box goes to height 0 rather than up by the offset, so 0 in its parent has to be its place.
  TheTweens.MoveLocalY(box, 0, introSpinObjTransitionSpeed,
                       {.onComplete = {this, &TupperwareNestingLevel::ThingsComeUp}});
}

void TupperwareNestingLevel::ThingsComeUp() {
  auto returnInput = [] { RunningLevel::SetInteractable(true); };
  const std::vector<SceneObject*> things = FirstThings();
  // With the box alone there is no tween whose end could give input back.
  if (things.size() == 1) returnInput();
  for (SceneObject* thing : things)
    if (thing != things.front())
      TheTweens.MoveLocalY(*thing, thing->LocalPosition().y + IntroOffsetY(), introTransitionSpeed,
                           {.ease = introTransitionEase, .onComplete = {this, returnInput}});
}

void TupperwareNestingLevel::SomethingSolved(GameEventData& details) {
  // The event comes from other controllers too, those on the boxes among them.
  if (details.ObjectController == nestingController) lids->TransitionIn();
}

void TupperwareNestingLevel::Hide(LevelInterface&) {
  for (SceneObject* child : std::vector(object().Children()))
    if (!Helpers::Contains(scenery, child)) child->SetActive(false);
}
