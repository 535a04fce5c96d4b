#include "game/levels/credits/CreditsData.h"

#include <algorithm>
#include <charconv>
#include <sstream>

#include "engine/content/Texts.h"
#include "engine/core/Log.h"
#include "engine/maths/Numbers.h"
#include "game/helpers/Localisation.h"

REGISTER_COMPONENT(CreditsData)

static std::string InPlayersLanguage(const std::string& line) {
  std::istringstream words(line);
  std::string all;
  for (std::string word; words >> word;) {
    if (word.find('_') != word.npos) {
      const std::optional<std::string> text = Texts::Get().Find("Credits", word);
      if (text && text->empty()) std::replace(word.begin(), word.end(), '_', ' ');
      else word = text.value_or(word + "(Unlocalized)");
    }
    all += (all.empty() ? "" : " ") + word;
  }
  return all;
}

static std::string Sized(float size, const std::string& text) {
  std::ostringstream markUp;
  markUp.precision(2);
  markUp << std::fixed << "<size=" << size << ">" << text << "</size>";
  return markUp.str();
}

static std::string Coloured(Color color, const std::string& text) {
  char hex[8];
  auto part = [](float value) { return static_cast<int>(Clamp01(value) * 255); };
  std::snprintf(hex, sizeof hex, "#%02X%02X%02X", part(color.r), part(color.g), part(color.b));
  return std::string("<color=") + hex + ">" + text + "</color>";
}

std::string CreditsData::MarkUp(const std::string& line) const {
  const std::string end = Sized(TextFontSize, "\n");
  if (line.empty()) return end;
  const bool isTitle = std::ranges::none_of(line, [](char letter) { return letter >= 'a' && letter <= 'z'; });
  const std::string text = Sized(isTitle ? TitleFontSize : TextFontSize, InPlayersLanguage(line));
  return Coloured(isTitle ? TitleColor : TextColor, text) + end;
}

// ---- Pictures

namespace CreditsImages {

static bool Read(const std::string& text, float& number) {
  const char* end = text.data() + text.size();
  return !text.empty() && std::from_chars(text.data(), end, number).ptr == end;
}

static bool Read(const std::vector<std::string>& parts, Token& token) {
  static constexpr std::pair<const char*, Justifiy> words[] = {
      {"CENTER", Justifiy::CENTER}, {"LEFT", Justifiy::LEFT}, {"RIGHT", Justifiy::RIGHT}};
  token.name = parts[0];
  auto fails = [&](const char* what, const char* format) {
    LogError(std::string("Unable to parse ") + what + " for image " + token.name + " format is" + format);
    return false;
  };
  const auto word = std::ranges::find_if(words, [&](auto& known) { return parts[1] == known.first; });
  if (word == std::end(words)) return fails("JUSTIFY", ": LEFT RIGHT or CENTER");
  token.justify = word->second;
  if (!Read(parts[2], token.offset.x)) return fails("X offset", " EG: 1.0");
  return Read(parts[3], token.offset.y) || fails("Y offset", " EG: 1.0");
}

bool TryParse(std::string& line, std::vector<Token>& tokens) {
  constexpr std::string_view start = "<IMAGE:";
  constexpr int mostInALine = 10;
  for (int count = 0; count < mostInALine; ++count) {
    const std::size_t from = line.find(start);
    if (from == line.npos) break;
    const std::size_t to = line.find('>', from);
    if (to == line.npos) return false;
    const std::string whole = line.substr(from, to + 1 - from);
    std::istringstream inside(whole.substr(start.size(), whole.size() - start.size() - 1) + ",");
    std::vector<std::string> parts;
    for (std::string part; std::getline(inside, part, ',');) parts.push_back(Helpers::Trimmed(part));
    if (parts.size() != 4 || !Read(parts, tokens.emplace_back())) return false;
    line = Helpers::Replaced(line, whole, "");
  }
  return true;
}

}  // namespace CreditsImages
