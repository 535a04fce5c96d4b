#include "game/menus/success/CascadingStripes.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(CascadingStripes)

void CascadingStripes::Started() {
  for (int i = 0; i < numStripes; ++i) {
    SceneObject& stripe = *Instantiate(*stripePrefab, &object());
    stripe.name = "Stripe";
    const bool isLeft = i < numStripes / 2;
    const Vec2 side{isLeft ? 0.0f : 1.0f, 0.5f};
    auto& place = stripe.Need<RectTransform>();
    place.SetAnchors({side, side});
    place.SetAnchoredPosition({stripeDistance * static_cast<float>(isLeft ? i + 1 : i - numStripes), 0});
  }
}

void CascadingStripes::Trigger() {
  const std::vector<Color>& colors = stripePalettes[TheWhim.Int(0, static_cast<int>(stripePalettes.size()))].colors;
  for (int i = 0; const SceneObject* stripe : object().Children()) {
    for (int half : {0, 1}) {
      const SceneObject& paper = *stripe->Children()[half];
      paper.Need<Image>().color = colors[i % colors.size()];
      Shoot(paper.Need<RectTransform>(), half == 0 ? 1 : -1, stripeStagger * static_cast<float>(i));
    }
    ++i;
  }
}

void CascadingStripes::Shoot(RectTransform& half, float direction, float delay) const {
  const float end = Helpers::CanvasScreenEdges().top + bleed;  // counted from the middle outwards
  auto reach = [&half, direction](float from, float to) {
    half.SetSize({half.Size().x, to - from});
    half.SetAnchoredPosition({0, (from + to) / 2 * direction});
  };
  auto follow = [=, this, &half] {
    auto step = [=, this](float part, float) { reach(Lerp(-bleed, end, part), end); };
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
