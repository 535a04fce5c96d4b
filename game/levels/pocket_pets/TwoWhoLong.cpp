/*
 * Shows the first dreamer that lies apart from its companion, and that companion; if there is
 * none, the pictures stay as they are.
 */
#include "game/levels/pocket_pets/TwoWhoLong.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/pocket_pets/DreamsOf.h"

REGISTER_COMPONENT(TwoWhoLong)

void TwoWhoLong::Show() {
  const auto longs = std::ranges::find_if(dreamers, [](const DreamsOf* one) { return !one->IsBesideThem(); });
  if (longs == dreamers.end()) return;
  pictures[0]->sprite = (*longs)->object().Get<SpriteRenderer>()->sprite;
  // whom is set here: a dreamer without one counts as beside them and is never found.
  pictures[1]->sprite = (*longs)->whom->Get<SpriteRenderer>()->sprite;
}
