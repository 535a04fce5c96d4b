#include "engine/content/Texts.h"

#include <SDL.h>

#include "engine/content/AssetFiles.h"
#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/text/Fonts.h"

Texts& Texts::Get() { return *Content::Get().texts; }

const std::vector<Locale>& Texts::Locales() {
  if (!m_locales.empty()) return m_locales;
  ReadFile("texts/locales.json", [this](const ContentValue& top) { Read(top, m_locales); });
  if (m_locales.empty()) m_locales = {{"en", "English", "English"}};
  return m_locales;
}

void Texts::Select(int index) {
  if (index < 0 || index >= static_cast<int>(Locales().size()) || index == m_selected) return;
  m_selected = index;
  if (Fonts::Exists()) Fonts::Get().Read(Locales()[index].code);
  if (World::Exists()) World::Get().Tell(&Component::LanguageChanged);
}

void Texts::SelectChosen(int index) { Select(index < 0 ? OfDevice() : index); }

// "fr-CA" and then "fr", for each language that the device's owner reads.
static std::vector<std::string> DeviceLanguages() {
  std::vector<std::string> codes;
  SDL_Locale* locales = SDL_GetPreferredLocales();
  for (SDL_Locale* next = locales; next && next->language; ++next) {
    if (next->country) codes.push_back(std::string(next->language) + "-" + next->country);
    codes.push_back(next->language);
  }
  SDL_free(locales);
  return codes;
}

int Texts::OfDevice() {
  for (const std::string& code : DeviceLanguages())
    for (std::size_t i = 0; i < Locales().size(); ++i)
      if (m_locales[i].code == code || m_locales[i].code.starts_with(code + "-")) return static_cast<int>(i);
  return 0;
}

std::optional<std::string> Texts::Find(const std::string& table, const std::string& key) {
  for (int locale : {m_selected, 0}) {
    const Table& texts = Load(locale, table);
    if (auto found = texts.find(key); found != texts.end()) return found->second;
  }
  return {};
}

Task<std::string> Texts::Await(std::string table, std::string key) {
  std::optional<std::string> text = Get().Find(table, key);
  if (!text) throw std::runtime_error("there is no text \"" + table + "/" + key + "\"");
  co_return *text;
}

std::vector<std::string> Texts::Names() {
  std::vector<std::string> names;
  for (const std::string& table : m_content.FilesIn("texts/" + Locales()[0].code))
    for (auto& [key, text] : Load(0, table)) names.push_back(table + "/" + key);
  return names;
}

const Texts::Table& Texts::Load(int locale, const std::string& table) {
  const std::string file = "texts/" + Locales()[locale].code + "/" + table + ".json";
  auto [place, isNew] = m_tables.emplace(file, Table());
  Table& texts = place->second;
  if (!isNew) return texts;
  if (!IsFile(m_content.Folder() + "/" + file)) LogError(file + " is missing");
  ReadFile(file, [&](const ContentValue& top) {
    if (!top.json.isObject()) return top.Expected("{ \"key\": \"text\" }");
    for (const ContentValue& text : top.Members())
      if (text.json.isString()) texts[text.title] = text.json.asString();
      else text.Expected("a text");
  });
  return texts;
}
