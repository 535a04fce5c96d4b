#pragma once
#include <GLES3/gl3.h>

// How long the graphics card works on what is drawn between Begin and End. It answers some frames later.
class GpuTimer {
 public:
  GpuTimer();
  ~GpuTimer();

  bool CanMeasure() const { return m_canMeasure; }
  void Begin();
  void End();
  float Latest() const { return m_latest; }  // milliseconds; 0 while there is none

 private:
  static constexpr int kFrames = 4;  // that the card may lie behind

  bool m_canMeasure, m_isRunning = false;
  GLuint m_queries[kFrames] = {};
  int m_count = 0;  // begun so far
  float m_latest = 0;
};
