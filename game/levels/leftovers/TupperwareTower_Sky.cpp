#include "game/levels/leftovers/TupperwareTower_Sky.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "game/behaviours/scenery/Spacer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"

REGISTER_COMPONENT(TupperwareTower_Sky)

void TupperwareTower_Sky::Started() {
  m_skyStartColor = m_currentColor = LevelInterface::Active()->ActiveBackgroundColor();
}

void TupperwareTower_Sky::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_LevelResumed>(this, &TupperwareTower_Sky::LevelResumed);
}

void TupperwareTower_Sky::LevelResumed(GameEventData&) { GameManager::Instance()->SetBackgroundColor(m_currentColor); }

void TupperwareTower_Sky::Init(float height) {
  m_height = height;
  if (goal) m_goalStart = goal->LocalPosition(), m_goalStartSize = goal->LocalScale();
  auto* spacer = object().Get<Spacer>();
  if (!spacer) return;
  spacer->endPoint = {0, height};
  spacer->ApplySpacing();
}

void TupperwareTower_Sky::TransitionIn() {
  auto show = [this] {
    for (SceneObject* child : std::vector(object().Children())) child->SetActive(true);
  };
  TheTweens.MoveLocalY(object(), 0, GameManager::Instance()->levelManager->transitionSpeed,
                       {.ease = Ease::OutQuad, .onComplete = {this, show}});
}

void TupperwareTower_Sky::Ascend(Vec2 position, float normalizedAscent) {
  object().SetLocalPosition(Vec3(position));
  if (goal) {
    const float way = Clamp01(-position.y / m_height);
    goal->SetLocalPosition(Lerp(m_goalStart, Vec3(goalAt, m_goalStart.z), way));
    goal->SetLocalScale(Lerp(m_goalStartSize, Vec3(1, 1, 1), way));
  }
  m_currentColor = Lerp(m_skyStartColor, skyEndColor, Clamp01(normalizedAscent));
  GameManager::Instance()->SetBackgroundColor(m_currentColor);
  auto* ambience = object().Get<AudioSource>();
  if (!ambience) return;
  const float ceiling = skyAmbienceCeiling;
  const bool isBelow = normalizedAscent <= ceiling || ceiling >= 1;
  ambience->volume = Clamp01(isBelow ? normalizedAscent / ceiling : (1 - normalizedAscent) / (1 - ceiling));
}
