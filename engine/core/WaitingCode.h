#pragma once
#include <coroutine>

#include "engine/core/Ref.h"

class Component;

// What routines and tasks have in common: code that can wait, and never goes on once the object whose method it is
// has gone. Its locals are then destroyed as if it had returned.
class WaitingCode : public Object {
 public:
  void GoOn();        // called by what it waited for
  void End();         // when it is running right now, at its next wait
  void FallAsleep();  // called by each wait
  bool IsEnding() const { return m_ending; }
  virtual bool MayGoOn() const { return !m_isMethod || m_self; }

  std::suspend_never initial_suspend() noexcept { return {}; }
  std::suspend_never final_suspend() noexcept { return {}; }

 protected:
  WaitingCode() = default;
  explicit WaitingCode(Object* self) : m_self(self), m_isMethod(self != nullptr) {}

  std::coroutine_handle<> m_handle;

 private:
  Ref<Object> m_self;
  bool m_isMethod = false, m_running = true, m_ending = false;
};

// A reference or pointer parameter may dangle after the first wait, and a lambda's captures go with the lambda (whose
// type is still incomplete when this is asked).
template <class Parameter>
constexpr bool kOutlivesWaits = !std::is_reference_v<Parameter> && !std::is_pointer_v<Parameter>;
template <class First> constexpr bool kIsMethodOfObject = false;
template <class First>
  requires requires { sizeof(First); }
constexpr bool kIsMethodOfObject<First&> = std::is_base_of_v<Object, First>;

template <class... Parameters> struct WaitingCodeRules {};
template <class First, class... Others> struct WaitingCodeRules<First, Others...> {
  static_assert(kOutlivesWaits<First> || kIsMethodOfObject<First>, "only a method or a function can wait, no lambda");
  static_assert((kOutlivesWaits<Others> && ...), "code that waits takes values and Refs, no references or pointers");
};

// The object whose method a coroutine is comes first among its parameters.
inline Object* SelfOf() { return nullptr; }
template <class First, class... Others> Object* SelfOf(First& first, Others&...) {
  if constexpr (std::is_base_of_v<Object, First>) return &first;
  else return nullptr;
}
