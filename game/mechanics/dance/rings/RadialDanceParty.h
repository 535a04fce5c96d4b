#pragma once
#include "game/flow/Level.h"

class RadialCatIntro;
class RadialDance;

// A level of several dances, one after another. It may begin with a cat that wants to be stroked, and is won with the
// last dance.
class RadialDanceParty : public Level {
 public:
  Ref<RadialCatIntro> intro;             // may be empty
  std::vector<Ref<RadialDance>> dances;  // in the order of play; only the one that is danced is active
  int index = -1;                        // the dance that is danced, or begins; -1 is the intro
  Template circleTransitionPrefab;       // with a CircleIntro: how each new ground comes
  float firstRadialTiming = 1;           // seconds until the first dance enters
  bool doOutroCircleWipe = false;        // after the last one, another ground comes
  float lastRadialTiming = 1;            // that many seconds later
  Color LastWipeColor;
  bool doDanceSuccessSound = false;
  SETTINGS(Level, intro, dances, index, circleTransitionPrefab, firstRadialTiming, doOutroCircleWipe, lastRadialTiming,
           LastWipeColor, doDanceSuccessSound)

  Color BackgroundColor() const override;
  void Init(int randomSeed) override;
  bool CheckWinCondition(GameEventData& data) override;
  void SetLevelHintTaken(bool usedHint) override;

 protected:
  void Created() override;
  void Enabled() override;
  void Update() override;

 private:
  void BeginDances();
  void UpdatePartyCondition(GameEventData& data);

  std::vector<Ref<RadialDance>> m_finishedDances;
};
