#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/core/Component.h"
#include "engine/core/Layers.h"
#include "engine/core/Transform.h"
#include "engine/core/TypeName.h"

class SceneObject;

// ---- Making and destroying

SceneObject* NewObject(std::string name, SceneObject* parent = nullptr);

// A copy of a template or of a live object, with everything below it. Created and Enabled run inside the call.
SceneObject* Instantiate(const SceneObject& original, SceneObject* parent = nullptr);
SceneObject* InstantiateAt(const SceneObject& original, Vec3 at, float rotation = 0, SceneObject* parent = nullptr);

// Detached and no longer found at once, but alive and listening until the frame's end.
void DestroyAtFrameEnd(SceneObject* object);
void DestroyAtFrameEnd(Component* component);
// Gone when the call returns. Its memory stays until the frame's end, so that a method may end its own object.
void DestroyNow(SceneObject* object);
void DestroyNow(Component* component);

enum class Keep { World, Local };           // which placement survives a change of parent
enum class Inactive { LeftOut, Included };  // in searches

// A thing in the scene: a place, a parent, children, and the components that make it do something.
class SceneObject final : public Transform {
 public:
  std::string name;
  std::string tag;                       // one of kTags, or empty
  int Layer() const { return m_layer; }  // collision layer, 0 to 31
  void SetLayer(int layer);
  void SetLayer(LayerName name);  // none leaves it where it is

  // ---- The tree
  SceneObject* Parent() const;  // null at the top of the scene
  void SetParent(SceneObject* parent, Keep keep = Keep::World);
  const std::vector<SceneObject*>& Children() const { return m_children; }
  SceneObject* Child(std::string_view name) const;   // directly below; null when there is none
  SceneObject* AtPath(std::string_view path) const;  // from here on: Top/Knob; likewise
  // Rises whenever an object or component anywhere comes, goes or changes its place in the tree. What was found by a
  // search holds until then.
  static unsigned Rearrangements() { return s_rearrangements; }
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  bool IsIn(const SceneObject& tree) const;                                          // the tree's own root counts
  std::string Path() const;                                                          // Cupboard/Top/Knob
  std::vector<SceneObject*> Tree(Inactive inactive = Inactive::Included) const;      // itself first, depth first
  std::vector<SceneObject*> Ancestry(Inactive inactive = Inactive::Included) const;  // itself first, upwards

  bool IsActiveItself() const { return m_active; }
  bool IsActive() const;  // itself and everything above it
  void SetActive(bool active);

  // ---- Components. T may be a base class or an interface; the first in order wins.
  template <class T> T* Get() const;
  template <class T> T* GetInParents(Inactive inactive = Inactive::LeftOut) const;   // itself first, then upwards
  template <class T> T* GetInChildren(Inactive inactive = Inactive::LeftOut) const;  // itself first, depth first
  template <class T> std::vector<T*> AllInParents(Inactive inactive = Inactive::LeftOut) const;
  template <class T> std::vector<T*> AllInChildren(Inactive inactive = Inactive::LeftOut) const;
  // For whoever can't do without it: where there is none, the running hook or callback ends with an error that names
  // the object and the class.
  template <class T> T& Need() const { return Found(Get<T>()); }
  template <class T> T& NeedInParents(Inactive i = Inactive::LeftOut) const { return Found(GetInParents<T>(i)); }
  template <class T> T& NeedInChildren(Inactive i = Inactive::LeftOut) const { return Found(GetInChildren<T>(i)); }
  template <class T> T* Add();
  Component* Add(const ComponentClass* componentClass);
  const std::vector<Component*>& Components() const { return m_components; }

 private:
  friend class World;
  friend class Component;
  friend class TreeCopier;
  SceneObject() = default;
  ~SceneObject() override;

  void Attach(SceneObject* parent);
  void Refresh();  // wakes or puts to sleep what the last change of tree or switch has touched
  void End();
  template <class T> T& Found(T* component) const {
    if (!component) ThrowLack(typeid(T));
    return *component;
  }
  [[noreturn]] void ThrowLack(const std::type_info& type) const;

  static inline unsigned s_rearrangements = 0;
  std::vector<Component*> m_components;
  int m_layer = 0;
  bool m_active = true;
  bool m_awake = false;  // active in the running scene: only then do hooks run
  bool m_ended = false;
};

template <class T> T* SceneObject::Add() {
  if (!ClassOf<T>) throw std::logic_error(TypeName(typeid(T)) + " lacks its REGISTER_COMPONENT");
  return static_cast<T*>(Add(ClassOf<T>));
}

// ---- Searches

// The component as a T, which may be an interface, or null. Where its T lies is the same for all components of a class,
// so the slow dynamic_cast is asked only once for each.
template <class T> T* As(Component* component) {
  constexpr std::ptrdiff_t unknown = PTRDIFF_MAX, isNone = PTRDIFF_MIN;
  static constinit std::vector<std::ptrdiff_t> distances;  // by class
  const std::size_t number = component->Class().number;
  if (number >= distances.size()) distances.resize(number + 1, unknown);
  std::ptrdiff_t& distance = distances[number];
  if (distance == unknown) {
    T* found = dynamic_cast<T*>(component);
    distance = found ? reinterpret_cast<const char*>(found) - reinterpret_cast<const char*>(component) : isNone;
  }
  return distance == isNone ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(component) + distance);
}

template <class T> T* SceneObject::Get() const {
  for (Component* component : m_components)
    if (T* found = As<T>(component)) return found;
  return nullptr;
}

template <class T> T* FirstOn(const std::vector<SceneObject*>& objects) {
  for (SceneObject* object : objects)
    if (T* found = object->Get<T>()) return found;
  return nullptr;
}

template <class T> std::vector<T*> AllOn(const std::vector<SceneObject*>& objects) {
  std::vector<T*> all;
  for (SceneObject* object : objects)
    for (Component* component : object->Components())
      if (T* found = As<T>(component)) all.push_back(found);
  return all;
}

template <class T> T* SceneObject::GetInParents(Inactive inactive) const { return FirstOn<T>(Ancestry(inactive)); }

template <class T> T* SceneObject::GetInChildren(Inactive inactive) const {
  if (inactive == Inactive::LeftOut && !IsActive()) return nullptr;
  if (T* found = Get<T>()) return found;
  for (const SceneObject* child : m_children)
    if (inactive == Inactive::Included || child->m_active)
      if (T* found = child->GetInChildren<T>(inactive)) return found;
  return nullptr;
}

template <class T> std::vector<T*> SceneObject::AllInParents(Inactive i) const { return AllOn<T>(Ancestry(i)); }
template <class T> std::vector<T*> SceneObject::AllInChildren(Inactive i) const { return AllOn<T>(Tree(i)); }
