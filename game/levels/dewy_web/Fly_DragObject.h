#pragma once
#include "game/levels/dewy_web/Web.h"
#include "game/objects/DragObject.h"
#include "game/objects/NeverRests.h"

class Animator;
class AudioSource;

// A fly that buzzes about until it is caught and put into the web.
class Fly_DragObject : public DragObject, public NeverRests {
 public:
  INNER_ENUM(AnimState, None, Stuck, Flying, Eaten)

  Ref<SceneObject> Glow;           // of the golden one
  Ref<SceneObject> Binding;        // shown while it is stuck
  Ref<::Animator> Animator;        // with the triggers Wriggle, Fly and Eaten
  Ref<::AudioSource> AudioSource;  // it buzzes with one of its drag sounds
  SETTINGS(DragObject, Glow, Binding, Animator, AudioSource)

  float MoveSpeed = 0;  // units a second

  using DragObject::Init;
  void Init(const Web::Fly& fly, bool isSpecial);
  void SetActive(bool active);
  void SetAnimState(AnimState state, float speed);
  bool IsEaten() const { return m_animState == AnimState::Eaten; }
  bool IsFlying() const { return m_animState == AnimState::Flying && !isBeingHeld; }

 protected:
  void Created() override;
  void LateUpdate() override;
  void OnHeld() override;

 private:
  AnimState m_animState = AnimState::None;
};
