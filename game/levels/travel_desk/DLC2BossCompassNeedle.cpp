#include "game/levels/travel_desk/DLC2BossCompassNeedle.h"

#include <algorithm>

#include "engine/audio/AudioSource.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(DLC2BossCompassNeedle)

void DLC2BossCompassNeedle::Started() {
  m_dragObj = object().GetInParents<DragObjectBase>();
  object().SetRotation(TheWhim.Float(0, 360));
  m_spinAudioSource = object().Get<AudioSource>();
}

void DLC2BossCompassNeedle::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerEnteredPhase>(this,
                                                                               &DLC2BossCompassNeedle::PhaseEntered);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp, GameEvent_ObjectDropped>(
      this, &DLC2BossCompassNeedle::BoxMoved);
}

void DLC2BossCompassNeedle::PhaseEntered(GameEventData& data) {
  const auto* row = data.ObjectController.As<Shuffleables>();
  if (row && m_dragObj && row->ObjectIsInShuffle(*m_dragObj)) m_currentControllerPhase = data.Index;
}

void DLC2BossCompassNeedle::BoxMoved(GameEventData& data) {
  if (!m_dragObj || data.LevelObject != m_dragObj || SpinningState()) return;
  TheTweens.Cancel(meanderTween);
  meanderTween = TheTweens.TurnLocalTo(object(), object().LocalRotation() + DragObjectBase::RandomTilt(), meanderSpeed,
                                       {.ease = Ease::InOutBack});
}

void DLC2BossCompassNeedle::Update() {
  if (!SpinningState()) return;
  constexpr float kThere = 0.015f;
  TheTweens.Cancel(meanderTween);
  const float away = object().Position().x - spinPhasePlacedXPos;
  const bool isOnMark = std::abs(away) < kThere;
  m_prevSpinSpeed = MoveTowards(m_prevSpinSpeed, isOnMark ? correctToNorthSpeed : spinSpeed, spinAcceleration);
  const float now = object().LocalRotation(), wanted = isOnMark ? 0 : now + away;
  object().SetLocalRotation(now + std::clamp(SignedAngle(wanted - now), -m_prevSpinSpeed, m_prevSpinSpeed));
  if (m_spinAudioSource) m_spinAudioSource->mute = isOnMark;
}
