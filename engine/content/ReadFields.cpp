// How the plain types of settings are read from content.
#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/content/AssetFiles.h"
#include "engine/content/ContentValue.h"
#include "engine/core/BoundEvent.h"
#include "engine/core/Layers.h"
#include "engine/core/TypeName.h"
#include "engine/maths/Curve.h"
#include "engine/maths/DateTime.h"
#include "engine/maths/Gradient.h"
#include "engine/maths/Path.h"

template struct FieldTypeOf<bool>;
template struct FieldTypeOf<int>;
template struct FieldTypeOf<float>;
template struct FieldTypeOf<std::string>;
template struct FieldTypeOf<Vec2>;
template struct FieldTypeOf<Vec3>;
template struct FieldTypeOf<Color>;
template struct FieldTypeOf<std::vector<float>>;
template struct FieldTypeOf<std::vector<std::string>>;

void Read(const ContentValue& from, bool& value) {
  if (from.json.isBool()) value = from.json.asBool();
  else from.Expected("true or false");
}

void Read(const ContentValue& from, int& value) {
  if (from.json.isInt()) value = from.json.asInt();
  else from.Expected("a whole number");
}

static bool IsNumber(const Json::Value& json) { return json.isNumeric() && std::isfinite(json.asFloat()); }

void Read(const ContentValue& from, float& value) {
  if (IsNumber(from.json)) value = from.json.asFloat();
  else from.Expected("a number");
}

void Read(const ContentValue& from, std::string& value) {
  if (from.json.isString()) value = from.json.asString();
  else from.Expected("a text");
}

void ReadNumbers(const ContentValue& from, std::initializer_list<float*> values, std::size_t atLeast,
                 const char* kind) {
  const Json::Value& json = from.json;
  bool fits = json.isArray() && json.size() >= atLeast && json.size() <= values.size();
  for (Json::ArrayIndex i = 0; fits && i < json.size(); ++i) fits = IsNumber(json[i]);
  if (!fits) return from.Expected(kind);
  for (Json::ArrayIndex i = 0; i < json.size(); ++i) *values.begin()[i] = json[i].asFloat();
}

void Read(const ContentValue& from, Vec2& v) { ReadNumbers(from, {&v.x, &v.y}, 2, "[x, y]"); }
void Read(const ContentValue& from, Vec2Int& v) {
  const Json::Value& json = from.json;
  if (json.isArray() && json.size() == 2 && json[0].isInt() && json[1].isInt()) v = {json[0].asInt(), json[1].asInt()};
  else from.Expected("[x, y] in whole numbers");
}
void Read(const ContentValue& from, Vec3& v) { ReadNumbers(from, {&v.x, &v.y, &v.z}, 2, "[x, y] or [x, y, z]"); }

void Read(const ContentValue& from, Curve& curve) {
  if (!from.json.isArray()) return from.Expected("a list of [t, value]");
  std::vector<Curve::Key> keys;
  bool hasSlopes = false;
  for (const Json::Value& json : from.json) {
    Curve::Key& key = keys.emplace_back();
    ReadNumbers({from.file, json, from.above, from.title}, {&key.t, &key.value, &key.in, &key.out}, 2, "[t, value]");
    hasSlopes = hasSlopes || (json.isArray() && json.size() > 2);
    if (keys.size() > 1 && key.t <= keys[keys.size() - 2].t) return from.Wrong("t has to rise from key to key");
  }
  curve = hasSlopes ? Curve(keys) : Curve::Through(keys);
}

void Read(const ContentValue& from, Gradient& gradient) {
  if (!from.json.isArray()) return from.Expected("a list of [t, ink]");
  std::vector<Gradient::Key> keys;
  for (const Json::Value& json : from.json) {
    const ContentValue key{from.file, json, from.above, from.title};
    if (!json.isArray() || json.size() != 2 || !IsNumber(json[0])) return key.Expected("[t, ink]");
    const float t = json[0].asFloat();
    if (!keys.empty() && t <= keys.back().t) return from.Wrong("t has to rise from key to key");
    keys.push_back({t});
    Read({from.file, json[1], from.above, from.title}, keys.back().color);
  }
  gradient = Gradient(keys);
}

void Read(const ContentValue& from, Path& path) {
  std::vector<Vec2> points;
  Read(from, points);
  path = Path::Through(points);
}

void Read(const ContentValue& from, DateTime& value) {
  std::string text = from.json.isString() ? from.json.asString() : "";
  std::optional<DateTime> read = DateTime::Read(text);
  if (!read) read = DateTime::Read(text, "yyyy-MM-dd h:mm:ss tt");
  if (read) value = *read;
  else from.Expected("a date such as \"2026-12-31\"");
}

// The words are an enum as written in the source: "None, Left = 4, Right".
static std::vector<std::pair<std::string, int>> Choices(const char* words) {
  std::vector<std::pair<std::string, int>> choices;
  std::stringstream list(words);
  int value = -1;
  for (std::string name; std::getline(list >> std::ws, name, ',');) {
    std::size_t equals = name.find(" =");
    value = equals == std::string::npos ? value + 1 : std::stoi(name.substr(equals + 2));
    choices.push_back({name.substr(0, equals), value});
  }
  return choices;
}

int ReadWord(const ContentValue& from, const char* words, int otherwise) {
  if (!from.json.isString()) return from.Expected("a word"), otherwise;
  std::vector<std::string> names;
  for (auto& [name, value] : Choices(words)) {
    if (name == from.json.asString()) return value;
    names.push_back(name);
  }
  from.UnknownName("choice", names);
  return otherwise;
}

std::string WordFor(const char* words, int value) {
  for (auto& [name, choice] : Choices(words))
    if (choice == value) return name;
  return std::to_string(value);
}

int ReadName(const ContentValue& from, const char* kind, std::span<const std::string_view> names, int otherwise) {
  if (!from.json.isString()) return from.Expected("a name"), otherwise;
  auto found = std::find(names.begin(), names.end(), from.json.asString());
  if (found != names.end()) return static_cast<int>(found - names.begin());
  from.UnknownName(kind, {names.begin(), names.end()});
  return otherwise;
}

std::uint32_t ReadNames(const ContentValue& from, const char* kind, std::span<const std::string_view> names,
                        std::uint32_t otherwise, const char* form) {
  if (!from.json.isArray()) return from.Expected(form), otherwise;
  std::uint32_t bits = 0;
  for (const Json::Value& json : from.json) {
    int name = ReadName({from.file, json, from.above, from.title}, kind, names, -1);
    if (name >= 0) bits |= 1u << name;
  }
  return bits;
}

void Read(const ContentValue& from, LayerMask& mask) {
  mask.bits = ReadNames(from, "layer", kLayers, mask.bits, "a list of layers");
}

void Read(const ContentValue& from, LayerName& layer) {
  if (from.json == "") layer = {};
  else layer = LayerName(ReadName(from, "layer", kLayers, layer));
}

std::string ReadAssetName(const ContentValue& from, const char* kind, bool (*has)(const std::string&),
                          std::vector<std::string> (*names)()) {
  if (from.json.isNull()) return "";
  if (!from.json.isString()) return from.Expected((std::string("the name of a ") + kind).c_str()), "";
  std::string name = from.json.asString();
  if (!name.empty()) name = NearestName(from.file.name, name, has);
  if (!name.empty() && !has(name)) from.UnknownName(kind, names());
  return name;
}

bool IsNull(const ContentValue& from) { return from.json.isNull(); }

void ReadItems(const ContentValue& from, void* list, void (*readItem)(const ContentValue&, void*)) {
  if (!from.json.isArray()) return from.Expected("a list");
  std::vector<Object*> below;
  for (Json::ArrayIndex i = 0; i < from.json.size(); ++i) {
    const ContentValue item{from.file, from.json[i], from.above, from.title + "[" + std::to_string(i) + "]"};
    from.file.below = item.json.isString() ? &below : nullptr;
    do readItem(item, list);
    while (!below.empty());
  }
  from.file.below = nullptr;
}

const Field* FindField(const ContentValue& value, FieldList fields, std::initializer_list<const char*> otherKeys) {
  for (const Field& field : fields)
    if (value.title == field.name) return &field;
  std::vector<std::string> names(otherKeys.begin(), otherKeys.end());
  for (const Field& field : fields) names.push_back(field.name);
  value.UnknownKey("setting", names);
  return nullptr;
}

void ReadFields(const ContentValue& from, void* record, FieldList fields) {
  if (!from.json.isObject()) return from.Expected("{ ... }");
  for (const ContentValue& value : from.Members())
    if (const Field* field = FindField(value, fields))
      field->type->read(value, static_cast<char*>(record) + field->offset);
}

// Whether an object's path is `end`, or ends with it after a slash.
static bool EndsWith(const SceneObject& path, std::string_view end) {
  for (const SceneObject* at = &path; at && end.ends_with(at->name); at = at->Parent()) {
    end.remove_suffix(at->name.size());
    if (end.empty()) return true;
    if (!end.ends_with('/')) return false;
    end.remove_suffix(1);
  }
  return false;
}

// A reference is the end of exactly one object's path: its name, with as many of the names above it as it takes.
static SceneObject* FindObject(const ContentValue& from) {
  const std::string wanted = from.json.asString();
  const std::vector<SceneObject*> all = from.file.root->Tree();
  std::vector<SceneObject*> found;
  std::copy_if(all.begin(), all.end(), std::back_inserter(found),
               [&](const SceneObject* object) { return EndsWith(*object, wanted); });
  if (found.size() == 1) return found[0];
  std::vector<std::string> paths;  // with as many names as the wanted one
  for (const SceneObject* object : all) {
    std::string& path = paths.emplace_back(object->name);
    for (std::ptrdiff_t more = std::ranges::count(wanted, '/'); more > 0 && object != from.file.root; --more)
      object = object->Parent(), path = object->name + "/" + path;
  }
  if (found.empty()) from.UnknownName("object", paths);
  else
    from.Wrong("\"" + wanted + "\" is the name of " + std::to_string(found.size()) +
               " objects: write a path, such as \"" + found[0]->Path() + "\"");
  return nullptr;
}

static Object* FirstThatFits(SceneObject& object, bool (*fits)(Object*)) {
  for (Component* component : object.Components())
    if (fits(component)) return component;
  return nullptr;
}

static Object* TakeNext(std::vector<Object*>& below) {
  Object* next = below.back();
  below.pop_back();
  return next;
}

Object* FindTarget(const ContentValue& from, const std::type_info& type, bool (*fits)(Object*)) {
  std::vector<Object*>* const below = from.file.below;
  if (below && !below->empty()) return TakeNext(*below);
  if (from.json.isNull()) return nullptr;
  if (!from.json.isString()) return from.Expected("the name of an object"), nullptr;
  SceneObject* object = FindObject(from);
  if (!object || fits(object)) return object;
  if (Object* found = FirstThatFits(*object, fits)) return found;
  if (below) {
    for (SceneObject* inside : object->Tree())
      if (Object* found = FirstThatFits(*inside, fits)) below->insert(below->begin(), found);
    if (!below->empty()) return TakeNext(*below);
  }
  from.Wrong("\"" + object->name + "\" has no " + TypeName(type));
  return nullptr;
}

// ---- Operations that content binds to events

void Read(const ContentValue& from, Argument& argument) {
  const Json::Value& json = from.json;
  if (json.isBool()) argument = json.asBool();
  else if (json.isNumeric()) argument = json.asFloat();
  else if (json.isString()) argument = {json.asString(), from.file.name};
  else if (json.isObject() && json.size() == 1 && json["object"].isString() && from.file.root)
    argument = FindObject({from.file, json["object"], &from, "object"});
  else
    from.Expected(from.file.root ? "a number, a text, true, false or { \"object\": \"its name\" }"
                                 : "a number, a text, true or false");
}

void Read(const ContentValue& from, BoundCall& call) {
  const Json::Value& json = from.json;
  if (!json.isObject() || !json["on"].isString() || !json["call"].isString())
    return from.Expected("{ \"on\": \"an object\", \"call\": \"an operation\" }");
  for (const ContentValue& value : from.Members())
    if (value.title == "with") Read(value, call.argument);
    else if (value.title != "on" && value.title != "call") value.UnknownKey("key", {"on", "call", "with"});
  SceneObject* object = FindObject({from.file, json["on"], &from, "on"});
  if (!object) return;
  call.operation = json["call"].asString();
  std::vector<std::string> operations;
  for (Component* component : object->Components()) {
    if (component->Class().FindOperation(call.operation)) return void(call.target = component);
    for (const std::string& name : component->Class().OperationNames()) operations.push_back(name);
  }
  ContentValue{from.file, json["call"], &from, "call"}.UnknownName("operation", operations);
}
