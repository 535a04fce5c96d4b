#include "game/menus/success/CascadingStripes.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(CascadingStripes)

void CascadingStripes::Started() {
  for (int i = 0; i < numStripes; ++i) {
    SceneObject& stripe = *Instantiate(*stripePrefab, &object());
    stripe.name = "Stripe";
    const float height = stripeDistance * (static_cast<float>(numStripes - 1) / 2 - static_cast<float>(i));
    stripe.Need<RectTransform>().SetAnchoredPosition({0, height});
  }
}

void CascadingStripes::Reach(float end) {
  m_length = end / 2;
  auto& middle = object().Need<RectTransform>();
  middle.SetAnchoredPosition({m_length, middle.AnchoredPosition().y});
}

void CascadingStripes::Trigger() {
  const std::vector<Color>& colors = stripePalettes[TheWhim.Int(0, static_cast<int>(stripePalettes.size()))].colors;
  for (int i = 0; const SceneObject* stripe : object().Children()) {
    for (int half : {0, 1}) {
      const SceneObject& paper = *stripe->Children()[half];
      paper.Need<Image>().color = colors[i % colors.size()];
      Shoot(paper.Need<RectTransform>(), half == 0 ? -1 : 1, m_length, stripeStagger * static_cast<float>(i));
    }
    ++i;
  }
}

void CascadingStripes::Shoot(RectTransform& half, float direction, float end, float delay) const {
  auto reach = [&half, direction](float from, float to) {
    half.SetSize({half.Size().x, to - from});
    half.SetAnchoredPosition({(from + to) / 2 * direction, 0});
  };
  auto follow = [=, this, &half] {  // both halves end at the same tip, which passes the middle
    auto step = [=, this](float part, float) {
      const float tip = Lerp(end, -end, part);
      direction > 0 ? reach(-bleed, std::max(-bleed, tip)) : reach(std::max(-bleed, -tip), end);
    };
    TheTweens.Value(0, 1, stripeSpeed,
                    {.ease = Ease::InOutCubic, .realTime = true, .onStep = {&half, step}, .on = &half.object()});
  };
  auto step = [=, this](float part, float) {
    const float tip = end * part;
    reach(-std::min(bleed, tip), tip);  // both halves overlap in the middle, where they begin as nothing
  };
  TheTweens.CancelAll(half.object());
  TheTweens.Value(0, 1, stripeSpeed,
                  {.ease = Ease::InOutCubic,
                   .delay = delay,
                   .realTime = true,
                   .onStep = {&half, step},
                   .onComplete = {&half, follow},
                   .on = &half.object()});
}
