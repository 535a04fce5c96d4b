#pragma once
#include "engine/core/ForEach.h"

// SAVED(guid, version) inside a plain record names the fields that the save file holds, each under its own name:
//   record.EachSaved([&](const char* name, auto& field) { ... });
#define SAVED(...)                                                                       \
  template <class Code> void EachSaved(Code code) { FOR_EACH(SAVED_FIELD, __VA_ARGS__) } \
  template <class Code> void EachSaved(Code code) const { FOR_EACH(SAVED_FIELD, __VA_ARGS__) }
#define SAVED_FIELD(name) code(#name, name);
