#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "game/answers/TriesAgain.h"
#include "game/mechanics/rows/Shuffleables.h"

class DragObject;
class Interlude;
struct GameEventData;

// A row of crackers. With each that is let go they count off, as far as they are in order. There the cat, who waits for
// them, yawns, and later they count again. As soon as all are in order the cat pulls the first one; from then
// on each goes off that is taken, or that something from another cracker is let go on. What was in it stands behind it
// until then, in a child of its own.
class CrackersShuffleables : public Shuffleables, public ITries {
 public:
  Ref<Interlude> m_catGrabInterlude;
  float crackerOpenDelay = 1;  // seconds from its start to the first bang
  float crackerOpenSpeed = 1;  // of the animation
  std::vector<Asset<AudioClip>> crackerPopSFX;
  Ref<SceneObject> trainsParent;  // of what has come out
  SETTINGS(Shuffleables, m_catGrabInterlude, crackerOpenDelay, crackerOpenSpeed, crackerPopSFX, trainsParent)
  OPERATIONS(Shuffleables, PopAnimation, PopAnimationComplete)

  void PopAnimation(SceneObject* cracker);
  void PopAnimationComplete(SceneObject* cracker);  // told by the end of its animation

  // Whose turn it is, once the cat has shown how: the first that is still whole. Null before, and after the last one.
  const DragObjectBase* Next() const;
  bool HasPlayerPulled() const { return m_pulled > 1; }  // after the cat

  void UpdateSolvedCondition() override;
  bool IsInVain() const override;
  void Try() override;  // counts off

 protected:
  void Enabled() override;
  void ObjectPickedUp(DragObjectBase& cracker) override;
  void ObjectDropped(DragObjectBase& cracker) override;

 private:
  void Count(int number, int inOrder);
  void Refused();
  void CatBegins(Interlude&);
  void PopFirst();
  void SomethingDropped(GameEventData& data);
  void PopThoseUnder(const LevelObject& dropped);
  void FreeContents(const SceneObject& cracker);

  TweenId m_counting = 0;
  int m_pulled = 0;
  bool m_crackerAnimationFinished = false;  // the cat has shown how
};
