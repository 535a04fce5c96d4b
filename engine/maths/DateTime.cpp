#include "engine/maths/DateTime.h"

#include <algorithm>
#include <chrono>
#include <ctime>

using namespace std::chrono;

static constexpr sys_days kFirstDay = year(1) / 1 / 1;
static std::optional<DateTime> s_instead;

static year_month_day Split(std::int64_t secondsSinceFirstDay) {
  return kFirstDay + floor<days>(seconds(secondsSinceFirstDay));
}

DateTime::DateTime(int y, int m, int d, int hour, int minute, int second) {
  sys_days day = year(y) / month(static_cast<unsigned>(m)) / static_cast<int>(d);
  m_seconds = seconds(day - kFirstDay).count() + hour * 3600 + minute * 60 + second;
}

DateTime DateTime::FromSeconds(std::int64_t seconds) {
  DateTime time;
  time.m_seconds = std::max<std::int64_t>(seconds, 0);
  return time;
}

DateTime DateTime::Now() {
  if (s_instead) return *s_instead;
  std::time_t now = std::time(nullptr);
  std::tm local{};
  localtime_r(&now, &local);
  return DateTime(local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min,
                  std::min(local.tm_sec, 59));
}

void DateTime::SetNow(std::optional<DateTime> instead) { s_instead = instead; }

int DateTime::Year() const { return static_cast<int>(Split(m_seconds).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Split(m_seconds).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Split(m_seconds).day())); }

// ---- Texts

// Takes the run of equal letters that a pattern begins with: "yyyy", "M", "-".
static std::string_view TakeField(std::string_view& pattern) {
  std::size_t end = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
  if (std::string_view("yMdHhmst").find(pattern[0]) == std::string_view::npos) end = 1;
  std::string_view field = pattern.substr(0, end);
  pattern.remove_prefix(end);
  return field;
}

namespace {
struct Parts {
  int year = 1, month = 1, day = 1, hour = 0, minute = 0, second = 0;

  int* Of(char letter) {  // of a pattern; null for one that stands for itself
    switch (letter) {
      case 'y': return &year;
      case 'M': return &month;
      case 'd': return &day;
      case 'H':
      case 'h': return &hour;
      case 'm': return &minute;
      case 's': return &second;
      default: return nullptr;
    }
  }
};
}  // namespace

std::string DateTime::Text(std::string_view pattern) const {
  Parts parts{Year(), Month(), Day(), Hour(), Minute(), Second()};
  std::string text;
  while (!pattern.empty()) {
    std::string_view field = TakeField(pattern);
    if (const int* number = parts.Of(field[0])) {
      std::string digits = std::to_string(field[0] == 'h' ? (*number + 11) % 12 + 1 : *number);
      text.append(std::max(field.size(), digits.size()) - digits.size(), '0');
      text += digits;
    } else if (field[0] == 't') {
      text += Hour() < 12 ? "AM" : "PM";
    } else {
      text += field;
    }
  }
  return text;
}

std::optional<DateTime> DateTime::Read(std::string_view text, std::string_view pattern) {
  Parts parts;
  std::string_view half;  // of the day
  while (!pattern.empty()) {
    std::string_view field = TakeField(pattern);
    if (int* number = parts.Of(field[0])) {
      std::size_t most = std::max<std::size_t>(field.size(), 2), digits = 0;
      for (*number = 0; digits < most && digits < text.size() && text[digits] >= '0' && text[digits] <= '9'; ++digits)
        *number = *number * 10 + (text[digits] - '0');
      if (digits == 0 || (field.size() > 1 && digits != field.size())) return {};
      text.remove_prefix(digits);
    } else if (field[0] == 't') {
      half = text.substr(0, 2);
      if (half != "AM" && half != "PM") return {};
      text.remove_prefix(2);
    } else {
      if (!text.starts_with(field)) return {};
      text.remove_prefix(field.size());
    }
  }
  auto& [year, month, day, hour, minute, second] = parts;
  if (!half.empty()) {
    if (hour < 1 || hour > 12) return {};
    hour = hour % 12 + (half == "PM" ? 12 : 0);
  }
  year_month_day date = std::chrono::year(year) / std::chrono::month(static_cast<unsigned>(month)) / day;
  if (!text.empty() || year < 1 || !date.ok() || hour > 23 || minute > 59 || second > 59) return {};
  return DateTime(year, month, day, hour, minute, second);
}
