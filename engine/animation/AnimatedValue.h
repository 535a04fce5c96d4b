#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/core/SceneObject.h"

// What lies between two keys can be worked out for numbers, vectors and colours: up to four numbers each.
using Numbers = std::array<float, 4>;

// Something that a clip changes on the animator's object or on one below it, by its name there:
//   "at"  "rotation"  "scale.x"  "active"  "Lid/at.y"  "Lid/SpriteRenderer.color.a"  "SpriteRenderer.enabled"
struct AnimatedValue {
  enum class Kind { Place, Rotation, Scale, Active, Enabled, Setting };

  std::string name;
  std::string source;  // animations/box.json:3: box > Lid/at, for messages
  std::string path;    // of the object; empty for the animator's own
  Kind kind = Kind::Place;
  const ComponentClass* component = nullptr;  // for Enabled and Setting
  std::size_t place = 0;                      // of the setting, counted from the component
  const FieldType* type = nullptr;
  int first = 0, count = 0;  // which of its numbers; none for what can only jump, such as a sprite

  bool IsSwitch() const { return kind == Kind::Active || kind == Kind::Enabled; }
  bool IsPose() const { return kind == Kind::Place || kind == Kind::Rotation || kind == Kind::Scale; }
  bool operator==(const AnimatedValue& other) const { return name == other.name; }
};
bool ReadTitle(const ContentValue& from, AnimatedValue& value);  // the name is the key that `from` stands behind

// That value on one living object. Look whether it exists before each use.
class LiveValue {
 public:
  LiveValue(const AnimatedValue& what, SceneObject& root);

  const AnimatedValue& What() const { return m_what; }
  bool Exists() const { return m_what.component ? m_component != nullptr : m_object != nullptr; }

  Numbers Get() const;
  void Set(const Numbers& numbers);
  // What keys come to. Those of a pose count from where others have put the object, be it the level, the player or a
  // tween under way: places and turns are added to that, sizes multiply it. All other keys are the values themselves.
  Numbers Meant(Numbers keys) const;
  Numbers KeysAsFound() const;                   // which leave it as it is, or lead back to that
  std::shared_ptr<const void> GetOther() const;  // what can only jump
  void SetOther(const void* value);              // a switch runs hooks, which may do anything

 private:
  struct Rest;
  static std::shared_ptr<Rest> RestOf(SceneObject& object, AnimatedValue::Kind kind);
  Numbers Pose() const;

  float* Floats() const { return reinterpret_cast<float*>(Field()) + m_what.first; }
  char* Field() const { return reinterpret_cast<char*>(&*m_component) + m_what.place; }

  AnimatedValue m_what;
  Ref<SceneObject> m_object;
  Ref<Component> m_component;
  std::shared_ptr<Rest> m_rest;  // of a pose
};
