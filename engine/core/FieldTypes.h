#pragma once
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Asset.h"
#include "engine/core/Log.h"
#include "engine/core/Ref.h"
#include "engine/core/SharedList.h"
#include "engine/maths/Vector.h"

class Curve;
class DateTime;
class SceneObject;
struct LayerMask;
class LayerName;
class ContentValue;  // one value in a file of content, with its place there
class Copies;        // while a tree is copied: from each original to its copy

// What loader and copier do with a field, by its type. Any type can be a setting that has a Read() like these.
struct FieldType {
  void (*read)(const ContentValue& from, void* field);
  void (*copy)(const void* from, void* field);
  void (*makeOwn)(void* field, const Copies&);  // after the copy; null when there is nothing to do
  std::shared_ptr<void> (*make)();              // a value of its own, outside any component
};

struct Field {
  const char* name = nullptr;
  const FieldType* type = nullptr;
  std::size_t offset = 0;  // from the record, or the Component
};

using FieldList = std::span<const Field>;

// A setting that names a template, such as "templates/pencil": what is instantiated from it is up to the component.
struct Template : Ref<SceneObject> {};

// ---- Reading. What is wrong is reported with its place, and the field keeps its value (a Ref becomes empty).

void Read(const ContentValue& from, bool& value);
void Read(const ContentValue& from, int& value);
void Read(const ContentValue& from, float& value);
void Read(const ContentValue& from, std::string& value);
void Read(const ContentValue& from, Vec2& value);
void Read(const ContentValue& from, Vec2Int& value);
void Read(const ContentValue& from, Vec3& value);
void Read(const ContentValue& from, Color& value);
void Read(const ContentValue& from, Template& value);

void Read(const ContentValue& from, Curve& value);
void Read(const ContentValue& from, LayerMask& value);
void Read(const ContentValue& from, LayerName& value);
void Read(const ContentValue& from, DateTime& value);

int ReadWord(const ContentValue& from, const char* words, int otherwise);
int ReadName(const ContentValue& from, const char* kind, std::span<const std::string_view> names, int otherwise);
// A list of names, as bits; `form` is for messages.
std::uint32_t ReadNames(const ContentValue& from, const char* kind, std::span<const std::string_view> names,
                        std::uint32_t otherwise, const char* form);
bool IsNull(const ContentValue& from);
void ReadItems(const ContentValue& from, void* list, void (*readItem)(const ContentValue& from, void* list));
void ReadFields(const ContentValue& from, void* record, FieldList fields);
// The field that a value's key names. Null when there is none, which is reported.
const Field* FindField(const ContentValue& value, FieldList fields, std::initializer_list<const char*> otherKeys = {});
Object* FindTarget(const ContentValue& from, const std::type_info& type, bool (*fits)(Object*));

template <class T>
concept IsEnum = std::is_enum_v<T> && requires { WordsOf(T()); };
template <class T>
concept IsRecord = requires { typename T::IsRecord; };

std::string WordFor(const char* words, int value);
template <IsEnum T> std::string WordFor(T value) { return WordFor(WordsOf(value), static_cast<int>(value)); }

template <IsEnum T> void Read(const ContentValue& from, T& value) {
  value = static_cast<T>(ReadWord(from, WordsOf(T()), static_cast<int>(value)));
}

template <IsRecord T> void Read(const ContentValue& from, T& record) {
  ReadFields(from, &record, T::template ListFields<T>());
}

template <class T> void Read(const ContentValue& from, Ref<T>& ref) {
  auto fits = [](Object* object) { return dynamic_cast<T*>(object) != nullptr; };
  ref = dynamic_cast<T*>(FindTarget(from, typeid(T), fits));
}

std::string ReadAssetName(const ContentValue& from, const char* kind, bool (*has)(const std::string&),
                          std::vector<std::string> (*names)());
template <class T> void Read(const ContentValue& from, Asset<T>& asset) {
  using Library = AssetLibrary<T>;
  std::string name = ReadAssetName(from, Library::kKind, Library::Has, Library::Names);
  std::optional<LogCatcher> hush;  // a missing one has been reported, with its place
  if (!name.empty() && !Library::Has(name)) hush.emplace();
  asset = name.empty() ? nullptr : Library::Get(name);
}

// A reference that leads nowhere is left out of its list, so that nobody stumbles over it. A null is a gap on purpose.
template <class T> void Read(const ContentValue& from, std::vector<T>& list) {
  list.clear();
  ReadItems(from, &list, [](const ContentValue& item, void* list) {
    T value{};
    Read(item, value);
    if constexpr (std::is_convertible_v<T, const void*>)
      if (!value && !IsNull(item)) return;
    static_cast<std::vector<T>*>(list)->push_back(std::move(value));
  });
}

template <class T> void Read(const ContentValue& from, std::optional<T>& value) { Read(from, value.emplace()); }

template <class T> void Read(const ContentValue& from, SharedList<T>& list) { Read(from, *list); }

// Whether a field of this type can be a setting.
template <class T> constexpr bool IsReadable = requires(const ContentValue& from, T& value) { Read(from, value); };
template <class T> constexpr bool IsReadable<Ref<T>> = requires { sizeof(T); };
template <class T> constexpr bool IsReadable<std::vector<T>> = IsReadable<T>;
template <class T> constexpr bool IsReadable<std::optional<T>> = IsReadable<T>;
template <class T> constexpr bool IsReadable<SharedList<T>> = IsReadable<T>;

// ---- After a plain copy: inner references turn to the copies, shared lists become the copy's own.

Object* CopyOf(const Object* original, const Copies& copies);  // null when it was not copied

template <class T>
concept CanMakeOwn = requires(T& field, const Copies& copies) { MakeOwn(field, copies); };

template <class T> void MakeOwn(Ref<T>& ref, const Copies& copies) {
  T* target = ref;
  if (!target) return;
  if (Object* copy = CopyOf(dynamic_cast<Object*>(target), copies)) ref = dynamic_cast<T*>(copy);
}

template <IsRecord T> void MakeOwn(T& record, const Copies& copies) {
  for (const Field& field : T::template ListFields<T>())
    if (field.type->makeOwn) field.type->makeOwn(reinterpret_cast<char*>(&record) + field.offset, copies);
}

template <CanMakeOwn T> void MakeOwn(std::vector<T>& list, const Copies& copies) {
  for (T& item : list) MakeOwn(item, copies);
}

template <class T> void MakeOwn(SharedList<T>& list, const Copies& copies) {
  list = SharedList<T>(*list);
  if constexpr (CanMakeOwn<T>) MakeOwn(*list, copies);
}

template <class T> constexpr auto MakeOwnFunction() -> void (*)(void*, const Copies&) {
  if constexpr (IsReadable<T> && CanMakeOwn<T>)
    return [](void* field, const Copies& copies) { MakeOwn(*static_cast<T*>(field), copies); };
  else return nullptr;
}

template <class T> struct FieldTypeOf {
  static const FieldType value;
};
template <class T>
const FieldType FieldTypeOf<T>::value = {
    [](const ContentValue& from, void* field) {
      if constexpr (IsReadable<T>) Read(from, *static_cast<T*>(field));
    },
    [](const void* from, void* field) { *static_cast<T*>(field) = *static_cast<const T*>(from); },
    MakeOwnFunction<T>(),
    []() -> std::shared_ptr<void> { return std::make_shared<T>(); },
};

// Those of the plain types are compiled once.
extern template struct FieldTypeOf<bool>;
extern template struct FieldTypeOf<int>;
extern template struct FieldTypeOf<float>;
extern template struct FieldTypeOf<std::string>;
extern template struct FieldTypeOf<Vec2>;
extern template struct FieldTypeOf<Vec3>;
extern template struct FieldTypeOf<Color>;
extern template struct FieldTypeOf<std::vector<float>>;
extern template struct FieldTypeOf<std::vector<std::string>>;
