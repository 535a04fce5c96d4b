#include "game/flow/SaveText.h"

#include <json/json.h>

#include <algorithm>
#include <limits>

#include "game/flow/SaveData.h"

template <class T>
concept IsSaved = requires(T& record) { record.EachSaved([](const char*, auto&) {}); };

template <class T> static Json::Value ToJson(const std::vector<T>& list);
template <class T> static Json::Value ToJson(const T& value) {
  if constexpr (IsSaved<const T>) {
    Json::Value json(Json::objectValue);
    value.EachSaved([&](const char* name, const auto& field) { json[name] = ToJson(field); });
    return json;
  } else if constexpr (std::is_same_v<T, float>) {
    constexpr float most = std::numeric_limits<float>::max();
    return std::clamp(value, -most, most);  // a text with infinity in it can't be read back
  } else return value;
}
template <class T> static Json::Value ToJson(const std::vector<T>& list) {
  Json::Value json(Json::arrayValue);
  for (const T& item : list) json.append(ToJson(item));
  return json;
}

std::string ToText(const SaveData& save) {
  Json::StreamWriterBuilder builder;  // pure ASCII, with escapes
  builder["indentation"] = "";
  return Json::writeString(builder, ToJson(save));
}

namespace {
// Notes what it has to leave out.
class SaveReader {
 public:
  bool hasUnknown = false;  // as a newer game's save may
  bool hasOdd = false;

  template <IsSaved T> void Read(const Json::Value& json, T& record) {
    if (!Fits(json, json.isObject())) return;
    Json::ArrayIndex known = 0;
    bool lacksOne = false;
    record.EachSaved([&](const char* name, auto& field) {
      if (!json.isMember(name)) return void(lacksOne = true);
      ++known;
      Read(json[name], field);
    });
    const bool hasNew = known != json.size();
    hasUnknown |= hasNew;
    hasOdd |= hasNew && lacksOne;  // as a damaged name makes it
  }
  template <class T> void Read(const Json::Value& json, std::vector<T>& list) {
    if (!Fits(json, json.isArray())) return;
    list.clear();
    for (const Json::Value& item : json) Read(item, list.emplace_back());
  }
  void Read(const Json::Value& json, bool& value) {
    if (Fits(json, json.isBool())) value = json.asBool();
  }
  void Read(const Json::Value& json, int& value) {
    if (Fits(json, json.isInt())) value = json.asInt();
  }
  void Read(const Json::Value& json, float& value) {
    if (Fits(json, json.isNumeric())) value = json.asFloat();
  }
  void Read(const Json::Value& json, std::string& value) {
    if (Fits(json, json.isString())) value = json.asString();
  }

 private:
  bool Fits(const Json::Value& json, bool isOfItsKind) {  // null is how some write that there is none
    hasOdd |= !isOfItsKind && !json.isNull();
    return isOfItsKind;
  }
};
}  // namespace

// Saves are written in ASCII. A part of the file that was wiped can lie in the middle of a name, and so look whole.
static bool IsPlain(const std::string& text) {
  return std::all_of(text.begin(), text.end(), [](unsigned char letter) { return letter >= ' ' && letter < 128; });
}

static bool Parse(const std::string& text, bool allowsTwins, Json::Value& json) {
  Json::CharReaderBuilder builder;
  builder["rejectDupKeys"] = !allowsTwins;
  std::unique_ptr<Json::CharReader> parser(builder.newCharReader());
  try {
    return parser->parse(text.data(), text.data() + text.size(), &json, nullptr) && json.isObject();
  } catch (const std::exception&) { return false; }  // nested without end
}

ReadSave FromText(const std::string& text) {
  Json::Value json;
  const bool hasTwins = !Parse(text, false, json);  // of one member, of which only one can be right
  if (hasTwins && !Parse(text, true, json)) return {};
  SaveReader reader;
  auto save = std::make_shared<SaveData>();
  reader.Read(json, *save);
  bool isDamaged = hasTwins || reader.hasOdd || !IsPlain(text);
  return {save, !reader.hasUnknown && !isDamaged, isDamaged};
}
