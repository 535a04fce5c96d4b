#pragma once
#include "engine/core/Component.h"

class Animator;
class AudioClip;
class Collider;
struct GameEventData;

// What a click trigger's press looks like.
class ClickTriggerButtonVisual : public Component {
 public:
  Ref<Animator> buttonAnimator;
  std::string buttonPress = "Pressed";
  SETTINGS(Component, buttonAnimator, buttonPress)
  OPERATIONS(Component, PressButton)

  void PressButton();
};

// A place on the layer "Trigger" that reacts to a click: a bell, a button, a switch. The hand points while it is over
// it. Beside a level object it is heard once that takes no input any more.
class ClickTrigger : public Component {
 public:
  bool allowClickPropogation = true;  // the click goes on to what lies below
  bool allowCursorChange = true;
  bool forceCursorResetOnClick = false;
  std::vector<Asset<AudioClip>> optionalTriggerSounds;  // one of them at each click
  Ref<ClickTriggerButtonVisual> optionalButtonVisual;
  SETTINGS(Component, allowClickPropogation, allowCursorChange, forceCursorResetOnClick, optionalTriggerSounds,
           optionalButtonVisual)

  bool AllowCursorChange() const;
  void SetAllowPropogation(bool doAllow) { allowClickPropogation = doAllow; }

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void LateUpdate() override;
  virtual void OnTriggerClicked();

 private:
  void TriggerClicked();
  void LevelComplete(GameEventData& data);
  void TriggerEntered();
  void TriggerExited();
  void StopPointing();

  Ref<Collider> m_collider;  // none once a level is complete: it is over
  bool m_triggerIsBeingHovered = false;
};
