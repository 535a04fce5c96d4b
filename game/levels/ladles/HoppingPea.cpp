#include "game/levels/ladles/HoppingPea.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/LevelInterface.h"
#include "game/levels/ladles/Ladle.h"

REGISTER_COMPONENT(HoppingPea)

// Beside the handle.
static Vec2 InBowl(const Ladle& ladle) { return ladle.object().LocalPosition().xy() + Vec2{-0.42f, 0.08f - ladle.rim}; }

void HoppingPea::Started() {
  Interlude::Started();
  m_pod = object().LocalPosition().xy();
}

std::vector<Ref<Ladle>> HoppingPea::Stairs() const {
  std::vector<Ref<Ladle>> stairs = ladles;
  if (!std::ranges::all_of(stairs, [](const Ladle* ladle) { return ladle && ladle->Peg(); })) return {};
  std::ranges::sort(stairs, {}, [](const Ladle* ladle) { return ladle->Peg()->object().LocalPosition().x; });
  return stairs;
}

void HoppingPea::Update() {
  Interlude::Update();
  if (!currentLevel || !currentLevel->interactable() || m_way.IsRunning()) return;
  const bool allHang = !Stairs().empty();
  if (allHang != m_allHang) m_waits = 0;
  m_allHang = allHang;
  m_hasTried = m_hasTried && allHang;
  m_waits += TheClock.frame;
  constexpr float calm = 1, patience = 3;
  if (allHang && !m_hasTried && m_waits > calm) {
    m_hasTried = true;
    m_way = TryStairs();
  } else if (m_waits > patience) {
    m_waits = 0;
    Hop(m_pod, 0.35f);
  }
}

Routine HoppingPea::TryStairs() {
  Vec2 from = m_pod;
  for (const Ref<Ladle>& ladle : Stairs()) {
    const Vec2 next = InBowl(*ladle);
    if (next.y > from.y) {
      for (int jump = 0; jump < 2; ++jump) {
        co_await Hop({next.x - 0.7f, std::min(next.y - 0.1f, from.y + 0.5f)}, 0.2f);
        ladle->Sway(0.3f);
        co_await Hop(from, 0.2f);
      }
      break;
    }
    co_await Hop(next, 0.6f);
    if (Stairs().empty()) break;  // one has been taken
    ladle->Ring();
    from = next;
  }
  co_await Hop(m_pod, 1);
}

void HoppingPea::OnTrigger() {
  m_way.Stop();
  m_way = GetIntoSoup();
}

Routine HoppingPea::GetIntoSoup() {
  for (const Ref<Ladle>& ladle : Stairs()) {
    co_await Hop(InBowl(*ladle), 0.6f);
    ladle->Ring();
  }
  if (soup) {
    co_await Hop(soup->object().LocalPosition().xy(), 0.9f);
    soup->SetTrigger("Start");
  }
  if (auto* picture = object().Get<SpriteRenderer>()) picture->SetEnabled(false);
  InterludeEventPerformed();
}

Wait HoppingPea::Hop(Vec2 to, float rise) {
  constexpr float seconds = 0.42f;
  auto fly = [this, from = object().LocalPosition(), to, rise](float part, float) {
    const Vec2 place = Lerp(from.xy(), to, part) + Vec2{0, 4 * rise * part * (1 - part)};
    object().SetLocalPosition(Vec3(place, from.z));
  };
  TheTweens.Cancel(m_hop);
  m_hop = TheTweens.Value(0, 1, seconds, {.ease = Ease::Linear, .onStep = {this, fly}, .on = &object()});
  return Seconds(seconds);
}
