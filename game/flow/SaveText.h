#pragma once
#include <memory>
#include <string>

struct SaveData;

// A save as JSON. Members are named as the fields and come in any order; a missing or odd one leaves the default.
std::string ToText(const SaveData& save);

struct ReadSave {
  std::shared_ptr<SaveData> data;  // none when the text can't be read
  bool isWhole = false;            // nothing of the text was left out
  bool isDamaged = true;           // no game has written it like that, not even a newer one
};
ReadSave FromText(const std::string& text);
