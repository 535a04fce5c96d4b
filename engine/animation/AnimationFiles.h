#pragma once
#include "engine/content/AssetFiles.h"

// The library of clips or of animators. Both are files of the content folder animations/.
template <class T> struct AnimationFiles : AssetFiles<T> {
  static constexpr const char* kEnding = ".json";
  static std::string Folder();
  static Asset<T> Read(const std::string& name);
  static Asset<T> StandIn(const std::string& name);  // does nothing
};
