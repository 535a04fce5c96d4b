#pragma once
#include <SDL_events.h>

#include <memory>

#include "engine/core/Single.h"
#include "engine/platform/Services.h"

// The machine that the game runs on: its display, its attention, and what its platform offers.
class Device : public Single<Device> {
 public:
  struct Resolution {
    int width = 0, height = 0;
    int refreshRate = 0;  // hertz; 0 is unknown
    bool operator==(const Resolution&) const = default;
  };

  Device();  // with the services of a desktop; a test puts others in their place
  std::unique_ptr<GameService> gameService;
  std::unique_ptr<Notifications> notifications;
  std::unique_ptr<ReviewPrompt> reviewPrompt;
  std::unique_ptr<FrameStatistics> frameStatistics;
  std::unique_ptr<Browser> browser;

  // From the program's loop, before each frame. All components are told when the player turns to something else and
  // comes back, and before the end.
  void Take(const SDL_Event& event);
  bool HasFocus() const { return m_hasFocus; }

  std::string version = "1.0.0";  // of the game
  bool isPhone;                   // or a tablet
  void Quit();
  bool IsQuitting() const { return m_isQuitting; }  // the loop ends

  bool OpenWebAddress(const std::string& address);  // only http and https

  // ---- The display. Without a window, as in most tests, what was set is remembered.
  bool IsFullScreen() const;
  void SetFullScreen(bool full);
  int VerticalSync() const { return m_verticalSync; }  // how many pictures of the display a frame waits for; 0 is none
  void SetVerticalSync(int count);
  // Sizes to choose from: first the display's own, or what a window has room for, then smaller ones.
  std::vector<Resolution> Resolutions() const;
  Resolution CurrentResolution() const;
  void SetResolution(Resolution resolution);

 private:
  void SetFocus(bool hasFocus);
  void SetSuspended(bool isSuspended);

  bool m_hasFocus = true, m_isSuspended = false, m_isQuitting = false;
  bool m_isFullScreen = false;
  int m_verticalSync = 0;
};
