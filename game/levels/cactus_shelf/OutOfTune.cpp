#include "game/levels/cactus_shelf/OutOfTune.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/cactus_shelf/CactiRootsEndLevelInterlude.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(OutOfTune)

void OutOfTune::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(row->shuffleObjects, this, &OutOfTune::Taken);
}

void OutOfTune::Started() { m_soil = row->dragBounds->object().Position().y; }

void OutOfTune::Update() {
  if (row->IsSolved || !row->CheckSolved()) return;  // or the hand still holds one
  if (std::ranges::none_of(row->shuffleObjects, &DragObjectBase::wasInteractedWith)) return;
  constexpr float settles = 0.6f, isLeft = 1.6f, again = 15;
  if (const auto& now = row->ObjectsInShuffle(); !std::ranges::equal(now, m_row)) {
    m_row.assign(now.begin(), now.end());
    std::vector<SceneObject*> things;
    for (const DragObjectBase* one : m_row) things.push_back(&one->object());
    m_waits = order->OrderMatches(things) ? settles : isLeft;
  } else if ((m_waits -= TheClock.frame) <= 0) {
    m_waits = again;
    Sound();
  }
}

void OutOfTune::Sound() {
  constexpr float next = 0.3f, rise = 2.7f, upwards = 0.5f, hang = 1.3f, downwards = 0.35f;
  const float goBack = next * static_cast<float>(m_row.size()) + hang;
  m_moves.clear();
  float when = 0;
  for (const Ref<DragObjectBase>& one : m_row) {
    const auto land = [one] { one->objectSFX->Dropped(); };
    m_moves.push_back(TheTweens.Call(when, {this, [this, one] { roots->Pluck(one); }}, {.on = &one->object()}));
    m_moves.push_back(TheTweens.MoveY(one->object(), m_soil + rise, upwards, {.ease = Ease::OutBack, .delay = when}));
    m_moves.push_back(TheTweens.MoveY(one->object(), m_soil, downwards,
                                      {.ease = Ease::InQuad, .delay = goBack, .onComplete = {this, land}}));
    when += next;
  }
  m_moves.push_back(
      TheTweens.Call(when, {this, [this] { listener->SetTrigger("Winces"); }}, {.on = &listener->object()}));
}

void OutOfTune::Taken(DragObjectBase& taken) {
  m_row.clear();  // it is looked at anew
  const bool wereOut = std::ranges::any_of(m_moves, [](TweenId move) { return TheTweens.IsRunning(move); });
  for (TweenId move : std::exchange(m_moves, {})) TheTweens.Cancel(move);
  constexpr float seconds = 0.25f;
  for (const Ref<DragObjectBase>& one : row->shuffleObjects)
    if (wereOut && one != &taken) TheTweens.MoveY(one->object(), m_soil, seconds, {.ease = Ease::InQuad});
}
