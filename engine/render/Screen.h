#pragma once
#include <SDL2/SDL.h>

#include <functional>
#include <memory>

#include "engine/core/Single.h"
#include "engine/maths/Vector.h"
#include "engine/render/Pixels.h"

class Film;
class GpuTimer;
class Painter;
struct Shot;

// The window, or a picture of its size when the game runs without a display. While there is one, the DrawOrder draws
// itself onto it each frame; Show then brings that before the player's eyes.
class Screen : public Single<Screen> {
 public:
  Screen(const std::string& title, int width, int height);
  ~Screen();

  static inline float pixelsPerPoint = 1;  // a point is about as large on a phone as on any other screen

  // Of the picture that is drawn, beside the window's size: a smaller one takes less time, and is stretched to the
  // window. Nothing else knows of it, the pointer least of all.
  static inline float renderScale = 1;
  void Draw(const Shot& shot, const std::function<void(const Shot&)>& draw);
  bool MeasuresGpu() const;
  float GpuTime() const;  // milliseconds that the graphics card took to draw one of the last frames; 0 is unknown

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
  std::unique_ptr<GpuTimer> m_timer;
  std::unique_ptr<Film> m_film;  // the smaller picture
};
