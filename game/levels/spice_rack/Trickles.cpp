#include "game/levels/spice_rack/Trickles.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/render/Particles.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/spice_rack/SpiceJar.h"
#include "game/levels/spice_rack/SpiceJarContents.h"
#include "game/mechanics/rows/Shuffleables.h"

REGISTER_COMPONENT(Trickles)

std::vector<Trickles::Step> Trickles::Steps() const {
  constexpr float seen = 0.04f;  // a part of a jar's height
  const JarsContainer::Jars jars = board->InPlaces();
  std::vector<Step> steps;
  for (std::size_t i = 1; i < jars.size(); ++i) {
    const float up = jars[i]->Contents->HeightAt(0) - jars[i - 1]->Contents->HeightAt(1);
    if (up > seen) steps.push_back({jars[i], jars[i - 1]});
    if (up < -seen) steps.push_back({jars[i - 1], jars[i]});
  }
  return steps;
}

bool Trickles::Holds() const {
  const LevelObject* moved = Hand().LastMoved();
  const bool isHere = moved && !Hand().IsBroken() && moved->object().GetInParents<JarsContainer>() == board;
  if (!isHere || board->Shuffleables->IsSolved || board->IsSpoiltByTwo()) return false;
  const std::size_t steps = Steps().size();
  return steps > 0 && steps <= grains.size();
}

void Trickles::Show() {
  constexpr float perSecond = 40, beyond = 0.5f, inside = 0.12f;  // the glass between them, in units
  const std::vector<Step> steps = Steps();
  for (std::size_t i = 0; i < steps.size(); ++i) {
    const auto& [higher, lower] = steps[i];
    const float side = lower->object().Position().x > higher->object().Position().x ? 1.0f : 0.0f;
    const Bounds glass = higher->Contents->object().Need<SpriteRenderer>().WorldBounds();
    const float from = higher->Contents->HeightAt(side), to = lower->Contents->HeightAt(side > 0 ? inside : 1 - inside);
    const float seconds = std::sqrt(2 * (from - to) * glass.Size().y / -grains[i]->pull.y);
    const float x = side > 0 ? glass.Max().x + beyond : glass.Min().x - beyond;
    grains[i]->object().SetPosition({x, glass.Min().y + from * glass.Size().y, 0});
    grains[i]->seconds = {seconds, seconds};
    grains[i]->color = Gradient({{0, higher->Contents->Ink()}});
    grains[i]->perSecond = perSecond;
  }
  m_seconds = 1.2f;
}

void Trickles::Update() {
  m_seconds = Hand().IsBroken() ? 0 : m_seconds - TheClock.frame;
  if (m_seconds > 0) return;
  for (Particles* one : grains) one->perSecond = 0;
}
