#pragma once
#include <stdexcept>

#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"
#include "game/helpers/Lists.h"

// Finds components around an object. T may be a base class or an interface. Inactive objects are left out unless asked
// for.
namespace Helpers {

template <class T> SceneObject& ObjectOf(T* component) { return dynamic_cast<Component&>(*component).object(); }

// ---- One component, never one of the object's own; null when there is none

template <class T> T* FirstOfOthers(const SceneObject& obj, const std::vector<T*>& components) {
  for (T* component : components)
    if (&ObjectOf(component) != &obj) return component;
  return nullptr;
}

template <class T> T* FindComponentInChildren(const SceneObject& obj, Inactive inactive = Inactive::LeftOut) {
  return FirstOfOthers(obj, obj.AllInChildren<T>(inactive));
}

template <class T> T* FindComponentInParent(const SceneObject& obj, Inactive inactive = Inactive::LeftOut) {
  return FirstOfOthers(obj, obj.AllInParents<T>(inactive));
}

// Of the first child with the tag. Where it lacks the component, its siblings are not asked, but other branches are.
template <class T> T* FindComponentInChildWithTag(const SceneObject& parent, std::string_view tag) {
  for (const SceneObject* child : parent.Children()) {
    if (child->tag == tag) return child->Get<T>();
    if (T* found = FindComponentInChildWithTag<T>(*child, tag)) return found;
  }
  return nullptr;
}

// ---- Lists. The object's own components are in the first two only when there is a single component in all.

template <class T> std::vector<T*> WithoutOwn(const SceneObject& obj, std::vector<T*> components) {
  if (components.size() > 1) std::erase_if(components, [&](T* component) { return &ObjectOf(component) == &obj; });
  return components;
}

template <class T>
std::vector<T*> FindComponentsInChildren(const SceneObject& obj, Inactive inactive = Inactive::LeftOut) {
  return WithoutOwn(obj, obj.AllInChildren<T>(inactive));
}

template <class T>
std::vector<T*> FindComponentsInParents(const SceneObject& obj, Inactive inactive = Inactive::LeftOut) {
  return WithoutOwn(obj, obj.AllInParents<T>(inactive));
}

template <class T>
std::vector<T*> FindComponentsInChildrenWithTag(const SceneObject& parent, std::string_view tag,
                                                Inactive inactive = Inactive::LeftOut) {
  if (tag.empty()) throw std::invalid_argument("a search below " + parent.name + " lacks its tag");
  std::vector<T*> found = parent.AllInChildren<T>(inactive);
  std::erase_if(found, [&](T* component) { return ObjectOf(component).tag != tag; });
  return found;
}

// The first of each direct child, also of inactive ones.
template <class T> std::vector<T*> FindComponentsInImmediateChildren(const SceneObject& obj) {
  std::vector<T*> found;
  for (const SceneObject* child : obj.Children())
    if (T* component = child->Get<T>()) found.push_back(component);
  return found;
}

template <class T> std::vector<T*> FindComponentsInSiblings(const SceneObject& obj) {
  if (!obj.Parent()) return {};
  std::vector<T*> found = FindComponentsInImmediateChildren<T>(*obj.Parent());
  std::erase_if(found, [&](T* component) { return &ObjectOf(component) == &obj; });
  return found;
}

// On the objects that an endless ray meets, nearest first.
template <class T>
std::vector<T*> GetObjectsInDirectionWithComponent(Vec2 position, Vec2 direction,
                                                   const std::vector<SceneObject*>& excludeObjects = {}) {
  std::vector<T*> found;
  for (const RayHit& hit : Physics::Get().Ray(position, direction)) {
    SceneObject& object = hit.collider->object();
    if (Contains(excludeObjects, &object)) continue;
    if (T* component = object.Get<T>()) found.push_back(component);
  }
  return found;
}

}  // namespace Helpers
