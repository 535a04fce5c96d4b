#include "game/levels/nothing_out_of_the_door/WishesForHeap.h"

#include "game/levels/nothing_out_of_the_door/SweptFloor.h"

REGISTER_COMPONENT(WishesForHeap)

bool WishesForHeap::Holds() const { return floor->Gusts() > 1; }
