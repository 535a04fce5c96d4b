#pragma once
#include "engine/core/Component.h"

// The cloth of a curtain, from its own edge to that of the next one, in more folds the closer these are. Moved by
// another one, it swings after its edge. In its place it swells, until it is drawn open; before that the wind pulls at
// it now and then, the way it is to go. The hand can take it wherever it hangs.
class CurtainCloth : public Component {
 public:
  Ref<SceneObject> hanging, sail;  // drawn at its full width; one of them shows
  Ref<CurtainCloth> next;          // towards the side of the window; empty: it hangs from there
  float side = -1;                 // of the window: -1 is left, 1 is right
  float end = 8.2f;                // how far from the middle of its rail that is
  float width = 4.1f;              // of all its cloth
  float held = 1;                  // how far behind its edge its object is
  float gusts = 6;                 // seconds from one to the next
  SETTINGS(Component, hanging, sail, next, side, end, width, held, gusts)

  float Edge() const;  // on its rail
  float HeldAt(float edge) const { return edge + side * held; }

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  float m_behind = 0, m_speed = 0;  // how far the cloth hangs behind its edge
  float m_lastX = 0;
  float m_still = 0;  // seconds since the last gust
};
