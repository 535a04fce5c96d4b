#pragma once
#include <cstdint>
#include <vector>

class Collider;

// Which pairs of colliders pass through each other: one bit each, since a level may set thousands at its start.
class IgnoredPairs {
 public:
  ~IgnoredPairs();

  void Set(Collider& a, Collider& b, bool ignored);
  bool Has(const Collider& a, const Collider& b) const;
  void Forget(Collider& collider);

 private:
  int RowOf(Collider& collider);
  void Write(int row, int column, bool ignored);

  std::vector<std::vector<std::uint64_t>> m_rows;  // those of both sides are kept
  std::vector<Collider*> m_owners;                 // of the rows; null where one is free
  std::vector<int> m_free;
};
