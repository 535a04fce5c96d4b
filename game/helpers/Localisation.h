#pragma once
#include "engine/content/Texts.h"

namespace Helpers {

// In the player's language. It fails when there is no such text.
inline Task<std::string> GetLocalizedString(std::string table, std::string key) {
  return Texts::Await(std::move(table), std::move(key));
}

// Each occurrence of the part gives way to another text, such as a {0} to the number that it stands for.
inline std::string Replaced(std::string text, std::string_view part, std::string_view by) {
  for (std::size_t at = 0; (at = text.find(part, at)) != std::string::npos; at += by.size())
    text.replace(at, part.size(), by);
  return text;
}

inline std::string Trimmed(const std::string& text) {  // without the blanks around it
  const std::size_t first = text.find_first_not_of(" \t");
  return first == text.npos ? "" : text.substr(first, text.find_last_not_of(" \t") + 1 - first);
}

}  // namespace Helpers
