#include "engine/core/SceneObject.h"

#include <algorithm>
#include <stdexcept>

#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"
#include "engine/core/World.h"

SceneObject::~SceneObject() {
  for (Component* component : m_components) delete component;
  for (SceneObject* child : m_children) delete child;
}

// ---- The tree

SceneObject* SceneObject::Parent() const { return m_parent && m_parent->m_parent ? m_parent : nullptr; }

bool SceneObject::IsIn(const SceneObject& tree) const {
  for (const SceneObject* object = this; object; object = object->m_parent)
    if (object == &tree) return true;
  return false;
}

SceneObject* SceneObject::Child(std::string_view wanted) const {
  for (SceneObject* child : m_children)
    if (child->name == wanted) return child;
  return nullptr;
}

SceneObject* SceneObject::AtPath(std::string_view path) const {
  const std::size_t slash = path.find('/');
  SceneObject* child = Child(path.substr(0, slash));
  return child && slash != path.npos ? child->AtPath(path.substr(slash + 1)) : child;
}

std::string SceneObject::Path() const { return Parent() ? Parent()->Path() + "/" + name : name; }

static void AddTree(SceneObject* object, Inactive inactive, std::vector<SceneObject*>& tree) {
  if (inactive == Inactive::LeftOut && !object->IsActiveItself()) return;
  tree.push_back(object);
  for (SceneObject* child : object->Children()) AddTree(child, inactive, tree);
}

std::vector<SceneObject*> SceneObject::Tree(Inactive inactive) const {
  std::vector<SceneObject*> tree;
  if (inactive == Inactive::Included || IsActive()) AddTree(const_cast<SceneObject*>(this), inactive, tree);
  return tree;
}

std::vector<SceneObject*> SceneObject::Ancestry(Inactive inactive) const {
  std::vector<SceneObject*> line;
  for (SceneObject* object = const_cast<SceneObject*>(this); object; object = object->Parent())
    if (inactive == Inactive::Included || object->IsActive()) line.push_back(object);
  return line;
}

void SceneObject::Attach(SceneObject* parent) {
  ++s_rearrangements;
  if (m_parent) std::erase(m_parent->m_children, this), ++s_parentChanges;
  m_parent = parent;
  if (parent) parent->m_children.push_back(this);
  m_stale = false;  // whatever it was: all below must hear of it
  Moved();
}

void SceneObject::SetParent(SceneObject* parent, Keep keep) {
  if (!parent) parent = &World::Get().Scene();
  if (m_ended || parent == m_parent) return;
  if (parent->IsIn(*this)) return LogError(Path() + " cannot go into its own child " + parent->Path());
  Vec3 position = Position(), scale = Scale();
  float rotation = Rotation();
  Attach(parent);
  if (keep == Keep::World) {
    SetPosition(position);
    SetRotation(rotation);
    Vec3 above = parent->Scale();
    SetLocalScale({above.x ? scale.x / above.x : 0, above.y ? scale.y / above.y : 0, above.z ? scale.z / above.z : 0});
  }
  Refresh();
  for (SceneObject* object : Tree())
    for (Component* component : std::vector(object->m_components))
      if (component->m_created) World::Guard(component, "ParentChanged", [&] { component->ParentChanged(); });
}

int SceneObject::SiblingIndex() const {
  auto& siblings = m_parent->m_children;
  return static_cast<int>(std::find(siblings.begin(), siblings.end(), this) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  ++s_rearrangements;
  auto& siblings = m_parent->m_children;
  std::erase(siblings, this);
  siblings.insert(siblings.begin() + std::clamp<int>(index, 0, static_cast<int>(siblings.size())), this);
}

void SceneObject::SetLayer(int layer) {
  if (layer == m_layer) return;
  m_layer = layer;
  for (Component* component : std::vector(m_components))
    if (component->m_created) World::Guard(component, "LayerChanged", [&] { component->LayerChanged(); });
}

void SceneObject::SetLayer(LayerName name) {
  if (name) SetLayer(static_cast<int>(name));
}

void SceneObject::ThrowLack(const std::type_info& type) const {
  throw std::runtime_error(Path() + " lacks its " + TypeName(type));
}

// ---- Switching on and off

bool SceneObject::IsActive() const {
  for (const SceneObject* object = this; object; object = object->m_parent)
    if (!object->m_active) return false;
  return true;
}

void SceneObject::SetActive(bool active) {
  if (active == m_active || m_ended) return;
  m_active = active;
  Refresh();
}

void SceneObject::Refresh() {
  for (SceneObject* object : Tree()) {  // a list taken first, since hooks may change the tree
    bool awake = object->m_active && !object->m_ended && object->m_parent && object->m_parent->m_awake;
    if (awake == object->m_awake) continue;
    object->m_awake = awake;
    if (!object->m_reported) object->Report();
    for (Component* component : std::vector(object->m_components)) {
      if (awake) component->Wake();
      else component->Sleep(), EndRoutinesOf(*component);
    }
  }
}

Component* SceneObject::Add(const ComponentClass* componentClass) {
  if (!componentClass || !componentClass->make) throw std::logic_error("this class is not registered, or abstract");
  Component* component = componentClass->make();
  component->m_object = this;
  component->m_class = componentClass;
  m_components.push_back(component);
  ++s_rearrangements;
  component->Wake();
  return component;
}

void SceneObject::End() {
  m_active = false;
  Refresh();
  if (m_ended) return;  // a Disabled hook was faster
  std::vector<SceneObject*> tree = Tree();
  for (SceneObject* object : tree) object->m_ended = true, object->m_awake = false;  // for good: nothing can leave now
  for (SceneObject* object : tree)
    for (Component* component : std::vector(object->m_components)) component->End();
  for (SceneObject* object : tree) object->EndLife();
  Attach(nullptr);
  World::Get().m_endedObjects.push_back(this);
}
