#include "game/levels/fairy_lights/FairyLights.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(FairyLights)

void FairyLights::Started() {
  Connectables::Started();
  for (Light& light : lights) light.dark = light.piece->renderer->sprite;
}

void FairyLights::Enabled() {
  Connectables::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(loose->object(), this, &FairyLights::LooseIsKnocked);
}

void FairyLights::LooseIsKnocked(DragObject&) {
  constexpr float kSeconds = 0.9f;
  m_contact = kSeconds;
  if (auto* looks = loose->object().Get<Animator>()) looks->SetTrigger("Rattle");
}

void FairyLights::Update() {
  m_chain = connectionNetworks.empty() ? Network() : connectionNetworks.front();
  m_contact -= TheClock.frame;
  m_isBroken = m_contact <= 0 && Helpers::Contains(m_chain, loose);
  const bool flickers = m_isBroken && Flickers();
  if (!m_isBroken) m_since = 0;
  if (m_isBroken) m_chain.clear();
  SwitchOff();
  SwitchNextOn();
  for (const Light& light : lights) Show(light, light.isOn || (flickers && light.piece == loose));
}

void FairyLights::SwitchOff() {
  constexpr float kAfterglow = 0.15f;  // seconds: a string that slides into its place may lose touch for a moment
  auto isCut = [this](const Light& light) { return light.isOn && !Helpers::Contains(m_chain, light.piece); };
  m_cut = std::ranges::any_of(lights, isCut) ? m_cut + TheClock.frame : 0;
  if (m_cut < kAfterglow) return;
  for (Light& light : lights)
    if (isCut(light)) light.isOn = false;
  SoundFX::Play(outSounds);
}

void FairyLights::SwitchNextOn() {
  constexpr float kSeconds = 0.16f;
  m_wait -= TheClock.frame;
  for (std::size_t i = 0; i < m_chain.size() && m_wait <= 0; ++i) {
    const auto next = std::ranges::find(lights, m_chain[i], &Light::piece);
    if (next == lights.end() || next->isOn) continue;
    next->isOn = true;
    m_wait = kSeconds;
    if (SoundFX::Instance()) SoundFX::Instance()->Placed(static_cast<int>(i));
  }
}

// Twice, shortly one after the other, and then not for a while.
bool FairyLights::Flickers() {
  constexpr float kInterval = 2.4f, kFirst = 0.09f, kSecond = 0.2f, kEnd = 0.34f;
  const float before = std::fmod(m_since, kInterval);
  m_since += TheClock.frame;
  if (before < kSecond && before + TheClock.frame >= kSecond) SoundFX::Play(flickerSounds);
  return before < kFirst || (before >= kSecond && before < kEnd);
}

bool FairyLights::IsWorn(const DragObject& string) const {
  return !string.isBeingHeld && Helpers::Contains(string.activeTargets, wearer);
}

bool FairyLights::IsCutOff() const {
  return !m_isBroken && std::ranges::any_of(lights, [this](const Light& light) {
    const auto* string = light.piece->object().Get<DragObject>();
    return string && string->InsideTarget() && !IsWorn(*string) && !Helpers::Contains(m_chain, light.piece);
  });
}

bool FairyLights::HangEverywhere() const {
  return std::ranges::all_of(lights, [](const Light& light) {
    const auto* string = light.piece->object().Get<DragObject>();
    return !string || string->InsideTarget();
  });
}

void FairyLights::Show(const Light& light, bool shines) const {
  constexpr float kSpeed = 12;
  const auto* string = light.piece->object().Get<DragObject>();
  light.piece->renderer->sprite = string && IsWorn(*string) ? light.worn : shines ? light.lit : light.dark;
  auto& lamp = light.piece->object().Need<Lamp>();
  lamp.reach = Lerp(lamp.reach, shines ? reach : 0, Clamp01(kSpeed * TheClock.frame));
}
