#include "game/levels/a_roof_with_a_hole/MakesItsBed.h"

#include <algorithm>

#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "game/answers/Answers.h"
#include "game/answers/Conversation.h"
#include "game/levels/a_roof_with_a_hole/StarlitRoof.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(MakesItsBed)

void MakesItsBed::Update() {
  constexpr float asks = 0.1f, takes = 0.6f, longRest = 10;  // seconds
  const auto isLoose = [](const DragObject* bundle) { return !bundle->HasPlace(); };
  const auto& bundles = roof->bundles;
  const auto left = std::ranges::find_if(bundles, isLoose);
  const bool isLeftOver = std::ranges::count_if(bundles, isLoose) == 1 && (*left)->IsAtRest();
  const float before = m_leftOver;
  m_leftOver = isLeftOver ? before + TheClock.frame : 0;
  if (before <= asks && m_leftOver > asks) {
    cat->Answer();
    (*left)->object().Need<Answers>().Stir();
  }
  const bool isItsTurn = roof->HasBeenDark() || Conversation::HandIn(object()).Seconds() >= longRest;
  if (m_leftOver < takes || !isItsTurn) return;
  m_leftOver = 0;
  (*left)->SlideTo({bed->Position().xy(), (*left)->object().Position().z});
}
