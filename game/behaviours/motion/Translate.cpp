#include "game/behaviours/motion/Translate.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Boxes.h"

REGISTER_COMPONENT(Translate)

void Translate::Started() {
  m_spriteRenderer = object().Get<SpriteRenderer>();
  m_startTime = TheClock.now;
}

void Translate::Update() {
  Vec3 way = Unit(direction) * (speed * TheClock.frame);
  if (space == Space::Self) way = Vec3(HeadingOf(object().Rotation()).Turned(way.xy()), way.z);
  object().SetPosition(object().Position() + way);
  if (keepAlive) return;

  const bool isVisible = m_spriteRenderer && Helpers::BoxIsOnscreen(*m_spriteRenderer);
  const bool hasLeft = m_wasVisible && !isVisible;
  const bool isLost =
      Length(object().Position().xy()) > maxAllowableDistance && TheClock.now - m_startTime > minumumLifespan;
  m_wasVisible |= isVisible;
  if (hasLeft || isLost) DestroyAtFrameEnd(&object());
}
