#include "game/answers/TriesAgain.h"

#include "engine/core/SceneObject.h"
#include "game/answers/HandsRest.h"

REGISTER_COMPONENT(TriesAgain)

bool TriesAgain::IsDue() const { return !Hand().IsBroken() && object().Need<ITries>().IsInVain() && Beckons::IsDue(); }

void TriesAgain::Beckon() { object().Need<ITries>().Try(); }
