#include "game/levels/dance/checkers/SolveChecker.h"

REGISTER_COMPONENT(SolveChecker)
