#pragma once
#include <memory>
#include <vector>

class Liquid;
class Collider;
class Physics;
class RelativeJoint;
class Rigidbody;
class b2Body;
class b2World;
struct Pose;

// Moves the bodies. It is told what has changed before each step and writes the new places to the objects after it; all
// questions are answered elsewhere.
class Solver {
 public:
  static constexpr float kSkin = 0.02f;  // solid shapes come to rest about this far apart

  explicit Solver(const Physics& physics);
  ~Solver();

  void Add(Rigidbody& body) { m_bodies.push_back(&body); }
  void Add(RelativeJoint& joint) { m_joints.push_back(&joint); }
  void Add(Liquid& zone) { m_zones.push_back(&zone); }
  void Remove(Rigidbody& body);
  void Remove(RelativeJoint& joint);
  void Remove(Liquid& zone) { std::erase(m_zones, &zone); }
  void Remove(Collider& collider);
  void FitBeforeStep(Collider& collider);  // since it has moved or changed

  void Step(float seconds);
  const std::vector<Rigidbody*>& Bodies() const { return m_bodies; }  // all that run
  const std::vector<Collider*>& MetInStep() const;                    // by twos, perhaps apart again
  static int ContactPointCount(const Rigidbody& body);

 private:
  struct Listener;

  // SolverShapes.cpp
  void Fit(Collider& collider, float seconds);
  void MakeFixtures(Collider& collider, const Pose& body);
  void Glide(Collider& collider, const Pose& now, float seconds);
  void StopGliding();
  void DropShape(Collider& collider);

  // SolverBodies.cpp
  void MakeOrDrop(Rigidbody& body);
  void DropBody(Rigidbody& body);
  void Settle(Rigidbody& body, float seconds);
  void WriteSettings(Rigidbody& body);
  void HoldFrozenAxes(Rigidbody& body, const Pose& at);
  void Ride(Rigidbody& body, float seconds);
  static void GetOff(Rigidbody& body);
  Pose Leap(const Rigidbody& body, const Pose& from, const Pose& to) const;
  void ReadBack(float seconds);

  // SolverForces.cpp
  void Connect(RelativeJoint& joint);
  void Disconnect(RelativeJoint& joint);
  void Lift(const Liquid& zone);

  const Physics& m_physics;
  std::unique_ptr<Listener> m_listener;
  std::unique_ptr<b2World> m_world;
  b2Body* m_ground;
  std::vector<Rigidbody*> m_bodies;
  std::vector<RelativeJoint*> m_joints;
  std::vector<Liquid*> m_zones;
  std::vector<Collider*> m_toFit, m_gliding;
};
