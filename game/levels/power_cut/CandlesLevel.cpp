#include "game/levels/power_cut/CandlesLevel.h"

#include "engine/maths/Random.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Framing.h"
#include "game/levels/power_cut/Candle.h"
#include "game/levels/power_cut/CandlesObjectController.h"
#include "game/levels/power_cut/Match.h"

REGISTER_COMPONENT(CandlesLevel)

void CandlesLevel::Started() {
  auto* puzzle = object().Get<CandlesObjectController>();
  int solution;
  do LayOut();
  while (puzzle && puzzle->CheckAlignmentSolution(solution));
  if (Match) Match->SetDropType(DragObjectBase::DropType::Physics);
}

void CandlesLevel::LayOut() {
  const Rect view = Helpers::WorldScreenBounds().Flat();
  const float step = view.Size().x / static_cast<float>(CandleCount + 1);
  int index = 0;
  for (Candle* candle : object().AllInChildren<Candle>(Inactive::Included)) {
    candle->Init({.layout = true,
                  .drips = true,
                  .index = index,
                  .candleCount = CandleCount,
                  .match = Match,
                  .floorHeight = FloorHeight,
                  .startHeightNormal = TheRandom.Unit(),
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
