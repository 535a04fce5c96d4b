#pragma once
#include "game/flow/Level.h"
#include "game/mechanics/fire/Flame.h"

class Candle;
class Match;

// Lays out a row of candles, each of any height and in a holder of its own.
class CandlesLevel : public Level {
 public:
  int CandleCount = 6;
  ::FlameType StartFlame = ::FlameType::Normal;
  float FloorHeight = -5;
  float BurnSpeed = 1;  // heights a second
  Ref<::Match> Match;   // that lights them
  // One for each candle:
  std::vector<float> HolderXOffsets;            // of a holder whose candle doesn't stand in its middle
  std::vector<float> HolderDepths;              // units that the candle stands in it; left out, it stands on it
  std::vector<Asset<Sprite>> CandleHolders;     // their pivot stands on the floor
  std::vector<Asset<Sprite>> CandleMeltFrames;  // of their tips, from the longest candle to the shortest
  SETTINGS(Level, CandleCount, StartFlame, FloorHeight, BurnSpeed, Match, HolderXOffsets, HolderDepths, CandleHolders,
           CandleMeltFrames)

 protected:
  void Started() override;

 private:
  void LayOut(const std::vector<Candle*>& candles);
};
