#pragma once
#include <optional>

#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "game/mechanics/turning/HandFollower.h"

class Animator;
class AudioSource;
class FrameSurface;
class Frame_Rotateables;
class Rigidbody;

// A painting on its nail, in which something rolls. Where that leaves the painting, it comes into the next one, as long
// as that hangs right for it.
class Frame_RotateObject : public HandFollower {
 public:
  struct FrameEntryDesc {               // one way in
    bool useAnimation = false;          // it plays the Animator; off: the FrameObject rolls
    Ref<Frame_RotateObject> fromFrame;  // none: here it all begins
    Ref<SceneObject> entryPoint;        // where it is put
    Ref<SceneObject> colliderSet;       // the walls around it, and whatever else is there only meanwhile
    Vec2 startVelocity;                 // units per second, in the world
    float entryAngle = 0;               // of the painting, in degrees
    float entryAngleTolerance = 180;    // to either side
    RECORD(useAnimation, fromFrame, entryPoint, colliderSet, startVelocity, entryAngle, entryAngleTolerance)
  };

  bool IsCompletionFrame = false;  // what has come in here, and goes nowhere else, has arrived
  Ref<::Animator> Animator;        // its object is there only once it plays
  Ref<Rigidbody> FrameObject;
  std::vector<FrameEntryDesc> FrameEntrySettings;
  std::vector<Ref<SceneObject>> ColliderSets;
  Asset<AudioClip> EnterSound, ExitSound;
  Ref<SceneObject> Expectant;  // who waits in it, as long as it hangs right and nothing has come
  SETTINGS(HandFollower, IsCompletionFrame, Animator, FrameObject, FrameEntrySettings, ColliderSets, EnterSound,
           ExitSound, Expectant)

  void Init(Frame_Rotateables& rotateables);         // empty again
  bool TryEnterFrom(Frame_RotateObject* fromFrame);  // at the next physics step
  void OnSurfaceCollision(const FrameSurface& surface, const SceneObject& collidingObj);
  bool Active() const { return m_isActive; }  // it rolls in here
  bool HangsRight() const;
  void Stir();  // what lies still in here tries to get on

 protected:
  void Enabled() override;
  void PhysicsStep() override;

 private:
  void Released();
  void OnExit();
  void FallOut();  // of what rolls in here
  void DeferredOnEnter(const FrameEntryDesc& entry);
  void StartEntryAnimation();
  void Empty();
  void ActiveStateDidChange(bool active);
  void FadeAmbientAudio();

  std::optional<FrameEntryDesc> m_deferredOnEnter;
  Ref<Frame_Rotateables> m_rotateables;
  bool m_isActive = false;
  TweenId m_entryAnimation = 0, m_ambientAudioTween = 0;
};
