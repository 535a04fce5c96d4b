#include "engine/render/Screen.h"

#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "engine/render/Camera.h"
#include "engine/render/Film.h"
#include "engine/render/GpuTimer.h"
#include "engine/render/Painter.h"

Screen::Screen(const std::string& title, int width, int height) {
  mallopt(M_TRIM_THRESHOLD, 512 << 20);  // a software renderer otherwise gives back and refetches memory every frame
  if (SDL_InitSubSystem(SDL_INIT_VIDEO)) throw std::runtime_error(SDL_GetError());  // first: it forgets all attributes
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
  SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
  SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 0);
  SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);
  m_window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                              SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
  m_context = m_window ? SDL_GL_CreateContext(m_window) : nullptr;
  if (!m_context) throw std::runtime_error(SDL_GetError());
  WaitForDisplay(false);
  m_painter = std::make_unique<Painter>();
  m_timer = std::make_unique<GpuTimer>();
  Measure();
}

Vec2 Screen::RoomOnDisplay(int display) {
  constexpr Vec2 most = Camera::kFixedPixels;
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  SDL_Rect room{0, 0, 1920, 1080};
  SDL_GetDisplayUsableBounds(display, &room);
  const float part = std::min(0.9f * static_cast<float>(room.w) / most.x, 0.9f * static_cast<float>(room.h) / most.y);
  return most * std::min(part, 1.0f);
}

Screen::~Screen() {
  m_film.reset();
  m_timer.reset();
  m_painter.reset();
  SDL_GL_DeleteContext(m_context);
  SDL_DestroyWindow(m_window);
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

void Screen::Measure() {
  int width = 0, height = 0;
  SDL_GL_GetDrawableSize(m_window, &width, &height);
  Camera::screen = {static_cast<float>(std::max(width, 1)), static_cast<float>(std::max(height, 1))};
  SDL_GetWindowSize(m_window, nullptr, &height);
  pixelsPerPoint = Camera::screen.y / static_cast<float>(std::max(height, 1));
}

void Screen::Draw(const Shot& shot, const std::function<void(const Shot&)>& draw) {
  m_timer->Begin();
  if (renderScale < 1) {
    const Vec2 size{std::ceil(shot.pixels.x * renderScale), std::ceil(shot.pixels.y * renderScale)};
    if (!m_film || m_film->Size() != size) m_film = std::make_unique<Film>(size);
    m_film->Expose([&] { draw({shot.at, shot.pixelsPerUnit * size.y / shot.pixels.y, size}); });
    m_film->Project(shot.pixels);
  } else draw(shot);
  m_timer->End();
}

bool Screen::MeasuresGpu() const { return m_timer->CanMeasure(); }
float Screen::GpuTime() const { return m_timer->Latest(); }

void Screen::Show() {
  SDL_GL_SwapWindow(m_window);
  Measure();
}

Pixels Screen::Read() const { return Painter::Read(Camera::screen); }
