#pragma once
#include "engine/core/Tweens.h"

class CanvasGroup;
class RectTransform;

// Moves, stretches and fades interface elements over time, by the rules of TheTweens, which run and cancel them.
TweenId MoveAnchored(RectTransform& what, Vec2 to, float seconds, TweenOptions options = {});
TweenId MoveAnchoredX(RectTransform& what, float to, float seconds, TweenOptions options = {});
TweenId MoveAnchoredY(RectTransform& what, float to, float seconds, TweenOptions options = {});
TweenId Resize(RectTransform& what, Vec2 to, float seconds, TweenOptions options = {});  // its whole size
TweenId Fade(CanvasGroup& what, float toAlpha, float seconds, TweenOptions options = {});
