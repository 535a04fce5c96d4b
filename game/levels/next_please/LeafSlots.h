#pragma once
#include "game/levels/next_please/Plant.h"

// Where leaves could sit along the stems of a plant, and which of these places are taken.
class LeafSlots {
 public:
  explicit LeafSlots(const Plant& plant);

  // Twins, one on each side. Where there is no room for more of them, the rest gets no place.
  void PlaceSymmetricalPluckLeaves(Random& random, std::vector<Plant::Leaf>& leaves);
  // Those that stand alone, away from all others. Should there be too few, twins lose their partner.
  void PlaceRoguePluckObjects(Random& random, std::vector<Plant::Leaf>& leaves);

 private:
  enum Side { LEFT_SIDE = -1, RIGHT_SIDE = 1 };
  struct LeafSlotDetails {
    int stemIndex, slotIndex;
    Side side;
    float stemPos;         // along the stem
    Vec2 pointOnStemPos;   // there
    Vec2 worldPos;         // where the leaf's middle would be
    float distWeight = 0;  // how far from all that is taken, as a part of the best
    bool IsSame(const LeafSlotDetails& other) const;
    bool IsAtOnce(const LeafSlotDetails& other) const;  // on the same spot of a stem
  };
  struct UsedSlotDetails {  // taken, or too near to what is
    LeafSlotDetails usedSlot;
    float rotation;  // of the leaf there
  };
  using Slots = std::vector<LeafSlotDetails>;

  void AddSlots(int stemIndex, Side side, const std::vector<Vec2>& branchLeaves);
  bool IsUsed(const LeafSlotDetails& slot) const;
  void SortSlots(Slots& slots) const;  // the freest first
  bool PlaceTwins(Random& random, int stemIndex, Plant::Leaf& leaf, Plant::Leaf& twin);
  void BlockAround(const LeafSlotDetails& slot, int mirrorStem, float rotation);
  const LeafSlotDetails* GetBestSlotForRogueObject(Random& random, Slots& free) const;
  void PlaceRoguePluckObject(Random& random, Plant::Leaf& leaf, const LeafSlotDetails& slot);
  Plant::LeafPlace PlaceOn(int stemIndex, Side side, float stemPos, float rotation, float scale) const;
  Vec2 MiddleOf(const Plant::LeafPlace& place) const;
  bool IsHidden(const Plant::LeafPlace& place) const;
  bool PassesForTwin(const Plant::LeafPlace& place) const;

  const Plant& m_plant;
  const TrimPlantRandomizerData& m_data;
  std::vector<Plant::Shoot> m_stems;
  Slots m_stemsLeafSlots;
  std::vector<UsedSlotDetails> UsedSlots;
  std::vector<Plant::Leaf*> m_placed;  // in this order: first the twins, two by two
  std::size_t m_twins = 0;             // of those
};
