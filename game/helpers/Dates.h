#pragma once
#include "engine/maths/DateTime.h"

// How the game writes dates, whatever the device's language.
namespace Helpers {

inline constexpr const char* UTC_DATE_FORMAT = "yyyy-MM-dd";
inline constexpr const char* UTC_DATE_LONG_FORMAT = "yyyy-MM-dd h:mm:ss tt";

std::string DateToString(DateTime date, bool longFormat = false);

// Then in the long format, and then in the ways that people write dates, the day before the month where both fit. What
// can't be read gives the default date, which means none.
DateTime DateStringToDateTime(const std::string& text, const char* format = UTC_DATE_FORMAT);

}  // namespace Helpers
