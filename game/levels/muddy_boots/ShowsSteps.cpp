#include "game/levels/muddy_boots/ShowsSteps.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ShowsSteps)

void ShowsSteps::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange>(this, &ShowsSteps::StateChanged);
  GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(this, &ShowsSteps::Touched);
}

void ShowsSteps::Started() {
  m_index = object().Need<IndexedAttribute>().CurrentIndex;
  for (SceneObject* fleck : flecks) fleck->SetParent(newspaper);
}

void ShowsSteps::Touched(LevelObject&) {
  object().Need<Animator>().SetTrigger("Dirtier");
  if (m_index > 0) Crumble();
}

void ShowsSteps::StateChanged(LevelObject&, GameEventData& data) {
  object().Need<Animator>().SetTrigger(data.Index < m_index ? "Cleaner" : "Dirtier");
  m_index = data.Index;
  Crumble();
}

void ShowsSteps::Crumble() {
  constexpr Vec2 lands[] = {{-0.85f, -0.1f}, {0.1f, -0.42f}, {0.7f, -0.2f}};
  constexpr float inwards = 0.8f, seconds = 0.5f;  // so that all land on the paper
  const Vec3 from = object().Position(), paper = newspaper->Position();
  for (std::size_t i = 0; i < flecks.size(); ++i) {
    SceneObject& fleck = *flecks[i];
    TheTweens.CancelAll(fleck);
    fleck.SetPosition(from);
    fleck.SetActive(true);
    TheTweens.MoveX(fleck, Lerp(paper.x, from.x, inwards) + lands[i].x, seconds);
    TheTweens.MoveY(fleck, paper.y + lands[i].y, seconds, {.ease = Ease::InBack, .overshoot = 2});
  }
}
