#include "engine/platform/App.h"

#include <chrono>
#include <thread>

#include "engine/ui/Canvas.h"

static AudioMixer::Output OutputFor(App::Seen seen) {
  return seen == App::Seen::InWindow ? AudioMixer::Output::Device : AudioMixer::Output::None;
}

App::App(const std::string& title, Seen seen, const std::string& folder, Vec2 window)
    : m_content(folder), m_mixer(OutputFor(seen)) {
  m_world.layout = Canvas::LayOutAll;
  if (seen == Seen::NotAtAll) return;
  m_screen.emplace(title, static_cast<int>(window.x), static_cast<int>(window.y));
  SDL_ShowCursor(SDL_DISABLE);  // the game draws its own
}

void App::Frame(float seconds) {
  for (SDL_Event event; SDL_PollEvent(&event);) {
    m_input.Take(event);
    m_device.Take(event);
  }
  m_world.Frame(seconds);
  if (m_screen) m_screen->Show();
}

void App::Run() {
  using Time = std::chrono::steady_clock;
  Time::time_point last = Time::now(), next = last;
  while (!m_device.IsQuitting()) {
    Time::time_point now = Time::now();
    Frame(std::chrono::duration<float>(now - last).count());
    last = now;
    next = std::max(next + std::chrono::microseconds(1000000 / frameLimit), now);  // a late frame is not made up for
    std::this_thread::sleep_until(next);
  }
}
