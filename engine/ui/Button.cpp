#include "engine/ui/Button.h"

REGISTER_COMPONENT(Button)
