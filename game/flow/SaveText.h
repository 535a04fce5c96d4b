#pragma once
#include <memory>
#include <string>

struct SaveData;

// A save as JSON. Members are named as the fields and come in any order; a missing or odd one leaves the default.
std::string ToText(const SaveData& save);
std::shared_ptr<SaveData> FromText(const std::string& text);  // none when it can't be read
