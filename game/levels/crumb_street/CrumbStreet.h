#pragma once
#include "game/levels/crumb_street/BreadTags.h"
#include "game/objects/Draggables.h"

// The clips of some bread bags are the houses of a street, and each holds out what one other house can use. In the row
// it reaches in there through the window that its arm has cut; anywhere else it knocks at a wall. Where they stand the
// other way round, from the last to the first, they turn round themselves.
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
  Ref<SceneObject> way;   // of what is handed on in the end: turns round with them
  SETTINGS(Draggables, houses, street, clips, kerb, way)

  bool IsLeftToItself() const;                       // as soon as it stands by size, and else after a while
  std::vector<SceneObject*> WaitingWindows() const;  // of those who haven't got what they need

  bool CheckSolved() override;
  int GetSolutionId() override { return 0; }

 protected:
  void Started() override;
  void Update() override;

 private:
  void Build();
  void MoveIn(const House& house, BreadTag& tag, const SceneObject& place);
  DragObject* SettledOn(const Collider& place) const;
  const DragObject* NextTo(const DragObject& house) const;  // to whom it holds out its hand
  bool StandsBySize() const;
  bool IsTurned() const;
  void TurnRound();
  void HandOver();

  std::vector<const DragObject*> m_settled;  // on each place, only to be compared
  int m_supplied = 0;                        // houses that have what they need
  float m_rest = 0;                          // seconds that they have stood so
};
