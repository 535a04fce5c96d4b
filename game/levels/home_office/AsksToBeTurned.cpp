#include "game/levels/home_office/AsksToBeTurned.h"

#include "engine/core/SceneObject.h"
#include "game/levels/home_office/DesktopComputer.h"
#include "game/levels/home_office/Hourglass.h"

REGISTER_COMPONENT(AsksToBeTurned)

bool AsksToBeTurned::Holds() const {
  const auto* computer = object().GetInParents<DesktopComputer>();
  return object().Get<Hourglass>()->IsTime() && !(computer && computer->IsCatAnimPlaying());
}
