#include "game/levels/power_cut/CandlesLevel.h"

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Framing.h"
#include "game/levels/power_cut/CandlesObjectController.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Match.h"

REGISTER_COMPONENT(CandlesLevel)

void CandlesLevel::Started() {
  LayOut();
  auto* puzzle = object().Get<CandlesObjectController>();
  using enum CandlesObjectController::CompletionType;
  int solution;
  if (puzzle && puzzle->PlacedConditionType == FlatOrSlopedAlignment && puzzle->CheckAlignmentSolution(solution))
    LogError(Title() + ": its candles are in line from the start");
}

void CandlesLevel::LayOut() {
  const Rect view = Helpers::WorldScreenBounds().Flat();
  const float step = view.Size().x / static_cast<float>(CandleCount + 1);
  const std::vector<Candle*> candles = object().AllInChildren<Candle>(Inactive::Included);
  const std::size_t depths = HolderDepths.empty() ? candles.size() : HolderDepths.size();
  if (std::min({CandleHolders.size(), HolderXOffsets.size(), StartHeights.size(), depths}) < candles.size())
    throw std::runtime_error(Title() + " lacks a holder, its offset, its depth or a height for one of its candles");
  int index = 0;
  for (Candle* candle : candles) {
    candle->Init({.layout = true,
                  .drips = true,
                  .index = index,
                  .candleCount = CandleCount,
                  .matches = Matches,
                  .floorHeight = FloorHeight,
                  .startHeightNormal = StartHeights.at(index),
                  .burnSpeed = BurnSpeed,
                  .step = Step,
                  .holder = CandleHolders.at(index),
                  .holderXOffset = HolderXOffsets.at(index),
                  .holderDepth = HolderDepths.empty() ? 0 : HolderDepths.at(index),
                  .meltFrames = CandleMeltFrames,
                  .startFlame = StartFlame,
                  .positionRange = {view.min.x + step, view.min.x + step * static_cast<float>(CandleCount)}});
    ++index;
  }
}
