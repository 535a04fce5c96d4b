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

bool CandlesObjectController::CheckAlignmentSolution(int& solutionId) {
  PositionedFlatCount = PositionedSlopedCount = InLineFromFirst = 0;
  const int count = static_cast<int>(Candles->size());
  if (count < 2 || std::ranges::any_of(*Candles, &Candle::IsChanging)) return false;
  Measure();
  for (int i = 0; i < count; ++i) {
    const bool goesOn = i < 2 || std::abs(m_heightDeltas[i] - m_heightDeltas[1]) <= FlatDeltaTolerence;
    if (InLineFromFirst == i && goesOn) ++InLineFromFirst;
    PositionedFlatCount += IsFlat(i);
    PositionedSlopedCount += IsSloped(i);
  }
  solutionId = PositionedFlatCount == count ? FLAT_SOLUTION_ID : SLOPE_SOLUTION_ID;
  return PositionedFlatCount == count || PositionedSlopedCount == count || IsHill();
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

// Even steps, and as seen in a mirror from its middle on: up and down again, or down and up.
bool CandlesObjectController::IsHill() const {
  const auto alike = [this](float a, float b) { return std::abs(a - b) <= FlatDeltaTolerence; };
  for (std::size_t i = 1; 2 * i <= m_heightDeltas.size(); ++i) {
    const float step = m_heightDeltas[i], opposite = m_heightDeltas[m_heightDeltas.size() - i];
    if (!alike(step, m_heightDeltas[1]) || !alike(step, -opposite)) return false;
  }
  return true;
}
