#pragma once
#include "game/objects/ObjectController.h"

class Candle;

// In order once all candles are out and their wicks are level, or make even stairs. Or, simpler, once all are out or
// lit.
class CandlesObjectController : public ObjectController {
 public:
  static constexpr int FLAT_SOLUTION_ID = 0, SLOPE_SOLUTION_ID = 1;
  INNER_ENUM(CompletionType, FlatOrSlopedAlignment, AllExtinguished, AllLit)

  CompletionType PlacedConditionType = CompletionType::FlatOrSlopedAlignment;
  SharedList<Ref<Candle>> Candles;         // as they stand in their row
  float FlatDeltaTolerence = 0.01f;        // units between neighbouring wicks
  float SlopeDeltaNormalTolerence = 0.1f;  // of a step of the stairs, as a part of their whole height
  SETTINGS(ObjectController, PlacedConditionType, Candles, FlatDeltaTolerence, SlopeDeltaNormalTolerence)

  // Of the last test: how many wicks are level with the one before, or a step from it. The first one counts as both.
  int PositionedFlatCount = 0, PositionedSlopedCount = 0;

  void CheckSolvedCondition(Candle&);
  bool CheckAlignmentSolution(int& solutionId);
  int CountInLine();  // from the first wick on, whether they burn or not; any two are, and all are as they are to be
  // For each wick: whether it is one of the most that are level, or that make stairs but for one. Two pairs both count.
  std::vector<bool> StandWithMost();

 protected:
  void Started() override;
  void Enabled() override;

 private:
  bool AreAll(bool lit) const;
  bool AreInLine(int& solutionId);
  bool AreInLineAlone(const std::vector<int>& wicks) const;  // as if there were no others
  void Measure();
  bool IsFlat(std::size_t candle) const;
  bool IsSloped(std::size_t candle) const;

  std::vector<float> m_heightDeltas;                // from the wick before; 0 for the first
  std::vector<float> m_slopeDeltasNormalizedRange;  // likewise, as a part of the whole height
};
