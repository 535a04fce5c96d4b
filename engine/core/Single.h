#pragma once
#include <stdexcept>
#include <string>

#include "engine/core/TypeName.h"

// A part of the engine of which there is one at a time, found by T::Get(). Tests make a fresh one each.
template <class T> class Single {
 public:
  static T& Get() {
    if (!s_only) throw std::logic_error("there is no " + TypeName(typeid(T)) + " yet");
    return *s_only;
  }
  static bool Exists() { return s_only; }

  Single(const Single&) = delete;
  Single& operator=(const Single&) = delete;

 protected:
  Single() {
    if (s_only) throw std::logic_error("there is one " + TypeName(typeid(T)) + " at a time");
    s_only = static_cast<T*>(this);
  }
  ~Single() { s_only = nullptr; }

 private:
  static inline T* s_only = nullptr;
};
