#pragma once
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A date and time of day by the device's own clock, without a time zone, to the second. The default one means "none":
// midnight at the start of the year 1.
class DateTime {
 public:
  DateTime() = default;
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);

  static DateTime Now();                                // the device's clock, or what a test has set
  static void SetNow(std::optional<DateTime> instead);  // for tests; nothing gives the clock back

  int Year() const;
  int Month() const;  // from 1
  int Day() const;    // from 1
  int Hour() const { return static_cast<int>(m_seconds / 3600 % 24); }
  int Minute() const { return static_cast<int>(m_seconds / 60 % 60); }
  int Second() const { return static_cast<int>(m_seconds % 60); }

  DateTime Date() const { return FromSeconds(m_seconds - m_seconds % kDay); }  // midnight of that day
  DateTime PlusDays(int days) const { return FromSeconds(m_seconds + days * kDay); }
  DateTime PlusSeconds(std::int64_t seconds) const { return FromSeconds(m_seconds + seconds); }
  std::int64_t SecondsSince(DateTime earlier) const { return m_seconds - earlier.m_seconds; }
  int DaysSince(DateTime earlier) const { return static_cast<int>(SecondsSince(earlier) / kDay); }  // whole ones

  // Patterns are made of yyyy MM M dd d HH H hh h mm ss tt; anything else stands for itself.
  std::string Text(std::string_view pattern = "yyyy-MM-dd") const;
  static std::optional<DateTime> Read(std::string_view text, std::string_view pattern = "yyyy-MM-dd");

  auto operator<=>(const DateTime&) const = default;

 private:
  static constexpr std::int64_t kDay = 24 * 60 * 60;
  static DateTime FromSeconds(std::int64_t seconds);

  std::int64_t m_seconds = 0;  // since the start of the year 1
};
