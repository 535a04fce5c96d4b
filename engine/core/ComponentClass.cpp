#include "engine/core/ComponentClass.h"

#include <map>
#include <stdexcept>

#include "engine/core/Component.h"

static std::map<std::string_view, ComponentClass>& Classes() {
  static std::map<std::string_view, ComponentClass> classes;
  return classes;
}

const ComponentClass* ComponentClass::Add(ComponentClass description) {
  description.number = Classes().size();
  auto [place, isNew] = Classes().emplace(description.name, std::move(description));
  if (!isNew) throw std::logic_error(std::string("two components are called ") + place->second.name);
  return &place->second;
}

const ComponentClass* ComponentClass::Find(std::string_view name) {
  auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : &found->second;
}

std::vector<std::string> ComponentClass::Names() {
  std::vector<std::string> names;
  for (auto& [name, known] : Classes())
    if (known.make) names.push_back(known.name);
  return names;
}

static const ComponentClass* Above(const ComponentClass& derived, const ComponentClass* const* base) {
  if (!*base && base != &ClassOf<Component>)
    throw std::logic_error(std::string("the base class of ") + derived.name + " is not registered");
  return *base;
}

const std::vector<Field>& ComponentClass::Settings() const {
  if (!areSettingsKnown) {
    if (const ComponentClass* base = Above(*this, settingsBase)) knownSettings = base->Settings();
    for (const Field& field : ownFields) knownSettings.push_back({field.name, field.type, field.offset - toComponent});
    areSettingsKnown = true;
  }
  return knownSettings;
}

std::vector<std::string> ComponentClass::OperationNames() const {
  const ComponentClass* base = Above(*this, operationsBase);
  std::vector<std::string> names = base ? base->OperationNames() : std::vector<std::string>();
  for (const Operation& operation : operations) names.push_back(operation.name);
  return names;
}

const Operation* ComponentClass::FindOperation(std::string_view wanted) const {
  for (const Operation& operation : operations)
    if (wanted == operation.name) return &operation;
  const ComponentClass* base = Above(*this, operationsBase);
  return base ? base->FindOperation(wanted) : nullptr;
}
