#pragma once
#include "engine/core/Tweens.h"

class Animator;
class CactiRootsEndLevelInterlude;
class DragObjectBase;
class ObjectsOrder;
class Shuffleables;

// A row that pleases the eye alone. Whoever stands in it comes out of the soil, one after the other, until all hang
// there: their roots are seen side by side, and heard, and somebody can't bear it. At once when they stand by what
// shows, else when the hand leaves the row so; after a while once more. The hand can take them out of the air.
class OutOfTune : public Component {
 public:
  Ref<Shuffleables> row;
  Ref<ObjectsOrder> order;
  Ref<CactiRootsEndLevelInterlude> roots;  // it knows their notes
  Ref<Animator> listener;                  // its trigger is "Winces"
  SETTINGS(Component, row, order, roots, listener)

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void Sound();
  void Taken(DragObjectBase& taken);

  std::vector<Ref<DragObjectBase>> m_row;  // as it was last seen
  std::vector<TweenId> m_moves;            // of those that are out, or on the way
  float m_soil = 0;                        // its height
  float m_waits = 0;                       // seconds until they are heard
};
