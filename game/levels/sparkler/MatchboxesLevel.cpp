#include "game/levels/sparkler/MatchboxesLevel.h"

#include <utility>

#include "game/helpers/Framing.h"
#include "game/mechanics/fire/Match.h"

REGISTER_COMPONENT(MatchboxesLevel)

static void SpreadEvenly(const std::vector<SceneObject*>& objects, float x, float step) {
  for (SceneObject* object : objects) {
    object->SetLocalPosition({x, object->LocalPosition().y, 0});
    x += step;
  }
}

Rect MatchboxesLevel::Room() const { return Helpers::WorldScreenBounds().Flat().Grown(-EdgeSpace); }

void MatchboxesLevel::Enabled() {
  const Rect view = Room();
  m_width = view.Size().x;
  const float step = m_width / static_cast<float>(Matchboxes->Children().size());
  SpreadEvenly(Matchboxes->Children(), view.min.x + step / 2, step);
  if (MatchesInGaps) SpreadEvenly(Matches->Children(), view.min.x + step, step);
  for (Match* match : Matches->AllInChildren<Match>(Inactive::Included)) {
    match->SetDropType(DragObjectBase::DropType::None);
    match->SetLightOnPickup(false);
  }
}

// In a window that becomes narrower or wider, they draw together or apart. What lies in a box goes along.
void MatchboxesLevel::Update() {
  const float width = Room().Size().x, part = width / std::exchange(m_width, width);
  if (part == 1) return;
  for (const SceneObject* row : {&*Matchboxes, &*Matches})
    for (SceneObject* thing : row->Children()) thing->SetLocalPosition(thing->LocalPosition() * Vec3(part, 1, 1));
}
