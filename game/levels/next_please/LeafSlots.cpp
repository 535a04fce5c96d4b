#include "game/levels/next_please/LeafSlots.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/maths/StableSort.h"
#include "engine/physics/CircleCollider.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Extensions.h"

// ---- All places

LeafSlots::LeafSlots(const Plant& plant) : m_plant(plant), m_data(*plant.data) {
  std::vector<Vec2> branchLeaves;  // their middles
  const Rect leaf = plant.leafSet.EndLeaf->Bounds();
  for (int i = 0; i < static_cast<int>(plant.stems.size()); ++i) {
    const std::vector<Plant::Shoot> shoots = plant.Shoots(i);
    m_stems.push_back(shoots.front());
    for (std::size_t j = 1; j < shoots.size(); ++j) {
      const Plant::LeafPlace& tip = shoots[j].tip;
      branchLeaves.push_back(tip.at + HeadingOf(tip.degrees).Turned(leaf.Centre() * tip.scale));
    }
  }
  for (int i = 0; i < static_cast<int>(m_stems.size()); ++i)
    for (const Side side : {LEFT_SIDE, RIGHT_SIDE}) AddSlots(i, side, branchLeaves);
}

void LeafSlots::AddSlots(int stemIndex, Side side, const std::vector<Vec2>& branchLeaves) {
  constexpr int first = 5, last = 15, every = 2;
  constexpr float spacing = 0.05f;
  const float radius = m_data.PluckLeafCollisionRadius;
  const StemGeometry& stem = m_stems[stemIndex].geometry;
  int index = 0;
  for (int step = first; step <= last; ++step) {
    const float stemPos = static_cast<float>(step + 1) * spacing;
    const Vec2 at = stem.GetPositionAlongStem(stemPos, radius * static_cast<float>(side));
    if (std::ranges::any_of(branchLeaves, [&](Vec2 leaf) { return Length(leaf - at) <= 2 * radius; })) continue;
    if (const int slotIndex = index++; slotIndex % every == 0)
      m_stemsLeafSlots.push_back({stemIndex, slotIndex, side, stemPos, stem.GetPositionAlongStem(stemPos), at});
  }
}

bool LeafSlots::LeafSlotDetails::IsSame(const LeafSlotDetails& other) const {
  return stemIndex == other.stemIndex && slotIndex == other.slotIndex && side == other.side;
}
bool LeafSlots::LeafSlotDetails::IsAtOnce(const LeafSlotDetails& other) const {
  return pointOnStemPos == other.pointOnStemPos && side == other.side;
}

bool LeafSlots::IsUsed(const LeafSlotDetails& slot) const {
  return std::ranges::any_of(UsedSlots, [&](const UsedSlotDetails& used) { return used.usedSlot.IsAtOnce(slot); });
}

void LeafSlots::SortSlots(Slots& slots) const {
  float farthest = 0;
  for (LeafSlotDetails& slot : slots) {
    slot.distWeight = std::numeric_limits<float>::max();
    for (const UsedSlotDetails& used : UsedSlots)
      if (!used.usedSlot.IsSame(slot))
        slot.distWeight = std::min(slot.distWeight, Length(used.usedSlot.worldPos - slot.worldPos));
    farthest = std::max(farthest, slot.distWeight);
  }
  if (farthest == 0) return;
  for (LeafSlotDetails& slot : slots) slot.distWeight /= farthest;
  StableSort(slots, [](const auto& a, const auto& b) { return a.distWeight > b.distWeight; });
}

Plant::LeafPlace LeafSlots::PlaceOn(int stemIndex, Side side, float stemPos, float rotation, float scale) const {
  return m_stems[stemIndex].PlaceLeaf(stemPos, side == RIGHT_SIDE ? rotation - 180 : -rotation, scale);
}

// ---- Twins

void LeafSlots::PlaceSymmetricalPluckLeaves(Random& random, std::vector<Plant::Leaf>& leaves) {
  std::vector<Plant::Leaf*> queue;
  for (Plant::Leaf& leaf : leaves) queue.push_back(&leaf);
  Extensions::Shuffle(random, queue);
  std::vector<int> stems;
  for (int i = 0; i < static_cast<int>(m_stems.size()); ++i)
    if (!m_plant.stems[i].IsMirrored() && !m_plant.stems[i].IsMiddle) stems.push_back(i);

  std::size_t failed = 0;  // since the last success
  while (queue.size() >= 2 && failed < stems.size())
    for (const int stem : stems) {
      if (queue.size() < 2) break;
      if (PlaceTwins(random, stem, *queue[0], *queue[1])) {
        failed = 0;
        queue.erase(queue.begin(), queue.begin() + 2);
      } else {
        ++failed;
        Extensions::Rotate(queue, -2);
      }
    }
  m_twins = m_placed.size();
}

bool LeafSlots::PlaceTwins(Random& random, int stemIndex, Plant::Leaf& leaf, Plant::Leaf& twin) {
  constexpr float least = 20, most = 50, scale = 0.66f;
  const Side side = random.Unit() < 0.5f ? LEFT_SIDE : RIGHT_SIDE;
  Slots free = m_stemsLeafSlots;
  std::erase_if(free, [&](const LeafSlotDetails& slot) { return IsUsed(slot); });
  SortSlots(free);
  constexpr float beside = 0.75f;  // the middle line: nearer to it, a leaf would lie over its own twin
  const auto best = std::ranges::find_if(free, [&](const LeafSlotDetails& slot) {
    return slot.stemIndex == stemIndex && slot.side == side && std::abs(slot.worldPos.x) > beside;
  });
  if (best == free.end()) return false;

  const float rotation = random.Float(least, most);
  const int mirrorStem = static_cast<int>(m_stems.size()) - 1 - stemIndex;
  leaf.place = PlaceOn(stemIndex, side, best->stemPos, rotation, scale);
  twin.place = PlaceOn(mirrorStem, static_cast<Side>(-side), best->stemPos, rotation, scale);
  m_placed.insert(m_placed.end(), {&leaf, &twin});
  BlockAround(*best, mirrorStem, rotation);
  return true;
}

void LeafSlots::BlockAround(const LeafSlotDetails& slot, int mirrorStem, float rotation) {
  constexpr float same = 0.01f, near = 0.1f;
  auto isNear = [](const LeafSlotDetails& a, const LeafSlotDetails& b, float distance) {
    return a.side == b.side && Length(a.pointOnStemPos - b.pointOnStemPos) < distance;
  };
  Slots opposite = m_stemsLeafSlots;  // those that are still free
  std::erase_if(opposite, [&](const LeafSlotDetails& other) {
    return other.stemIndex != mirrorStem || other.side == slot.side || IsUsed(other);
  });
  auto apart = [&](const LeafSlotDetails& other) { return std::abs(other.stemPos - slot.stemPos); };
  StableSort(opposite, [&](const auto& a, const auto& b) { return apart(a) < apart(b); });

  for (const LeafSlotDetails& other : m_stemsLeafSlots)
    if (isNear(other, slot, same)) UsedSlots.push_back({other, rotation});
  if (opposite.empty() || apart(opposite.front()) >= same) return;
  for (const LeafSlotDetails& other : opposite)
    if (isNear(other, opposite.front(), near)) UsedSlots.push_back({other, rotation});
}

// ---- Those that stand alone

void LeafSlots::PlaceRoguePluckObjects(Random& random, std::vector<Plant::Leaf>& leaves) {
  const float radius = m_data.PluckLeafCollisionRadius;
  std::vector<Plant::Leaf*> order;
  for (Plant::Leaf& leaf : leaves) order.push_back(&leaf);
  Extensions::Shuffle(random, order);
  Slots free = m_stemsLeafSlots;
  std::erase_if(free, [&](const LeafSlotDetails& slot) {
    return std::ranges::any_of(UsedSlots, [&](const UsedSlotDetails& used) {
      return used.usedSlot.IsSame(slot) || Length(used.usedSlot.worldPos - slot.worldPos) < radius;
    });
  });

  int placed = 0;
  for (Plant::Leaf* leaf : order) {
    const LeafSlotDetails* found = GetBestSlotForRogueObject(random, free);
    if (!found) continue;
    const LeafSlotDetails best = *found;
    const Vec2 opposite{-best.worldPos.x, best.worldPos.y};
    std::erase_if(free, [&](const LeafSlotDetails& slot) {
      return slot.IsSame(best) || (slot.side == best.side ? Length(slot.worldPos - best.worldPos) < 2 * radius
                                                          : Length(slot.worldPos - opposite) <
                                                                m_data.MinimumDistanceFromWrongLeavesOnOppositeSide);
    });
    PlaceRoguePluckObject(random, *leaf, best);
    placed += leaf->place.has_value();
  }

  const int least = std::max(1, m_data.RogueLeafCountRange.x);
  for (std::size_t i = 0; i < m_twins && placed < least; i += 2) {
    Plant::Leaf &twin = *m_placed[i], &partner = *m_placed[i + 1];
    const std::optional<Plant::LeafPlace> place = std::exchange(partner.place, std::nullopt);
    twin.isValidPluckable = !PassesForTwin(*twin.place);
    if (twin.isValidPluckable) ++placed;
    else partner.place = place;
  }
}

const LeafSlots::LeafSlotDetails* LeafSlots::GetBestSlotForRogueObject(Random& random, Slots& free) const {
  constexpr float nearlyBest = 0.1f;
  std::erase_if(free, [&](const LeafSlotDetails& slot) { return IsUsed(slot); });
  if (free.empty()) return nullptr;
  SortSlots(free);
  const float best = free.front().distWeight;
  const auto end =
      std::ranges::find_if(free, [&](const LeafSlotDetails& slot) { return best - slot.distWeight >= nearlyBest; });
  return &free[random.Int(0, static_cast<int>(end - free.begin()))];
}

void LeafSlots::PlaceRoguePluckObject(Random& random, Plant::Leaf& leaf, const LeafSlotDetails& slot) {
  const Vec2 range = m_data.PluckLeafRotationRange;
  float rotation = Extensions::RandomRange(random, range);
  const Plant::Stem& stem = m_plant.stems[slot.stemIndex];
  const auto opposite = std::ranges::find_if(UsedSlots, [&](const UsedSlotDetails& used) {
    return stem.IsMirrored() && used.usedSlot.stemIndex == stem.MirrorIndex && used.usedSlot.side != slot.side &&
           used.usedSlot.slotIndex == slot.slotIndex;
  });
  if (opposite != UsedSlots.end()) {  // it must not look like that one's twin
    const float half = (range.y - range.x) / 2, taken = std::clamp(opposite->rotation, range.x, range.y);
    rotation = taken < range.x + half ? taken + half : taken - half;
  }
  const float scale = Extensions::RandomRange(random, m_data.PluckLeafScaleRange);
  const Plant::LeafPlace place = PlaceOn(slot.stemIndex, slot.side, slot.stemPos, rotation, scale);
  if (IsHidden(place) || PassesForTwin(place)) return;
  leaf.place = place;
  m_placed.push_back(&leaf);
  UsedSlots.push_back({slot, rotation});
}

Vec2 LeafSlots::MiddleOf(const Plant::LeafPlace& place) const {
  const Vec2 middle = m_data.LeafPrefab->Need<Collider>().Offset() * place.scale;
  return place.at + HeadingOf(place.degrees).Turned(middle);
}

// Under two others.
bool LeafSlots::IsHidden(const Plant::LeafPlace& place) const {
  const float radius = m_data.LeafPrefab->Need<CircleCollider>().Radius();
  return std::ranges::count_if(m_placed, [&](const Plant::Leaf* leaf) {
           return Length(MiddleOf(*leaf->place) - MiddleOf(place)) < radius * leaf->place->scale;
         }) > 1;
}

// Whoever compares both sides would take it for the other one of a pair.
bool LeafSlots::PassesForTwin(const Plant::LeafPlace& place) const {
  constexpr float nearly = 0.6f;
  const Vec2 opposite = MiddleOf(place) * Vec2{-1, 1};
  return std::ranges::any_of(m_placed, [&](const Plant::Leaf* leaf) {
    return leaf->place && Length(MiddleOf(*leaf->place) - opposite) < nearly;
  });
}
