#include "game/levels/fairy_lights/FairyLights.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(FairyLights)

void FairyLights::Started() {
  Connectables::Started();
  for (const Light& light : lights) m_dark.push_back(light.piece->renderer->sprite);
  m_isLit.resize(lights.size());
}

// Twice, shortly one after the other, and then not for a while.
bool FairyLights::Flickers() {
  constexpr float kInterval = 2.4f, kFirst = 0.07f, kSecond = 0.16f, kEnd = 0.24f;
  const float before = std::fmod(m_since, kInterval), now = before + TheClock.frame;
  m_since += TheClock.frame;
  if (before < kSecond && now >= kSecond) SoundFX::Play(flickerSounds);
  return before < kFirst || (before >= kSecond && before < kEnd);
}

void FairyLights::Update() {
  constexpr float kNext = 0.16f, kGlow = 12;
  const Network chain = connectionNetworks.empty() ? Network() : connectionNetworks.front();
  const bool isBroken = Helpers::Contains(chain, loose);
  const bool flickers = isBroken && Flickers();
  if (!isBroken) m_since = 0;
  m_wait = std::max(0.0f, m_wait - TheClock.frame);

  bool goesOut = false;
  for (std::size_t i = 0; i < lights.size(); ++i)
    if (m_isLit[i] && (isBroken || !Helpers::Contains(chain, lights[i].piece))) m_isLit[i] = false, goesOut = true;
  if (goesOut) SoundFX::Play(outSounds);
  for (std::size_t step = 0; step < chain.size() && !isBroken && m_wait == 0; ++step) {
    const auto next = std::ranges::find(lights, chain[step], &Light::piece);
    if (next == lights.end() || m_isLit[next - lights.begin()]) continue;
    m_isLit[next - lights.begin()] = true;
    m_wait = kNext;
    if (SoundFX::Instance()) SoundFX::Instance()->Placed(static_cast<int>(step));
  }

  for (std::size_t i = 0; i < lights.size(); ++i) {
    const Light& light = lights[i];
    const auto* carried = light.piece->object().Get<DragObject>();
    const bool isWorn = carried && !carried->isBeingHeld && wearer && Helpers::Contains(carried->activeTargets, wearer);
    const bool shines = m_isLit[i] || (flickers && light.piece == loose);
    light.piece->renderer->sprite = isWorn ? light.worn : shines ? light.lit : m_dark[i];
    if (auto* lamp = light.piece->object().Get<Lamp>())
      lamp->reach = Lerp(lamp->reach, shines ? reach : 0, Clamp01(kGlow * TheClock.frame));
  }
}
