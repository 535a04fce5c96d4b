#include "game/flow/SaveText.h"

#include <json/json.h>

#include "game/flow/SaveData.h"

template <class T>
concept IsSaved = requires(T& record) { record.EachSaved([](const char*, auto&) {}); };

template <class T> static Json::Value ToJson(const std::vector<T>& list);
template <class T> static Json::Value ToJson(const T& value) {
  if constexpr (IsSaved<const T>) {
    Json::Value json(Json::objectValue);
    value.EachSaved([&](const char* name, const auto& field) { json[name] = ToJson(field); });
    return json;
  } else return value;
}
template <class T> static Json::Value ToJson(const std::vector<T>& list) {
  Json::Value json(Json::arrayValue);
  for (const T& item : list) json.append(ToJson(item));
  return json;
}

static void Read(const Json::Value& json, bool& value) { value = json.isBool() ? json.asBool() : value; }
static void Read(const Json::Value& json, int& value) { value = json.isInt() ? json.asInt() : value; }
static void Read(const Json::Value& json, float& value) { value = json.isNumeric() ? json.asFloat() : value; }
static void Read(const Json::Value& json, std::string& value) { value = json.isString() ? json.asString() : value; }
template <class T> static void Read(const Json::Value& json, std::vector<T>& list);
template <IsSaved T> static void Read(const Json::Value& json, T& record) {
  if (json.isObject()) record.EachSaved([&](const char* name, auto& field) { Read(json[name], field); });
}
template <class T> static void Read(const Json::Value& json, std::vector<T>& list) {
  list.clear();
  if (json.isArray())
    for (const Json::Value& item : json) Read(item, list.emplace_back());
}

std::string ToText(const SaveData& save) {
  Json::StreamWriterBuilder builder;  // pure ASCII, with escapes
  builder["indentation"] = "";
  return Json::writeString(builder, ToJson(save));
}

std::shared_ptr<SaveData> FromText(const std::string& text) {
  Json::Value json;
  std::unique_ptr<Json::CharReader> reader(Json::CharReaderBuilder().newCharReader());
  if (!reader->parse(text.data(), text.data() + text.size(), &json, nullptr) || !json.isObject()) return nullptr;
  auto save = std::make_shared<SaveData>();
  Read(json, *save);
  return save;
}
