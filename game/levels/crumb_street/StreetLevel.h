#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/crumb_street/CrumbStreet.h"
#include "game/levels/crumb_street/Neighbourhood.h"

class BreadTags;
class Collider;
class Removables;

// Builds the street that CrumbStreet judges. The row as it is built tells where the places are; then the houses change
// theirs, or lie about on the table.
class StreetLevel : public LaidOutLevel<Neighbourhood> {
 public:
  Ref<CrumbStreet> street;
  Ref<BreadTags> row;
  Ref<BreadTagsRandomizerData> clips;
  Ref<SceneObject> kerb;    // they stand on it
  Ref<SceneObject> places;  // holds at least one for each house

  // ---- Only where each day has another street
  Ref<SceneObject> town;             // holds the street and its places. Its scale only counts once they are built
  Ref<Collider> table;               // on which the houses lie
  std::vector<Ref<Collider>> taken;  // but not there
  Ref<Removables> crumbs;
  Template crumb;  // with a RemovableObject
  Ref<SpriteRenderer> cloth, bread, dweller;
  SETTINGS(LaidOutLevel, layout, street, row, clips, kerb, places, town, table, taken, crumbs, crumb, cloth, bread,
           dweller)

  void Init(const Neighbourhood& neighbourhood) override;

 private:
  DragObject& MoveIn(const Neighbourhood::House& house, BreadTag& tag) const;
  void HoldOut(const Neighbourhood& neighbourhood, const std::vector<BreadTag*>& tags);
  void Dress(CrumbStreet::Gift& gift, const Neighbourhood::Hand& hand, Color sleeve);
  void Scatter(const Neighbourhood& neighbourhood, const std::vector<BreadTag*>& tags) const;
  void StrewCrumbs(const std::vector<Neighbourhood::Crumb>& strewn);
};
