/*
 * Sets up the engine's parts and drives them frame by frame. Run measures the time since the last
 * frame and passes it to Frame, which hands waiting events to input and device before the world
 * moves, so that the world answers them in the same frame. The picture is shown last, and the
 * times go to the statistics.
 */
#include "engine/platform/App.h"

#include <chrono>
#include <thread>

#include "engine/ui/Canvas.h"

static AudioMixer::Output OutputFor(App::Seen seen) {
  return seen == App::Seen::InWindow ? AudioMixer::Output::Device : AudioMixer::Output::None;
}

App::App(const std::string& title, Seen seen, const std::string& folder, std::optional<Vec2> window)
    : m_content(folder), m_mixer(OutputFor(seen)) {
  m_world.layout = Canvas::LayOutAll;
  if (seen == Seen::NotAtAll) return;
  const Vec2 size = window ? *window : Screen::RoomOnDisplay();
  m_screen.emplace(title, static_cast<int>(size.x), static_cast<int>(size.y));
  SDL_ShowCursor(SDL_DISABLE);  // the game draws its own
}

static double Now() {
  return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

void App::Frame(float seconds) {
  const double start = Now();
  for (SDL_Event event; SDL_PollEvent(&event);) {
    m_input.Take(event);
    m_device.Take(event);
  }
  m_world.Frame(seconds);
  const double presented = Now();
  if (m_screen) m_screen->Show();
  const float gpu = m_screen ? m_screen->GpuTime() : 0;
  m_device.frameStatistics->Add({static_cast<float>((presented - start) * 1000), gpu, presented, Now()});
}

void App::Run() {
  double last = Now(), next = last;
  while (!m_device.IsQuitting()) {
    const double now = Now();
    Frame(static_cast<float>(now - last));
    last = now;
    // Counted from the planned start, not from the waking, so that small delays don't add up: at
    // 60 a second the plan advances by 16.7 ms.
    next = std::max(next + 1.0 / frameLimit, now);  // a late frame is not made up for
    std::this_thread::sleep_for(std::chrono::duration<double>(next - Now()));
  }
}
