#include "game/audio/SoundMaterial.h"

#include "engine/content/ContentValue.h"
#include "engine/core/FieldTypes.h"

static constexpr std::string_view kFirstOfTaken = "_up_1";

static std::vector<std::string> KnownMaterials() {
  std::vector<std::string> names;
  for (const std::string& sound : AssetLibrary<AudioClip>::Names())
    if (sound.ends_with(kFirstOfTaken)) names.push_back(sound.substr(0, sound.size() - kFirstOfTaken.size()));
  return names;
}

void Read(const ContentValue& from, SoundMaterial& material) {
  std::string name;
  Read(from, name);
  if (name.empty()) return;
  if (!AssetLibrary<AudioClip>::Has(name + std::string(kFirstOfTaken)))
    return from.UnknownName("material", KnownMaterials());
  material = {};
  for (const char* number : {"1", "2", "3"}) {
    material.taken.push_back(GetAsset<AudioClip>(name + "_up_" + number));
    material.touched.push_back(GetAsset<AudioClip>(name + "_" + number));
  }
}
