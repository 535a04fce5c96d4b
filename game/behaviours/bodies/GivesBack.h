#pragma once
#include "engine/core/Component.h"

class Animator;
class Beckons;
class DragObjectBase;

// A cat, or its paw, that wants nothing of what it is given: what is let go over its object's collider is felt or
// kicked, and goes back to where it was taken.
class GivesBack : public Component {
 public:
  std::vector<Ref<DragObjectBase>> things;
  std::string trigger = "Feels";        // of its animator:
  Ref<Animator> animator;               // empty: the one beside this
  std::vector<Ref<Beckons>> objectors;  // they say why
  float after = 1;                      // seconds, until it goes back
  SETTINGS(Component, things, trigger, animator, objectors, after)

 protected:
  void Enabled() override;

 private:
  void Dropped(DragObjectBase& thing);
  bool HasIt(const DragObjectBase& thing) const;
};
