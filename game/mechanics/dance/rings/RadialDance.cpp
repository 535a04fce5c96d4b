/*
 * Brings in a group of pieces, waits until they are in place and hands over to the next group.
 * Initialize switches the pieces on and gives the rings their entrance time; each placed piece
 * then triggers CheckObjects, which may call Complete. Solved rings take themselves out through
 * RemoveObject. Update needs both, a solved dance and nothing left in its list, before it starts
 * nextDance and switches this one off.
 */
#include "game/mechanics/dance/rings/RadialDance.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "game/audio/Music.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/dance/rings/CircleIntro.h"
#include "game/mechanics/dance/rings/RadialObject.h"

REGISTER_COMPONENT(RadialDance)

void RadialDance::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(levelObjects, this, &RadialDance::CheckObjects);
}

void RadialDance::Initialize(float entranceTiming) {
  object().SetActive(true);
  SetObjects(Touchable(), true);
  RegisterObjectController();
  plannedEntranceTiming = entranceTiming;
  // Loops over a copy, so that a change to the shared list while pieces are switched on can't
  // upset the loop. A ring gets its time before it is activated, since its Init reads it.
  for (LevelObject* levelObject : std::vector(*levelObjects)) {
    if (auto* ring = dynamic_cast<RadialObject*>(levelObject)) ring->entranceTiming = entranceTiming;
    if (levelObject) levelObject->object().SetActive(true);
  }
  if (circlePrefab)
    if (auto* circle = Instantiate(*circlePrefab, &object())->Get<CircleIntro>())
      circle->Intro(backgroundColor, entranceTiming);
  if (auto* queue = object().Get<QueueMusic>())
    if (Music* music = Music::Instance()) music->QueueSong(queue, false);
  GameEventManager::AddGameEvent<GameEvent_DanceEntered>({.ObjectController = this});
  GameEventManager::AddGameEvent<GameEvent_ObjectControllerEnteredPhase>({.ObjectController = this, .Index = -1});
}

// Whatever the hand may be led to: rings are taken by their children.
std::vector<Ref<LevelObject>> RadialDance::Touchable() const {
  std::vector<Ref<LevelObject>> touchable(*levelObjects);
  for (const LevelObject* levelObject : *levelObjects)
    if (levelObject)
      for (LevelObject* part : levelObject->object().AllInChildren<LevelObject>(Inactive::Included))
        if (part->object().Get<Collider>() && !Has(*part)) touchable.push_back(part);
  return touchable;
}

bool RadialDance::Has(const LevelObject& object) const { return PlaceOf(object) >= 0; }

int RadialDance::PlaceOf(const LevelObject& object) const {
  const auto found = std::find(levelObjects.begin(), levelObjects.end(), &object);
  return found == levelObjects.end() ? -1 : static_cast<int>(found - levelObjects.begin());
}

// ---- Solved

void RadialDance::CheckObjects(LevelObject&) {
  // Empty entries and pieces that aren't running count as in place, so neither can hold up the end
  // of the dance.
  auto isInPlace = [](const LevelObject* piece) { return !piece || piece->Placed() || !piece->IsRunning(); };
  if (std::all_of(levelObjects.begin(), levelObjects.end(), isInPlace)) Complete();
}

void RadialDance::Complete() {
  if (IsSolved) return;
  Report(true, Dependencies::Ignored);
  GameEventManager::AddGameEvent<GameEvent_DanceCompleted>({.ObjectController = this});
}

void RadialDance::DeactivateDanceObjects() {
  for (LevelObject* levelObject : std::vector(*levelObjects))
    if (levelObject)
      for (LevelObject* part : levelObject->object().AllInChildren<LevelObject>(Inactive::Included))
        part->SetInteractable(false);
}

void RadialDance::RemoveObject(LevelObject& levelObject) {
  // Destroys only what was in the list, so a second call for the same piece, or one for a ring's
  // unlisted child, does nothing.
  if (std::erase(*levelObjects, &levelObject)) DestroyAtFrameEnd(&levelObject.object());
}

void RadialDance::Update() {
  const bool isEmpty = std::none_of(levelObjects.begin(), levelObjects.end(), [](LevelObject* piece) { return piece; });
  if (!isEmpty || !IsSolved) return;
  if (nextDance) nextDance->Initialize(0);
  object().SetActive(false);
}
