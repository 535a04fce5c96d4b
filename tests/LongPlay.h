#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <string>

// What plays the real game, in tests/levels/ and directly in tests/game/, belongs to the program without sanitizers,
// the build that players get: with them it takes five times as long. There only the tours run, through each solution,
// each level and the menus, unless SANITIZE=all asks for everything. A tour can leave out what takes long:
//   if (!HasTimeForLongPlays()) GTEST_SKIP();
inline bool HasTimeForLongPlays() {
#if __has_feature(address_sanitizer)
  const char* sanitize = std::getenv("SANITIZE");
  return sanitize && std::string(sanitize) == "all";
#else
  return true;
#endif
}
