#include "game/menus/success/LevelCompletionStar.h"

#include "engine/animation/Animator.h"
#include "engine/core/Tweens.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Toggle.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(LevelCompletionStar)

bool LevelCompletionStar::IsLit() const { return object().Get<Toggle>()->IsOn(); }
void LevelCompletionStar::SetLit(bool lit) { object().Get<Toggle>()->SetOn(lit); }

void LevelCompletionStar::Trigger(bool doBurst, float delay) {
  auto appear = [this, doBurst] {
    if (doBurst && !IsLit()) {
      SetLit(true);
      object().Get<Animator>()->SetTrigger("Burst");
    }
    TheTweens.Scale(object(), {1, 1, 1}, starScaleSpeed,
                    {.ease = Ease::OutBack,
                     .overshoot = starOvershoot,
                     .realTime = true,
                     .onComplete = {this, &LevelCompletionStar::Fall}});
  };
  TheTweens.Call(delay, {this, appear}, {.realTime = true, .on = &object()});
}

// It gathers itself, rising a little, and drops when it passes the place where it hung.
void LevelCompletionStar::Fall() {
  constexpr float kGathering = 0.75f, kDropsAt = 0.56f;
  const Graphic& paper = *object().Get<Toggle>()->TargetGraphic();
  const float below = Helpers::WorldScreenEdges().bottom - Helpers::PixelsToUnits(paper.Area().Size().y);
  TheTweens.MoveY(paper.object(), below, starFallSpeed,
                  {.ease = Ease::InBack, .overshoot = kGathering, .realTime = true});
  auto drop = [this] { object().Get<Animator>()->SetTrigger("Fall"); };
  TheTweens.Call(starFallSpeed * kDropsAt, {this, drop}, {.realTime = true, .on = &object()});
}
