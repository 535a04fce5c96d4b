#pragma once
#include "game/flow/CatEvent.h"

// The cat's paw reaches into the level and pulls something out of it.
class CatGrab : public CatEvent {};
