#pragma once
#include "engine/core/Component.h"

class Animator;
class CactiRootsEndLevelInterlude;
class ObjectsOrder;
class Shuffleables;

// An order that pleases the eye alone. Whoever stands in it hops out of the soil, one after the other: their roots are
// seen, and heard, and somebody can't bear it; after a while once more.
class OutOfTune : public Component {
 public:
  Ref<Shuffleables> row;
  Ref<ObjectsOrder> order;
  Ref<CactiRootsEndLevelInterlude> roots;  // it knows their notes
  Ref<Animator> listener;                  // its trigger is "Winces"
  SETTINGS(Component, row, order, roots, listener)

 protected:
  void Update() override;

 private:
  void Sound();
  void LetTake(bool interactable);

  float m_waits = 0;  // seconds until they are heard
};
