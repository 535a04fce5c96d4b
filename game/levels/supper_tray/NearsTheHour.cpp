#include "game/levels/supper_tray/NearsTheHour.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/audio/SoundFX.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(NearsTheHour)

void NearsTheHour::Update() {
  constexpr float hour = -360, speed = 5;
  const int placed = static_cast<int>(std::ranges::count_if(things, [](const auto& thing) { return thing->Placed(); }));
  if (std::exchange(m_placed, placed) != placed) SoundFX::Play(ticks);
  const float share = static_cast<float>(placed) / static_cast<float>(things.size());
  m_angle = Approach(m_angle, Lerp(kStart, hour, share), TheClock.frame, speed);
  object().SetLocalRotation(m_angle);
}
