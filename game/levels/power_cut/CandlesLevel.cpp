#include "game/levels/power_cut/CandlesLevel.h"

#include "engine/maths/Random.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Framing.h"
#include "game/levels/power_cut/CandlesObjectController.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Match.h"

REGISTER_COMPONENT(CandlesLevel)

void CandlesLevel::Started() {
  const std::vector<Candle*> candles = object().AllInChildren<Candle>(Inactive::Included);
  const std::size_t depths = HolderDepths.empty() ? candles.size() : HolderDepths.size();
  if (std::min({CandleHolders.size(), HolderXOffsets.size(), depths}) < candles.size())
    throw std::runtime_error(Title() + " lacks a holder, its offset or its depth for one of its candles");
  LayOut(candles);
  constexpr int kTries = 9;
  auto* row = object().Get<CandlesObjectController>();
  int solutionId;  // is for the player to find
  for (int i = 0; i < kTries && row && row->CheckAlignmentSolution(solutionId); ++i) LayOut(candles);
  if (Match) Match->dropType = DragObjectBase::DropType::Physics;
}

void CandlesLevel::LayOut(const std::vector<Candle*>& candles) {
  const Rect view = Helpers::WorldScreenBounds().Flat();
  const float step = view.Size().x / static_cast<float>(CandleCount + 1);
  int index = 0;
  for (Candle* candle : candles) {
    candle->Init({.layout = true,
                  .drips = true,
                  .index = index,
                  .candleCount = CandleCount,
                  .match = Match,
                  .floorHeight = FloorHeight,
                  .startHeightNormal = TheRandom.Unit(),
                  .burnSpeed = BurnSpeed,
                  .holder = CandleHolders.at(index),
                  .holderXOffset = HolderXOffsets.at(index),
                  .holderDepth = HolderDepths.empty() ? 0 : HolderDepths.at(index),
                  .meltFrames = CandleMeltFrames,
                  .startFlame = StartFlame,
                  .positionRange = {view.min.x + step, view.min.x + step * static_cast<float>(CandleCount)}});
    ++index;
  }
}
