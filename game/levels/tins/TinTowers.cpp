#include "game/levels/tins/TinTowers.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/physics/Collider.h"
#include "game/answers/Conversation.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/levels/tins/WantsRoom.h"
#include "game/objects/ObjectSets.h"

REGISTER_COMPONENT(TinTowers)

constexpr int kKinds = 3;  // and as many of each

void TinTowers::Enabled() {
  DraggablesStacked::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ControllerCountChanged>(this, &TinTowers::HasGrown);
  GameEventManager::ListenToOwn<GameEvent_ObjectPickedUp>(dragObjects, this, &TinTowers::IsLifted);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropComplete>(dragObjects, this, &TinTowers::HasLanded);
}

void TinTowers::Stagger(const DragObject& tin, Answers::Motion motion) {
  constexpr float apart = 0.04f, strength = 0.5f;  // seconds
  for (const Pile& pile : GetAllObjectsAsStacks())
    for (int i = 0; pile->Contains(&tin) && i < pile->Size(); ++i) {
      Answers* storey = (*pile)[i]->object().Get<Answers>();
      TheTweens.Call(apart * static_cast<float>(i), {storey, [=] { storey->Stir(motion, strength); }});
    }
}

void TinTowers::HasLanded(DragObject& tin) {
  Stagger(tin, Answers::Motion::Give);
  SeeWhetherAllStand();
  constexpr float untilTheyRest = 0.3f;  // seconds
  TheTweens.Call(untilTheyRest, {this, &TinTowers::LetOut});
}

// Whoever is shut in doesn't wait to say so.
void TinTowers::LetOut() {
  if (AreAllInOrder() && !door->IsFree()) door->object().Need<Beckons>().Ask();
}

void TinTowers::HasGrown(GameEventData& data) {
  if (data.ObjectController != this) return;
  if (SoundFX::Instance()) SoundFX::Instance()->Placed(data.Count - 2);
  if (!HoldsEverythingInOnePile()) return;
  constexpr float untilItStands = 0.4f, apart = 0.09f;  // seconds
  const Pile tower = Piles().front();
  for (int i = 0; i < tower->Size(); ++i)
    TheTweens.Call(untilItStands + apart * static_cast<float>(i),
                   {(*tower)[i]->object().Get<Answers>(), &Answers::Answer});
}

void TinTowers::PhysicsStep() {
  DraggablesStacked::PhysicsStep();
  const float origin = object().Position().x;
  const float part = std::min(1.0f, 20 * TheClock.frame);  // so that a short fall is enough
  for (const Pile& pile : GetAllObjectsAsStacks()) {
    const DragObjectBase* base = pile->BaseObject();
    if (!base || base->isBeingHeld || base->IsSnapping() || columns.empty()) continue;
    const Vec3 at = base->object().Position();
    const float column =
        origin + *std::ranges::min_element(columns, {}, [&](float x) { return std::abs(origin + x - at.x); });
    if (column != at.x) base->object().SetPosition({at.x + (column - at.x) * part, at.y, at.z});
  }
}

std::vector<DragObjectBase*> TinTowers::OutOfOrder(const ObjectStack& pile) const {
  std::vector<DragObjectBase*> wrong;
  for (int first = 0; first < pile.Size(); first += kKinds) {
    const int last = std::min(first + kKinds, pile.Size());
    std::map<const ObjectSets::ObjectSet*, std::vector<DragObjectBase*>> byKind;
    for (int i = first; i < last; ++i) byKind[objectSets->GetSetsForObject(*pile[i]).front()].push_back(pile[i]);
    const bool isWhole = last - first == kKinds;
    for (const auto& [kind, tins] : byKind)  // two of a kind and another one, or none to go with them
      if (!isWhole || (byKind.size() == 2 && tins.size() == 1)) wrong.insert(wrong.end(), tins.begin(), tins.end());
  }
  return wrong;
}

bool TinTowers::CheckStackIsSolved(const ObjectStack& pile) const { return OutOfOrder(pile).empty(); }

bool TinTowers::AreAllDone() const { return door->IsFree() && AreAllInOrder(); }

// On the trolley there are no places for them.
void TinTowers::SeeWhetherAllStand() {
  if (IsSolved || !AreAllDone()) return;
  for (DragObject* tin : dragObjects) {
    tin->SetPlaced(true);
    tin->SetSortOrderAndZDepth(0);  // behind whoever comes to eat
  }
  Report(true, 0);
}

// All are beside the door, and nothing comes of it: what is in the wrong place is seen to stand askew.
void TinTowers::UpdateSolvedCondition() {
  if (IsSolved && AreAllDone()) return;
  DraggablesStacked::UpdateSolvedCondition();
  const std::vector<Pile> piles = GetAllObjectsAsStacks();
  const bool isThere = std::ranges::all_of(piles, [](const Pile& pile) {
    const auto* base = dynamic_cast<const DragObject*>(pile->BaseObject());
    return base && base->InsideTarget() && !base->isBeingHeld;
  });
  for (DragObject* tin : dragObjects) tin->isMisfit = false;
  if (!isThere || IsSolved) return;
  for (const Pile& pile : piles)
    for (DragObjectBase* tin : OutOfOrder(*pile)) dynamic_cast<DragObject&>(*tin).isMisfit = true;
}

bool TinTowers::IsInVain() const {
  return !IsSolved && door->IsFree() && !AreAllInOrder() && Conversation::HandIn(object()).IsLong();
}

void TinTowers::Try() {
  for (const LevelObject* tin : Missed()) tin->object().Need<Answers>().Stir(Answers::Motion::Hop, 1.2f);
  if (SoundFX::Instance()) SoundFX::Instance()->Placed(0);
}

// Of the kind that is out of order most; but one of each, where somebody is about that.
std::vector<LevelObject*> TinTowers::Missed() const {
  std::set<const LevelObject*> wrong;
  for (const Pile& pile : GetAllObjectsAsStacks())
    for (const DragObjectBase* tin : OutOfOrder(*pile)) wrong.insert(tin);
  const auto& most = *std::ranges::max_element(objectSets->sets, {}, [&](const auto& kind) {
    return std::ranges::count_if(kind.objects, [&](const LevelObject* tin) { return wrong.contains(tin); });
  });
  for (const Pile& pile : GetAllObjectsAsStacks())
    for (int first = 0; first + kKinds <= pile->Size(); first += kKinds) {
      std::set<const ObjectSets::ObjectSet*> kinds;
      std::vector<LevelObject*> three;
      for (int i = first; i < first + kKinds; ++i) {
        three.push_back((*pile)[i]);
        kinds.insert(objectSets->GetSetsForObject(*three.back()).front());
      }
      if (kinds.size() == kKinds) return three;
    }
  return {most.objects.begin(), most.objects.end()};
}

bool TinTowers::AreAllInOrder() const {
  std::map<int, std::vector<const ObjectSets::ObjectSet*>> rows;  // kinds, by the height in half units
  for (const Pile& pile : GetAllObjectsAsStacks()) {
    const DragObjectBase& base = *pile->BaseObject();
    if (base.isBeingHeld || base.isBeingMoved()) return false;
    if (CheckStackIsSolved(*pile)) continue;
    if (pile->Size() > 1) return false;  // which leaves a gap in its row
    rows[static_cast<int>(std::lround(base.object().Position().y * 2))].push_back(
        objectSets->GetSetsForObject(base).front());
  }
  return std::ranges::all_of(rows, [](const auto& row) {
    return row.second.size() % kKinds == 0 && std::ranges::count(row.second, row.second[0]) == std::ssize(row.second);
  });
}
