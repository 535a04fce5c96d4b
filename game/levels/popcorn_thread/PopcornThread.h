#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Routine.h"
#include "game/answers/TriesAgain.h"
#include "game/levels/popcorn_thread/ShuffleablesRepeatingPattern.h"

class Animator;
class SpriteRenderer;

// A thread between two who would like to meet. At first, and whenever it has changed, they go towards each other, a
// piece from each end at a time. They quarrel as soon as these differ, and both have enough where no pattern goes on
// like that; later, they try again. Whoever eats is an animator that "Steps", "Sulks" and "Kisses".
class PopcornThread : public ShuffleablesRepeatingPattern, public ITries {
 public:
  struct Sound {
    std::string kind;  // the first letter
    std::vector<Asset<AudioClip>> clips;
    RECORD(kind, clips)
  };
  std::vector<Sound> sounds;
  std::vector<Asset<AudioClip>> quarrelSounds, eatSounds;
  Ref<SceneObject> clockHand;  // goes on by a minute with each pair
  Ref<Animator> left, right;   // who eats from there
  Ref<SceneObject> thought;    // of the right one, who would rather have something else:
  Ref<SpriteRenderer> wish;
  Ref<SceneObject> meeting;  // where they do
  SETTINGS(ShuffleablesRepeatingPattern, sounds, quarrelSounds, eatSounds, clockHand, left, right, thought, wish,
           meeting)
  OPERATIONS(ShuffleablesRepeatingPattern, EatNext, Meet)

  void EatNext();  // both, once it is solved
  void Meet();
  bool IsInVain() const override { return m_haveQuarrelled && !m_trial.IsRunning(); }
  void Try() override { m_trial = GoTowardsEachOther(); }

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;
  void ObjectPickedUp(DragObjectBase& taken) override;
  void ObjectDropped(DragObjectBase& dropped) override;

 private:
  void LevelIsIn(LevelInterface&);
  Routine GoTowardsEachOther();
  std::size_t PatternGoesOnFor() const;  // so many pieces from the left
  void Quarrel(DragObjectBase& his, DragObjectBase& hers);
  void GoOnByAMinute();
  void GoHome();

  Routine m_trial;
  bool m_haveQuarrelled = false;
  float m_early = 0;  // the hand's turn, a minute for each pair before the hour
  Vec3 m_leftHome, m_rightHome;
  std::size_t m_eaten = 0;  // by each of them
};
