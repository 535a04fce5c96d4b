#pragma once
#include <memory>

#include "engine/core/Layers.h"
#include "engine/core/Single.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ColliderTree.h"
#include "engine/physics/IgnoredPairs.h"

class Contacts;
class Solver;

inline constexpr LayerMask kDefaultRayLayers = ~LayerMask::Of({"Ignore Raycast"});

// Which layers touch each other. Queries see all of them.
bool LayersMeet(int a, int b);

struct RayHit {
  Collider* collider = nullptr;
  float distance = 0;
  Vec2 point, normal;  // the normal points away from what was hit
};

// Finds what stands where, and moves the bodies once a step. Queries give live colliders, triggers too, in the order in
// which they came into the game; they see every change made before, also while time stands still.
// Contacts and triggers are told after the step, first all ends, then all begins. Both sides hear: the components on
// the collider's object and on its body's object, each once, also those that are switched off. They may change
// anything.
class Physics : public Single<Physics> {
 public:
  Physics();  // has its turn in the world's frame, and knows what comes to life from here on
  ~Physics();

  std::vector<Collider*> CollidersAt(Vec2 point, LayerMask layers = LayerMask::All());
  // Its present shape counts, also when it is not live itself.
  std::vector<Collider*> Overlapping(const Collider& collider, LayerMask layers = LayerMask::All());
  // All hits, nearest first; what holds the start is hit at distance 0. Without a direction it asks for the start only.
  std::vector<RayHit> Ray(Vec2 from, Vec2 direction, float length = kEndless, LayerMask layers = kDefaultRayLayers,
                          const Collider* leftOut = nullptr);
  // Moves the shape of a collider. Triggers and the colliders of its own body are left out.
  std::vector<RayHit> Sweep(const Collider& collider, Vec2 direction, float length = kEndless,
                            LayerMask layers = LayerMask::All());

  static float Separation(const Collider& a, const Collider& b);  // below 0: how deep they overlap
  bool AreTouching(const Collider& a, const Collider& b) const;   // as of the last step; triggers too
  std::vector<Collider*> Touching(const Collider& collider) const;

  // For solid contacts and triggers alike. It holds until one of them is destroyed.
  void IgnoreCollision(Collider& a, Collider& b, bool ignore = true);
  bool IsIgnored(const Collider& a, const Collider& b) const;

  static constexpr float kEndless = 10000;

 private:
  friend class Liquid;
  friend class Collider;
  friend class Contacts;
  friend class RelativeJoint;
  friend class Rigidbody;
  friend class Solver;
  enum class MovedBy { Game, Solver };

  void Add(Collider& collider);
  void Remove(Collider& collider);
  void Forget(Collider& collider) { m_ignored.Forget(collider); }

  void Step();
  void Refresh(MovedBy by = MovedBy::Game);  // takes in all that has changed since the last look
  void FindCarriers(std::vector<SceneObject*> moved);
  bool RidesAlong(const SceneObject& object) const;
  void Look(Collider& collider);

  bool MayTouch(const Collider& a, const Collider& b) const;
  static bool IsEarlier(const Collider* a, const Collider* b);
  static bool AreWithin(const Collider& a, const Collider& b, float distance);
  float WayToObstacle(const Collider& collider, Vec2 direction, float length) const;
  template <class Wanted>
  std::vector<RayHit> Cast(const std::vector<Hull>& shape, Vec2 direction, float length, Wanted isWanted) const;

  ColliderTree m_tree;
  std::vector<Collider*> m_colliders;          // all that have ever been active, in that order
  std::vector<const SceneObject*> m_carriers;  // have just moved with bodies on them or below
  IgnoredPairs m_ignored;
  std::unique_ptr<Contacts> m_contacts;
  std::unique_ptr<Solver> m_solver;
  unsigned m_lastNumber = 0, m_changesSeen = 0;
};
