#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"

class AudioClip;
class Image;

// What covers the thing of a day that has not been opened. It flies off as a whole.
class RuzirEdozIconObscurer : public Component {
 public:
  float IconObscurerAnimTime = 1;             // seconds
  Vec2 IconObscurerDestinationPos{0, -1000};  // canvas pixels
  float IconObscurerScale = 1;                // that it has there
  Ease IconObscurerAnimType = Ease::InOutBack;
  float IconObscurerAnimOvershoot = 1;
  std::vector<Asset<AudioClip>> UnlockSfx;  // one of them
  SETTINGS(Component, IconObscurerAnimTime, IconObscurerDestinationPos, IconObscurerScale, IconObscurerAnimType,
           IconObscurerAnimOvershoot, UnlockSfx)

  virtual void SetState(bool unlocked);  // at once (extend)
  void DoUnlock(Callback<> onComplete);

 protected:
  virtual void Init();  // as it finds itself before it first changes (extend)
  virtual void FlyOff() { Fly(object(), IconObscurerDestinationPos.x, IconObscurerAnimOvershoot); }
  void Fly(SceneObject& what, float toX, float overshoot) const;  // and turn

 private:
  bool m_initialized = false;
  Vec2 m_initialPos;
};
