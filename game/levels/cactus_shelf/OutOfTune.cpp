#include "game/levels/cactus_shelf/OutOfTune.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"
#include "game/answers/HandsRest.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/cactus_shelf/CactiRootsEndLevelInterlude.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(OutOfTune)

void OutOfTune::Enabled() {
  Beckons::Enabled();
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(row->shuffleObjects, this, &OutOfTune::Taken);
}

void OutOfTune::Started() {
  Beckons::Started();
  m_soil = row->dragBounds->object().Position().y;
}

bool OutOfTune::AreHopping() const {
  return std::ranges::any_of(m_moves, [](TweenId move) { return TheTweens.IsRunning(move); });
}

bool OutOfTune::LooksNeat() const {
  ObjectsOrder::Objects stand;
  for (const DragObjectBase* one : *row->ObjectsInShuffle()) stand.push_back(one ? &one->object() : nullptr);
  return heights->OrderMatches(stand);
}

bool OutOfTune::IsDue() const {
  return !row->IsSolved && row->CheckSolved() && !AreHopping() && (LooksNeat() || Hand().IsLong()) &&
         std::ranges::any_of(row->shuffleObjects, &DragObjectBase::wasInteractedWith) && Beckons::IsDue();
}

void OutOfTune::Beckon() {
  constexpr float next = 0.4f, rise = 0.6f, upwards = 0.2f, hangs = 0.1f, downwards = 0.15f;
  m_moves.clear();
  float when = 0;
  for (const Ref<DragObjectBase>& one : *row->ObjectsInShuffle()) {
    const auto land = [one] { one->objectSFX->Dropped(); };
    m_moves.push_back(TheTweens.Call(when, {this, [this, one] { roots->Pluck(one); }}, {.on = &one->object()}));
    m_moves.push_back(TheTweens.MoveY(one->object(), m_soil + rise, upwards, {.ease = Ease::OutQuad, .delay = when}));
    m_moves.push_back(
        TheTweens.MoveY(one->object(), m_soil, downwards,
                        {.ease = Ease::InQuad, .delay = when + upwards + hangs, .onComplete = {this, land}}));
    when += next;
  }
  m_moves.push_back(
      TheTweens.Call(when, {this, [this] { listener->SetTrigger("Winces"); }}, {.on = &listener->object()}));
}

void OutOfTune::Taken(DragObjectBase& taken) {
  for (TweenId move : std::exchange(m_moves, {})) TheTweens.Cancel(move);
  constexpr float seconds = 0.1f;
  for (const Ref<DragObjectBase>& one : row->shuffleObjects)
    if (one != &taken) TheTweens.MoveY(one->object(), m_soil, seconds);
  roots->Pluck(&taken);
}
