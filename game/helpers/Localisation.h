#pragma once
#include "engine/content/Texts.h"

namespace Helpers {

// In the player's language. It fails when there is no such text.
inline Task<std::string> GetLocalizedString(std::string table, std::string key) {
  return Texts::Await(std::move(table), std::move(key));
}

}  // namespace Helpers
