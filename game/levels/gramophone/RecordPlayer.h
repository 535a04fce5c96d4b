#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "game/objects/ObjectController.h"

class Animator;
class AudioSource;
class Knob;
class QueueMusic;
class RecordPlayer_EffectsValues;
class RotateObject;
struct GameEventData;

// A gramophone that has taken over the music. On a scratched track its needle jumps back to the same place again and
// again. One knob is the speed, of the record and of all else in the level; the other is how loud it plays.
// Solved with the needle on the right track, and both knobs right. Its QueueMusic then has the music go on.
class RecordPlayer : public ObjectController {
 public:
  Ref<RotateObject> needle;  // its first child is the arm, which it lifts
  float pickupAngle = 1;     // degrees of that
  float pickupSpeed = 1;     // seconds
  // Hears each scratch, as the trigger "Noise1" or "Noise2", and as "Right" how many of the three are; empty: the
  // needle's own.
  Ref<Animator> needleAnim;
  Ref<SceneObject> record;
  std::vector<Asset<AudioClip>> tracks;  // from its edge to its middle
  float recordSpeed = 1;                 // seconds for each turn
  float skipSpeed = 1;                   // seconds from one jump to the next
  int placedSongIndex = 0;               // the right track
  Ref<RecordPlayer_EffectsValues> EffectsValues;
  Ref<Knob> leftKnob, rightKnob;
  float leftKnobRange = 0, rightKnobRange = 0;  // how far each can lead away from 1
  Asset<AudioClip> recordSkipClip, needleLiftClip, needleDropClip;
  SETTINGS(ObjectController, needle, pickupAngle, pickupSpeed, needleAnim, record, tracks, recordSpeed, skipSpeed,
           placedSongIndex, EffectsValues, leftKnob, rightKnob, leftKnobRange, rightKnobRange, recordSkipClip,
           needleLiftClip, needleDropClip)
  OPERATIONS(ObjectController, StopRecord)

  bool needleLifted = false;
  int jumps = 0;  // of the needle, so far

  bool KnobsPlaced() const;
  int CountRight() const;
  int GetSongIndex() const;  // of the track below the needle
  float Speed() const;       // as the left knob has it
  float Loudness() const;    // as the right one has it, from 0 to 2
  void StopRecord();         // it runs out

 protected:
  void Started() override;
  void Enabled() override;
  void Disabled() override;
  void Update() override;

 private:
  void InitRecord(GameEventData& data);
  void FadePlayerOut(GameEventData&);
  void CleanUp(GameEventData&) { DeactivateRecordPlayer(); }

  void LiftNeedle(RotateObject& lifted);
  void LowerNeedle(RotateObject& lowered);
  void TurnHead(float degrees, float seconds);
  void KnobPlaced(Knob&);
  void RepeatMusic();
  void Skip();
  void PlayerElementsPlaced();
  void DeactivateRecordPlayer();

  Ref<AudioSource> source;
  Ref<QueueMusic> placedMusicQueue;
  TweenId m_repeating = 0, m_spinning = 0;
  float m_sourceVolume = 0.8f;
  float m_skipTime = 0;  // seconds into the clip, where it jumps to
  bool m_recordPlayerActive = true;
};
