#include "game/menus/success/LevelCompletionStar.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Toggle.h"
#include "game/helpers/Framing.h"

REGISTER_COMPONENT(LevelCompletionStar)

bool LevelCompletionStar::IsLit() const { return object().Need<Toggle>().IsOn(); }
void LevelCompletionStar::SetLit(bool lit) { object().Need<Toggle>().SetOn(lit); }

void LevelCompletionStar::Trigger(bool doBurst, float delay) {
  auto appear = [this, doBurst] {
    if (doBurst && !IsLit()) {
      SetLit(true);
      object().Need<Animator>().SetTrigger("Burst");
    }
    TheTweens.Scale(object(), {1, 1, 1}, starScaleSpeed,
                    {.ease = Ease::OutBack, .overshoot = starOvershoot, .realTime = true});
    m_hanging = TheTweens.Call(starScaleSpeed + starStays, {this, [this] { Fall(starFallSpeed); }},
                               {.realTime = true, .on = &object()});
  };
  m_appearing = TheTweens.Call(delay, {this, appear}, {.realTime = true, .on = &object()});
}

void LevelCompletionStar::Leave(float seconds) {
  TheTweens.Cancel(m_appearing);
  if (!TheTweens.IsRunning(m_hanging) && !TheTweens.IsRunning(m_falling)) return;
  TheTweens.Cancel(m_hanging);
  TheTweens.CancelAll(object().Need<Toggle>().TargetGraphic()->object());
  Fall(seconds);
}

// It gathers itself, rising a little, and drops when it passes the place where it hung. From the upper half of the
// screen it flies up instead: what has been put in order lies below.
void LevelCompletionStar::Fall(float seconds) {
  constexpr float kGathering = 0.75f, kDropsAt = 0.56f;
  const Graphic& paper = *object().Need<Toggle>().TargetGraphic();
  const float size = Helpers::PixelsToUnits(paper.Area().Size().y);
  const Helpers::Edges edges = Helpers::WorldScreenEdges();
  const float outside = object().Position().y > 0 ? edges.top + size : edges.bottom - size;
  m_falling = TheTweens.MoveY(paper.object(), outside, seconds,
                              {.ease = Ease::InBack, .overshoot = kGathering, .realTime = true});
  auto drop = [this] { object().Need<Animator>().SetTrigger("Fall"); };
  TheTweens.Call(seconds * kDropsAt, {this, drop}, {.realTime = true, .on = &object()});
}
