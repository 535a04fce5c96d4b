#pragma once
#include "engine/core/Component.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Vector.h"

class Image;
class Label;
class Sprite;
struct GameEventData;

// Says that another press skips what is going on, and shows what to press.
class SkipTooltip : public Component {
 public:
  Ref<SceneObject> container;  // is there while the tip is up
  Ref<Image> skipKeyIcon;
  Ref<Label> skipText;
  Asset<Sprite> mouseKeyboardIcon, touchIcon, xboxIcon, ps4Icon, ps5Icon;
  float skipExpireTime = 1;  // seconds that it stays
  SETTINGS(Component, container, skipKeyIcon, skipText, mouseKeyboardIcon, touchIcon, xboxIcon, ps4Icon, ps5Icon,
           skipExpireTime)

  bool Showing() const { return TheTweens.IsRunning(m_expiry); }
  void Show(bool show);
  void SetColor(Color color);  // the picture keeps its opacity

 protected:
  void Enabled() override;

 private:
  void ControllerChanged(GameEventData&) { UpdateSkipInputIcon(); }
  void UpdateSkipInputIcon();

  TweenId m_expiry = 0;
};
