#include "game/objects/ObjectSets.h"

#include <algorithm>
#include <set>

#include "game/helpers/Lists.h"
#include "game/objects/LevelObject.h"

REGISTER_COMPONENT(ObjectSets)

std::vector<const ObjectSets::ObjectSet*> ObjectSets::GetSetsForObject(const LevelObject& levelObj) const {
  std::vector<const ObjectSet*> found;
  for (const ObjectSet& set : sets)
    if (Helpers::Contains(set.objects, &levelObj)) found.push_back(&set);
  return found;
}

bool ObjectSets::ObjectIsInASet(const SceneObject& obj) const {
  for (const ObjectSet& set : sets)
    for (LevelObject* member : set.objects)
      if (member && &member->object() == &obj) return true;
  return false;
}

bool ObjectSets::ObjectsMatchSet(const Objects& levelObjs) const {
  if (Helpers::Contains(levelObjs, nullptr)) return false;
  return std::any_of(sets.begin(), sets.end(), [&](const ObjectSet& set) {
    return std::is_permutation(set.objects.begin(), set.objects.end(), levelObjs.begin(), levelObjs.end());
  });
}

const ObjectSets::ObjectSet* ObjectSets::ObjectsContainSet(const Objects& levelObjs,
                                                           const LevelObject* required) const {
  for (const ObjectSet& set : sets) {
    if (required && !Helpers::Contains(set.objects, required)) continue;
    auto isThere = [&](LevelObject* member) { return Helpers::Contains(levelObjs, member); };
    if (std::all_of(set.objects.begin(), set.objects.end(), isThere)) return &set;
  }
  return nullptr;
}

bool ObjectSets::SetIsPlaced(const ObjectSet& set) {
  return std::all_of(set.objects.begin(), set.objects.end(),
                     [](LevelObject* object) { return object && object->Placed(); });
}

int ObjectSets::NumSetsPlaced() const { return static_cast<int>(std::count_if(sets.begin(), sets.end(), SetIsPlaced)); }

bool ObjectSets::IsPartialSet(int fullSetCount) const {
  std::set<LevelObject*> members;
  for (const ObjectSet& set : sets) members.insert(set.objects.begin(), set.objects.end());
  return static_cast<int>(members.size()) != fullSetCount;
}
