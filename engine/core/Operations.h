#pragma once
#include <span>
#include <stdexcept>
#include <string>
#include <variant>

#include "engine/core/Asset.h"
#include "engine/core/ForEach.h"
#include "engine/core/Ref.h"

class Component;

// What an animation event or a button hands to an operation: nothing, or one plain value.
class Argument {
 public:
  Argument() = default;
  template <class Number>
    requires std::is_arithmetic_v<Number> || std::is_enum_v<Number>
  Argument(Number number) : m_value(static_cast<float>(number)) {}
  Argument(std::string text, std::string file = "") : m_value(std::move(text)), m_file(std::move(file)) {}
  Argument(const char* text) : m_value(std::string(text)) {}
  Argument(Object* object) : m_value(Ref<Object>(object)) {}

  bool IsGiven() const { return m_value.index() != 0; }
  Ref<Object>* AsObject() { return std::get_if<Ref<Object>>(&m_value); }

  // As the operation wants it; another kind of value is an error.
  template <class T> T As() const { return Convert(static_cast<T*>(nullptr)); }

 private:
  template <class Kind> const Kind& Get(const char* kind) const {
    if (const Kind* value = std::get_if<Kind>(&m_value)) return *value;
    throw std::runtime_error(std::string(IsGiven() ? "its argument is not " : "it lacks its argument, ") + kind);
  }
  template <class T> T Convert(T*) const {
    if constexpr (std::is_arithmetic_v<T> || std::is_enum_v<T>) return static_cast<T>(Get<float>("a number"));
    else return T(Get<std::string>("a text"));
  }
  template <class T> T* Convert(T**) const {
    return dynamic_cast<T*>(static_cast<Object*>(Get<Ref<Object>>("an object")));
  }
  template <class T> Ref<T> Convert(Ref<T>*) const { return As<T*>(); }
  template <class T> Asset<T> Convert(Asset<T>*) const {
    return AssetLibrary<T>::GetFrom(m_file, Get<std::string>("a name"));
  }

  std::variant<std::monostate, float, std::string, Ref<Object>> m_value;
  std::string m_file;  // where a text stands, which may name something of its folder
};

struct Operation {
  const char* name = nullptr;
  void (*call)(Component&, const Argument&) = nullptr;
};

using OperationList = std::span<const Operation>;

// OPERATIONS(Base, Open, SetValue) inside a component names the methods that content can call.
#define OPERATIONS(Base, ...)                                                       \
  using OperationsBase = Base;                                                      \
  template <class Self> static OperationList ListOperations() {                     \
    static constexpr Operation operations[] = {FOR_EACH(OPERATION, __VA_ARGS__){}}; \
    return {operations, sizeof(operations) / sizeof(Operation) - 1};                \
  }

// Called without an argument, a method takes its own default.
#define OPERATION(name)                                        \
  {#name, [](Component& component, const Argument& argument) { \
     auto& self = static_cast<Self&>(component);               \
     if constexpr (requires { self.name(); }) {                \
       if (!argument.IsGiven()) return void(self.name());      \
     }                                                         \
     CallOperation(self, &Self::name, argument);               \
   }},

template <class Self, class Class, class Result>
void CallOperation(Self& component, Result (Class::*method)(), const Argument&) {
  (component.*method)();
}

template <class Self, class Class, class Result, class Value>
void CallOperation(Self& component, Result (Class::*method)(Value), const Argument& argument) {
  (component.*method)(argument.As<std::remove_cvref_t<Value>>());
}
