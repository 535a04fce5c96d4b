#include "game/levels/a_roof_with_a_hole/MissesBelowRoof.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/a_roof_with_a_hole/StarlitRoof.h"

REGISTER_COMPONENT(MissesBelowRoof)

bool MissesBelowRoof::Holds() const { return roof->HasBeenDark(); }

void MissesBelowRoof::Show() { object().Get<SpriteRenderer>()->sprite = roof->IsDark() ? light : comfort; }
