#pragma once
#include "game/levels/crumb_street/BreadTags.h"
#include "game/objects/Draggables.h"

// The clips of some bread bags are the houses of a street, and each holds out what one other house can use. In the row
// it reaches in there through the window that its arm has cut; anywhere else it knocks at a wall.
class CrumbStreet : public Draggables {
 public:
  struct House {
    std::string name;
    Asset<Sprite> picture;
    BreadTagsRandomizerData::BreadTagSizeType size{};
    BreadTagsRandomizerData::OffsetPrefab holdsOut;  // the last one gives nothing
    Template furnishing;                             // may be empty
    int startsAt = 0;                                // place in the row
    RECORD(name, picture, size, holdsOut, furnishing, startsAt)
  };
  std::vector<House> houses;  // in the order that feeds the last one
  Ref<BreadTags> street;
  Ref<BreadTagsRandomizerData> clips;
  Ref<SceneObject> kerb;  // they stand on it
  SETTINGS(Draggables, houses, street, clips, kerb)

  bool CheckSolved() override;
  int GetSolutionId() override { return 0; }

 protected:
  void Started() override;
  void Update() override;

 private:
  void Build();
  void MoveIn(const House& house, BreadTag& tag, const SceneObject& place);
  DragObject* SettledOn(const Collider& place) const;
  const DragObject* NextTo(const DragObject& house) const;  // on its right
  void HandOver();

  std::vector<const DragObject*> m_settled;  // on each place, only to be compared
  int m_supplied = 0;                        // houses that have what they need
};
