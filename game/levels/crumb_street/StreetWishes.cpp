#include "game/levels/crumb_street/StreetWishes.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/crumb_street/CrumbStreet.h"

REGISTER_COMPONENT(StreetWishes)

bool StreetWishes::Holds() const { return street->IsWhole() && !street->WaitingWindows().empty(); }

void StreetWishes::Show() {
  const std::vector<SceneObject*> windows = street->WaitingWindows();
  const SceneObject& window = *windows[m_next++ % windows.size()];
  wish->sprite = window.Child("Good")->Need<SpriteRenderer>().sprite;
  object().SetPosition(Vec3(window.Position().xy()));
}
