#pragma once
#include <utility>

#include "engine/core/Component.h"

// The time that a clock's hands show. Its day has twelve hours, and goes round for ever.
class ClockModel : public Component {
 public:
  static constexpr int HOURS_PER_DAY = 12, HOURS_PER_ROTATION = 12, MINUTES_PER_HOUR = 60, SECONDS_PER_MINUTE = 60;
  static constexpr int SECONDS_PER_HOUR = MINUTES_PER_HOUR * SECONDS_PER_MINUTE;
  static constexpr int SECONDS_PER_DAY = HOURS_PER_DAY * SECONDS_PER_HOUR;
  static constexpr int SECONDS_PER_ROTATION = HOURS_PER_ROTATION * SECONDS_PER_HOUR;  // of the hour hand
  SETTINGS(Component)

  float CurrentTime() const { return m_time; }  // seconds since twelve
  // The parts that have passed, from 0 to 1: of the day, and of each hand's round.
  float CurrentDayNormal() const { return m_time / SECONDS_PER_DAY; }
  float HoursRotationNormal() const { return m_time / SECONDS_PER_ROTATION; }
  float MinutesRotationNormal() const;

  void SetTime(float seconds);
  void SetTime(int hours, int mins) {
    SetTime(static_cast<float>(hours * SECONDS_PER_HOUR + mins * SECONDS_PER_MINUTE));
  }
  // Against the clock is back in time. A hand takes the time along more slowly than it turns, so that it is heavy, and
  // nears the hand that holds it.
  void AdjustTimeFromHandRotation(float degrees, bool hourHand);

  // Times as they are written, such as "02:50". They fail when that isn't two numbers.
  static std::pair<int, int> ParseTimeToHoursMins(const std::string& text);
  static float ParseTimeToSeconds(const std::string& text);
  static std::string SerializeTime(float seconds);
  static Vec2 GetHandRotationsForTime(float seconds);  // of the hour and the minute hand, in degrees up to 360

 private:
  float m_time = 0;
};
