#pragma once
#include "engine/core/Component.h"
#include "engine/physics/BodyConstraints.h"

class Rigidbody;
struct GameEventData;

// Holds a body still until the level has slid in.
class RigidbodyWake : public Component {
 public:
  static constexpr int startOrder = 1;           // after all who keep the settings that the body has when it is awake
  INNER_ENUM(WakeType, Constraints, Simulation)  // frozen, or left out by physics

  WakeType wakeType = WakeType::Constraints;
  SETTINGS(Component, wakeType)

 protected:
  void Created() override;
  void Started() override;

 private:
  void OnWakeEvent(GameEventData& data);

  Ref<Rigidbody> m_rigidbody;
  BodyConstraints m_initialConstraints;
};
