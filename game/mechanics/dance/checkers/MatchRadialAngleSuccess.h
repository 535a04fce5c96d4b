#pragma once
#include "game/mechanics/dance/checkers/SolveChecker.h"

class RadialObject;

// Right when all rings are turned alike, or are equally wide, or both. They then settle exactly so.
class MatchRadialAngleSuccess : public SolveChecker {
 public:
  std::vector<Ref<RadialObject>> allRadials;  // if some are placed from the start, the others go by those
  bool matchOnAngle = false;
  float minimumAngularPrecision = 2;   // degrees
  float symmetryAngle = 720;           // turned by this, a ring looks as before; 0, 360 or more: only after a round
  std::vector<float> legalIncrements;  // angles at which they may match; any when left empty
  bool matchOnRadius = false;
  float minimumRadiusPrecision = 0.1f;  // units
  SETTINGS(SolveChecker, allRadials, matchOnAngle, minimumAngularPrecision, symmetryAngle, legalIncrements,
           matchOnRadius, minimumRadiusPrecision)

  bool CheckIsSolved(LevelObject& callingObject) override;

 protected:
  void Started() override;

 private:
  float Way(const RadialObject& from, const RadialObject& to) const;  // degrees to the nearest angle that looks alike
  bool Match(const RadialObject& sent, const RadialObject& other) const;
  bool IsLegal(const RadialObject& ring) const;
  void SetPlacedAll(const RadialObject& sent);
};
