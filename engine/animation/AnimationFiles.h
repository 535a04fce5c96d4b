#pragma once
#include "engine/content/AssetFiles.h"

// The library of clips or of animators. Both are files of the folders animations/.
template <class T> struct AnimationFiles : AssetFiles<T> {
  static constexpr const char *kIn = "animations/", *kEnding = ".json";
  static std::string Folder();
  static Asset<T> Read(const std::string& name);
  static Asset<T> StandIn(const std::string& name);  // does nothing
};
