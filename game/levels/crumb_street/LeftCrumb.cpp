#include "game/levels/crumb_street/LeftCrumb.h"

#include "engine/core/Clock.h"
#include "game/answers/Answers.h"
#include "game/behaviours/motion/Hop.h"
#include "game/events/GameEventManager.h"
#include "game/input/GameCursor.h"
#include "game/levels/crumb_street/StreetLevel.h"
#include "game/mechanics/peeling/RemovableObject.h"

REGISTER_COMPONENT(LeftCrumb)

void LeftCrumb::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete>(object(), this, &LeftCrumb::LetGo);
}

// Those in the parcel come back, and are nobody's until they are shared out.
void LeftCrumb::Disabled() { m_hasGone = true; }

// A quick hand is ahead of it.
void LeftCrumb::LetGo(RemovableObject& crumb) {
  constexpr float shortest = 0.4f;
  const GameCursor* hand = GameCursor::Input();
  const Vec2 stroke = hand ? hand->cursorWorldPos - crumb.initialMousePos : Vec2();
  if (!crumb.Placed() && Length(stroke) > shortest) crumb.RemoveObject(Unit(stroke));
}

void LeftCrumb::Update() {
  constexpr float pause = 1.8f, height = 0.45f, seconds = 0.35f, beside = 1.7f;
  if (m_hasGone) return;
  const auto& level = object().NeedInParents<StreetLevel>();
  const auto& crumb = object().Need<RemovableObject>();
  SceneObject& dweller = level.dweller->object();
  const float away = Length((dweller.Position() - object().Position()).xy());
  const bool isInTheWay = level.street->IsSolved && !crumb.Placed() && crumb.IsAtRest();
  if (away < beside && (isInTheWay || crumb.isBeingHeld || crumb.Placed())) return FlyTo(dweller);
  m_waited = isInTheWay ? m_waited + TheClock.frame : 0;
  if (m_waited < pause) return;
  m_waited = 0;
  Hop(object(), object().LocalPosition().xy(), height, seconds);
}

void LeftCrumb::FlyTo(SceneObject& eater) {
  constexpr float height = 0.5f, seconds = 0.3f;
  auto& crumb = object().Need<RemovableObject>();
  m_hasGone = true;
  if (!crumb.Placed()) crumb.RemoveObject({0, -1});
  TheTweens.CancelAll(object());
  auto vanish = [this, eater = Ref(&eater)] {
    object().SetActive(false);
    if (eater) eater->Need<Answers>().Answer();
  };
  Hop(object(), eater.Position().xy(), height, seconds, {this, vanish});
}
