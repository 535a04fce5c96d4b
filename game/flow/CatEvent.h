#pragma once
#include "game/flow/Interlude.h"

// The cat interrupts.
class CatEvent : public Interlude {};
