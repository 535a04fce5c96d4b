#include "game/behaviours/motion/TranslatePingPong.h"

REGISTER_COMPONENT(TranslatePingPong)

void TranslatePingPong::Created() { m_initialPos = object().LocalPosition(); }

void TranslatePingPong::Enabled() { TranslateObject(); }

void TranslatePingPong::Disabled() {
  TheTweens.Cancel(m_translateTween);
  object().SetLocalPosition(m_initialPos);
}

void TranslatePingPong::TranslateObject() {
  const Vec3 target = m_translateBias > 0 ? m_initialPos + translationDelta : m_initialPos;
  m_translateTween =
      TheTweens.MoveLocal(object(), target, translateSpeed,
                          {.ease = translateEase, .realTime = true, .onComplete = {this, &TranslatePingPong::Arrived}});
}

void TranslatePingPong::Arrived() {
  m_translateBias = -m_translateBias;
  TranslateObject();
}
