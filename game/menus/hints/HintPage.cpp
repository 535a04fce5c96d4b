#include "game/menus/hints/HintPage.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Image.h"
#include "game/menus/widgets/CleanableSurfaceUI.h"

REGISTER_COMPONENT(HintPage)
