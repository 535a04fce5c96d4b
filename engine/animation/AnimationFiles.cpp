#include "engine/animation/AnimationFiles.h"

#include "engine/animation/AnimatorController.h"
#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"

template <class T> std::string AnimationFiles<T>::Folder() { return Content::Get().Folder(); }

template <class T> Asset<T> AnimationFiles<T>::StandIn(const std::string& name) {
  auto made = std::make_shared<T>();
  made->name = name;
  return made;
}

template <class T> Asset<T> AnimationFiles<T>::Read(const std::string& name) {
  auto made = std::make_shared<T>();
  made->name = WithoutFolder(name);
  ReadFile(AssetFiles<T>::FileOf(name), [&](const ContentValue& top) { ::Read(top, *made); });
  return made;
}

template struct AnimationFiles<AnimationClip>;
template struct AnimationFiles<AnimatorController>;
