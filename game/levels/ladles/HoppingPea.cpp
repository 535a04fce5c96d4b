#include "game/levels/ladles/HoppingPea.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/Hop.h"
#include "game/events/GameEventManager.h"
#include "game/levels/ladles/Ladle.h"
#include "game/objects/ClickTrigger.h"

REGISTER_COMPONENT(HoppingPea)

// Beside the handle.
static Vec2 InBowl(const Ladle& ladle) { return ladle.object().LocalPosition().xy() + Vec2{-0.42f, 0.08f - ladle.rim}; }

void HoppingPea::Enabled() {
  Interlude::Enabled();
  GameEventManager::ListenToOwn<GameEvent_TriggerClicked>(pod, this, &HoppingPea::PodTouched);
}

void HoppingPea::Started() {
  Interlude::Started();
  m_home = object().LocalPosition().xy();
}

std::vector<Ref<Ladle>> HoppingPea::Stairs() const {
  std::vector<Ref<Ladle>> stairs = ladles;
  if (!std::ranges::all_of(stairs, [](const Ladle* ladle) { return ladle && ladle->Peg(); })) return {};
  std::ranges::sort(stairs, {}, [](const Ladle* ladle) { return ladle->Peg()->object().Position().x; });
  return stairs;
}

void HoppingPea::Try() {
  if (Stairs().empty()) HopTo(m_home, 0.35f);
  else m_way = TryStairs();
}

void HoppingPea::PodTouched(ClickTrigger&) {
  if (!m_way.IsRunning()) HopTo(m_home, 0.6f);
}

Routine HoppingPea::TryStairs() {
  Vec2 from = m_home;
  for (const Ref<Ladle>& ladle : Stairs()) {
    const Vec2 next = InBowl(*ladle);
    if (next.y > from.y) {
      for (int jump = 0; jump < 2; ++jump) {
        co_await HopTo({next.x - 0.7f, std::min(next.y - 0.1f, from.y + 0.5f)}, 0.2f);
        ladle->Sway(0.3f);
        co_await HopTo(from, 0.2f);
      }
      break;
    }
    co_await HopTo(next, 0.6f);
    if (Stairs().empty()) break;  // one has been taken
    ladle->Ring();
    from = next;
  }
  co_await HopTo(m_home, 1);
}

void HoppingPea::OnTrigger() {
  m_way.Stop();
  m_way = GetIntoSoup();
}

Routine HoppingPea::GetIntoSoup() {
  for (const Ref<Ladle>& ladle : Stairs()) {
    co_await HopTo(InBowl(*ladle), 0.6f);
    ladle->Ring();
  }
  if (soup) {
    co_await HopTo(soup->object().LocalPosition().xy(), 0.9f);
    soup->SetTrigger("Start");
  }
  if (auto* picture = object().Get<SpriteRenderer>()) picture->SetEnabled(false);
  InterludeEventPerformed();
}

Wait HoppingPea::HopTo(Vec2 place, float rise) {
  constexpr float seconds = 0.42f;
  TheTweens.Cancel(m_hop);
  m_hop = Hop(object(), place, rise, seconds);
  return Seconds(seconds);
}
