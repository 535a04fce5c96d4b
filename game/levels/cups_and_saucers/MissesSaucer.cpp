#include "game/levels/cups_and_saucers/MissesSaucer.h"

#include "engine/core/SceneObject.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/cups_and_saucers/LeansUntilMatched.h"
#include "game/levels/cups_and_saucers/Teapot.h"

REGISTER_COMPONENT(MissesSaucer)

std::vector<const LeansUntilMatched*> MissesSaucer::Leaning() const {
  std::vector<const LeansUntilMatched*> leaning;
  for (const auto& cup : cups)
    if (!cup->IsMatched()) leaning.push_back(cup);
  return leaning;
}

bool MissesSaucer::Holds() const { return !pot->IsPouring() && !Leaning().empty(); }

void MissesSaucer::Show() {
  constexpr Vec2 rim{0, 0.95f};
  const auto leaning = Leaning();
  const LeansUntilMatched& cup = *leaning[m_next++ % leaning.size()];
  wish->sprite = cup.match->Need<SpriteRenderer>().sprite;
  object().SetPosition(Vec3(cup.object().Position().xy() + rim));
}
