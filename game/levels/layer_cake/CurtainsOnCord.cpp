#include "game/levels/layer_cake/CurtainsOnCord.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(CurtainsOnCord)

void CurtainsOnCord::Update() {
  constexpr float lastMoment = 0.9999f;  // at 1 an animation may be back at its start
  const float pulled = std::abs(handle->object().Position().x - object().Position().x) / width;
  m_open = std::min(lastMoment, handle->isBeingHeld ? pulled : std::max(m_open, pulled));
  object().Need<Animator>().SetFloat("Time", m_open);
}
