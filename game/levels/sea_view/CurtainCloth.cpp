#include "game/levels/sea_view/CurtainCloth.h"

#include <cmath>
#include <utility>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "engine/physics/BoxCollider.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(CurtainCloth)

float CurtainCloth::Edge() const { return object().LocalPosition().x - side * held + m_behind; }

void CurtainCloth::Started() {
  m_lastX = object().LocalPosition().x;
  m_still = TheWhim.Float(0, gusts);
}

void CurtainCloth::LateUpdate() {
  constexpr float stiffness = 90, damping = 7, pull = 7, least = 0.6f;
  const auto* curtain = object().Get<DragObjectBase>();
  const float x = object().LocalPosition().x, moved = x - std::exchange(m_lastX, x);
  if (!curtain || curtain->isBeingHeld) {
    m_behind = m_speed = 0;
  } else {
    m_still = curtain->Placed() ? 0 : m_still + TheClock.frame;
    if (m_still > gusts) m_still = 0, m_speed -= side * pull;
    m_behind -= moved;
    m_speed -= (m_behind * stiffness + m_speed * damping) * TheClock.frame;
    m_behind += m_speed * TheClock.frame;
  }

  const float edge = Edge(), from = next ? next->Edge() : side * end;
  const float seen = Clamp((from - edge) * side, least, width), middle = edge + side * seen / 2 - x;
  const bool isSail = curtain && curtain->IsEnabled() && curtain->Placed();
  for (SceneObject* cloth : {static_cast<SceneObject*>(hanging), static_cast<SceneObject*>(sail)}) {
    if (!cloth) continue;
    cloth->SetLocalPosition({middle, cloth->LocalPosition().y, 0});
    cloth->SetLocalScale({seen / width, 1, 1});
    cloth->SetActive((cloth == sail) == isSail);
  }
  if (auto* shape = object().Get<BoxCollider>()) {
    shape->SetSize({seen, shape->Size().y});
    shape->SetOffset({middle, shape->Offset().y});
  }
}
