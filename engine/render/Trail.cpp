#include "engine/render/Trail.h"

#include "engine/core/Clock.h"

REGISTER_COMPONENT(Trail)

void Trail::LateUpdate() {
  if (TheClock.frame > 0) MoveOn();
  points.clear();
  for (const Mark& mark : m_marks) points.push_back(within ? within->ToWorld(mark.at) : mark.at);
}

void Trail::MoveOn() {
  for (Mark& mark : m_marks) mark.age += TheClock.frame;
  constexpr float near = 0.02f;  // to the last bend
  const Vec3 here = object().Position();
  const Mark newest{within ? within->ToLocal(here) : here};
  if (m_marks.size() > 1 && Length((newest.at - m_marks[1].at).xy()) < near) m_marks[0] = newest;
  else m_marks.insert(m_marks.begin(), newest);
  while (m_marks.size() > 2 && m_marks[m_marks.size() - 2].age >= seconds) m_marks.pop_back();
  if (m_marks.size() < 2 || m_marks.back().age <= seconds) return;
  // Its end slides on between two of them.
  const Mark& next = m_marks[m_marks.size() - 2];
  Mark& end = m_marks.back();
  end.at = Lerp(next.at, end.at, (seconds - next.age) / (end.age - next.age));
  end.age = seconds;
}
