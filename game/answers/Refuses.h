#pragma once
#include "engine/core/Component.h"

class Animator;
class Beckons;
class DragObjectBase;

// Where nothing of this may lie, such as on a face, or before a cat that wants something else. Whatever is let go over
// its object's collider, or rolls there, slides back to where it was taken, and those who know why say so. So two loose
// things can keep clear of each other: the upper one goes.
class Refuses : public Component {
 public:
  std::vector<Ref<DragObjectBase>> things;
  std::vector<Ref<Beckons>> objectors;
  float beside = 0;               // units round it that are kept clear as well, for a thing's foot
  bool sparesPlaced = false;      // what has its place over it may stay there
  float after = 0;                // seconds in which somebody first feels or kicks what was let go there, until it goes
  std::string trigger = "Feels";  // of their animator:
  Ref<Animator> animator;         // empty: the one beside this
  std::string hint;               // of the thing's own animator, as it goes back; may be empty
  SETTINGS(Component, things, objectors, beside, sparesPlaced, after, trigger, animator, hint)

 protected:
  void Started() override;
  void Enabled() override;
  void PhysicsStep() override;

 private:
  Animator* Feeler() const;
  void Dropped(DragObjectBase& thing);
  bool HasIt(const DragObjectBase& thing) const;
};
