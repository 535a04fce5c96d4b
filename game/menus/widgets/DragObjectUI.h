#pragma once
#include "engine/core/Component.h"

// Something in a menu that the hand picks up and carries, such as the eraser.
class DragObjectUI : public Component {};
