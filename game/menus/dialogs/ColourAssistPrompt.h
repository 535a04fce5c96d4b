#pragma once
#include "engine/maths/Vector.h"
#include "game/menus/dialogs/Tutorial.h"

// Offers other colours once, in the first level in which colours matter, as soon as the hand rests there.
class ColourAssistPrompt : public Tutorial {
 public:
  SETTINGS(Tutorial)
  OPERATIONS(Tutorial, SetColourAssistPref)

  void SetColourAssistPref(bool active);  // the player's answer

 protected:
  void Enabled() override;
  void Update() override;
  void OnTutorialComplete() override;

 private:
  void OfferFor(GameEventData& data);

  Ref<LevelInterface> m_level;  // in which it is still to be asked
  Vec2 m_handAt;                // on the screen
  float m_rested = 0;           // real seconds
};
