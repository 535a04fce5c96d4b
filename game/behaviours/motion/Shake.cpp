#include "game/behaviours/motion/Shake.h"

#include "game/events/GameEventManager.h"
#include "game/helpers/Maths.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(Shake)

void Shake::Started() { m_originalRotation = object().LocalRotation(); }

void Shake::Enabled() {
  if (shakeOnPickup && pickupShakeEvent == PickupShakeEvent::Pickup)
    GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(this, &Shake::PickupShake);
  if (shakeOnPickup && pickupShakeEvent == PickupShakeEvent::Clicked)
    GameEventManager::ListenToOwn<GameEvent_ObjectClicked>(this, &Shake::PickupShake);
  if (shakeOnDrop) GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(this, &Shake::DropShake);
}

void Shake::DoShake(float speed, float intensity) {
  const float d = Helpers::PosOrNeg(TheWhim, intensity);
  TheTweens.Cancel(m_shakeTween);
  auto swingBack = [=, this] {
    Swing(object(), m_shakeTween, {{-d, speed, Ease::OutCirc}, {0, speed, Ease::OutBack}});
    if (!shakeChildren) return;
    TheTweens.Cancel(m_shakeChildrenTween);
    for (SceneObject* child : object().Children())
      Swing(*child, m_shakeChildrenTween,
            {{2 * d, 2 * speed, Ease::OutCirc}, {-2 * d, 2 * speed, Ease::OutCirc}, {0, 4 * speed, Ease::OutBack}});
  };
  m_shakeTween = TheTweens.TurnLocalTo(object(), d, speed, {.ease = Ease::OutCirc, .onComplete = {this, swingBack}});
}

void Shake::Swing(SceneObject& what, TweenId& tween, std::vector<Turn> turns) {
  const Turn turn = turns.front();
  turns.erase(turns.begin());
  auto next = [=, this, &what, &tween] {
    if (!turns.empty()) Swing(what, tween, turns);
  };
  tween = TheTweens.TurnLocalTo(what, turn.degrees, turn.seconds, {.ease = turn.ease, .onComplete = {this, next}});
}

void Shake::DoShakeRepeating(bool doShake) {
  if (doShake && IsShaking()) return;
  TheTweens.Cancel(m_shakeTween);
  m_shakeTween = doShake ? TheTweens.TurnBy(object(), Helpers::PosOrNeg(TheWhim, shakeAmount), shakeSpeed,
                                            {.ease = Ease::Shake, .repeats = true})
                         : TheTweens.TurnLocalTo(object(), m_originalRotation, shakeSpeed);
}
