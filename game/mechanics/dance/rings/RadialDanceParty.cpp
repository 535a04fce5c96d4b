/*
 * Runs a level as a chain of dances, with index telling how far it has come. Init either starts
 * the intro, which Update then waits for, or goes straight to BeginDances. A solved dance reaches
 * UpdatePartyCondition, which moves index on and gives the finished dance its successor; that
 * dance starts it once its own pieces have gone. Winning depends on the last dance in the list
 * being among the finished ones.
 */
#include "game/mechanics/dance/rings/RadialDanceParty.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/dance/catintro/RadialCatIntro.h"
#include "game/mechanics/dance/rings/CircleIntro.h"
#include "game/mechanics/dance/rings/RadialDance.h"

REGISTER_COMPONENT(RadialDanceParty)

void RadialDanceParty::Created() {
  for (RadialDance* dance : dances)
    if (dance) dance->object().SetActive(false);
}

void RadialDanceParty::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &RadialDanceParty::UpdatePartyCondition);
}

void RadialDanceParty::Init(int randomSeed) {
  Level::Init(randomSeed);
  if (!intro) index = std::max(index, 0);
  if (index < 0) return intro->Init();
  for (int i = 0; i < std::min<int>(index, dances.size()); ++i) dances[i]->SetSolved(true);
  BeginDances();
}

void RadialDanceParty::Update() {
  // Init raises index to 0 where there is no intro, so past the first test there is one to ask.
  if (index >= 0 || !intro->IsComplete) return;
  index = 0;
  BeginDances();
}

void RadialDanceParty::BeginDances() {
  if (GameCursor* cursor = GameCursor::Input()) cursor->Reset();
  if (index >= static_cast<int>(dances.size())) return LogError("Radial Dance Party is missing the dances.");
  if (intro) intro->object().SetActive(false);
  for (RadialDance* dance : dances) dance->circlePrefab = circleTransitionPrefab;
  dances[index]->Initialize(firstRadialTiming);
}

void RadialDanceParty::UpdatePartyCondition(GameEventData& data) {
  auto* dance = data.ObjectController.As<RadialDance>();
  if (!dance) return;
  if (!Helpers::Contains(dances, dance))
    return LogWarning("Radial dance " + dance->object().name + " is missing from the party list.");
  // A dance that reported twice would otherwise move index on twice and skip one.
  if (Helpers::Contains(m_finishedDances, dance))
    return LogWarning("Radial Dance " + dance->object().name + " is already marked as finished.");
  if (!dance->IsSolved) return;
  ++index;
  m_finishedDances.push_back(dance);
  dance->DeactivateDanceObjects();
  if (index < static_cast<int>(dances.size())) {
    // With three dances, solving the first makes index 1 and dances[1] its successor. After the
    // last, index is 3 and only the closing wipe may follow.
    dance->nextDance = dances[index];
  } else if (doOutroCircleWipe && circleTransitionPrefab) {
    if (auto* circle = Instantiate(*circleTransitionPrefab, &object())->Get<CircleIntro>())
      circle->Intro(LastWipeColor, lastRadialTiming);
  }
  if (SoundFX* sounds = SoundFX::Instance(); sounds && doDanceSuccessSound) sounds->SuccessSound();
}

bool RadialDanceParty::CheckWinCondition(GameEventData& data) {
  return !dances.empty() && Helpers::Contains(m_finishedDances, dances.back()) && Level::CheckWinCondition(data);
}

// Whoever has looked at an earlier stage has not seen how it ends.
void RadialDanceParty::SetLevelHintTaken(bool usedHint) {
  if (index + 1 == static_cast<int>(dances.size())) Level::SetLevelHintTaken(usedHint);
}

Color RadialDanceParty::BackgroundColor() const {
  // Changes as soon as a dance is solved, while its pieces are still leaving. With index outside
  // the list, before the first dance or after the last, the intro or the level answers.
  if (index >= 0 && index < static_cast<int>(dances.size())) return dances[index]->backgroundColor;
  return intro ? intro->BackgroundColor() : Level::BackgroundColor();
}
