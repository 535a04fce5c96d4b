#pragma once
#include "game/input/PadloomPlayer.h"

// The game's buttons, to ask for several at once: PadloomActions::Enter | PadloomActions::Start.
enum class PadloomActions {
  None = 0,
  Enter = 1,
  Back = 2,
  Start = 4,
  NextObj = 16,
  PrevObj = 32,
  RightObj = 64,
  LeftObj = 128,
  ActionTopRow1 = 256,
  ActionTopRow2 = 512
};
constexpr PadloomActions operator|(PadloomActions a, PadloomActions b) {
  return static_cast<PadloomActions>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr PadloomActions operator&(PadloomActions a, PadloomActions b) {
  return static_cast<PadloomActions>(static_cast<int>(a) & static_cast<int>(b));
}

class PadloomPlayerActions {
 public:
  static constexpr auto AllPadloomActions = static_cast<PadloomActions>(1015);

  // Which of them answer yes. They become the last interaction, if there are any.
  static PadloomActions Custom(PadloomActions mask, PadloomPlayer::ButtonQuery query);
  static PadloomActions GetActions(PadloomActions mask) { return Custom(mask, &InputAction::held); }
  static PadloomActions GetActionsDown(PadloomActions mask) { return Custom(mask, &InputAction::down); }
  static PadloomActions GetActionsUp(PadloomActions mask) { return Custom(mask, &InputAction::up); }

  static bool GetButton(PadloomActions mask) { return GetActions(mask) != PadloomActions::None; }
  static bool GetButtonDown(PadloomActions mask) { return GetActionsDown(mask) != PadloomActions::None; }
  static bool GetButtonUp(PadloomActions mask) { return GetActionsUp(mask) != PadloomActions::None; }

  static PadloomActions LastInteraction() { return m_lastInteraction; }
  static void SetLastInteraction(PadloomActions actions) {
    if (actions != PadloomActions::None) m_lastInteraction = actions;
  }

 private:
  static inline PadloomActions m_lastInteraction = PadloomActions::None;
};
