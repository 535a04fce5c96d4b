#pragma once
#include "engine/core/Tweens.h"

// In an arc to a place beside it, which is seen from its parent.
TweenId Hop(SceneObject& what, Vec2 to, float rise, float seconds, Callback<> onLanding = {});
