#include "game/menus/hints/PageFlipAnimationEvents.h"

#include "engine/core/SceneObject.h"
#include "game/menus/hints/HintMenu.h"

REGISTER_COMPONENT(PageFlipAnimationEvents)

void PageFlipAnimationEvents::OnPageFlipComplete() { object().NeedInParents<HintMenu>().OnPageFlipComplete(); }
