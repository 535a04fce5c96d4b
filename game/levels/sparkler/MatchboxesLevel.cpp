#include "game/levels/sparkler/MatchboxesLevel.h"

#include "game/helpers/Framing.h"
#include "game/levels/power_cut/Match.h"

REGISTER_COMPONENT(MatchboxesLevel)

void MatchboxesLevel::Enabled() {
  for (SceneObject* object : Matches->Children()) {
    auto* match = object->Get<Match>();
    if (!match) continue;
    match->SetDropType(DragObjectBase::DropType::None);
    match->SetLightOnPickup(false);
  }
  const Rect view = Helpers::WorldScreenBounds().Flat().Grown(-EdgeSpace);
  const float step = view.Size().x / static_cast<float>(Matchboxes->Children().size());
  float x = view.min.x + step / 2;
  for (SceneObject* box : Matchboxes->Children()) {
    box->SetLocalPosition({x, box->LocalPosition().y, 0});
    x += step;
  }
}
