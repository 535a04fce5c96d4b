#pragma once
#include "engine/core/Tweens.h"
#include "game/objects/LevelObject.h"

class AudioSource;
class Sprite;
class SpriteRenderer;

// An hourglass, turned over by a hand that goes round it, or touches it: what has run down is to run again. It is
// placed for the moment in which it was turned over in time, with just as much run down as is asked for.
class Hourglass : public LevelObject {
 public:
  INNER_ENUM(GlassOrientation, Up, Down)

  GlassOrientation StartOrientation = GlassOrientation::Up;
  float StartTransferNormal = 0;  // the part that has run down at first; the part that hasn't, when it begins Down
  float SolutionFlipTransferNormal = 1;  // the part that has run down when it is time to turn it over
  float TransferTime = 5;                // seconds in which all of it runs down
  float RotateTime = 0.5f;               // seconds of a whole turn round
  Ref<SceneObject> Glass;                // below it, with the sand in it, which always falls downwards
  Ref<SpriteRenderer> Sand;
  std::vector<Asset<Sprite>> SandSprites;  // at least two, from all above to all below
  Ref<SceneObject> SandTransfer;           // the grains that are falling
  SETTINGS(LevelObject, StartOrientation, StartTransferNormal, SolutionFlipTransferNormal, TransferTime, RotateTime,
           Glass, Sand, SandSprites, SandTransfer)

  float TransferNormal() const;  // the part of the sand that has run down
  bool IsTime() const { return TransferNormal() == SolutionFlipTransferNormal; }
  void Stop() { m_stopped = true; }  // for good
  bool IsTurning() const { return m_isHeld || TheTweens.IsRunning(m_rotateTween); }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  float LastFrame() const { return static_cast<float>(SandSprites.size()) - 1; }
  void ShowFrame(float frame);
  void Taken();
  void FollowHand();
  void LetGo();
  void TurnedOver();

  float m_transferFrame = 0;
  bool m_stopped = false;
  bool m_isHeld = false;
  Vec2 m_hand;         // from its middle
  float m_turned = 0;  // degrees, by the hand
  TweenId m_rotateTween = 0;
  Ref<AudioSource> m_sandAudioSource;
};
