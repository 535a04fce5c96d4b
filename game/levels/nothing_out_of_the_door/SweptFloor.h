#pragma once
#include "game/objects/ObjectController.h"

class Animator;
class AudioClip;
class Broom;
class Collider;
class PaperScrap;

// A floor with scraps of paper to be swept into one heap. Nothing leaves it: what comes to the open door is blown back
// in by the wind, with one more from outside, and so is a heap that nothing holds. What was swept to a wall
// tumbles back.
class SweptFloor : public ObjectController {
 public:
  Ref<::Broom> broom;
  std::vector<Ref<PaperScrap>> scraps;
  std::vector<Ref<PaperScrap>> fromOutside;  // not there at first
  Ref<Collider> floor, door, heap;
  std::vector<Ref<Collider>> furniture;
  Ref<Animator> wind;       // hears "Blows"
  Ref<Animator> waits;      // for the heap: is told whether it is "Ready", and "Minds" what the wind had to bring back
  Ref<SceneObject> corner;  // into which the broom goes in the end
  Asset<AudioClip> gust;
  float landing = 1;  // seconds after which somebody lands in the heap
  SETTINGS(ObjectController, broom, scraps, fromOutside, floor, door, heap, furniture, wind, waits, corner, gust,
           landing)

  int Gusts() const { return m_gusts; }

 protected:
  void Started() override;
  void PhysicsStep() override;

 private:
  bool IsHeapOnBareFloor() const;
  bool HasAny(const Collider& place) const;
  void Sweep(PaperScrap& scrap);
  bool IsInHeap(const PaperScrap& scrap) const;
  void KeepIn(PaperScrap& scrap);
  bool IsAtFurniture(Vec2 place) const;
  void Finish();
  void Blow(float reach);  // from the door
  Vec2 FreePlace() const;
  void Burst();

  int m_gusts = 0, m_inHeap = 0;
  double m_blownAt = -1;
};
