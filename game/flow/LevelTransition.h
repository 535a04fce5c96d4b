#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Routine.h"
#include "engine/core/Tweens.h"

class Level;
class LevelInterface;

// How a level comes and goes: after a while its content slides in from below, or out at the top, as the level manager's
// settings and the level's own say. Its entry adds it to the content that it has loaded.
class LevelTransition : public Component {
 public:
  Ref<LevelInterface> level;

  SETTINGS(Component)

  void In();
  void Out(bool vanish, bool silently, float delay, Callback<> onComplete);
  void Pause(bool paused);  // holds one that waits or runs
  void Stop();
  bool IsRunning() const { return m_step > 0; }

 private:
  struct Eases {
    Ease plain, overshooting;
  };

  Routine StartInPlace();
  Routine BeginIn();
  Routine BeginOut(bool vanish, bool silently, float delay, Callback<> onComplete);
  void SlideIn();
  void SlideOut(bool vanish, bool silently, const Callback<>& onComplete);
  void SlideTo(float y, Eases eases, float ownOvershoot, Callback<> onComplete);
  float HeightOutOfView(bool isAbove) const;
  const Level& Content() const;

  Routine m_start, m_waiting;
  bool m_isPaused = false;
  TweenId m_step = 0;  // the delay of a slide, then the slide; 0 when all have heard of its end
};
