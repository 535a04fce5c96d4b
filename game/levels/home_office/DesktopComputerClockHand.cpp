#include "game/levels/home_office/DesktopComputerClockHand.h"

REGISTER_COMPONENT(DesktopComputerClockHand)
