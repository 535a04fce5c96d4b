#include "game/levels/picnic/LidsAreLeft.h"

#include "game/levels/picnic/TupperwareLids.h"

REGISTER_COMPONENT(LidsAreLeft)

bool LidsAreLeft::Holds() const { return lids && lids->HasBegun() && !lids->IsSolved; }
