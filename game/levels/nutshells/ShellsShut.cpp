#include "game/levels/nutshells/ShellsShut.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Waits.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Sorting.h"
#include "game/levels/nutshells/Nutshell.h"

REGISTER_COMPONENT(ShellsShut)

void ShellsShut::OnTrigger() { Shut(); }

Routine ShellsShut::Shut() {
  constexpr float leap = 0.55f;
  const Vec2 way = (whole->LocalPosition() - lower.back()->object().LocalPosition()).xy();
  for (Nutshell* half : lower) half->LeapTo(half->object().LocalPosition().xy() + way);
  co_await Seconds(leap);
  for (std::size_t i = 0; i < lower.size(); ++i) {
    constexpr int inFront = 40;  // each of all that it covers
    if (auto* picture = upper[i]->object().Get<SpriteRenderer>())
      Helpers::SetRendererSortOrder(*picture, inFront + static_cast<int>(i));
    upper[i]->LeapTo(lower[i]->object().LocalPosition().xy());
    co_await Seconds(leap);
    if (i == 0) continue;
    for (const auto* halves : {&lower, &upper}) (*halves)[i - 1]->object().SetActive(false);  // now inside
  }
  for (const auto* halves : {&lower, &upper}) halves->back()->object().SetActive(false);
  whole->SetActive(true);
  InterludeEventPerformed();
}
