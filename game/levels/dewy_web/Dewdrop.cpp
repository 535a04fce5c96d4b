#include "game/levels/dewy_web/Dewdrop.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(Dewdrop)

void Dewdrop::Started() { m_from = object().Position().x; }

void Dewdrop::LateUpdate() {
  constexpr float stiffness = 60, damping = 3, lag = 60;  // degrees a second for each unit that it is taken aside
  constexpr float shrinks = 0.06f;                        // what is seen in it
  const float x = object().Position().x;
  m_speed -= (x - std::exchange(m_from, x)) * lag + (m_degrees * stiffness + m_speed * damping) * TheClock.frame;
  m_degrees += m_speed * TheClock.frame;
  object().SetRotation(m_degrees);
  view->SetLocalPosition({-x * shrinks, view->LocalPosition().y, 0});
}
