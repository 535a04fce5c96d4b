#include "game/levels/cups_and_saucers/AsksToPour.h"

#include "engine/core/SceneObject.h"
#include "game/levels/cups_and_saucers/Teapot.h"

REGISTER_COMPONENT(AsksToPour)

bool AsksToPour::Holds() const { return pot->IsWanted(); }
