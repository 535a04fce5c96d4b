#pragma once
#include <string>

class ContentValue;

// A text in the player's language, as a setting: "UI/settings_music", its table and its key. May be empty.
class LocalizedText {
 public:
  LocalizedText() = default;
  LocalizedText(std::string table, std::string key) : m_table(std::move(table)), m_key(std::move(key)) {}

  bool IsEmpty() const { return m_key.empty(); }
  std::string Text() const;  // nothing when it is empty; the key when there is no such text

 private:
  friend void Read(const ContentValue& from, LocalizedText& text);
  std::string m_table, m_key;
};
void Read(const ContentValue& from, LocalizedText& text);
