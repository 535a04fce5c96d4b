#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Settings.h"
#include "engine/core/Task.h"

class Content;

struct Locale {
  std::string code;     // fr, or zh-CN
  std::string name;     // in English
  std::string ownName;  // as its speakers write it
  RECORD(code, name, ownName)
};

// The game's texts in the player's language. texts/locales.json lists the languages in an order that never changes,
// since saves hold their index; the first one is English. Each has a folder with a file per table:
//   texts/fr/UI.json:  { "settings_music": "Musique" }
// What a language lacks is shown in English.
class Texts {
 public:
  explicit Texts(Content& content) : m_content(content) {}
  static Texts& Get();  // of the present content

  const std::vector<Locale>& Locales();
  int Selected() const { return m_selected; }  // an index in Locales
  void Select(int index);                      // tells all components; an unknown index changes nothing
  void SelectChosen(int index);                // below 0, nobody has chosen yet, and the device's is taken
  int OfDevice();                              // the language that the device prefers; English when there is none

  std::optional<std::string> Find(const std::string& table, const std::string& key);
  static Task<std::string> Await(std::string table, std::string key);  // fails when there is no such text
  std::vector<std::string> Names();                                    // "UI/settings_music", of all English ones

 private:
  using Table = std::map<std::string, std::string>;
  const Table& Load(int locale, const std::string& table);

  Content& m_content;
  std::vector<Locale> m_locales;
  std::map<std::string, Table> m_tables;  // by file; an empty one when it is missing or damaged
  int m_selected = 0;
};
