#include "game/menus/daily/BadgeSelectorWidget.h"

REGISTER_COMPONENT(BadgeSelectorWidget)
