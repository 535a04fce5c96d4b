/*
 * Teaches GoogleTest to print the engine's types in messages of failed assertions, by overloads of
 * PrintTo that it finds by the type of the value. Vectors and colours show their numbers, and
 * objects, whether by pointer or Ref, go through TitleOf.
 */
#pragma once
#include <gtest/gtest.h>

#include "engine/core/SceneObject.h"

// How failed tests print what they compared: by its name. Every test includes this by itself.

inline void PrintTo(Vec2 v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ')'; }
inline void PrintTo(Vec2Int v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ')'; }
inline void PrintTo(Vec3 v, std::ostream* out) { *out << '(' << v.x << ", " << v.y << ", " << v.z << ')'; }
inline void PrintTo(Color c, std::ostream* out) {
  *out << "rgba(" << c.r << ", " << c.g << ", " << c.b << ", " << c.a << ')';
}

template <IsEnum T> void PrintTo(const T& value, std::ostream* out) { *out << WordFor(value); }

inline std::string TitleOf(const Object* thing) {
  // A cast of null gives null, so a null pointer falls through both casts and ends as "nothing".
  if (auto* object = dynamic_cast<const SceneObject*>(thing)) return '"' + object->Path() + '"';
  if (auto* component = dynamic_cast<const Component*>(thing)) return component->Title();
  return thing ? TypeName(typeid(*thing)) : "nothing";
}
// The constraint keeps pointers to other types, such as C strings, with GoogleTest's own printing.
template <class T>
  requires std::is_convertible_v<T*, const Object*>
void PrintTo(T* thing, std::ostream* out) {
  *out << TitleOf(thing);
}
template <class T> void PrintTo(const Ref<T>& ref, std::ostream* out) {
  *out << TitleOf(dynamic_cast<const Object*>(static_cast<T*>(ref)));
}

// A picture, sound or clip.
template <class T>
  requires requires(const T& asset) { std::string(asset.name); }
void PrintTo(const std::shared_ptr<const T>& asset, std::ostream* out) {
  *out << (asset ? '"' + asset->name + '"' : "nothing");
}
