#pragma once
#include <map>

#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"

// Clips and animators from the content folder animations/, each read once for all who use it. T has a name and a
// Read().
template <class T> class AnimationFiles {
 public:
  static bool Has(const std::string& name) {
    std::vector<std::string> names = Names();
    return std::find(names.begin(), names.end(), name) != names.end();
  }
  static std::vector<std::string> Names() { return Content::Get().FilesIn("animations"); }

  static Asset<T> Get(const std::string& name) {
    static std::map<std::string, std::weak_ptr<const T>> inUse;
    if (Asset<T> known = inUse[name].lock()) return known;
    auto made = std::make_shared<T>();
    made->name = name;
    ContentFile file{Content::Get(), "animations/" + name + ".json"};
    if (std::optional<Json::Value> json = file.Load()) Read(ContentValue(file, *json, nullptr, name), *made);
    inUse[name] = made;
    return made;
  }
};
