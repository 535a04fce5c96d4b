#include "game/levels/puppets/ShadowPlay.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(ShadowPlay)

static Animator& Paper(const DragObject& puppet) { return puppet.object().Need<Animator>(); }

static bool LooksRight(const DragObject& puppet) { return puppet.object().Children().front()->LocalScale().x > 0; }

std::vector<DragObject*> ShadowPlay::Row() const {
  std::vector<DragObject*> row(dragObjects.begin(), dragObjects.end());
  const bool allHang =
      std::ranges::all_of(row, [](DragObject* puppet) { return puppet->Placed() && puppet->IsAtRest(); });
  if (!allHang) return {};
  std::ranges::sort(row, {}, [](DragObject* puppet) { return puppet->object().Position().x; });
  return row;
}

bool ShadowPlay::HasPartner(const std::vector<DragObject*>& row, std::size_t puppet) {
  const bool looksRight = LooksRight(*row[puppet]);
  if (puppet == (looksRight ? row.size() - 1 : 0)) return false;
  return LooksRight(*row[looksRight ? puppet + 1 : puppet - 1]) != looksRight;
}

// One couple is no ball yet, unless all the others stand behind it.
ShadowPlay::Play ShadowPlay::WhatIsPlayed(const std::vector<DragObject*>& row) {
  int partners = 0;
  for (std::size_t i = 0; i < row.size(); ++i) partners += HasPartner(row, i);
  if (partners == 0) return Sulk;
  if (partners > 2) return Ball;
  return LooksRight(*row.front()) && !LooksRight(*row.back()) ? Quarrel : None;
}

void ShadowPlay::Update() {
  constexpr float hangsStill = 0.3f, rehearsal = 1;  // seconds
  if (IsSolved) return;
  const GameCursor* hand = GameCursor::Input();
  const std::vector<DragObject*> row = hand && hand->interactedObj ? std::vector<DragObject*>() : Row();
  if (row.empty()) {
    if (std::exchange(m_hasLeant, false))
      for (const DragObject* puppet : dragObjects) Paper(*puppet).SetTrigger("Calm");
    m_hung = 0;
    m_hasPlayed = false;
    return;
  }
  m_hung += TheClock.frame;
  if (m_hung > hangsStill && !m_hasLeant) Rehearse(row);
  if (m_hung > hangsStill + rehearsal && !std::exchange(m_hasPlayed, true)) Perform(row);
}

void ShadowPlay::Rehearse(const std::vector<DragObject*>& row) {
  m_hasLeant = true;
  for (std::size_t i = 0; i < row.size(); ++i) {
    Paper(*row[i]).SetBool("Alone", !HasPartner(row, i));
    Paper(*row[i]).SetTrigger("Leans");
  }
}

void ShadowPlay::Perform(const std::vector<DragObject*>& row) {
  const Play play = WhatIsPlayed(row);
  if (play == None) {
    for (std::size_t i = 0; i < row.size(); ++i) Paper(*row[i]).SetTrigger(HasPartner(row, i) ? "Nods" : "Searches");
    return;
  }
  const auto next = std::ranges::find(row, &*fox) + 1;
  if (next == row.end() || *next != goose) return Report(true, play);
  LetPuppetsMove(false);
  object().Need<Animator>().SetTrigger("Plays");
}

void ShadowPlay::GoOn() { LetPuppetsMove(true); }

void ShadowPlay::LetPuppetsMove(bool mayMove) {
  for (DragObject* puppet : dragObjects) puppet->SetInteractable(mayMove);
}
