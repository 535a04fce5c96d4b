#include "game/levels/a_roof_with_a_hole/StarlitRoof.h"

#include <algorithm>
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "game/behaviours/looks/Daylight.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(StarlitRoof)

float StarlitRoof::LightThrough(const SceneObject& gap) const {
  constexpr float width = 2.5f, height = 1.5f;  // from where on a bundle leaves it free
  float light = 1;
  for (const DragObject* bundle : bundles) {
    const Vec2 away = (bundle->object().Position() - gap.Position()).xy();
    light -= std::max(1 - std::abs(away.x) / width, 0.0f) * std::max(1 - std::abs(away.y) / height, 0.0f);
  }
  return std::max(light, 0.0f);
}

void StarlitRoof::LateUpdate() {
  constexpr float starlight = 0.58f;  // how much of the night all of them together take away
  constexpr float faintest = 0.02f;
  std::vector<float> lights;
  float all = 0;
  for (const SceneObject* gap : gaps) all += lights.emplace_back(LightThrough(*gap));
  const float seen = std::pow(all / static_cast<float>(gaps.size()), 0.25f);  // eyes get used to little light
  night->alpha = 1 - starlight * seen;
  for (std::size_t i = 0; i < stars.size(); ++i) stars[i]->alpha = lights[i];
  const float brightness = std::min((night->alpha - 0.3f) * 3, 1.0f);  // beside what is dark
  for (Daylight* beam : beams) beam->color.a = brightness;

  m_isDark = all < faintest;
  m_hasBeenDark |= m_isDark;
  for (Animator* animator : inTheDark) animator->SetBool("Dark", m_isDark);
}
