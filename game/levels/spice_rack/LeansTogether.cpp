#include "game/levels/spice_rack/LeansTogether.h"

#include "game/levels/spice_rack/JarsContainer.h"

REGISTER_COMPONENT(LeansTogether)

bool LeansTogether::Holds() const { return board->IsSpoiltByTwo(); }

void LeansTogether::Show() { board->LeanThoseTwo(); }
