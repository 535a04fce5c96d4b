#pragma once
#include "engine/core/Component.h"
#include "engine/core/Routine.h"

class LevelInterface;
class UIModalContent;
struct GameEventData;

// Explains something once, in a dialog. Until the player has answered, the level takes no input.
class Tutorial : public Component {
 public:
  Ref<UIModalContent> TutorialStartContent;  // its answers call CompleteTutorial
  float TutorialPopDelay = 1;                // real seconds until it shows
  bool ReturnToPrevStateOnComplete = true;   // from the state that showed it over the level, if there was one

  SETTINGS(Component, TutorialStartContent, TutorialPopDelay, ReturnToPrevStateOnComplete)
  OPERATIONS(Component, StartTutorial, CompleteTutorial)

  bool Active() const { return m_tutorialActive; }
  void StartTutorial(bool tooltip);  // as a tooltip it shows at once, and the player may close it without an answer
  void CompleteTutorial();

 protected:
  void Enabled() override;
  virtual void OnTutorialComplete() {}
  void DismissTutorialModal(GameEventData&) { m_tutorialActive = false; }

 private:
  Routine Show(float delay, Ref<LevelInterface> level);

  bool m_tutorialActive = false;
};
