#pragma once
#include <functional>
#include <map>

#include "engine/core/Asset.h"

bool IsFile(const std::string& path);  // and no folder or pipe
// Those with that ending in a folder and below it, in alphabetical order and without the ending.
std::vector<std::string> NamesOfFiles(const std::string& folder, const std::string& ending);
// What a name means in a file: what lies in the file's own folder, or in one around that, comes before what all share.
std::string NearestName(const std::string& file, const std::string& name,
                        const std::function<bool(const std::string&)>& has);
std::string WithoutFolder(const std::string& name);
// Of all assets that lie in folders called so, the shared one and those of levels.
std::vector<std::string> NamesOfAssets(const std::string& content, const std::string& in, const std::string& ending);
void ReportMissing(const char* kind, const std::string& name, const std::vector<std::string>& known);

// What the libraries of assets share, whose names are those of files. A level's own have its folder in front:
// "levels/wool/tick" is levels/wool/sounds/tick.ogg. A library says where they are, and reads one:
//   static constexpr const char *kIn = "sounds/", *kEnding = ".ogg";
//   static std::string Folder();                               // the whole content
//   static Asset<AudioClip> Read(const std::string& name);     // of a file; null when it is damaged, which is logged
//   static Asset<AudioClip> StandIn(const std::string& name);  // then
template <class T> struct AssetFiles {
  static std::string FileOf(const std::string& name) {
    const std::size_t plain = name.rfind('/') + 1;
    return name.substr(0, plain) + AssetLibrary<T>::kIn + name.substr(plain) + AssetLibrary<T>::kEnding;
  }
  static std::string PathOf(const std::string& name) { return AssetLibrary<T>::Folder() + "/" + FileOf(name); }
  static bool Has(const std::string& name) { return IsFile(PathOf(name)); }
  static std::vector<std::string> Names() {
    return NamesOfAssets(AssetLibrary<T>::Folder(), AssetLibrary<T>::kIn, AssetLibrary<T>::kEnding);
  }

  static Asset<T> GetFrom(const std::string& file, const std::string& name) {
    return Get(NearestName(file, name, Has));
  }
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
