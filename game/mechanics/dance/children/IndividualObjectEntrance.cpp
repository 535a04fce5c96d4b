/*
 * Brings a thing in together with its dance and keeps it from the hand until it has arrived.
 * Created locks it, Started plans growth, reveal and entrance from the timing of the dance, and
 * Update waits for the arrival, unlocks it and then switches itself off.
 */
#include "game/mechanics/dance/children/IndividualObjectEntrance.h"

#include "engine/core/Log.h"
#include "engine/physics/Collider.h"
#include "game/mechanics/dance/rings/RDPObjectAnimManager.h"
#include "game/mechanics/dance/rings/RadialDance.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(IndividualObjectEntrance)

void IndividualObjectEntrance::Created() { SetTakeable(false); }

// What is switched off starts later, and so takes the place where it arrives for its own.
void IndividualObjectEntrance::SetTakeable(bool isTakeable) {
  if (auto* collider = object().Get<Collider>()) collider->SetEnabled(isTakeable);
  if (auto* thing = object().Get<DragObjectBase>()) thing->SetEnabled(isTakeable);
}

void IndividualObjectEntrance::Started() {
  constexpr float kGrows = 1.5f;
  auto* manager = object().Get<RDPObjectAnimManager>();
  if (!manager) return LogError(object().name + " is missing its RDPObjectAnimManager.");
  const auto* dance = object().GetInParents<RadialDance>();
  const float begin = dance ? dance->plannedEntranceTiming : 0;
  const Vec3 scale = object().LocalScale();
  object().SetLocalScale({0, 0, scale.z});
  TheTweens.Scale(object(), scale, kGrows, {.ease = Ease::InCubic, .delay = begin});
  object().SetRotation(targetZRot);
  // Revealing begins halfway through the delay. With a begin of 2 and a delay of 1, it is revealed
  // from 2.5 and enters at 3.
  manager->RevealObject(revealTime, begin + delay / 2);
  const SceneObject* parent = object().Parent();
  // The target is given in the world but the entrance in the space of the parent, so it is
  // converted first.
  manager->SetEntrance((parent ? parent->ToLocal(Vec3(targetLoc)) : Vec3(targetLoc)).xy(), begin + delay);
}

void IndividualObjectEntrance::Update() {
  constexpr float kThere = 0.1f;
  const auto* manager = object().Get<RDPObjectAnimManager>();
  // Being near is not enough: its animation must have ended too.
  if (Length(object().Position().xy() - targetLoc) > kThere || (manager && manager->IsAnimating())) return;
  SetTakeable(true);
  SetEnabled(false);
}
