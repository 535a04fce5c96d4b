#pragma once
#include "game/flow/Level.h"

class Collider;
class ObjectSFX;

// A level that is played in phases. Each has a section of objects of its own, which cannot be touched while the last
// phase's exit or its own entrance plays.
class PhasedLevel : public Level {
 public:
  struct Phase {
    Ref<Interlude> Entrance;  // may be empty
    Ref<Interlude> Exit;      // may be empty
    Ref<ObjectController> PhaseController;
    Ref<SceneObject> PhaseComponents;  // the section; phases in a row may share one
    RECORD(Entrance, Exit, PhaseController, PhaseComponents)
    bool IsTransitioning() const;
  };

  // A section's objects, frozen from the start. Let go, all its colliders are enabled, whatever they were before.
  class DisabledSectionObjects {
   public:
    DisabledSectionObjects() = default;
    explicit DisabledSectionObjects(const SceneObject& section);
    void SetObjectsEnabled(bool enabled);

   private:
    std::vector<Ref<Collider>> m_colliders;
    std::vector<Ref<LevelObject>> m_levelObjects;  // those that took input
    std::vector<Ref<ObjectSFX>> m_sounds;
    bool m_areEnabled = true;
  };

  std::vector<Phase> phases;
  SETTINGS(Level, phases)

  int activePhase = -1;  // an index in `phases`

  bool IsTransitioning() const override;
  void MoveToSection(int phaseIndex);  // the number of phases: the last one ends

 protected:
  void Enabled() override;
  virtual void OnPhaseTransitionComplete(GameEventData& data);

 private:
  DisabledSectionObjects m_incomingDisabledObjects;
};
