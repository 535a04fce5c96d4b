#pragma once
#include <SDL2/SDL.h>

#include <memory>

#include "engine/core/Single.h"
#include "engine/maths/Vector.h"
#include "engine/render/Pixels.h"

class Painter;

// The window, or a picture of its size when the game runs without a display. While there is one, the DrawOrder draws
// itself onto it each frame; Show then brings that before the player's eyes.
class Screen : public Single<Screen> {
 public:
  Screen(const std::string& title, int width, int height);
  ~Screen();

  static inline float pixelsPerPoint = 1;  // a point is about as large on a phone as on any other screen

  // For a window of the usual shape, with some of the desktop around it; pixels.
  static Vec2 RoomOnDisplay(int display = 0);

  void Show();
  Pixels Read() const;  // what was drawn since the last Show
  SDL_Window* Window() const { return m_window; }

  bool IsFull() const { return SDL_GetWindowFlags(m_window) & SDL_WINDOW_FULLSCREEN_DESKTOP; }
  void SetFull(bool full) { SDL_SetWindowFullscreen(m_window, full ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0); }
  void WaitForDisplay(bool wait) { SDL_GL_SetSwapInterval(wait ? 1 : 0); }  // before it shows the next frame

 private:
  void Measure();

  SDL_Window* m_window;
  SDL_GLContext m_context;
  std::unique_ptr<Painter> m_painter;
};
