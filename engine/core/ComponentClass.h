#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Operations.h"
#include "engine/core/Settings.h"

// What the engine knows of a component class: REGISTER_COMPONENT(Drawer) in Drawer.cpp tells it all there is.
struct ComponentClass {
  const char* name;
  const ComponentClass* const* settingsBase;  // classes register in any order, so these are followed later
  const ComponentClass* const* operationsBase;
  Component* (*make)();     // null for a class that only others derive from
  FieldList ownFields;      // with their offsets from the class itself
  std::size_t toComponent;  // the offset of its Component part
  OperationList operations;
  int startOrder;
  unsigned frameHooks;  // kUpdateBit and so on: the other ones are never called

  const std::vector<Field>& Settings() const;  // those of the bases first
  const Operation* FindOperation(std::string_view name) const;
  std::vector<std::string> OperationNames() const;

  static const ComponentClass* Find(std::string_view name);
  static std::vector<std::string> Names();  // those that content can add
  static const ComponentClass* Add(ComponentClass description);

  mutable std::vector<Field> knownSettings = {};  // ask Settings(), which fills it at its first call
  mutable bool areSettingsKnown = false;
  std::size_t number = 0;  // in the order of registration
};

enum : unsigned { kPhysicsStepBit = 1, kUpdateBit = 2, kLateUpdateBit = 4 };

template <class Class> inline const ComponentClass* ClassOf = nullptr;  // set when the class registers

// Protected hooks can only be named from a derived class. The type of &Derived::Update tells who declared it.
template <class Class> struct HookFinder : Class {
  template <class Hook> static constexpr bool Overridden(Hook) { return !std::is_same_v<Hook, void (Component::*)()>; }
  static constexpr unsigned Bits() {
    return Overridden(&HookFinder::PhysicsStep) * kPhysicsStepBit + Overridden(&HookFinder::Update) * kUpdateBit +
           Overridden(&HookFinder::LateUpdate) * kLateUpdateBit;
  }
};

template <class Class> const ComponentClass* AddComponent(const char* name) {
  Component* (*make)() = nullptr;
  if constexpr (std::is_default_constructible_v<Class>) make = []() -> Component* { return new Class; };
  Class* somewhere = reinterpret_cast<Class*>(0x10000);  // never looked at: only the distance to its base counts
  return ClassOf<Class> = ComponentClass::Add(
             {name, &ClassOf<typename Class::SettingsBase>, &ClassOf<typename Class::OperationsBase>, make,
              Class::template ListFields<Class>(),
              reinterpret_cast<std::size_t>(static_cast<Component*>(somewhere)) -
                  reinterpret_cast<std::size_t>(somewhere),
              Class::template ListOperations<Class>(), Class::startOrder, HookFinder<Class>::Bits()});
}

// Without SETTINGS of its own a class would seem to be its base once more.
template <class Class> constexpr bool NamesItsBase = !requires { &Class::HasSettings; };
template <class Class>
  requires requires { &Class::HasSettings; }
constexpr bool NamesItsBase<Class> = std::is_same_v<decltype(&Class::HasSettings), void (Class::*)()>;

template <class Class> const ComponentClass* RegisterComponent(const char* name) {
  static_assert(NamesItsBase<Class>, "a class without settings of its own names its base all the same: SETTINGS(Base)");
  if constexpr (!NamesItsBase<Class>) return nullptr;
  else return AddComponent<Class>(name);
}

#define REGISTER_COMPONENT(Class) \
  [[maybe_unused]] static const ComponentClass* const s_registered##Class = RegisterComponent<Class>(#Class);
