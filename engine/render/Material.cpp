#include "engine/render/Material.h"

#include "engine/content/ContentValue.h"
#include "engine/content/Folders.h"
#include "engine/core/FieldTypes.h"

static void ReadValue(const ContentValue& from, Material& material) {
  if (!material.Has(from.title)) return from.Wrong("shader " + material.Shader().Name() + " has no such property");
  Vec2 flat;
  Color color;
  if (from.json.isNumeric()) material.Set(from.title, from.json.asFloat());
  else if (from.json.isArray() && from.json.size() == 2) Read(from, flat), material.Set(from.title, flat);
  else Read(from, color), material.Set(from.title, color);
}

using Materials = std::map<std::string, Material>;

// { "wobble": { "shader": "Wobble", "_NoiseScale": 1.5 } }
static Materials ReadMaterials() {
  Materials all;
  ReadFile(std::string(CONTENT) + "/pictures/materials.json", [&](const ContentValue& top) {
    for (const ContentValue& settings : top.Members()) {
      const Json::Value& json = settings.json;
      const bool isNamed = json.isObject() && json["shader"].isString();
      const Shader* shader = isNamed ? Shader::Find(json["shader"].asString()) : nullptr;
      if (!shader) settings.Wrong("its \"shader\" is missing or unknown");
      Material& material = all.emplace(settings.title, Material(shader ? *shader : Shader::Missing)).first->second;
      material.name = settings.title;
      if (!shader) continue;
      for (const ContentValue& property : settings.Members())
        if (property.title != "shader") ReadValue(property, material);
    }
  });
  return all;
}

static const Materials& DescribedMaterials() {
  static const Materials all = ReadMaterials();
  return all;
}

std::shared_ptr<Material> Material::Find(const std::string& name) {
  static std::map<std::string, std::weak_ptr<Material>> inUse;
  if (std::shared_ptr<Material> material = inUse[name].lock()) return material;
  auto described = DescribedMaterials().find(name);
  if (described == DescribedMaterials().end()) return nullptr;
  auto material = std::make_shared<Material>(described->second);
  inUse[name] = material;
  return material;
}

void Read(const ContentValue& from, std::shared_ptr<Material>& material) {
  material = nullptr;
  if (from.json.isNull()) return;
  if (!from.json.isString()) return from.Expected("the name of a material");
  material = Material::Find(from.json.asString());
  if (material) return;
  std::vector<std::string> names;
  for (auto& [name, known] : DescribedMaterials()) names.push_back(name);
  from.UnknownName("material", names);
  material = std::make_shared<Material>(Shader::Missing);
}
