#include "game/levels/a_roof_with_a_hole/MakesItsBed.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/levels/a_roof_with_a_hole/StarlitRoof.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MakesItsBed)

void MakesItsBed::Update() {
  constexpr float asks = 0.1f, afterDark = 0.6f, otherwise = 4;
  const auto isLoose = [](const DragObject* bundle) { return !bundle->HasPlace(); };
  const auto& bundles = roof->bundles;
  const auto left = std::ranges::find_if(bundles, isLoose);
  const bool isLeftOver = std::ranges::count_if(bundles, isLoose) == 1 && (*left)->IsAtRest();
  const float before = m_leftOver, due = roof->HasBeenDark() ? afterDark : otherwise;
  m_leftOver = isLeftOver ? before + TheClock.frame : 0;
  if (before <= asks && m_leftOver > asks) {
    cat->Answer();
    (*left)->object().Need<Answers>().Stir();
  }
  if (m_leftOver < due) return;
  m_leftOver = 0;
  (*left)->SlideTo({bed->Position().xy(), (*left)->object().Position().z});
}
