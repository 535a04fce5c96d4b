#pragma once
#include "game/interludes/Interlude.h"

// The cat interrupts.
class CatEvent : public Interlude {};
