#include "game/levels/television_shelf/AsksToBePlayed.h"

#include "game/answers/HandsRest.h"
#include "game/audio/SoundFX.h"
#include "game/levels/television_shelf/GameboyMiniGame.h"

REGISTER_COMPONENT(AsksToBePlayed)

void AsksToBePlayed::Update() {
  auto& console = object().Need<GameboyMiniGame>();
  console.isMisfit = console.InsideTarget() && console.IsAtRest() && !console.IsMinigameSolved();
}

bool AsksToBePlayed::IsDue() const { return object().Need<GameboyMiniGame>().isMisfit && !Hand().IsBroken(); }

void AsksToBePlayed::Beckon() { SoundFX::Play(sounds); }
