#include "game/audio/SoundMaterial.h"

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
  if (!Sounds::Has(name + std::string(kLast))) return from.UnknownName("material", KnownMaterials());
  const std::string up = name + std::string(kTaken);  // water sounds alike either way
  const std::string taken = Sounds::Has(up + std::string(kLast)) ? up : name;
  material = {};
  for (const char* number : {"_1", "_2", "_3"}) {
    material.taken.push_back(GetAsset<AudioClip>(taken + number));
    material.touched.push_back(GetAsset<AudioClip>(name + number));
  }
}
