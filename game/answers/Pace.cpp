#include "game/answers/Pace.h"

#include <algorithm>
#include <vector>

constexpr int kTries = 3;  // in vain, until a thought comes as soon as it may

void Pace::HasRested(double seconds) {
  constexpr std::size_t remembered = 5;
  m_rests.push_back(seconds);
  if (m_rests.size() > remembered) m_rests.pop_front();
}

// Once the hand has brought everything somewhere, it has given an answer: no wrong one waits long for its reason.
void Pace::HaveSettled(std::size_t withPlace, std::size_t loose) {
  if (withPlace <= m_mostWithPlace) return;
  m_mostWithPlace = withPlace;
  m_inVain = withPlace == loose && !m_rests.empty() ? kTries : 0;
}

double Pace::UsualRest() const {
  constexpr double shortest = 3, longest = 10;  // seconds
  if (m_rests.empty()) return shortest;
  std::vector<double> rests(m_rests.begin(), m_rests.end());
  const auto middle = rests.begin() + static_cast<std::ptrdiff_t>(rests.size() / 2);
  std::ranges::nth_element(rests, middle);
  return std::clamp(*middle, shortest, longest);
}

double Pace::UntilThought(int thoughts) const {
  constexpr int again = 2;  // rests more for each: who thinks is left in peace
  return UsualRest() * (std::max(1, kTries + 1 - m_inVain) + again * thoughts);
}
