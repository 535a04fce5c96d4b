#include "game/levels/a_roof_with_a_hole/MissesBelowRoof.h"

#include "game/levels/a_roof_with_a_hole/StarlitRoof.h"

REGISTER_COMPONENT(MissesBelowRoof)

bool MissesBelowRoof::Holds() const { return roof->IsDark(); }
