/*
 * Keeps a symmetric table of bits. A collider gets a row when it is first set, remembers the
 * number itself, and uses it as its column in the rows of others. Set writes both halves, Has
 * reads one, and Forget clears both before the number goes to another collider.
 */
#include "engine/physics/IgnoredPairs.h"

#include "engine/physics/Collider.h"

IgnoredPairs::~IgnoredPairs() {
  // Colliders that outlive the table must not keep a row number that means nothing elsewhere.
  for (Collider* owner : m_owners)
    if (owner) owner->m_ignoreRow = -1;
}

int IgnoredPairs::RowOf(Collider& collider) {
  if (collider.m_ignoreRow >= 0) return collider.m_ignoreRow;
  if (m_free.empty()) {
    m_free.push_back(static_cast<int>(m_rows.size()));
    m_rows.emplace_back();
    m_owners.push_back(nullptr);
  }
  int row = m_free.back();
  m_free.pop_back();
  m_owners[row] = &collider;
  return collider.m_ignoreRow = row;
}

void IgnoredPairs::Write(int row, int column, bool ignored) {
  std::vector<std::uint64_t>& bits = m_rows[row];
  std::size_t place = column / 64;
  // Rows grow only as far as needed, and Has takes what lies beyond the end as not ignored. Column
  // 70 is bit 6 of word 1.
  if (place >= bits.size()) bits.resize(place + 1);
  std::uint64_t bit = std::uint64_t(1) << column % 64;
  bits[place] = ignored ? bits[place] | bit : bits[place] & ~bit;
}

void IgnoredPairs::Set(Collider& a, Collider& b, bool ignored) {
  int rowOfA = RowOf(a), rowOfB = RowOf(b);
  Write(rowOfA, rowOfB, ignored);
  Write(rowOfB, rowOfA, ignored);
}

bool IgnoredPairs::Has(const Collider& a, const Collider& b) const {
  if (a.m_ignoreRow < 0 || b.m_ignoreRow < 0) return false;
  const std::vector<std::uint64_t>& bits = m_rows[a.m_ignoreRow];
  std::size_t place = b.m_ignoreRow / 64;
  return place < bits.size() && bits[place] >> b.m_ignoreRow % 64 & 1;
}

void IgnoredPairs::Forget(Collider& collider) {
  int row = collider.m_ignoreRow;
  if (row < 0) return;
  // The bits in the other rows go first, while its own row can still tell where they are. Left
  // behind, they would pass to the next owner of this number.
  for (Collider* other : m_owners)
    if (other && Has(collider, *other)) Write(other->m_ignoreRow, row, false);
  m_rows[row].clear();
  m_owners[row] = nullptr;
  m_free.push_back(row);
  collider.m_ignoreRow = -1;
}
