/*
 * Each function hands Start a way to read and a way to write one property, and Start wraps them in
 * a single tween from 0 to 1. Every step mixes start and target by the eased part, writes the
 * result and then calls the caller's own onStep, which thus finds the new value in place.
 */
#include "engine/ui/InterfaceTweens.h"

#include <optional>

#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

// The start is read at the first step, which comes after the delay.
template <class Element, class Value, class Get, class Set>
static TweenId Start(Element& what, Value to, float seconds, TweenOptions options, Get get, Set set) {
  // Shared, so that all copies of the step function see the same start, which is empty until the
  // first step.
  auto start = std::make_shared<std::optional<Value>>();
  Callback<float, float> alsoThen = std::move(options.onStep);
  options.on = &what.object();
  options.onStep = {&what, [=, &what](float eased, float part) {
                      // At an eased value of 1 the target itself is written, since rounding in
                      // Lerp could miss it by a little.
                      if (!*start) *start = get(what);
                      set(what, eased == 1 ? to : Lerp(**start, to, eased));
                      alsoThen(eased, part);
                    }};
  return TheTweens.Value(0, 1, seconds, std::move(options));
}

TweenId MoveAnchored(RectTransform& what, Vec2 to, float seconds, TweenOptions options) {
  return Start(
      what, to, seconds, std::move(options), [](RectTransform& rect) { return rect.AnchoredPosition(); },
      [](RectTransform& rect, Vec2 now) { rect.SetAnchoredPosition(now); });
}

// y is read anew at each step, so a tween of y can run at the same time without the two undoing
// each other.
TweenId MoveAnchoredX(RectTransform& what, float to, float seconds, TweenOptions options) {
  return Start(
      what, to, seconds, std::move(options), [](RectTransform& rect) { return rect.AnchoredPosition().x; },
      [](RectTransform& rect, float now) { rect.SetAnchoredPosition({now, rect.AnchoredPosition().y}); });
}

TweenId MoveAnchoredY(RectTransform& what, float to, float seconds, TweenOptions options) {
  return Start(
      what, to, seconds, std::move(options), [](RectTransform& rect) { return rect.AnchoredPosition().y; },
      [](RectTransform& rect, float now) { rect.SetAnchoredPosition({rect.AnchoredPosition().x, now}); });
}

TweenId Resize(RectTransform& what, Vec2 to, float seconds, TweenOptions options) {
  return Start(
      what, to, seconds, std::move(options), [](RectTransform& rect) { return rect.Size(); },
      [](RectTransform& rect, Vec2 now) { rect.SetSize(now); });
}

TweenId Fade(CanvasGroup& what, float toAlpha, float seconds, TweenOptions options) {
  return Start(
      what, toAlpha, seconds, std::move(options), [](CanvasGroup& group) { return group.alpha; },
      [](CanvasGroup& group, float now) { group.alpha = now; });
}
