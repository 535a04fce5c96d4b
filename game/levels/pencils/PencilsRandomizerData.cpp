/*
 * Only registers the component; its data needs no code of its own here.
 */
#include "game/levels/pencils/PencilsRandomizerData.h"

REGISTER_COMPONENT(PencilsRandomizerData)
