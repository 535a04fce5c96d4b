#include "game/levels/power_cut/CandlesLevel.h"

#include "engine/maths/Random.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Framing.h"
#include "game/mechanics/fire/Candle.h"
#include "game/mechanics/fire/Match.h"

REGISTER_COMPONENT(CandlesLevel)

void CandlesLevel::Started() {
  const Rect view = Helpers::WorldScreenBounds().Flat();
  const float step = view.Size().x / static_cast<float>(CandleCount + 1);
  const std::vector<Candle*> candles = object().AllInChildren<Candle>(Inactive::Included);
  const std::size_t depths = HolderDepths.empty() ? candles.size() : HolderDepths.size();
  if (std::min({CandleHolders.size(), HolderXOffsets.size(), depths}) < candles.size())
    throw std::runtime_error(Title() + " lacks a holder, its offset or its depth for one of its candles");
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
  if (Match) Match->dropType = DragObjectBase::DropType::Physics;
}
