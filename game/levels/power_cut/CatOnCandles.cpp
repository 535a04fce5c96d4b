#include "game/levels/power_cut/CatOnCandles.h"

#include <ranges>

#include "engine/core/Waits.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/Hop.h"
#include "game/levels/power_cut/CandlesObjectController.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Wick.h"

REGISTER_COMPONENT(CatOnCandles)

Routine CatOnCandles::Come() {
  constexpr float comes = 0.7f, hops = 0.42f, rests = 0.16f;
  SceneObject& who = cat->object();
  float seconds = comes;
  TheTweens.Scale(who, who.LocalScale() * size, comes, {.ease = Ease::InOutSine});
  ++cat->sortingOrder;  // it stands in front of them
  for (Candle* candle : *candles->Candles | std::views::reverse) {
    const Vec3 place = candle->Wick->object().Position() + Vec3(0, height, 0);
    Hop(who, who.Parent()->ToLocal(place).xy(), 1.1f, seconds);
    co_await Seconds(seconds);
    candle->SetFlameType(::FlameType::None, true);
    co_await Seconds(rests);
    seconds = hops;
  }
  InterludeEventPerformed();
}
