#include "game/levels/quilt/Ripple.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/render/BentSprite.h"
#include "engine/render/Photograph.h"
#include "engine/ui/Canvas.h"

REGISTER_COMPONENT(Ripple)

void Ripple::Show(bool asOne) {
  if (cloth) cloth->Need<CanvasGroup>().alpha = asOne ? 0 : 1;
  auto& picture = object().Need<BentSprite>();
  picture.SetEnabled(asOne);
  if (!asOne) picture.sprite = nullptr;
}

void Ripple::Enabled() {
  if (!cloth) return;
  m_time = 0;
  object().Need<BentSprite>().sprite = Photograph(*cloth, Rect::Around(object().Position().xy(), size));
  Show(true);
}

void Ripple::Update() {
  m_time += TheClock.frame;
  if (m_time > seconds) return Show(false);
  constexpr int rows = 40;
  constexpr float length = 0.16f;  // of its height
  std::vector<float>& bend = object().Need<BentSprite>().bend;
  bend.clear();
  for (int row = 0; row <= rows; ++row) {
    const float middle = Lerp(-2 * length, 1 + 2 * length, m_time / seconds);
    const float from = (static_cast<float>(row) / rows - middle) / length;
    bend.push_back(swing * from * std::exp(1 - from * from));
  }
}

void Ripple::Disabled() { Show(false); }
