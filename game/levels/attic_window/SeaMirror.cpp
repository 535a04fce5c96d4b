#include "game/levels/attic_window/SeaMirror.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/attic_window/ConnectingStar_DragObject.h"
#include "game/levels/attic_window/TelescopeLevel.h"
#include "game/levels/attic_window/VectorImageView.h"

REGISTER_COMPONENT(SeaMirror)

// Its object lies on the water's edge, and turns with the sky.
void SeaMirror::LateUpdate() {
  const std::vector<Ref<ConnectingStar_DragObject>>& stars = level->View().PlaceableStars;
  while (m_doubles.size() < stars.size()) m_doubles.push_back(Instantiate(*Double, &object())->Get<SpriteRenderer>());
  for (std::size_t i = 0; i < m_doubles.size(); ++i) {
    SceneObject& shown = m_doubles[i]->object();
    shown.SetActive(i < stars.size() && stars[i]->object().IsActive() && !stars[i]->Placed());
    if (!shown.IsActiveItself()) continue;
    const SceneObject& star = stars[i]->object();
    const Vec2 above = object().ToLocal(star.Position()).xy();
    constexpr float kWaves = 70;  // degrees a second
    const float wave =
        HeadingOf(static_cast<float>(std::fmod(TheClock.now * kWaves, 360)) + 120 * static_cast<float>(i)).sin;
    shown.SetLocalPosition({above.x + sway * wave, -above.y * depth, 0});
    shown.SetLocalScale({star.LocalScale().x * (1 + sway * wave), star.LocalScale().y * 0.5f, 1});
  }
}
