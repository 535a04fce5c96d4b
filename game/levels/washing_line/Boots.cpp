#include "game/levels/washing_line/Boots.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/levels/washing_line/BelowOthers.h"
#include "game/mechanics/switches/ToggleObject.h"

REGISTER_COMPONENT(Boots)

void Boots::LateUpdate() {
  constexpr float perUnit = 0.1f, furthest = 0.3f, quickly = 4, patience = 0.7f;
  const auto& answers = object().Need<Answers>();
  const float away = answers.calls.front()->object().Position().x - object().Position().x;
  const bool isBothered = object().Need<BelowOthers>().IsBothered();
  m_lean = Approach(m_lean, isBothered ? Clamp(away * perUnit, -furthest, furthest) : 0, TheClock.frame, quickly);

  auto& pair = object().Need<ToggleObject>();
  const auto drips = [](const LevelObject* washing) { return washing->object().Child("Pegs")->IsActive(); };
  const bool isForNothing = pair.IsToggledOn && pair.TakesInput() && std::ranges::none_of(answers.minds, drips);
  m_over = isForNothing ? m_over + TheClock.frame : 0;
  if (m_over < patience) return;
  pair.ToggleOff();
  pair.SetToggle(false);
}

void Boots::Surround(DrawOrder&, Surroundings& around) const {
  const float floor = object().Need<Collider>().WorldBounds().Flat().min.y;
  around.Shift({{1, 0}, {m_lean, 1}, {-m_lean * floor, 0}});
}
