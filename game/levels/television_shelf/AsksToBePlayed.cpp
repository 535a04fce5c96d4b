#include "game/levels/television_shelf/AsksToBePlayed.h"

#include "engine/core/Clock.h"
#include "game/audio/SoundFX.h"
#include "game/input/GameCursor.h"
#include "game/levels/television_shelf/GameboyMiniGame.h"

REGISTER_COMPONENT(AsksToBePlayed)

void AsksToBePlayed::Update() {
  constexpr float kFirst = 0.4f;  // seconds
  auto& console = *object().Get<GameboyMiniGame>();
  console.isMisfit = console.InsideTarget() && console.IsAtRest() && !console.IsMinigameSolved();
  const GameCursor* hand = GameCursor::Input();
  if (!console.isMisfit) m_wait = kFirst;
  else if (hand && hand->isHoldingObject) m_wait = interval;  // somebody plays
  else if ((m_wait -= TheClock.frame) < 0) m_wait = interval, SoundFX::Play(sounds);
}
