#pragma once
#include "engine/core/Callback.h"
#include "engine/core/Routine.h"
#include "engine/core/Tweens.h"
#include "engine/render/DrawPart.h"

class Level;
class LevelInterface;

// How a level comes and goes: after a while its content slides in from below, or out at the top, as the level manager's
// settings and the level's own say. On its way in it ends where the player's view will end: an arm that reaches into
// the picture from above doesn't stand up out of it. Its entry adds it to the content that it has loaded.
class LevelTransition : public DrawPart {
 public:
  Ref<LevelInterface> level;

  SETTINGS(DrawPart)

  void In();
  void Out(bool vanish, bool silently, float delay, Callback<> onComplete);
  void Pause(bool paused);  // holds one that waits or runs
  void Stop();
  bool IsRunning() const { return m_step > 0; }

  void Surround(DrawOrder& list, Surroundings& around) const override;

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
  float HeightAboveView() const;
  const Level& Content() const;

  Routine m_start, m_waiting;
  bool m_isPaused = false, m_isLeaving = false;
  TweenId m_step = 0;  // the delay of a slide, then the slide; 0 when all have heard of its end
};
