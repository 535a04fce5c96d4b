#include "game/levels/tape_measure/Paperweight.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/sliding/ExpandableObjectLimiter.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(Paperweight)

void Paperweight::Started() { m_sill = object().Position().y; }

bool Paperweight::Holds(Vec2 sheet) const {
  constexpr Vec2 reach{0.9f, 0.8f};
  const Vec2 away = sheet - object().Position().xy();
  return m_isOnDesk && std::abs(away.x) < reach.x && std::abs(away.y) < reach.y;
}

// Who only pushes it along, with a hand that sinks, doesn't mean the desk.
bool Paperweight::IsMeantForDesk(const DragObjectBase& thing, float height) {
  const GameCursor* hand = GameCursor::Input();
  const bool isHeld = hand && thing.isBeingHeld;
  if (isHeld && !m_wasHeld) m_grip = hand->cursorWorldPos.y - height;
  m_wasHeld = isHeld;
  if (!isHeld) return m_isOnDesk;
  constexpr float sunk = 0.65f;
  return hand->cursorWorldPos.y - m_grip < Lerp(m_sill, desk, sunk);
}

void Paperweight::Update() {
  const auto* thing = object().Get<DragObjectBase>();
  if (!thing) return;
  Vec3 place = object().Position();
  const bool wasOnDesk = std::exchange(m_isOnDesk, IsMeantForDesk(*thing, place.y));
  constexpr int aboveLetters = 30;
  if (m_isOnDesk != wasOnDesk)
    Helpers::SetRendererSortOrder(*thing->renderer, thing->initialSortOrder + (m_isOnDesk ? aboveLetters : 0));
  constexpr float speed = 14;
  const float goal = m_isOnDesk ? desk : m_sill, step = speed * TheClock.frame;
  if (place.y != goal) {
    place.y += Clamp(goal - place.y, -step, step);
    object().SetPosition(place);
  }
  if (barrier) barrier->restrictionActive = !m_isOnDesk;
}
