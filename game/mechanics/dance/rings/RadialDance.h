#pragma once
#include "game/objects/ObjectController.h"

class QueueMusic;
class RadialObject;

// One dance of a party: some rings and other pieces. Once all of them are placed it is solved, they leave, and when the
// last one has gone, the next dance enters.
class RadialDance : public ObjectController {
 public:
  SharedList<Ref<LevelObject>> levelObjects;
  Color backgroundColor;  // its ground, and what it comes in with
  SETTINGS(ObjectController, levelObjects, backgroundColor)

  Template circlePrefab;            // of its entrance; its party sets this, and the next one
  Ref<RadialDance> nextDance;       // when this one has gone; may be empty
  float plannedEntranceTiming = 0;  // seconds from its beginning to the entrance

  void Initialize(float entranceTiming);
  void Complete();  // it is solved, by whatever rule
  void DeactivateDanceObjects();
  void RemoveObject(LevelObject& levelObject);  // it has left

  bool Has(const LevelObject& object) const;
  int PlaceOf(const LevelObject& object) const;  // among its objects

 protected:
  void Enabled() override;
  void Update() override;

 private:
  std::vector<Ref<LevelObject>> Touchable() const;
  void CheckObjects(LevelObject&);
};
