#pragma once
#include <memory>
#include <string>
#include <vector>

// A picture, sound, clip or other piece of content that many share and nobody changes. Empty, or ready to use: what is
// missing or broken has been replaced by a visible or silent stand-in and one line in the log. As a setting it is
// written as its name. It is freed when its library and everybody else have let go of it.
template <class T> using Asset = std::shared_ptr<const T>;

// Where the assets of a kind are found by name. Each kind specialises it beside its type, with the help of AssetFiles:
//   template <> struct AssetLibrary<AudioClip> {
//     static constexpr const char* kKind = "sound";              // for messages
//     static bool Has(const std::string& name);
//     static std::vector<std::string> Names();
//     static Asset<AudioClip> Get(const std::string& name);      // never empty
//   };
template <class T> struct AssetLibrary;
template <class T> Asset<T> GetAsset(const std::string& name) { return AssetLibrary<T>::Get(name); }
