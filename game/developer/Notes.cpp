#include "game/developer/Notes.h"

REGISTER_COMPONENT(Note)
REGISTER_COMPONENT(TweenVisualizer)
REGISTER_COMPONENT(DrawBox)
