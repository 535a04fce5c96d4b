#pragma once
#include "game/flow/Level.h"
#include "game/mechanics/fire/Flame.h"

class Match;

// Lays out a row of candles, each in a holder of its own.
class CandlesLevel : public Level {
 public:
  int CandleCount = 6;
  ::FlameType StartFlame = ::FlameType::Normal;
  float FloorHeight = -5;
  float BurnSpeed = 1;              // heights a second
  float Step = 0;                   // units between the heights at which they only glow; 0: they burn on
  std::vector<Ref<Match>> Matches;  // that light them
  // One for each candle:
  std::vector<float> StartHeights;              // 0 to 1
  std::vector<float> HolderXOffsets;            // of a holder whose candle doesn't stand in its middle
  std::vector<float> HolderDepths;              // units that the candle stands in it; left out, it stands on it
  std::vector<Asset<Sprite>> CandleHolders;     // their pivot stands on the floor
  std::vector<Asset<Sprite>> CandleMeltFrames;  // of their tips, from the longest candle to the shortest
  SETTINGS(Level, CandleCount, StartFlame, FloorHeight, BurnSpeed, Step, Matches, StartHeights, HolderXOffsets,
           HolderDepths, CandleHolders, CandleMeltFrames)

 protected:
  void Started() override;

 private:
  void LayOut();
};
