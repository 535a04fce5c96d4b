/*
 * Judges whether a group of rings agrees in angle, in radius or in both, each time one of them is
 * let go. The ring that was sent is held against the others by Match and against the allowed
 * angles by IsLegal. If all agrees, SetPlacedAll picks one ring as the model, gives each ring its
 * goal, and only then places them.
 */
#include "game/mechanics/dance/checkers/MatchRadialAngleSuccess.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "game/helpers/Lists.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(MatchRadialAngleSuccess)

void MatchRadialAngleSuccess::Started() {
  if (allRadials.empty())
    LogError("Match Radial Angle Solver missing radial objects to check against. Will always fail.");
}

bool MatchRadialAngleSuccess::CheckIsSolved(LevelObject& callingObject) {
  auto* sent = dynamic_cast<RadialObject*>(&callingObject);
  if (!sent || !Helpers::Contains(allRadials, sent)) return false;
  // While no ring is placed, all are compared freely. Once one is, each ring other than the sent
  // one must be placed too, so a single loose one among them is enough to fail.
  const bool anyPlaced = std::any_of(allRadials.begin(), allRadials.end(), [](RadialObject* r) { return r->Placed(); });
  isSolved = IsLegal(*sent) && std::all_of(allRadials.begin(), allRadials.end(), [&](RadialObject* other) {
               return other == sent || ((other->Placed() || !anyPlaced) && Match(*sent, *other));
             });
  if (isSolved) SetPlacedAll(*sent);
  return isSolved;
}

bool MatchRadialAngleSuccess::IsLegal(const RadialObject& ring) const {
  if (!matchOnAngle || legalIncrements.empty()) return true;
  return std::any_of(legalIncrements.begin(), legalIncrements.end(), [&](float angle) {
    return std::abs(angle - ring.object().Rotation()) <= minimumAngularPrecision;
  });
}

float MatchRadialAngleSuccess::Way(const RadialObject& from, const RadialObject& to) const {
  const float round = symmetryAngle > 0 && symmetryAngle < 360 ? symmetryAngle : 360;
  // The remainder lies within half a round either way. With a symmetry of 90, going from 10 to 95
  // gives -5 and not 85, as the ring looks the same there.
  return std::remainder(to.object().Rotation() - from.object().Rotation(), round);
}

bool MatchRadialAngleSuccess::Match(const RadialObject& sent, const RadialObject& other) const {
  return (!matchOnAngle || std::abs(Way(sent, other)) < minimumAngularPrecision) &&
         (!matchOnRadius || std::abs(sent.radius - other.radius) < minimumRadiusPrecision);
}

// As the first one stands that was placed before, or else the one that was turned last.
void MatchRadialAngleSuccess::SetPlacedAll(const RadialObject& sent) {
  const auto placed = std::find_if(allRadials.begin(), allRadials.end(), [](RadialObject* r) { return r->Placed(); });
  const RadialObject& model = placed == allRadials.end() ? sent : **placed;
  const float width = model.radius;
  for (RadialObject* ring : allRadials) {
    // Way compares rotations in the world, and the difference is added to the local one. A ring 5
    // degrees ahead of the model gets a goal 5 lower than it stands now.
    ring->successAngle = ring->object().LocalRotation() + (matchOnAngle ? Way(*ring, model) : 0);
    if (matchOnRadius && ring->radius != width) ring->SettleRadius(width);
  }
  // All goals are set before the first ring is placed, since Way reads the rotations as they
  // stand. The copy keeps the loop valid if placing a ring changes the list.
  for (RadialObject* ring : std::vector<Ref<RadialObject>>(allRadials)) ring->RadialSetPlaced();
}
