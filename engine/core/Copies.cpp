#include "engine/core/Copies.h"

#include <algorithm>

#include "engine/core/World.h"

Object* Copies::Find(const Object* original) const {
  auto before = [](const Pair& a, const Pair& b) { return a.original < b.original; };
  if (!m_sorted) std::sort(m_pairs.begin(), m_pairs.end(), before), m_sorted = true;
  auto found = std::lower_bound(m_pairs.begin(), m_pairs.end(), Pair{original, nullptr}, before);
  return found != m_pairs.end() && found->original == original ? found->copy : nullptr;
}

Object* CopyOf(const Object* original, const Copies& copies) { return copies.Find(original); }

static char* FieldOf(const Component* component, const Field& setting) {
  return reinterpret_cast<char*>(const_cast<Component*>(component)) + setting.offset;
}

class TreeCopier {
 public:
  SceneObject* Copy(const SceneObject& original, SceneObject* parent) {
    auto* copy = new SceneObject;
    m_copies.Add(&original, copy);
    copy->name = original.name;
    copy->tag = original.tag;
    copy->m_layer = original.m_layer;
    copy->m_active = original.m_active;
    copy->m_position = original.m_position;
    copy->m_rotation = original.m_rotation;
    copy->m_heading = original.m_heading;
    copy->m_scale = original.m_scale;
    copy->m_parent = parent;
    copy->m_components.reserve(original.m_components.size());
    for (const Component* component : original.m_components) CopyComponent(*component, copy);
    copy->m_children.reserve(original.m_children.size());
    for (const SceneObject* child : original.m_children) copy->m_children.push_back(Copy(*child, copy));
    return copy;
  }

  void Finish(SceneObject* copy, SceneObject& parent) {
    copy->Attach(&parent);
    for (Component* component : m_components)
      for (const Field& setting : component->Class().Settings())
        if (setting.type->makeOwn) setting.type->makeOwn(FieldOf(component, setting), m_copies);
  }

 private:
  void CopyComponent(const Component& original, SceneObject* object) {
    Component* copy = original.Class().make();
    copy->m_object = object;
    copy->m_class = original.m_class;
    copy->m_enabled = original.m_enabled;
    for (const Field& setting : original.Class().Settings())
      setting.type->copy(FieldOf(&original, setting), FieldOf(copy, setting));
    object->m_components.push_back(copy);
    m_components.push_back(copy);
    m_copies.Add(&original, copy);
  }

  Copies m_copies;
  std::vector<Component*> m_components;
};

SceneObject* CopyTree(const SceneObject& original, SceneObject& parent) {
  TreeCopier copier;
  SceneObject* copy = copier.Copy(original, nullptr);
  copier.Finish(copy, parent);
  return copy;
}
