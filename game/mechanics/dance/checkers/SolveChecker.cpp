/*
 * Registers the component type on which the checkers build.
 */
#include "game/mechanics/dance/checkers/SolveChecker.h"

REGISTER_COMPONENT(SolveChecker)
