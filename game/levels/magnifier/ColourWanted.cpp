#include "game/levels/magnifier/ColourWanted.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(ColourWanted)

void ColourWanted::Show() {
  const Picture* nearest = nullptr;
  const auto way = [](const Picture& of) { return Length(of.colour->WayHome()); };
  for (const Picture& picture : pictures)
    if (!picture.colour->Placed() && (!nearest || way(picture) < way(*nearest))) nearest = &picture;
  if (nearest) object().Need<SpriteRenderer>().sprite = nearest->sprite;
}
