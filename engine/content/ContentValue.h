#pragma once
#include <json/json.h>

#include <functional>
#include <optional>
#include <set>
#include <string>
#include <vector>

#include "engine/maths/Vector.h"

class Content;
class Object;
class SceneObject;

// One file of content while it is being read.
struct ContentFile {
  Content& content;
  std::string name, text = "";
  SceneObject* root = nullptr;            // where references look for their targets; null when there are none
  std::vector<Object*>* below = nullptr;  // where a list's item that names a parent leaves what else it stands for
  std::set<std::string> reported = {};    // a mistake in what is read several times is named once

  std::optional<Json::Value> Load();  // nothing when it is missing, or broken, which is logged with its line
};

// One value in a file, and the way to it.
class ContentValue {
 public:
  ContentFile& file;
  const Json::Value& json;
  const ContentValue* above = nullptr;
  std::string title;  // Cupboard, Drawer "Top", openDistance

  ContentValue(ContentFile& file, const Json::Value& json, const ContentValue* above, std::string title)
      : file(file), json(json), above(above), title(std::move(title)) {}

  std::string Way() const;                                      // Cupboard > Drawer "Top" > openDistance
  std::string Source() const { return Line() + ": " + Way(); }  // drawers.json:41: the way
  void Wrong(const std::string& what) const;                    // drawers.json:41: the way: what
  void Expected(const char* kind) const;                        // expected a number, got "wide"
  // no object "Tpo"; did you mean "Top"? For a name that is the value, and for the key that the value stands behind.
  void UnknownName(const char* kind, const std::vector<std::string>& known) const;
  void UnknownKey(const char* kind, const std::vector<std::string>& known) const;
  std::vector<ContentValue> Members() const;  // of an object, in the order of the file

 private:
  std::string Line() const;
  void Report(const std::string& way, const std::string& what) const;
};

// Reads a whole file of the present content, such as "input/controls.json". False when it is missing, or broken, which
// is logged.
bool ReadFile(const std::string& name, const std::function<void(const ContentValue& top)>& read);

std::optional<Color> ColorNamed(const std::string& name);  // an ink, #RRGGBB or #RRGGBBAA

// A list of numbers, of which at least so many are there.
void ReadNumbers(const ContentValue& from, std::initializer_list<float*> values, std::size_t atLeast, const char* kind);
