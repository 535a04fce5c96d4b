#include "game/levels/tea_time/ClockModel.h"

#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "engine/maths/Numbers.h"

REGISTER_COMPONENT(ClockModel)

// Also of what lies before the start.
static float Remainder(float time, int round) {
  const float rest = std::fmod(time, static_cast<float>(round));
  return rest < 0 ? std::fmod(rest + static_cast<float>(round), static_cast<float>(round)) : rest;
}

float ClockModel::MinutesRotationNormal() const { return Remainder(m_time, SECONDS_PER_HOUR) / SECONDS_PER_HOUR; }

void ClockModel::SetTime(float seconds) { m_time = Remainder(seconds, SECONDS_PER_DAY); }

void ClockModel::AdjustTimeFromHandRotation(float degrees, bool hourHand) {
  const float secondsPerDegree = hourHand ? 10 : 1;
  SetTime(m_time - degrees * secondsPerDegree);
}

std::pair<int, int> ClockModel::ParseTimeToHoursMins(const std::string& text) {
  int hours = 0, mins = 0;
  if (std::sscanf(text.c_str(), "%d:%d", &hours, &mins) != 2)
    throw std::invalid_argument("\"" + text + "\" is no time such as \"02:50\"");
  return {hours % HOURS_PER_DAY, mins % MINUTES_PER_HOUR};
}

float ClockModel::ParseTimeToSeconds(const std::string& text) {
  const auto [hours, mins] = ParseTimeToHoursMins(text);
  return static_cast<float>(hours * SECONDS_PER_HOUR + mins * SECONDS_PER_MINUTE);
}

std::string ClockModel::SerializeTime(float seconds) {
  const int hours = static_cast<int>(seconds / SECONDS_PER_HOUR);
  const int mins = static_cast<int>(Round(seconds / SECONDS_PER_MINUTE)) % MINUTES_PER_HOUR;
  char text[16];
  std::snprintf(text, sizeof text, "%02d:%02d", hours, mins);
  return text;
}

Vec2 ClockModel::GetHandRotationsForTime(float seconds) {
  auto angle = [&](int round) { return (1 - Remainder(seconds, round) / static_cast<float>(round)) * 360; };
  return {angle(SECONDS_PER_ROTATION), angle(SECONDS_PER_HOUR)};
}
