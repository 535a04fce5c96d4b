#include "game/mechanics/piles/ObjectStack.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Lists.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObject.h"

std::string ObjectStack::Name() const { return BaseObject() ? BaseObject()->object().name : "Empty"; }

int ObjectStack::IndexOf(const DragObjectBase* obj) const { return Helpers::IndexOf(StackObjects, obj); }

template <class Entry> static DragObjectBase* FirstObject(Entry from, Entry to) {
  auto found = std::find_if(from, to, [](DragObjectBase* object) { return object; });
  return found == to ? nullptr : *found;
}

DragObjectBase* ObjectStack::LowestObject() const { return FirstObject(StackObjects.begin(), StackObjects.end()); }
DragObjectBase* ObjectStack::TopObject() const { return FirstObject(StackObjects.rbegin(), StackObjects.rend()); }

// ---- Who is in it

void ObjectStack::Add(DragObjectBase* obj, int index, bool setPassive) {
  if (!obj || !Contains(obj)) {
    if (index >= Size()) return;
    if (index < 0) StackObjects.push_back(obj);
    else StackObjects[index] = obj;
  }
  if (setPassive) SetStackObjectPassive(obj);
}

void ObjectStack::AddRange(const Objects& objs) {
  for (DragObjectBase* obj : objs) Add(obj);
}

void ObjectStack::SetStackObjectPassive(DragObjectBase* obj) {
  if (!obj || obj == BaseObject()) return;
  obj->SetCollisionLayer(PASSIVE_STACK_LAYER_NAME);
  obj->SetAllowOffscreen(true);
  if (auto* dragObj = dynamic_cast<DragObject*>(obj)) dragObj->DisableTargetsDetection(true, false);
}

void ObjectStack::ResetRemovedStackObject(DragObjectBase* obj) {
  if (!obj) return;
  obj->ResetRigidbody();
  obj->ResetAllowOffscreen();
  if (auto* dragObj = dynamic_cast<DragObject*>(obj)) dragObj->DisableTargetsDetection(false, false);
}

void ObjectStack::Remove(DragObjectBase* obj) {
  if (int index = IndexOf(obj); index >= 0) RemoveAt(index);
  else ResetRemovedStackObject(obj);
}

void ObjectStack::RemoveAt(int index) {
  if (index < 0 || index >= Size()) return;
  const Ref<DragObjectBase> removed = StackObjects[index];
  StackObjects.erase(StackObjects.begin() + index);
  ResetRemovedStackObject(removed);
}

void ObjectStack::RemoveRange(int index, int count) {
  for (int i = index + count - 1; i >= index; --i) RemoveAt(i);
}

void ObjectStack::ReceiveStack(ObjectStack& otherStack) {
  const Objects received = otherStack.StackObjects;  // they tell others of what happens here
  const Ref<DragObjectBase> base = BaseObject(), otherBase = otherStack.BaseObject();
  AddRange(received);
  if (base && !base->pickupAngles.empty()) {
    const float restAngle = base->pickupAngles.front();
    if (ShorterTurn(base->object().Rotation(), restAngle) != 0)
      base->RotateObject(base->object(), restAngle, base->pickupTiltSpeed, Ease::Linear);
  }
  for (DragObjectBase* obj : received)
    if (obj) obj->CancelDrop();
  if (auto* dragObj = otherBase.As<DragObject>(); dragObj && dragObj->InsideTarget()) {
    dragObj->FlushTargets();
    dragObj->CancelSnap();
  }
  otherStack.Clear();
}

// ---- How it looks

void ObjectStack::PositionStackObjects(float spacing, float moveTime) {
  DragObjectBase* base = BaseObject();
  if (!base || !base->collider) return;
  if (base->rigidbody) base->rigidbody->SetFreezeRotation(true);  // or it tips over
  const float middle = base->collider->WorldBounds().centre.x;
  const Collider* below = base->collider;
  for (DragObjectBase* rider : StackObjects) {
    if (!rider || rider == base || !rider->collider) continue;
    SceneObject& object = rider->object();
    object.SetParent(base->object().Parent());
    rider->DestroyRigidbody();
    if (rider->renderer && base->renderer) Helpers::DrawWith(*rider->renderer, *base->renderer);
    object.SetRotation(0);

    const Vec2 now = object.Position().xy();
    const Bounds shape = rider->collider->WorldBounds();
    const float up = below->WorldBounds().Max().y + spacing - shape.Min().y;
    const Vec3 place(now + Vec2{middle - shape.centre.x, up});
    if (moveTime > 0 && !base->isActive) {
      object.SetPosition(Vec3(now));
      rider->MoveObjectToPosition(place, moveTime, Ease::OutBack);
    } else {
      rider->CancelMoveToPosition();
      object.SetPosition(place);
    }
    below = rider->collider;
  }
}

void ObjectStack::SetStackObjectsSort(bool reverseSort) {
  const DragObjectBase* lowest = LowestObject();
  if (!lowest || !lowest->renderer) return;
  const int order = lowest->renderer->sortingOrder;
  const SortingLayer layer = lowest->renderer->sortingLayer;
  for (int i = 0; i < Size(); ++i)
    if (StackObjects[i] && StackObjects[i]->renderer)
      Helpers::SetRendererSortOrder(*StackObjects[i]->renderer, order + 2 * (reverseSort ? Size() - i : i), layer);
}
