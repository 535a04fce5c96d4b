/*
 * Writes dates as text and reads them back by trying one format after another until one fits.
 */
#include "game/helpers/Dates.h"

namespace Helpers {

std::string DateToString(DateTime date, bool longFormat) {
  return date.Text(longFormat ? UTC_DATE_LONG_FORMAT : UTC_DATE_FORMAT);
}

DateTime DateStringToDateTime(const std::string& text, const char* format) {
  for (const char* exact : {format, UTC_DATE_LONG_FORMAT})
    if (DateTime date = DateTime::Read(text, exact).value_or(DateTime()); date != DateTime()) return date;
  // The first fit wins, so 3/4/2024 is 3 April by d/M/yyyy, while 3/25/2024 gets as far as
  // M/d/yyyy.
  for (const char* day : {"yyyy-M-d", "yyyy/M/d", "yyyy.M.d", "d.M.yyyy", "d/M/yyyy", "d-M-yyyy", "M/d/yyyy"})
    for (const char* time : {"", " H:mm", " H:mm:ss", " h:mm tt", " h:mm:ss tt", "THH:mm:ss"})
      if (std::optional<DateTime> date = DateTime::Read(text, std::string(day) + time)) return *date;
  return {};
}

}  // namespace Helpers
