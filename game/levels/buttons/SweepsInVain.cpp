#include "game/levels/buttons/SweepsInVain.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Rigidbody.h"
#include "game/audio/SoundFX.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(SweepsInVain)

void SweepsInVain::OnTrigger() {
  CatSwipe_DropObjects::OnTrigger();
  for (SceneObject* thing : swipeObjects) {
    if (!thing || !thing->Get<Rigidbody>()) continue;
    thing->Need<LevelObject>().SetEnabled(false);  // or it would see to its coming back
    thing->Need<Rigidbody>().SetSimulated(false);
    m_sewn.push_back({thing, thing->Position()});
  }
}

void SweepsInVain::Update() {
  CatSwipe_DropObjects::Update();
  if (!IsSwiping() || !arm) return;
  constexpr float thick = 0.9f;  // from the middle of the arm to what it pushes
  for (Sewn& sewn : m_sewn) {
    const float taken = sewn.at.y - (arm->Position().y - thick);
    if (!sewn.thing || sewn.hasSprungBack || taken <= 0) continue;
    sewn.hasSprungBack = taken > thread;
    if (!sewn.hasSprungBack) {
      sewn.thing->SetPosition(sewn.at - Vec3(0, taken, 0));
      continue;
    }
    TheTweens.Move(*sewn.thing, sewn.at, 0.7f, {.ease = Ease::OutElastic});
    SoundFX::Play(holds);
  }
}
