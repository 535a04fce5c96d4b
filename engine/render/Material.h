#pragma once
#include <map>
#include <memory>
#include <string>
#include <variant>

#include "engine/core/Asset.h"
#include "engine/maths/Vector.h"
#include "engine/render/Shader.h"

class ContentValue;
class Sprite;

// A shader with values for its named properties. All who name the same material in content share it, and see each
// other's changes; a copy is a material of its own. They are described in pictures/materials.json, or beside a level's
// own pictures.
class Material {
 public:
  using Value = std::variant<float, Vec2, Color, Asset<Sprite>>;  // a picture for a sampler2D

  std::string name;
  explicit Material(const Shader& shader = Shader::Plain) : name(shader.Name()), m_shader(&shader) {}
  static std::shared_ptr<Material> Find(const std::string& name);  // null when there is none

  const ::Shader& Shader() const { return *m_shader; }
  bool Has(std::string_view property) const { return m_shader->Has(property); }
  void Set(const std::string& property, Value value) { m_values[property] = value; }
  template <class T> T Get(const std::string& property) const {  // what was never set reads as 0
    auto found = m_values.find(property);
    const T* value = found == m_values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : T{};
  }
  const std::map<std::string, Value>& Values() const { return m_values; }

 private:
  const ::Shader* m_shader;
  std::map<std::string, Value> m_values;
};

void Read(const ContentValue& from, std::shared_ptr<Material>& material);  // its name
