#include "engine/core/Component.h"

// Marks the object that holds the developers' own menu.
class DevDebugMenu : public Component {};
REGISTER_COMPONENT(DevDebugMenu)
