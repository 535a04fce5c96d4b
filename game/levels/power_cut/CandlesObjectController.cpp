#include "game/levels/power_cut/CandlesObjectController.h"

#include "game/events/GameEventManager.h"
#include "game/mechanics/fire/Candle.h"

REGISTER_COMPONENT(CandlesObjectController)

void CandlesObjectController::Started() {
  SetObjects(std::vector<Ref<LevelObject>>(Candles.begin(), Candles.end()));
  RegisterObjectController();
}

void CandlesObjectController::Enabled() {
  GameEventManager::ListenToOwn<GameEvent_ObjectStateChange, GameEvent_ObjectPositioned>(
      Candles, this, &CandlesObjectController::CheckSolvedCondition);
}

void CandlesObjectController::CheckSolvedCondition(Candle&) {
  int solutionId = 0;
  bool isSolved = false;
  switch (PlacedConditionType) {
    case CompletionType::AllExtinguished: isSolved = AreAll(false); break;
    case CompletionType::AllLit: isSolved = AreAll(true); break;
    case CompletionType::FlatOrSlopedAlignment: isSolved = CheckAlignmentSolution(solutionId); break;
  }
  Report(isSolved, solutionId, Dependencies::Ignored);
}

bool CandlesObjectController::AreAll(bool lit) const {
  return std::all_of(Candles.begin(), Candles.end(), [=](const Candle* candle) { return candle->IsLit() == lit; });
}

// ---- Wicks in line

static bool AreLikeSteps(float one, float other) {
  constexpr float kUneven = 3;  // a factor between steps that an eye still takes for stairs
  const float part = other / one;
  return part * kUneven >= 1 && part <= kUneven;
}

bool CandlesObjectController::CheckAlignmentSolution(int& solutionId) { return AreAll(false) && AreInLine(solutionId); }

bool CandlesObjectController::AreInLine(int& solutionId) {
  PositionedFlatCount = PositionedSlopedCount = 0;
  const int count = static_cast<int>(Candles->size());
  if (count < 2) return false;
  Measure();
  for (int i = 0; i < count; ++i) {
    PositionedFlatCount += IsFlat(i);
    PositionedSlopedCount += IsSloped(i);
  }
  solutionId = PositionedFlatCount == count ? FLAT_SOLUTION_ID : SLOPE_SOLUTION_ID;
  return PositionedFlatCount == count || PositionedSlopedCount == count;
}

int CandlesObjectController::CountInLine() {
  const int count = static_cast<int>(Candles->size());
  int solutionId, inLine = 2;
  if (AreInLine(solutionId)) return count;
  const auto goesOn = [this](int i) {
    return IsFlat(1) ? IsFlat(i) : AreLikeSteps(m_heightDeltas[1], m_heightDeltas[i]);
  };
  while (inLine + 1 < count && goesOn(inLine)) ++inLine;
  return inLine;
}

std::vector<bool> CandlesObjectController::StandWithMost() {
  const int count = static_cast<int>(Candles->size());
  int solutionId;
  if (AreInLine(solutionId)) return std::vector<bool>(count, true);
  std::size_t most = 1;
  std::vector<bool> areWithMost(count);
  for (unsigned some = 1; some + 1 < 1u << count; ++some) {
    std::vector<int> wicks;
    for (int i = 0; i < count; ++i)
      if (some >> i & 1) wicks.push_back(i);
    const bool isAnotherPair =
        most == 2 && wicks.size() == 2 && std::ranges::none_of(wicks, [&](int i) { return areWithMost[i]; });
    if ((wicks.size() <= most && !isAnotherPair) || !AreInLineAlone(wicks)) continue;
    if (!isAnotherPair) areWithMost.assign(count, false);
    for (int i : wicks) areWithMost[i] = true;
    most = wicks.size();
  }
  return areWithMost;
}

bool CandlesObjectController::AreInLineAlone(const std::vector<int>& wicks) const {
  constexpr std::size_t kByChance = 3;  // wicks that may make stairs from the start
  bool areLevel = true;
  std::vector<float> steps;
  for (std::size_t i = 1; i < wicks.size(); ++i) {
    const int one = wicks[i - 1], next = wicks[i];
    const float height = (*Candles)[next]->WickHeight() - (*Candles)[one]->WickHeight();
    areLevel &= std::abs(height) <= FlatDeltaTolerence;
    steps.push_back(height / static_cast<float>(next - one));
  }
  const auto [lowest, highest] = std::ranges::minmax(steps);
  return areLevel || (wicks.size() > kByChance && AreLikeSteps(lowest, highest));
}

void CandlesObjectController::Measure() {
  m_heightDeltas.resize(Candles->size());
  m_slopeDeltasNormalizedRange.resize(Candles->size());
  std::vector<float> heights;
  for (const Candle* candle : Candles) heights.push_back(candle->WickHeight());
  const auto [lowest, highest] = std::ranges::minmax(heights);
  for (std::size_t i = 1; i < heights.size(); ++i) {
    m_heightDeltas[i] = heights[i] - heights[i - 1];
    m_slopeDeltasNormalizedRange[i] = m_heightDeltas[i] / (highest - lowest);  // no number when all are level
  }
}

bool CandlesObjectController::IsFlat(std::size_t candle) const {
  return candle == 0 || std::abs(m_heightDeltas[candle]) <= FlatDeltaTolerence;
}

bool CandlesObjectController::IsSloped(std::size_t candle) const {
  if (candle == 0) return true;
  const float step = m_slopeDeltasNormalizedRange[candle], evenStep = 1 / static_cast<float>(Candles->size());
  const bool isUp = m_heightDeltas[1] >= 0;
  return (step >= 0) == isUp && std::abs(std::abs(step) - evenStep) <= SlopeDeltaNormalTolerence;
}
