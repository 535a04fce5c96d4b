#include "game/levels/supper_tray/HelpsItself.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(HelpsItself)

bool HelpsItself::IsTempted() const {
  const Vec2 at = thing->object().Position().xy();
  return thing->IsAtRest() && within->Contains(at) && !own->Contains(at);
}

void HelpsItself::Update() {
  m_tempted = !m_takes && IsTempted() ? m_tempted + TheClock.frame : 0;
  if (m_tempted > patience) {
    m_takes = true;
    thing->SetInteractable(false);
  }
  constexpr float kSeconds = 0.3f;
  m_reach = std::clamp(m_reach + (m_takes ? TheClock.frame : -TheClock.frame) / kSeconds, 0.0f, 1.0f);
  if (m_takes && m_reach >= 1 && !thing->IsSliding()) {
    if (!std::exchange(m_drags, !m_drags)) {
      if (thing->objectSFX) thing->objectSFX->PickedUp();
      thing->SlideTo(hoard->Position());
    } else {
      m_takes = false;
      thing->SetInteractable(true);
    }
  }
  Reach();
}

void HelpsItself::Reach() {
  const bool isOut = m_reach > 0;
  if (isOut != arm->object().IsActive()) arm->object().SetActive(isOut), resting->SetActive(!isOut);
  if (!isOut) return;
  const Vec2 way = thing->object().Position().xy() - arm->object().Position().xy();
  const Vec2 whole = arm->sprite->Bounds().Size();
  arm->size = {std::max(whole.x, Length(way) * m_reach), whole.y};
  arm->object().SetRotation(AngleOf(-way));
}
