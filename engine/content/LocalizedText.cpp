#include "engine/content/LocalizedText.h"

#include "engine/content/Content.h"
#include "engine/content/ContentValue.h"
#include "engine/content/Texts.h"

std::string LocalizedText::Text() const { return IsEmpty() ? "" : Texts::Get().Find(m_table, m_key).value_or(m_key); }

void Read(const ContentValue& from, LocalizedText& text) {
  text = {};
  if (from.json.isNull() || from.json == "") return;
  std::string name = from.json.isString() ? from.json.asString() : "";
  std::size_t slash = name.find('/');
  if (slash == std::string::npos) return from.Expected("a table and a key, such as \"UI/settings_music\"");
  text = {name.substr(0, slash), name.substr(slash + 1)};
  Texts& texts = *from.file.content.texts;
  if (!texts.Find(text.m_table, text.m_key)) from.UnknownName("text", texts.Names());
}
