#pragma once
#include "engine/core/Component.h"

class RadialObject;

// A cat that runs as fast as its ring is turned. When that stops, it sits and washes, as if nothing had been; once the
// ring is placed, it has its tail, and sleeps.
class ChasesTail : public Component {
 public:
  Ref<RadialObject> ring;
  Ref<SceneObject> running, washing, asleep;  // one of them is seen
  std::vector<Ref<SceneObject>> legs;         // of the running one; two and two swing together
  float swings = 30;                          // degrees to either side
  float stride = 55;                          // degrees of the ring from step to step
  float patience = 0.5f;                      // seconds until it sits down
  SETTINGS(Component, ring, running, washing, asleep, legs, swings, stride, patience)

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  void Show(SceneObject* pose);  // those that rest lie upright
  void StartAtATouch(float turned);

  std::vector<float> m_rests;
  float m_before = 0, m_way = 0, m_stoodFor = 0;
  float m_turnedInHand = 0;
  bool m_hasRun = false, m_isHeld = false;
};
