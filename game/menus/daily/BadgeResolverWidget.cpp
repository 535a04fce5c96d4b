#include "game/menus/daily/BadgeResolverWidget.h"

REGISTER_COMPONENT(BadgeResolverWidget)
