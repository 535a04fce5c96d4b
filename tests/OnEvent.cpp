/*
 * Registers EventListener, the component through which OnEvent hears events.
 */
#include "tests/OnEvent.h"

REGISTER_COMPONENT(EventListener)
