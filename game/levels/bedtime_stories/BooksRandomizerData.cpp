#include "game/levels/bedtime_stories/BooksRandomizerData.h"

REGISTER_COMPONENT(BooksRandomizerData)
