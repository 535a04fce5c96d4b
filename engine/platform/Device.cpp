/*
 * Connects SDL's events and window calls with the state that the game asks for. The program's loop
 * gives events to Take, which sorts them into focus, suspension and quitting; the components hear
 * of a change only when the stored flag really flips. The display's methods work on the Screen's
 * window if there is one. Sizes are those of the window, while the refresh rate comes from the
 * mode of the display that it is on.
 */
#include "engine/platform/Device.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/platform/DesktopServices.h"
#include "engine/render/Screen.h"

Device::Device()
    : gameService(std::make_unique<DesktopGameService>()),
      notifications(std::make_unique<DesktopNotifications>()),
      reviewPrompt(std::make_unique<DesktopReviewPrompt>()),
      frameStatistics(std::make_unique<DesktopFrameStatistics>()),
      browser(std::make_unique<DesktopBrowser>()) {
  const std::string_view system = SDL_GetPlatform();
  isPhone = system == "Android" || system == "iOS";
}

// ---- Attention

void Device::Take(const SDL_Event& event) {
  if (event.type == SDL_QUIT || event.type == SDL_APP_TERMINATING) return Quit();
  // A phone's background and a minimised window end in the same flag, so a pair of such events is
  // told once.
  if (event.type == SDL_APP_WILLENTERBACKGROUND) return SetSuspended(true);
  if (event.type == SDL_APP_DIDENTERFOREGROUND) return SetSuspended(false);
  if (event.type != SDL_WINDOWEVENT) return;
  switch (event.window.event) {
    case SDL_WINDOWEVENT_FOCUS_GAINED: return SetFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST: return SetFocus(false);
    case SDL_WINDOWEVENT_MINIMIZED: return SetSuspended(true);
    case SDL_WINDOWEVENT_RESTORED: return SetSuspended(false);
  }
}

void Device::SetFocus(bool hasFocus) {
  // The flag is stored before the components are told, so one that asks HasFocus meanwhile gets
  // the new answer.
  if (std::exchange(m_hasFocus, hasFocus) != hasFocus) World::Get().Tell(&Component::FocusChanged, hasFocus);
}

void Device::SetSuspended(bool isSuspended) {
  if (std::exchange(m_isSuspended, isSuspended) != isSuspended) World::Get().Tell(&Component::Suspended, isSuspended);
}

void Device::Quit() {
  // A component that calls Quit while it is told of the end finds the flag set, and nothing is
  // told twice.
  if (!std::exchange(m_isQuitting, true)) World::Get().Tell(&Component::Quitting);
}

bool Device::OpenWebAddress(const std::string& address) {
  bool isWeb = address.starts_with("https://") || address.starts_with("http://");
  // Lets through the bytes from 0x21 to 0x7E, so no spaces, control characters or letters beyond
  // ASCII; those must come percent-encoded. As unsigned char, bytes above 0x7F can't turn
  // negative.
  bool isPlain = std::all_of(address.begin(), address.end(), [](unsigned char c) { return c > ' ' && c < 0x7F; });
  if (isWeb && isPlain) return browser->Open(address);
  LogError("no web address: " + address);
  return false;
}

// ---- The display

bool Device::IsFullScreen() const { return Screen::Exists() ? Screen::Get().IsFull() : m_isFullScreen; }

// The mouse stays over the same spot of the picture, such as the switch for this. Otherwise it would keep its distance
// from the window's corner.
void Device::SetFullScreen(bool full) {
  m_isFullScreen = full;
  if (!Screen::Exists() || IsFullScreen() == full) return;
  SDL_Window* window = Screen::Get().Window();
  // Where the mouse is must be asked before the switch, which changes the window under it.
  const bool isMouseThere = SDL_GetMouseFocus() == window;
  int x = 0, y = 0;
  SDL_GetMouseState(&x, &y);
  const Resolution before = CurrentResolution();
  Screen::Get().SetFull(full);
  SDL_PumpEvents();  // which tell its size
  const Resolution now = CurrentResolution();
  // 640 in a window 1280 wide becomes 960 in one 1920 wide. Multiplying first matters, since 1920
  // / 1280 in whole numbers would be 1.
  if (isMouseThere) SDL_WarpMouseInWindow(window, x * now.width / before.width, y * now.height / before.height);
}

void Device::SetVerticalSync(int count) {
  m_verticalSync = count;
  if (Screen::Exists()) Screen::Get().WaitForDisplay(count > 0);
}

std::vector<Device::Resolution> Device::Resolutions() const {
  if (!Screen::Exists()) return {};
  // SDL answers with a negative number if it can't tell; then the first display is taken.
  const int display = std::max(SDL_GetWindowDisplayIndex(Screen::Get().Window()), 0);
  std::vector<Resolution> found;
  const auto add = [&](int width, int height, int refreshRate) {
    // The first size is taken as it is. Later ones must be lower than the last and no wider than
    // the first, so modes that differ just in refresh rate appear once.
    const bool isSmaller = found.empty() || (width <= found[0].width && height < found.back().height);
    if (isSmaller) found.push_back({width, height, refreshRate});
  };
  SDL_DisplayMode mode{};
  SDL_GetDesktopDisplayMode(display, &mode);
  if (!IsFullScreen()) {
    const Vec2 room = Screen::RoomOnDisplay(display);
    add(static_cast<int>(room.x), static_cast<int>(room.y), mode.refresh_rate);
    // With room for 1920 by 1040, 1440 and 1080 are too high, and 1600 by 900 and 1280 by 720
    // remain.
    for (int height : {1440, 1080, 900, 720}) add(height * 16 / 9, height, mode.refresh_rate);
    return found;
  }
  add(mode.w, mode.h, mode.refresh_rate);
  for (int i = 0; i < SDL_GetNumDisplayModes(display); ++i)
    if (!SDL_GetDisplayMode(display, i, &mode)) add(mode.w, mode.h, mode.refresh_rate);
  return found;
}

Device::Resolution Device::CurrentResolution() const {
  Resolution now;
  if (!Screen::Exists()) return now;
  SDL_DisplayMode mode{};
  SDL_GetCurrentDisplayMode(std::max(SDL_GetWindowDisplayIndex(Screen::Get().Window()), 0), &mode);
  now.refreshRate = mode.refresh_rate;
  SDL_GetWindowSize(Screen::Get().Window(), &now.width, &now.height);
  return now;
}

void Device::SetResolution(Resolution resolution) {
  if (!Screen::Exists()) return;
  SDL_Window* window = Screen::Get().Window();
  if (!IsFullScreen()) return SDL_SetWindowSize(window, resolution.width, resolution.height);
  SDL_DisplayMode mode{0, resolution.width, resolution.height, resolution.refreshRate, nullptr};
  SDL_SetWindowDisplayMode(window, &mode);
  // The mode takes effect in real full screen, not in the kind that borrows the desktop's size, so
  // this kind is asked for even if the window already fills the display.
  SDL_SetWindowFullscreen(window, SDL_WINDOW_FULLSCREEN);
}
