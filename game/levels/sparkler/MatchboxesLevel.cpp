#include "game/levels/sparkler/MatchboxesLevel.h"

#include "game/helpers/Framing.h"
#include "game/mechanics/fire/Match.h"

REGISTER_COMPONENT(MatchboxesLevel)

static void SpreadEvenly(const std::vector<SceneObject*>& objects, float x, float step) {
  for (SceneObject* object : objects) {
    object->SetLocalPosition({x, object->LocalPosition().y, 0});
    x += step;
  }
}

void MatchboxesLevel::Enabled() {
  const Rect view = Helpers::WorldScreenBounds().Flat().Grown(-EdgeSpace);
  const float step = view.Size().x / static_cast<float>(Matchboxes->Children().size());
  SpreadEvenly(Matchboxes->Children(), view.min.x + step / 2, step);
  if (MatchesInGaps) SpreadEvenly(Matches->Children(), view.min.x + step, step);
  for (Match* match : Matches->AllInChildren<Match>(Inactive::Included)) {
    match->SetDropType(DragObjectBase::DropType::None);
    match->SetLightOnPickup(false);
  }
}
