/*
 * Resolves titles such as "arm/hand/at.x" into an object's path, a kind of value and a range of
 * floats, then reads and writes that value on a live object. ReadTitle fills the AnimatedValue,
 * and a LiveValue binds it to an object and perhaps a component. Keys of a pose are relative to a
 * rest, which animators of the same object and kind share: Meant turns keys into absolute numbers,
 * and Set records what the object then shows, so that the next Meant can tell when something else
 * has moved it.
 */
#include "engine/animation/AnimatedValue.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "engine/content/ContentValue.h"

using Kind = AnimatedValue::Kind;

// Each of these types is nothing but its floats.
static int FloatsIn(const FieldType* type) {
  // Types are told apart by the address of their description. Others, such as bool, give 0 and
  // have no parts to pick.
  return type == &FieldTypeOf<float>::value   ? 1
         : type == &FieldTypeOf<Vec2>::value  ? 2
         : type == &FieldTypeOf<Vec3>::value  ? 3
         : type == &FieldTypeOf<Color>::value ? 4
                                              : 0;
}

// Takes the text up to the mark off the name; all of it when there is none.
static std::string TakePart(std::string& name, char mark) {
  // Without the mark, find gives npos, and end + 1 would wrap to 0 and erase nothing.
  std::size_t end = std::min(name.find(mark), name.size());
  std::string part = name.substr(0, end);
  name.erase(0, end + 1);
  return part;
}

static bool ReadSetting(const ContentValue& from, std::string& rest, AnimatedValue& value) {
  ContentValue named(from.file, from.json, from.above, TakePart(rest, '.'));
  // Handled before the fields are searched, as this is a state of the component itself and has no
  // field offset.
  if (named.title == "enabled") return value.kind = Kind::Enabled, value.type = &FieldTypeOf<bool>::value, true;
  const Field* field = FindField(named, value.component->Settings(), {"enabled"});
  if (!field) return false;
  value.kind = Kind::Setting, value.type = field->type, value.place = field->offset;
  return true;
}

bool ReadTitle(const ContentValue& from, AnimatedValue& value) {
  std::string rest = value.name = from.title;
  value.source = from.Source();
  // The last slash ends the path, as "arm/hand" may have slashes of its own. Without one the path
  // stays empty, which LiveValue takes for the root.
  if (std::size_t slash = rest.rfind('/'); slash != std::string::npos) {
    value.path = rest.substr(0, slash);
    rest.erase(0, slash + 1);
  }
  std::string name = TakePart(rest, '.');
  int floats = 0;  // that parts may be taken of
  // A place or scale has two floats when named whole, but three to pick from: "at" leaves z alone,
  // while "at.z" is allowed.
  if (name == "at") value.kind = Kind::Place, value.type = &FieldTypeOf<Vec2>::value, floats = 3;
  else if (name == "scale") value.kind = Kind::Scale, value.type = &FieldTypeOf<Vec2>::value, floats = 3;
  else if (name == "rotation") value.kind = Kind::Rotation, value.type = &FieldTypeOf<float>::value;
  else if (name == "active") value.kind = Kind::Active, value.type = &FieldTypeOf<bool>::value;
  else if ((value.component = ComponentClass::Find(name))) {
    if (!ReadSetting(from, rest, value)) return false;
    floats = FloatsIn(value.type);
  } else {
    // Keep the names added here in step with those tested above.
    std::vector<std::string> names = ComponentClass::Names();
    names.insert(names.end(), {"at", "scale", "rotation", "active"});
    ContentValue(from.file, from.json, from.above, name).UnknownKey("component or value", names);
    return false;
  }

  value.count = FloatsIn(value.type);
  if (rest.empty()) return true;
  const std::string letters = value.type == &FieldTypeOf<Color>::value ? "rgba" : "xyz";
  // An unknown letter or a longer rest becomes -1 and fails the test below. For a colour, "g"
  // gives 1; for a Vec2 setting, "z" gives 2, which is out of range.
  value.first = static_cast<int>(rest.size() == 1 ? letters.find(rest) : std::string::npos);
  value.count = 1;
  if (floats > 1 && value.first >= 0 && value.first < floats) return true;
  from.Wrong("it has no part \"" + rest + "\"");
  return false;
}

// All animators of an object share it: or each would take for its rest what another one shows.
struct LiveValue::Rest {
  Ref<SceneObject> object;
  // Both are laid out like Pose(), whichever part an animator has. Keys count from rest; shown is
  // what the object reported after the last Set.
  Numbers rest, shown;
};

std::shared_ptr<LiveValue::Rest> LiveValue::RestOf(SceneObject& object, Kind kind) {
  // Weak, so a rest lives as long as the LiveValues that hold it, and a later animator begins from
  // the pose it finds.
  static std::map<std::pair<const SceneObject*, Kind>, std::weak_ptr<Rest>> rests;
  std::shared_ptr<Rest> rest = rests[{&object, kind}].lock();
  if (rest && rest->object) return rest;  // else it was that of another object, which lay in the same memory
  std::erase_if(rests, [](auto& known) { return known.second.expired(); });
  rests[{&object, kind}] = rest = std::make_shared<Rest>(Rest{&object});
  return rest;
}

LiveValue::LiveValue(const AnimatedValue& what, SceneObject& root)
    : m_what(what), m_object(what.path.empty() ? &root : root.AtPath(what.path)) {
  if (m_object && what.IsPose()) {
    m_rest = RestOf(*m_object, what.kind);
    // A count of 1 means the rest was just made. Otherwise another animator may have moved the
    // object already, and its pose would be a wrong rest.
    if (m_rest.use_count() == 1) m_rest->rest = m_rest->shown = Pose();
  }
  if (!m_object || !what.component) return;
  // Of several components of the class, the first is taken.
  for (Component* component : m_object->Components())
    if (!m_component && &component->Class() == what.component) m_component = component;
}

// Needs the object to have been found. A rotation fills index 0 alone.
Numbers LiveValue::Pose() const {
  if (m_what.kind == Kind::Rotation) return {m_object->LocalRotation()};
  Vec3 vector = m_what.kind == Kind::Place ? m_object->LocalPosition() : m_object->LocalScale();
  return {vector.x, vector.y, vector.z};
}

Numbers LiveValue::Get() const {
  Numbers numbers{};
  // The result starts at index 0 even for a part: "at.z" arrives in numbers[0].
  if (m_what.IsPose()) std::copy_n(Pose().begin() + m_what.first, m_what.count, numbers.begin());
  else std::copy_n(Floats(), m_what.count, numbers.begin());
  return numbers;
}

void LiveValue::Set(const Numbers& numbers) {
  if (!m_what.IsPose()) {
    std::copy_n(numbers.begin(), m_what.count, Floats());
    return m_component->SettingsAnimated();
  }
  // Starts from the whole pose, so that animating x keeps y and z.
  Numbers pose = Pose();
  for (int i = 0; i < m_what.count; ++i) pose[m_what.first + i] = numbers[i];
  if (m_what.kind == Kind::Rotation) m_object->SetLocalRotation(pose[0]);
  else if (m_what.kind == Kind::Place) m_object->SetLocalPosition({pose[0], pose[1], pose[2]});
  else m_object->SetLocalScale({pose[0], pose[1], pose[2]});
  // Read back, so that whatever the object makes of the numbers isn't taken for a move by
  // something else. Other parts of shown stay as they were, for their own animators to compare.
  pose = Pose();
  for (int i = m_what.first; i < m_what.first + m_what.count; ++i) m_rest->shown[i] = pose[i];
}

// With a rest of 100, a key of 5 means 105. If something else then moves the object to 200, that
// differs from the 105 shown, so the rest becomes 200 and the key means 205. Though const, this
// updates the rest shared with other animators.
Numbers LiveValue::Meant(Numbers keys) const {
  if (!m_what.IsPose()) return keys;
  const Numbers pose = Pose();
  for (int i = 0; i < m_what.count; ++i) {
    const float now = pose[m_what.first + i], shown = m_rest->shown[m_what.first + i];
    float& rest = m_rest->rest[m_what.first + i];
    // Grows with the value, as the rounding of floats does: 0.0001 up to 1, 0.05 at 500.
    const float rounding = 1e-4f * std::max(1.0f, std::abs(shown));  // of a layout or a body that has read it
    if (std::abs(now - shown) > rounding) rest = now;
    // Scales multiply: a rest of 2 and a key of 1.5 give 3.
    keys[i] = m_what.kind == Kind::Scale ? rest * keys[i] : rest + keys[i];
  }
  return keys;
}

// The keys that change nothing when put through Meant: a factor of 1, an offset of 0, or a
// setting's present value.
Numbers LiveValue::KeysAsFound() const {
  if (m_what.kind == Kind::Scale) return {1, 1, 1};
  return m_what.IsPose() ? Numbers{} : Get();
}

std::shared_ptr<const void> LiveValue::GetOther() const {
  // A copy of its own, so later changes to the object don't reach it.
  std::shared_ptr<void> value = m_what.type->make();
  if (m_what.kind == Kind::Active) *static_cast<bool*>(value.get()) = m_object->IsActiveItself();
  else if (m_what.kind == Kind::Enabled) *static_cast<bool*>(value.get()) = m_component->IsEnabled();
  else m_what.type->copy(Field(), value.get());
  return value;
}

// The value must be of the type in m_what, as the casts can't check it.
void LiveValue::SetOther(const void* value) {
  if (m_what.kind == Kind::Active) m_object->SetActive(*static_cast<const bool*>(value));
  else if (m_what.kind == Kind::Enabled) m_component->SetEnabled(*static_cast<const bool*>(value));
  else m_what.type->copy(value, Field()), m_component->SettingsAnimated();
}
