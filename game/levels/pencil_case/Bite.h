#pragma once
#include "game/answers/TriesAgain.h"
#include "game/objects/ObjectController.h"

class BoxCollider;
class DragObject;
class Draggables;
class LooksAtMissing;

// A mouth that the hand shuts by its chin. That rises only as far as the teeth leave it room: where two meet too early,
// they rattle and the eyes squint at them. With a tooth in every place it rises by itself and rests on those two; or,
// if all fit, it nearly shuts, sinks back, and succeeds at the second try or with the hand's help. It is solved then:
// as the second solution if the teeth's points meet in a smile.
class Bite : public ObjectController, public ITries {
 public:
  Ref<Draggables> teeth;                       // as long as their colliders are high
  std::vector<Ref<BoxCollider>> upper, lower;  // their places, from left to right; the lower ones ride on the chin
  Ref<DragObject> chin;                        // begins where the mouth is wide open
  Ref<BoxCollider> track;                      // its drag bounds
  float travel = 1;                            // units that it rises until the mouth is shut
  std::vector<Ref<LooksAtMissing>> pupils;
  SETTINGS(ObjectController, teeth, upper, lower, chin, track, travel, pupils)

  bool IsInVain() const override { return m_sore; }
  void Try() override;  // rattles with those two

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  DragObject* ToothIn(const BoxCollider& place) const;  // or null
  void Say(DragObject* sore, DragObject* below);
  void Shut();
  void Taken(DragObject&) { m_sore = nullptr; }  // they meet anew
  void LetGo(DragObject& chin);
  bool Smiles() const;

  float m_rest = 0;   // how far it rises by itself
  float m_tries = 0;  // seconds that it has, with teeth that fit
  bool m_canShut = false;
  bool m_trembles = false;
  Ref<DragObject> m_sore, m_below;  // the two that meet too early
};
