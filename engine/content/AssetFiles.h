#pragma once
#include <map>

#include "engine/core/Asset.h"

bool IsFile(const std::string& path);  // and no folder or pipe
// Those with that ending in a folder and below it, in alphabetical order and without the ending.
std::vector<std::string> NamesOfFiles(const std::string& folder, const std::string& ending);
void ReportMissing(const char* kind, const std::string& name, const std::vector<std::string>& known);

// What the libraries of assets share, whose names are those of files. A library says where they are, and reads one:
//   static constexpr const char* kEnding = ".ogg";
//   static std::string Folder();
//   static Asset<AudioClip> Read(const std::string& name);     // of a file; null when it is damaged, which is logged
//   static Asset<AudioClip> StandIn(const std::string& name);  // then
template <class T> struct AssetFiles {
  static std::string PathOf(const std::string& name) {
    return AssetLibrary<T>::Folder() + "/" + name + AssetLibrary<T>::kEnding;
  }
  static bool Has(const std::string& name) { return IsFile(PathOf(name)); }
  static std::vector<std::string> Names() { return NamesOfFiles(AssetLibrary<T>::Folder(), AssetLibrary<T>::kEnding); }

  static Asset<T> Get(const std::string& name) {
    static std::map<std::string, std::weak_ptr<const T>> inUse;
    static std::map<std::string, Asset<T>> standIns;  // kept, so that each is reported once
    const std::string path = PathOf(name);
    if (Asset<T> known = inUse[path].lock()) return known;
    Asset<T> asset;
    if (Has(name)) asset = AssetLibrary<T>::Read(name);
    else ReportMissing(AssetLibrary<T>::kKind, name, Names());
    if (!asset) asset = standIns[path] = AssetLibrary<T>::StandIn(name);
    inUse[path] = asset;
    return asset;
  }
};
