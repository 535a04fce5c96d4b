#pragma once
#include "engine/core/Component.h"

class LevelObject;

// Sets of objects that belong together, in no particular order.
class ObjectSets : public Component {
 public:
  struct ObjectSet {
    std::vector<Ref<LevelObject>> objects;
    RECORD(objects)
  };
  using Objects = std::vector<LevelObject*>;

  std::vector<ObjectSet> sets;
  SETTINGS(Component, sets)

  std::vector<const ObjectSet*> GetSetsForObject(const LevelObject& levelObj) const;
  bool ObjectIsInASet(const SceneObject& obj) const;
  bool ObjectsMatchSet(const Objects& levelObjs) const;  // just these, each as often
  // The first set that lies wholly among the objects, if need be one that holds the required object; or null.
  const ObjectSet* ObjectsContainSet(const Objects& levelObjs, const LevelObject* reqObjPresentInSet = nullptr) const;
  bool ObjectsContainAnySet(const Objects& levelObjs) const { return ObjectsContainSet(levelObjs); }
  static bool SetIsPlaced(const ObjectSet& set);
  int NumSetsPlaced() const;
  bool IsPartialSet(int fullSetCount) const;  // all sets together hold another number of objects
};
