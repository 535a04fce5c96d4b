#pragma once
#include <deque>
#include <unordered_map>

#include "engine/physics/Collider.h"

class Physics;

// Who touches whom, as of the last step, and telling them.
class Contacts {
 public:
  explicit Contacts(const Physics& physics) : m_physics(physics) {}

  void CheckAfterStep(Collider& collider);               // since it has moved or changed
  void Cut(const Collider& a, const Collider& b);        // ends with the next step, whatever else happens
  void Update(const std::vector<Collider*>& metInStep);  // by twos: also those that are apart again
  void Remove(Collider& collider);                       // its ends are told before this returns

  bool AreTouching(const Collider& a, const Collider& b) const { return m_pairs.contains(KeyOf(a, b)); }
  std::vector<Collider*> Touching(const Collider& collider) const;

 private:
  struct Pair {
    Collider *a, *b;  // in the order in which they came into the game
    unsigned ageOfA, ageOfB;
    Ref<SceneObject> bodyOfA, bodyOfB;  // hear the end too, when the collider has left them by then
    bool isTrigger;
    bool metInStep;  // perhaps apart again by now, so it lasts until the next step
    bool isCut = false, isTold = false;
  };
  struct Notice {
    Pair pair;
    bool isBegin;
  };

  static std::uint64_t KeyOf(const Collider& a, const Collider& b);
  static bool ComesFirst(const Notice& a, const Notice& b);
  void EndPairs();
  void BeginPairs(const std::vector<Collider*>& metInStep);
  void Begin(Collider& a, Collider& b, bool metInStep);
  void Tell(const Notice& notice);
  void TellSide(const Notice& notice, Collider& own, Collider& other, SceneObject* body);

  const Physics& m_physics;
  std::unordered_map<std::uint64_t, Pair> m_pairs;
  std::vector<Collider*> m_toCheck;
  std::deque<Notice> m_notices;  // to be told, in this order
};
