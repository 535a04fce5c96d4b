#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Routine.h"
#include "game/answers/TriesAgain.h"
#include "game/levels/popcorn_thread/ShuffleablesRepeatingPattern.h"

class Animator;

// A thread in place of a clock's chain. At first, and whenever it has changed, the clock tries it from above, each
// piece with its own sound, and stops where the beat is lost; later, again. Things whose names begin alike
// sound alike. To that, some dance: each step is a trigger of their animators, the piece's first letter, and so are
// "Falls" where the beat is lost, and "Marches" or "Waltzes" once all is in time: if it is the same from both ends, or
// one figure again and again, or with RequirePalindrome only if it is both. A march is solution 1, a waltz 2. All of a
// kind together is tidy, but at the third same step everybody "Dozes".
class PopcornThread : public ShuffleablesRepeatingPattern, public ITries {
 public:
  struct Sound {
    std::string kind;  // the first letter
    std::vector<Asset<AudioClip>> clips;
    RECORD(kind, clips)
  };
  std::vector<Sound> sounds;
  std::vector<Asset<AudioClip>> stumbleSounds, eatSounds;
  Ref<SceneObject> clockHand;  // goes on at each beat
  Ref<SceneObject> beak;       // where the thread ends
  std::vector<Ref<Animator>> dancers;
  float beat = 0.3f;  // seconds
  SETTINGS(ShuffleablesRepeatingPattern, sounds, stumbleSounds, eatSounds, clockHand, beak, dancers, beat)
  OPERATIONS(ShuffleablesRepeatingPattern, EatNext)

  PopcornThread() { RequirePalindrome = false; }
  void EatNext();  // the uppermost piece, and the others come up
  int GetSolutionId() override;
  bool IsInVain() const override { return m_isLost && !m_trial.IsRunning(); }
  void Try() override { m_trial = Play(); }

 protected:
  void Started() override;
  void Enabled() override;
  void ObjectPickedUp(DragObjectBase& taken) override;
  void ObjectDropped(DragObjectBase& dropped) override;
  bool IsInOrder(const std::string& kinds) const override;

 private:
  void LevelIsIn(LevelInterface&);
  Routine Play();
  void Dance(std::string_view step);
  bool IsWaltz() const;
  std::string Downwards() const;        // the kinds, as the clock tries them
  std::size_t BeatsUntilBored() const;  // all, unless the thread is sorted by kind
  std::size_t BeatsInTime() const;
  void SetBack();  // the clock

  Routine m_trial;
  bool m_isLost = false;  // the beat
  float m_early = 0;      // the hand's turn, a beat for each piece before the hour
  int m_eaten = 0;
};
