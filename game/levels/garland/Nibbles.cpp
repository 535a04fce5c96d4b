#include "game/levels/garland/Nibbles.h"

#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "game/audio/SoundFX.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(Nibbles)

DragObject* Nibbles::FindSnack() const {
  constexpr float bite = 0.9f;
  auto hangs = [](const DragObject* thing) { return !thing || (thing->InsideTarget() && !thing->isBeingMoved()); };
  if (!hangs(object().Get<DragObject>())) return nullptr;
  const Vec2 at = object().Position().xy() + mouth;
  for (DragObject* snack : snacks)
    if (snack && hangs(snack) && Length(snack->object().Position().xy() - at) < bite) return snack;
  return nullptr;
}

void Nibbles::LateUpdate() {
  constexpr float frightened = 0.1f;
  DragObject* snack = FindSnack();
  if (auto* bitten = snack ? snack->object().Get<Nibbles>() : nullptr) bitten->m_bittenFor = frightened;
  if (std::exchange(m_hasSnack, snack) != m_hasSnack) {
    if (snack) SoundFX::Play(sounds);
    if (auto* animator = object().Get<Animator>()) animator->SetBool("Nibbles", snack);
  }
  m_bittenFor = std::max(0.0f, m_bittenFor - TheClock.frame);
  const bool swings = snack || m_bittenFor > 0;
  m_since = swings ? m_since + TheClock.frame : 0;
  m_lean = Approach(m_lean, swings ? 1 : 0, TheClock.frame, 10);
}

// What is bitten tries to get away, so both lean to the same side.
void Nibbles::Surround(DrawOrder&, Surroundings& around) const {
  if (m_lean < 0.001f) return;
  constexpr float snaps = 7, least = 0.5f;  // radians a second
  const float pull = least + (1 - least) * std::abs(std::sin(snaps / 2 * m_since));
  const auto* thing = object().Get<DragObject>();
  const SceneObject* hangsBy = thing ? thing->selectionPoint : nullptr;
  around.Shift(TurnAbout((hangsBy ? hangsBy : &object())->Position().xy(), degrees * m_lean * pull));
}
