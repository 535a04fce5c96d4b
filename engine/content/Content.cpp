#include "engine/content/Content.h"

#include <algorithm>
#include <deque>

#include "engine/content/AssetFiles.h"
#include "engine/content/ContentValue.h"
#include "engine/content/Texts.h"
#include "engine/core/Copies.h"
#include "engine/core/Layers.h"
#include "engine/core/Log.h"
#include "engine/core/NotKnown.h"
#include "engine/core/World.h"

namespace {
// Reads one file in two rounds, so that settings can refer to any object of it: first all objects and components,
// then their settings.
class SceneReader {
 public:
  SceneReader(Content& content, ContentFile& file) : m_content(content), m_file(file) {}

  SceneObject* ReadScene(const Json::Value& json) {
    const ContentValue& top = Keep({m_file, json, nullptr, NameIn(json)});
    SceneObject* root = m_file.root = Make(top, World::Get().Shelf());
    ReadObject(top, *root);
    for (const Pending& pending : m_settings) ReadSettings(*pending.value, *pending.component);
    return root;
  }

 private:
  struct Pending {
    const ContentValue* value;
    Component* component;
  };

  static std::string NameIn(const Json::Value& json) {
    return json.isObject() && json["name"].isString() ? json["name"].asString() : "an object";
  }

  static bool IsForAlike(const std::string& key) { return key == "count" || key == "step" || key == "each"; }

  const ContentValue& Keep(ContentValue value) { return m_values.emplace_back(std::move(value)); }

  SceneObject* Make(const ContentValue& value, SceneObject& parent) {
    const Json::Value& use = value.json.isObject() ? value.json["use"] : Json::Value::nullSingleton();
    SceneObject* original = nullptr;
    if (use.isString()) original = m_content.GetTemplate(m_content.NameFrom(m_file.name, use.asString()));
    return original ? CopyTree(*original, parent) : NewObject("", &parent);
  }

  void ReadObject(const ContentValue& value, SceneObject& object, bool isOneOfAlike = false) {
    if (!value.json.isObject()) return value.Expected("{ ... }");
    Template used;  // has been copied already: here its name is checked
    if (value.json.isMember("name")) Read({m_file, value.json["name"], &value, "name"}, object.name);
    for (const ContentValue& passing : value.Members()) {
      const ContentValue& member = Keep(passing);
      const std::string& key = member.title;
      if (key == "name") continue;  // messages needed it first
      else if (isOneOfAlike && IsForAlike(key)) continue;
      else if (key == "use") Read(member, used);
      else if (key == "tag") ReadTag(member, object);
      else if (key == "layer") object.SetLayer(ReadName(member, "layer", kLayers, object.Layer()));
      else if (key == "at") Set(member, object, &SceneObject::LocalPosition, &SceneObject::SetLocalPosition);
      else if (key == "scale") Set(member, object, &SceneObject::LocalScale, &SceneObject::SetLocalScale);
      else if (key == "rotation") Set(member, object, &SceneObject::LocalRotation, &SceneObject::SetLocalRotation);
      else if (key == "active") Set(member, object, &SceneObject::IsActiveItself, &SceneObject::SetActive);
      else if (key == "children") ReadChildren(member, object);
      else if (key == "change") ReadChanges(member, object);
      else ReadComponent(member, object);
    }
  }

  void ReadTag(const ContentValue& value, SceneObject& object) {
    if (int tag = ReadName(value, "tag", kTags, -1); tag >= 0) object.tag = kTags[tag];
  }

  template <class Owner, class T, class Base>
  static void Set(const ContentValue& value, Owner& owner, T (Base::*get)() const, void (Base::*set)(T)) {
    T setting = (owner.*get)();
    Read(value, setting);
    (owner.*set)(setting);
  }

  void ReadChildren(const ContentValue& value, SceneObject& parent) {
    if (!value.json.isArray()) return value.Expected("a list");
    for (const Json::Value& json : value.json) {
      const ContentValue& child = Keep({m_file, json, value.above, NameIn(json)});
      const std::vector<std::string> keys = json.isObject() ? json.getMemberNames() : std::vector<std::string>();
      if (std::any_of(keys.begin(), keys.end(), IsForAlike)) ReadAlike(child, parent);
      else ReadObject(child, *Make(child, parent));
    }
  }

  // Several objects from one description: so many, or one for each that says what is its own.
  void ReadAlike(const ContentValue& value, SceneObject& parent) {
    int count = 0;
    Vec3 step;
    float turn = 0;  // a step round the parent's middle
    std::vector<const ContentValue*> own;
    for (const ContentValue& member : value.Members()) {
      if (member.title == "count") Read(member, count);
      else if (member.title == "step" && member.json.isNumeric()) Read(member, turn);
      else if (member.title == "step") Read(member, step);
      else if (member.title == "each" && !member.json.isArray()) member.Expected("a list");
      else if (member.title == "each")
        for (const Json::Value& json : member.json) own.push_back(&Keep({m_file, json, &value, NameIn(json)}));
    }
    if (own.empty() == (count < 1)) return value.Wrong("alike things have either a \"count\", or a list for \"each\"");
    if (count < 1) count = static_cast<int>(own.size());
    for (int i = 0; i < count; ++i) {
      const ContentValue* mine = own.empty() ? nullptr : own[i];
      const bool hasOwnTemplate = mine && mine->json.isObject() && mine->json.isMember("use");
      SceneObject& object = *Make(hasOwnTemplate ? *mine : value, parent);
      ReadObject(value, object, true);
      const float steps = static_cast<float>(i);
      const Vec3 place = object.LocalPosition() + step * steps;
      object.SetLocalPosition(Vec3(HeadingOf(turn * steps).Turned(place.xy()), place.z));
      if (turn != 0) object.SetLocalRotation(object.LocalRotation() + turn * steps);
      if (mine && mine->json.isString()) object.name = mine->json.asString();
      else if (mine) ReadObject(*mine, object);
      std::size_t number = object.name.find('#');
      if (number != std::string::npos) object.name.replace(number, 1, std::to_string(i + 1));
    }
  }

  void ReadChanges(const ContentValue& value, SceneObject& root) {
    if (!value.json.isObject()) return value.Expected("{ \"Path/Of/Object\": { ... } }");
    for (const ContentValue& member : value.Members()) {
      const ContentValue& change = Keep({m_file, member.json, value.above, member.title});
      if (SceneObject* found = root.AtPath(member.title)) {
        ReadObject(change, *found);
        continue;
      }
      std::vector<std::string> paths;
      for (SceneObject* object : root.Tree())
        if (object != &root) paths.push_back(object->Path().substr(root.Path().size() + 1));
      change.UnknownKey("object", paths);
    }
  }

  void ReadComponent(const ContentValue& value, SceneObject& object) {
    const ComponentClass* known = ComponentClass::Find(value.title);
    if (!known || !known->make) {
      std::vector<std::string> names = ComponentClass::Names();
      for (const char* key : {"name", "tag", "layer", "at", "scale", "rotation", "active", "children", "use", "change"})
        names.push_back(key);
      return value.UnknownKey("component or key", names);
    }
    std::vector<Component*> present;  // from the template
    for (Component* component : object.Components())
      if (&component->Class() == known) present.push_back(component);
    std::size_t count = value.json.isArray() ? value.json.size() : 1;
    for (std::size_t i = 0; i < count; ++i) {
      const Json::Value& json = value.json.isArray() ? value.json[static_cast<Json::ArrayIndex>(i)] : value.json;
      Component* component = i < present.size() ? present[i] : object.Add(known);
      m_settings.push_back({&Keep({m_file, json, value.above->above, component->Title()}), component});
    }
  }

  void ReadSettings(const ContentValue& value, Component& component) {
    if (!value.json.isObject()) return value.Expected("{ ... }");
    for (const ContentValue& setting : value.Members()) {
      if (setting.title == "enabled") {
        Set(setting, component, &Component::IsEnabled, &Component::SetEnabled);
      } else if (const Field* field = FindField(setting, component.Class().Settings(), {"enabled"})) {
        field->type->read(setting, reinterpret_cast<char*>(&component) + field->offset);
      }
    }
  }

  Content& m_content;
  ContentFile& m_file;
  std::deque<ContentValue> m_values;  // each knows the one above it by its address
  std::vector<Pending> m_settings;
};
}  // namespace

void Read(const ContentValue& from, Template& value) {
  if (!from.json.isString()) return from.Expected("the name of a template");
  std::string name = from.file.content.NameFrom(from.file.name, from.json.asString());
  value = {from.file.content.GetTemplate(name)};
  if (value) return;
  std::vector<std::string> names = from.file.content.Names();
  bool exists = std::find(names.begin(), names.end(), name) != names.end();
  if (exists) from.Wrong("template \"" + name + "\" is broken, or contains itself");
  else from.UnknownName("template", names);
}

Content::Content(std::string folder) : texts(std::make_shared<Texts>(*this)), m_folder(std::move(folder)) {}

SceneObject* Content::GetTemplate(const std::string& name) {
  HeldTemplate held = Hold(name);
  return (m_templates[name].kept = held).get();
}

Task<HeldTemplate> Content::LoadTemplate(std::string name) {
  HeldTemplate held = Get().Hold(name);
  if (!held) throw std::runtime_error(NotKnown("content", name, Get().Names()));
  co_return held;
}

HeldTemplate Content::Hold(const std::string& name) {
  Loaded& loaded = m_templates[name];
  if (HeldTemplate held = loaded.held.lock()) return held;
  if (loaded.isBroken) return nullptr;
  loaded.isBroken = true;
  SceneObject* root = Read(name);
  if (!root) return nullptr;
  loaded.isBroken = false;
  HeldTemplate held(root, [loaded = Ref(root)](SceneObject*) {
    if (loaded) DestroyNow(loaded);  // else it has gone with its world
  });
  loaded.held = held;
  return held;
}

SceneObject* Content::LoadScene(const std::string& name) {
  SceneObject* scene = Read(name);
  if (scene) scene->SetParent(nullptr, Keep::Local);
  return scene;
}

void Content::ChangeScene(const std::string& name) {
  World::Get().ChangeScene(name, [this, name] {
    if (!LoadScene(name)) LogError("no scene \"" + name + "\"");
  });
}

SceneObject* Content::Read(const std::string& name) {
  ContentFile file{*this, FileOf(name)};
  std::optional<Json::Value> json = file.Load();
  return json ? SceneReader(*this, file).ReadScene(*json) : nullptr;
}

std::string Content::FileOf(const std::string& name) const {
  const std::string own = name + "/" + WithoutFolder(name) + ".json";
  return IsFile(m_folder + "/" + own) ? own : name + ".json";
}

std::string Content::NameFrom(const std::string& file, const std::string& name) const {
  return NearestName(file, name, [this](const std::string& own) { return IsFile(m_folder + "/" + FileOf(own)); });
}

std::vector<std::string> Content::Names() const {
  std::vector<std::string> names = FilesIn("");
  std::erase_if(names, [](const std::string& name) {
    for (const char* other : {"/animations/", "/input/", "/pictures/", "/texts/"})
      if (("/" + name).find(other) != name.npos) return true;
    return false;
  });
  for (std::string& name : names) {
    const std::string folder = name.substr(0, name.size() - WithoutFolder(name).size());
    if (folder.ends_with("/" + WithoutFolder(name) + "/")) name = folder.substr(0, folder.size() - 1);
  }
  return names;
}

std::vector<std::string> Content::FilesIn(const std::string& folder) const {
  return NamesOfFiles(m_folder + "/" + folder, ".json");
}
