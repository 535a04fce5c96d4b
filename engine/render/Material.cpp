#include "engine/render/Material.h"

#include "engine/content/AssetFiles.h"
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
static Materials ReadMaterials(const std::string& folder) {
  Materials all;
  ReadFile(std::string(CONTENT) + "/" + folder + "pictures/materials.json", [&](const ContentValue& top) {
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

// Those of a level, with its folder in front of their names, or those that all share.
static const Materials& MaterialsBeside(const std::string& name) {
  static std::map<std::string, Materials> known;
  const std::string folder = name.substr(0, name.rfind('/') + 1);
  auto found = known.find(folder);
  return found != known.end() ? found->second : known[folder] = ReadMaterials(folder);
}

static bool IsDescribed(const std::string& name) { return MaterialsBeside(name).contains(WithoutFolder(name)); }

std::shared_ptr<Material> Material::Find(const std::string& name) {
  static std::map<std::string, std::weak_ptr<Material>> inUse;
  if (std::shared_ptr<Material> material = inUse[name].lock()) return material;
  if (!IsDescribed(name)) return nullptr;
  auto material = std::make_shared<Material>(MaterialsBeside(name).at(WithoutFolder(name)));
  inUse[name] = material;
  return material;
}

void Read(const ContentValue& from, std::shared_ptr<Material>& material) {
  material = nullptr;
  if (from.json.isNull()) return;
  if (!from.json.isString()) return from.Expected("the name of a material");
  material = Material::Find(NearestName(from.file.name, from.json.asString(), IsDescribed));
  if (material) return;
  std::vector<std::string> names;
  auto collect = [&names](const std::string& folder) {
    for (auto& [name, described] : MaterialsBeside(folder)) names.push_back(name);
    return false;
  };
  collect(NearestName(from.file.name, "", collect));  // the last folder is the shared one
  from.UnknownName("material", names);
  material = std::make_shared<Material>(Shader::Missing);
}
