#pragma once
#include <string>
#include <vector>

#include "game/objects/DragObjectBase.h"

// A pile of drag objects that move and draw as one: the player carries the lowest, its base, and the others ride on it.
// An entry may be empty, for owners that give each object a fixed place. Whoever keeps the stack sees to it that no
// object is in two of them.
class ObjectStack {
 public:
  using Objects = std::vector<Ref<DragObjectBase>>;
  static constexpr LayerName PASSIVE_STACK_LAYER_NAME = "IgnoreCollisions";  // of what rides

  Objects StackObjects;  // bottom first

  explicit ObjectStack(const Objects& objects = {}) { AddRange(objects); }

  DragObjectBase* operator[](int index) const { return StackObjects[index]; }
  std::string Name() const;  // its base's, or "Empty"
  int Size() const { return static_cast<int>(StackObjects.size()); }
  bool IsEmpty() const { return StackObjects.empty(); }
  int IndexOf(const DragObjectBase* obj) const;  // -1 when it is not there
  bool Contains(const DragObjectBase* obj) const { return IndexOf(obj) >= 0; }
  DragObjectBase* BaseObject() const { return IsEmpty() ? nullptr : StackObjects.front(); }
  DragObjectBase* LowestObject() const;  // the first entry that is not empty; or null
  DragObjectBase* TopObject() const;     // the last one

  // ---- Who is in it. What rides touches nothing, finds no targets and may be off screen; what is removed is as
  // before, except for its collision layer, which is its owner's to give back.
  void Add(DragObjectBase* obj, int index = -1, bool setPassive = true);  // on top, or in place of an entry
  void AddRange(const Objects& objs);
  void SetStackObjectPassive(DragObjectBase* obj);  // unless it is the base
  void Remove(DragObjectBase* obj);                 // also one whose entry has been emptied
  void RemoveAt(int index);
  void RemoveRange(int index, int count);
  void Clear() { StackObjects.clear(); }  // and leaves them as they are

  void ReceiveStack(ObjectStack& otherStack);  // on top of this one

  // ---- How it looks
  // Sets the others upright on top of each other, in line with the base: at once, or over `moveTime` seconds while
  // nobody carries it.
  void PositionStackObjects(float spacing = 0, float moveTime = 0);
  void SetStackObjectsSort(bool reverseSort = false);  // each in front of the one below it, or behind it

 private:
  static void ResetRemovedStackObject(DragObjectBase* obj);
};

// A pile on a fixed place of the scene.
class TargetStack : public ObjectStack {
 public:
  Ref<Collider> StackTarget;

  explicit TargetStack(Collider* stackTarget, const Objects& objects = {})
      : ObjectStack(objects), StackTarget(stackTarget) {}
};
