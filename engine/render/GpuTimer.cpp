#include "engine/render/GpuTimer.h"

#include <SDL2/SDL.h>

static constexpr GLenum kTimeElapsed = 0x88BF;  // of GL_EXT_disjoint_timer_query

GpuTimer::GpuTimer() : m_canMeasure(SDL_GL_ExtensionSupported("GL_EXT_disjoint_timer_query")) {
  if (m_canMeasure) glGenQueries(kFrames, m_queries);
}

GpuTimer::~GpuTimer() {
  if (m_canMeasure) glDeleteQueries(kFrames, m_queries);
}

// Nothing waits for the card: while it lies further behind, frames go unmeasured.
void GpuTimer::Begin() {
  if (!m_canMeasure) return;
  const GLuint query = m_queries[m_count % kFrames];
  if (m_count >= kFrames) {
    GLuint isThere = 0, nanoseconds = 0;
    glGetQueryObjectuiv(query, GL_QUERY_RESULT_AVAILABLE, &isThere);
    if (!isThere) return;
    glGetQueryObjectuiv(query, GL_QUERY_RESULT, &nanoseconds);
    m_latest = static_cast<float>(nanoseconds) / 1e6f;
  }
  glBeginQuery(kTimeElapsed, query);
  m_isRunning = true;
  ++m_count;
}

void GpuTimer::End() {
  if (m_isRunning) glEndQuery(kTimeElapsed);
  m_isRunning = false;
}
