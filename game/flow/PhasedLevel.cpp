/*
 * Plays a level as a row of phases, each with its section of objects. Enabling the level enters
 * phase 0; each later move queues the exit of the phase before and the entrance of the new one,
 * and keeps both sections active meanwhile. A section with an entrance is frozen as it comes in,
 * and is let go when an interlude ends and no phase is in transition any more.
 */
#include "game/flow/PhasedLevel.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "game/audio/ObjectSFX.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/interludes/Interlude.h"
#include "game/objects/LevelObject.h"
#include "game/objects/ObjectController.h"

REGISTER_COMPONENT(PhasedLevel)

bool PhasedLevel::Phase::IsTransitioning() const {
  return (Exit && Exit->InterludeInProgress()) || (Entrance && Entrance->InterludeInProgress());
}

bool PhasedLevel::IsTransitioning() const {
  return std::any_of(phases.begin(), phases.end(), [](const Phase& phase) { return phase.IsTransitioning(); });
}

void PhasedLevel::Enabled() {
  Level::Enabled();
  // Listening begins before the first entrance is queued, so that its end is heard.
  GameEventManager::ListenWhileEnabled<GameEvent_InterludeEnd>(this, &PhasedLevel::OnPhaseTransitionComplete);
  MoveToSection(0);
}

void PhasedLevel::MoveToSection(int phaseIndex) {
  const int count = static_cast<int>(phases.size());
  // The count itself is let through: with 3 phases, 0 to 2 enter a phase and 3 only ends the last
  // one.
  if (phaseIndex < 0 || phaseIndex > count) return;
  if (phaseIndex > 0) {
    if (Interlude* exit = phases[phaseIndex - 1].Exit) exit->QueueInterlude();
    if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(phaseIndex - 1);
    const SceneObject* next = phaseIndex < count ? phases[phaseIndex].PhaseComponents : nullptr;
    // The member still holds the section that last came in with an entrance, so this freezes it
    // again while it leaves. A section that the next phase shares has to stay playable.
    if (phases[phaseIndex - 1].PhaseComponents != next) m_incomingDisabledObjects.SetObjectsEnabled(false);
  }
  // After the last phase activePhase keeps its index, so it stays valid for `phases`.
  if (phaseIndex == count) return;

  activePhase = phaseIndex;
  const Phase& phase = phases[phaseIndex];
  GameEventManager::AddGameEvent<GameEvent_ObjectControllerEnteredPhase>(
      {.ObjectController = phase.PhaseController, .Index = -1});
  // Phase 0 has none before it and stands in for its own predecessor. The section before stays
  // active so that its exit can be seen.
  const Phase& previous = phases[std::max(phaseIndex - 1, 0)];
  for (const Phase& any : phases)
    if (SceneObject* section = any.PhaseComponents)
      section->SetActive(section == phase.PhaseComponents || section == previous.PhaseComponents);
  if (!phase.Entrance) return;
  phase.Entrance->QueueInterlude();
  if (phase.PhaseComponents) m_incomingDisabledObjects = DisabledSectionObjects(*phase.PhaseComponents);
}

void PhasedLevel::OnPhaseTransitionComplete(GameEventData& data) {
  for (const Phase& phase : phases) {
    // Without the test for null, an event that names no interlude would match the first phase that
    // has no exit.
    if (!data.Interlude || phase.Exit != data.Interlude) continue;
    if (phase.PhaseComponents) phase.PhaseComponents->SetActive(false);
    break;
  }
  // Exit and entrance may end at different times. The first end leaves the section frozen, the
  // last one lets it go.
  if (!IsTransitioning()) m_incomingDisabledObjects.SetObjectsEnabled(true);
}

// ---- A frozen section

PhasedLevel::DisabledSectionObjects::DisabledSectionObjects(const SceneObject& section) {
  for (Collider* collider : section.AllInChildren<Collider>(Inactive::Included)) m_colliders.push_back(collider);
  // Objects that took no input are left out, or letting the section go would make them
  // interactable.
  for (LevelObject* levelObject : section.AllInChildren<LevelObject>(Inactive::Included))
    if (levelObject->Interactable()) m_levelObjects.push_back(levelObject);
  for (ObjectSFX* sounds : section.AllInChildren<ObjectSFX>(Inactive::Included)) m_sounds.push_back(sounds);
  SetObjectsEnabled(false);
}

void PhasedLevel::DisabledSectionObjects::SetObjectsEnabled(bool enabled) {
  if (std::exchange(m_areEnabled, enabled) == enabled) return;  // or any later scene undid what play has done
  for (LevelObject* levelObject : m_levelObjects)
    if (levelObject) levelObject->SetInteractable(enabled);
  for (Collider* collider : m_colliders) {
    // An object may have been destroyed since it was gathered, hence the test in each loop.
    if (!collider) continue;
    collider->SetEnabled(enabled);
    if (auto* body = collider->object().Get<Rigidbody>()) body->SetSimulated(enabled);
  }
  for (ObjectSFX* sounds : m_sounds)
    if (sounds) sounds->DoSilenceSFX(!enabled);
}
