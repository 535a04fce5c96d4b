#include "engine/animation/AnimatedValue.h"

#include <algorithm>

#include "engine/content/ContentValue.h"

using Kind = AnimatedValue::Kind;

// Each of these types is nothing but its floats.
static int FloatsIn(const FieldType* type) {
  return type == &FieldTypeOf<float>::value   ? 1
         : type == &FieldTypeOf<Vec2>::value  ? 2
         : type == &FieldTypeOf<Vec3>::value  ? 3
         : type == &FieldTypeOf<Color>::value ? 4
                                      : 0;
}

// Takes the text up to the mark off the name; all of it when there is none.
static std::string TakePart(std::string& name, char mark) {
  std::size_t end = std::min(name.find(mark), name.size());
  std::string part = name.substr(0, end);
  name.erase(0, end + 1);
  return part;
}

static bool ReadSetting(const ContentValue& from, std::string& rest, AnimatedValue& value) {
  ContentValue named(from.file, from.json, from.above, TakePart(rest, '.'));
  if (named.title == "enabled") return value.kind = Kind::Enabled, value.type = &FieldTypeOf<bool>::value, true;
  const Field* field = FindField(named, value.component->Settings(), {"enabled"});
  if (!field) return false;
  value.kind = Kind::Setting, value.type = field->type, value.place = field->offset;
  return true;
}

bool ReadTitle(const ContentValue& from, AnimatedValue& value) {
  std::string rest = value.name = from.title;
  if (std::size_t slash = rest.rfind('/'); slash != std::string::npos) {
    value.path = rest.substr(0, slash);
    rest.erase(0, slash + 1);
  }
  std::string name = TakePart(rest, '.');
  int floats = 0;  // that parts may be taken of
  if (name == "at") value.kind = Kind::Place, value.type = &FieldTypeOf<Vec2>::value, floats = 3;
  else if (name == "scale") value.kind = Kind::Scale, value.type = &FieldTypeOf<Vec2>::value, floats = 3;
  else if (name == "rotation") value.kind = Kind::Rotation, value.type = &FieldTypeOf<float>::value;
  else if (name == "active") value.kind = Kind::Active, value.type = &FieldTypeOf<bool>::value;
  else if ((value.component = ComponentClass::Find(name))) {
    if (!ReadSetting(from, rest, value)) return false;
    floats = FloatsIn(value.type);
  } else {
    std::vector<std::string> names = ComponentClass::Names();
    names.insert(names.end(), {"at", "scale", "rotation", "active"});
    ContentValue(from.file, from.json, from.above, name).UnknownKey("component or value", names);
    return false;
  }

  value.count = FloatsIn(value.type);
  if (rest.empty()) return true;
  const std::string letters = value.type == &FieldTypeOf<Color>::value ? "rgba" : "xyz";
  value.first = static_cast<int>(rest.size() == 1 ? letters.find(rest) : std::string::npos);
  value.count = 1;
  if (floats > 1 && value.first >= 0 && value.first < floats) return true;
  from.Wrong("it has no part \"" + rest + "\"");
  return false;
}

LiveValue::LiveValue(const AnimatedValue& what, SceneObject& root)
    : m_what(what), m_object(what.path.empty() ? &root : root.AtPath(what.path)) {
  if (!m_object || !what.component) return;
  for (Component* component : m_object->Components())
    if (!m_component && &component->Class() == what.component) m_component = component;
}

Numbers LiveValue::Get() const {
  Numbers numbers{};
  auto take = [&](Vec3 vector) { std::copy_n(&vector.x + m_what.first, m_what.count, numbers.begin()); };
  if (m_what.kind == Kind::Place) take(m_object->LocalPosition());
  else if (m_what.kind == Kind::Scale) take(m_object->LocalScale());
  else if (m_what.kind == Kind::Rotation) numbers[0] = m_object->LocalRotation();
  else std::copy_n(Floats(), m_what.count, numbers.begin());
  return numbers;
}

void LiveValue::Set(const Numbers& numbers) {
  auto with = [&](Vec3 vector) {
    std::copy_n(numbers.begin(), m_what.count, &vector.x + m_what.first);
    return vector;
  };
  if (m_what.kind == Kind::Place) m_object->SetLocalPosition(with(m_object->LocalPosition()));
  else if (m_what.kind == Kind::Scale) m_object->SetLocalScale(with(m_object->LocalScale()));
  else if (m_what.kind == Kind::Rotation) m_object->SetLocalRotation(numbers[0]);
  else std::copy_n(numbers.begin(), m_what.count, Floats()), m_component->SettingsAnimated();
}

std::shared_ptr<const void> LiveValue::GetOther() const {
  std::shared_ptr<void> value = m_what.type->make();
  if (m_what.kind == Kind::Active) *static_cast<bool*>(value.get()) = m_object->IsActiveItself();
  else if (m_what.kind == Kind::Enabled) *static_cast<bool*>(value.get()) = m_component->IsEnabled();
  else m_what.type->copy(Field(), value.get());
  return value;
}

void LiveValue::SetOther(const void* value) {
  if (m_what.kind == Kind::Active) m_object->SetActive(*static_cast<const bool*>(value));
  else if (m_what.kind == Kind::Enabled) m_component->SetEnabled(*static_cast<const bool*>(value));
  else m_what.type->copy(value, Field()), m_component->SettingsAnimated();
}
