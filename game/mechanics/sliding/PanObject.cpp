#include "game/mechanics/sliding/PanObject.h"

#include <algorithm>

#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/sliding/Pannables.h"

REGISTER_COMPONENT(PanObject)

void PanObject::Started() {
  PanObjectBase::Started();
  CheckSolutionOffsets();
}

void PanObject::Enabled() {
  PanObjectBase::Enabled();
  GameEventManager::ListenToItself<GameEvent_ObjectClicked>(this, &PanObject::PannableClicked);
  GameEventManager::ListenToItself<GameEvent_ObjectClickReleased>(this, &PanObject::CheckSolutionOffsets);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &PanObject::PannableSolved);
}

void PanObject::Update() {
  PanObjectBase::Update();
  if (!staysOnTheWay || !isBeingGrabbed || !isBeingPanned) return;
  CheckSolutionOffsets();
  isBeingGrabbed = !Placed();
}

void PanObject::PannableClicked() {
  SetPlaced(false);
  CancelAutoPanToOffset();
}

// An offset just below 1 is near one just above 0, since there the picture begins anew.
static bool IsNear(float offset, float solution, float reach) {
  if (solution - reach < 0 && offset + reach > 1) offset -= 1;
  return std::abs(offset - solution) <= reach;
}

static float NearestBetween(float from, float to, float offset) {
  return Clamp(offset, std::min(from, to), std::max(from, to));
}

bool PanObject::Fits(std::size_t solution) const {
  const Vec2 from = solutionOffsets[solution], to = solution < reachesUpTo.size() ? reachesUpTo[solution] : from;
  return IsNear(panOffset.x, NearestBetween(from.x, to.x, panOffset.x), successThreshhold.x) &&
         IsNear(panOffset.y, NearestBetween(from.y, to.y, panOffset.y), successThreshhold.y);
}

void PanObject::CheckSolutionOffsets() {
  activeSolutions.clear();
  for (std::size_t i = 0; i < solutionOffsets.size(); ++i)
    if (Fits(i)) activeSolutions.push_back(static_cast<int>(i));
  CheckPannablePlacement();
}

void PanObject::CheckPannablePlacement() {
  if (activeSolutions.empty()) return SetPlaced(false);
  if (Placed()) return;
  SetPlaced(true);
  if (alignOnPlaced) AlignPannable();
  if (doPlacedSound && objectSFX) objectSFX->Placed();
}

void PanObject::AlignPannable() {
  if (!activeSolutions.empty()) AutoPanToOffset(solutionOffsets[activeSolutions.front()]);
}

void PanObject::PannableSolved(GameEventData& data) {
  const auto* controller = data.ObjectController.As<Pannables>();
  if (controller && controller->IsSolved && alignOnSolved) AlignPannable();
}
