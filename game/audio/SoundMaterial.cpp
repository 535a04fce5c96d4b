#include "game/audio/SoundMaterial.h"

#include "engine/content/AssetFiles.h"
#include "engine/content/ContentValue.h"
#include "engine/core/FieldTypes.h"

using Sounds = AssetLibrary<AudioClip>;

static constexpr std::string_view kLast = "_3", kTaken = "_up";

static std::vector<std::string> KnownMaterials() {
  std::vector<std::string> names;
  for (const std::string& sound : Sounds::Names())
    if (sound.ends_with(kLast)) names.push_back(sound.substr(0, sound.size() - kLast.size()));
  std::erase_if(names, [](const std::string& name) { return name.ends_with(kTaken); });
  return names;
}

void Read(const ContentValue& from, SoundMaterial& material) {
  std::string name;
  Read(from, name);
  if (name.empty()) return;
  auto isHeard = [&](const std::string& sounds) {
    return Sounds::Has(NearestName(from.file.name, sounds + std::string(kLast), Sounds::Has));
  };
  if (!isHeard(name)) return from.UnknownName("material", KnownMaterials());
  const std::string up = name + std::string(kTaken), taken = isHeard(up) ? up : name;  // water sounds alike either way
  material = {};
  for (const char* number : {"_1", "_2", "_3"}) {
    material.taken.push_back(Sounds::GetFrom(from.file.name, taken + number));
    material.touched.push_back(Sounds::GetFrom(from.file.name, name + number));
  }
}
