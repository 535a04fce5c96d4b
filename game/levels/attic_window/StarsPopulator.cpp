#include "game/levels/attic_window/StarsPopulator.h"

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/helpers/Extensions.h"

REGISTER_COMPONENT(StarsPopulator)

void StarsPopulator::Created() {
  AreaPopulator::Created();
  for (SpriteRenderer* star : object().AllInChildren<SpriteRenderer>(Inactive::Included)) m_bgStars.push_back(star);
  for (SpriteRenderer* star : m_bgStars)
    if (BGStarTrail) Instantiate(*BGStarTrail, &star->object())->SetActive(false);
}

void StarsPopulator::Update() {
  const int count = static_cast<int>(TheClock.frame * static_cast<float>(TwinkleStarsPerSecond));
  for (int i = Clamp(count, 1, static_cast<int>(m_bgStars.size())); i > 0; --i) {
    if (m_bgStarIndex == 0) Extensions::Shuffle(TheWhim, m_bgStars);
    SpriteRenderer& star = *m_bgStars[m_bgStarIndex];
    star.color = TwinkleColorRange.At(TheWhim.Unit());
    const float size = Extensions::RandomRange(TheWhim, ScaleRange);
    star.object().SetLocalScale({size, size, size});
    m_bgStarIndex = (m_bgStarIndex + 1) % m_bgStars.size();
  }
}
