/*
 * Gathers what a device reports and shows it frame by frame. Press, Turn and Move only note things
 * in a part; BeginFrame turns the notes into the shown value, which then holds until the next
 * frame. Going down or up is the difference from the frame before.
 */
#include "engine/input/Controller.h"

#include <utility>

float Controller::Value(int part) const {
  auto found = m_parts.find(part);
  return found == m_parts.end() ? 0 : found->second.shown;
}

bool Controller::WentDown(int part) const {
  auto found = m_parts.find(part);
  return found != m_parts.end() && found->second.shown > 0 && found->second.shownBefore <= 0;
}

void Controller::Press(int button, bool isDown) {
  Part& part = m_parts[button];
  part.isButton = true;
  part.value = isDown;
  (isDown ? part.wasPressed : part.wasReleased) = true;
}

void Controller::Turn(int axis, float value) { m_parts[axis].value = value; }
void Controller::Move(int part, float by) { m_parts[part].movement += by; }

void Controller::Release() {
  for (auto& [code, part] : m_parts) part.value = 0;
}

void Controller::BeginFrame() {
  m_any = m_anyDown = m_anyUp = false;
  for (auto& [code, part] : m_parts) {
    part.shownBefore = part.shown;
    // Let go and pressed again while shown as down: this frame shows 0, and wasPressed, left set,
    // makes the next show 1, so WentDown sees the second press.
    const bool isPressedAgain = part.wasPressed && std::exchange(part.wasReleased, false) && part.shown > 0;
    if (isPressedAgain) part.shown = 0;  // it is down in the next one
    else part.shown = std::exchange(part.wasPressed, false) ? 1 : part.value + std::exchange(part.movement, 0);
    if (!part.isButton) continue;
    m_any = m_any || part.shown > 0;
    m_anyDown = m_anyDown || part.shown > part.shownBefore;
    m_anyUp = m_anyUp || part.shown < part.shownBefore;
  }
}
