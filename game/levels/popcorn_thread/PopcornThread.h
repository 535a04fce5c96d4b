#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Routine.h"
#include "game/answers/TriesAgain.h"
#include "game/levels/popcorn_thread/ShuffleablesRepeatingPattern.h"

class Animator;
class SpriteRenderer;

// A thread between two who would like to meet. At first, and whenever it has changed, they go towards each other, a
// piece from each end at a time, and quarrel as soon as these differ; later, they try again. The same from both ends is
// solution 1. The same twice is 2: then one runs ahead of the other, and both eat the same, too. Things whose names
// begin alike are alike. Whoever eats is an animator that "Steps", "Sulks" and "Kisses".
class PopcornThread : public ShuffleablesRepeatingPattern, public ITries {
 public:
  struct Sound {
    std::string kind;  // the first letter
    std::vector<Asset<AudioClip>> clips;
    RECORD(kind, clips)
  };
  std::vector<Sound> sounds;
  std::vector<Asset<AudioClip>> quarrelSounds, eatSounds;
  Ref<SceneObject> clockHand;   // goes on by a minute with each pair
  Ref<Animator> left, right;    // who eats from there
  Ref<DragObjectBase> forBoth;  // there is only one of it
  Ref<SceneObject> thought;     // of one of them, who would like what the other one has:
  Ref<SpriteRenderer> wish;
  Ref<SceneObject> meeting;  // where they share the last piece
  SETTINGS(ShuffleablesRepeatingPattern, sounds, quarrelSounds, eatSounds, clockHand, left, right, forBoth, thought,
           wish, meeting)
  OPERATIONS(ShuffleablesRepeatingPattern, EatNext, Meet)

  void EatNext();  // both, once it is solved
  void Meet();
  int GetSolutionId() override;
  bool IsInVain() const override { return m_haveQuarrelled && !m_trial.IsRunning(); }
  void Try() override { m_trial = GoTowardsEachOther(); }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;
  void ObjectPickedUp(DragObjectBase& taken) override;
  void ObjectDropped(DragObjectBase& dropped) override;
  bool IsInOrder(const std::string& kinds) const override;

 private:
  void LevelIsIn(LevelInterface&);
  Routine GoTowardsEachOther();
  void Quarrel(DragObjectBase& his, DragObjectBase& hers);
  void GoOnByAMinute();
  void GoHome();

  Routine m_trial;
  bool m_haveQuarrelled = false;
  Ref<Animator> m_envious;
  float m_early = 0;  // the hand's turn, a minute for each pair before the hour
  Vec3 m_leftHome, m_rightHome;
  int m_eaten = 0;  // by each of them
};
