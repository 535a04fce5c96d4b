#include "tests/levels/LevelPlayer.h"

namespace {

const LevelSolution s_lightInTheHall{
    "Bedtime",
    "GenericLevelObjects_0",
    {Tap("Sewing Room"), Tap("Nursery"), Tap("Kitchen"), Tap("Parlour"), Tap("Study"), Tap("Hall"), Tap("Front")}};

}  // namespace
