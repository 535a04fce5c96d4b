#include "game/levels/travel_desk/DrawerBossDLC2.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/SaveSystem.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/mechanics/switches/IndexedAnimation.h"
#include "game/objects/Draggables.h"
#include "game/objects/ObjectsOrder.h"

REGISTER_COMPONENT(DrawerBossDLC2)

std::string DrawerBossDLC2::BossPhaseDetails::SolutionId() const { return "DLC2Boss_" + WordFor(phaseState); }

const DrawerBossDLC2::BossPhaseDetails* DrawerBossDLC2::Phase(BossPhaseState state) const {
  const auto found = std::ranges::find(PhaseDetails, state, &BossPhaseDetails::phaseState);
  return found == PhaseDetails.end() ? nullptr : &*found;
}
DrawerBossDLC2::BossPhaseDetails* DrawerBossDLC2::Phase(BossPhaseState state) {
  return const_cast<BossPhaseDetails*>(std::as_const(*this).Phase(state));
}

bool DrawerBossDLC2::AreAllPhasesSolved() const {
  return std::ranges::all_of(PhaseDetails, &BossPhaseDetails::IsSolved);
}

// ---- The start, or where the player left off

void DrawerBossDLC2::Started() {
  MainDrawer->object().SetActive(false);
  Resume();
  BeginMusic();
}

void DrawerBossDLC2::Resume() {
  const auto* entry = object().GetInParents<LevelInterface>();
  const SaveData::LevelCompletionData* record = entry ? entry->GetLevelCompletionData() : nullptr;
  if (!record || record->solutions.empty() || entry->AllSolutionsFound()) return;
  for (BossPhaseDetails& phase : PhaseDetails) {
    if (!SaveData::GetLevelSolutionData(*record, phase.SolutionId())) continue;
    phase.objectController->SetSolved(true);
    phase.numPhaseSolutionsFound = kSteps;
    if (phase.finishedSign) phase.finishedSign->SetActive(true);
    if (BossPhaseDetails* hub = Phase(BossPhaseState::Hub)) ++hub->numPhaseSolutionsFound;
    m_currentMusicQueue += 2;
  }
}

void DrawerBossDLC2::BeginMusic() {
  Music* music = Music::Instance();
  if (!music || m_currentMusicQueue >= static_cast<int>(MusicQueues.size())) return;
  music->FadeMusic(0, 1, true, true, MusicQueues[m_currentMusicQueue]->Get<QueueMusic>());
}

void DrawerBossDLC2::Enabled() {
  DrawerBoss::Enabled();
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &DrawerBossDLC2::BeginBoss);
}

void DrawerBossDLC2::BeginBoss(LevelInterface&) {
  MainDrawer->object().SetActive(true);
  const BossPhaseDetails* first = Phase(StartState);
  const bool isChosen = first && first->IsPuzzlePhase() && !first->IsSolved();
  if (BossPhaseDetails* hub = Phase(BossPhaseState::Hub); hub && isChosen) ++hub->numPhaseSolutionsFound;
  SetPuzzleActive(isChosen ? StartState : BossPhaseState::Hub);
}

// ---- What lies in the drawer

void DrawerBossDLC2::SetPuzzleActive(BossPhaseState state) {
  if (state == m_currentState) return;
  m_currentState = state;
  m_isChanging = true;
  for (const BossPhaseDetails& phase : PhaseDetails)
    phase.objectController->object().SetActive(phase.phaseState == state);
  if (const BossPhaseDetails* phase = ActivePhase(); phase && phase->IsHubPhase()) TidyHub(*phase);
  constexpr float isChanged = 0.25f;  // seconds that it is shut
  WhenDrawerRests(m_bossStarted ? isChanged : 0, {this, &DrawerBossDLC2::OpenDrawer});
  QueuePhaseMusic();
}

void DrawerBossDLC2::TidyHub(const BossPhaseDetails& hub) {
  const auto* things = hub.objectController.As<DraggablesBase>();
  if (!things) return;
  for (DragObject* thing : things->dragObjects) {
    if (!thing) continue;
    thing->SetPlaced(false);
    thing->ResetSort();
  }
}

void DrawerBossDLC2::OpenDrawer() {
  m_bossStarted = true;
  MainDrawer->OpenDrawer({this, &DrawerBossDLC2::PhaseIsOpen});
}

void DrawerBossDLC2::PhaseIsOpen() {
  m_isChanging = false;
  if (GameCursor* cursor = GameCursor::Input()) cursor->SetPickupLayerIndex(static_cast<int>(allLevelObjects.size()));
  interactable = true;
  NextStep();
}

void DrawerBossDLC2::QueuePhaseMusic() {
  const int step = m_currentMusicQueue++;
  Music* music = Music::Instance();
  if (!music || step <= 0 || step >= static_cast<int>(MusicQueues.size())) return;
  for (Component* component : MusicQueues[step]->Components())
    if (auto* song = dynamic_cast<QueueMusic*>(component)) music->QueueSong(song, false);
}

void DrawerBossDLC2::ProceedToPhase(BossPhaseState state) {
  auto close = [this, state] { MainDrawer->CloseDrawer({this, [this, state] { SetPuzzleActive(state); }}); };
  WhenDrawerRests(0, {this, close});
}

void DrawerBossDLC2::ProceedToPhaseAtIndex(int index) {
  if (index >= 0 && index < static_cast<int>(PhaseDetails.size())) ProceedToPhase(PhaseDetails[index].phaseState);
}

// ---- Solutions

bool DrawerBossDLC2::CheckWinCondition(GameEventData& data) {
  BossPhaseDetails* phase = ActivePhase();
  ObjectController* controller = data.ObjectController;
  if (!phase || !controller || phase->objectController != controller || m_isChanging) return false;
  if (!IsAccepted(*phase, controller->SolutionId)) {
    controller->SetSolved(false);
    Refuse(*phase);
    return false;
  }
  SolutionFound(*phase, controller->SolutionId);
  if (!AreAllPhasesSolved() || conditionMet || !controller->AreDependenciesSolved()) return false;
  solvedSolutionId = phase->SolutionId();
  interactable = false;
  return conditionMet = true;
}

bool DrawerBossDLC2::IsAccepted(const BossPhaseDetails& phase, int solutionId) const {
  if (phase.IsPuzzlePhase()) return phase.IsSolved() || solutionId == phase.numPhaseSolutionsFound;
  const BossPhaseDetails* chosen = Chosen(solutionId);
  return chosen && !chosen->IsSolved();
}

const DrawerBossDLC2::BossPhaseDetails* DrawerBossDLC2::Chosen(int solutionId) const {
  const bool isThere = solutionId >= 0 && solutionId < static_cast<int>(PhaseDetails.size());
  return isThere && PhaseDetails[solutionId].IsPuzzlePhase() ? &PhaseDetails[solutionId] : nullptr;
}

void DrawerBossDLC2::SolutionFound(BossPhaseDetails& phase, int solutionId) {
  if (!phase.IsSolved()) ++phase.numPhaseSolutionsFound;
  if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(phase.numPhaseSolutionsFound);
  if (phase.IsPuzzlePhase()) {
    TheTweens.Call(puzzlePhaseDelay, {this, &DrawerBossDLC2::NextStep}, {.on = &object()});
    if (!phase.IsSolved()) return;
    SavePhase(phase);
  }
  phase.objectController->SetSolved(phase.IsSolved());
  interactable = false;
  m_isChanging = true;
  WhenDrawerRests(puzzleCompletionDelay, {this, [this, solutionId] { LeavePhase(solutionId); }});
}

static std::vector<IndexedAnimation*> PartsOf(const DrawerBossDLC2::BossPhaseDetails& phase) {
  return phase.objectController->object().AllInChildren<IndexedAnimation>();
}

void DrawerBossDLC2::NextStep() {
  const BossPhaseDetails* phase = ActivePhase();
  if (!phase) return;
  for (IndexedAnimation* part : PartsOf(*phase)) part->SetIndex(phase->numPhaseSolutionsFound);
  GameEventManager::AddGameEvent<GameEvent_ObjectControllerEnteredPhase>(
      {.ObjectController = phase->objectController, .Index = phase->numPhaseSolutionsFound});
  auto* row = phase->objectController.As<Shuffleables>();
  if (!row) return;
  for (int step = 0; step < static_cast<int>(row->solutions.size()); ++step)  // one order may serve several of them
    row->solutions[step]->SetEnabled(step == phase->numPhaseSolutionsFound);
  row->UpdateSolvedCondition();
}

// What is finished, or what another step wants, is answered all the same.
void DrawerBossDLC2::Refuse(const BossPhaseDetails& phase) {
  if (phase.IsHubPhase() && !Chosen(phase.objectController->SolutionId)) return;  // it was no choice
  if (phase.IsHubPhase()) MainDrawer->Jolt();
  for (IndexedAnimation* part : PartsOf(phase)) part->TriggerAnimByName("No");
}

// At once, since the player may well stop here.
void DrawerBossDLC2::SavePhase(const BossPhaseDetails& phase) {
  if (phase.finishedSign) phase.finishedSign->SetActive(true);
  const auto* entry = object().GetInParents<LevelInterface>();
  if (!entry || !SaveSystem::HasData() || AreAllPhasesSolved()) return;  // the last one is saved with the win
  SaveSystem::data->SaveLevelData(*entry, phase.SolutionId(), true);
  SaveSystem::SaveGame();
}

void DrawerBossDLC2::LeavePhase(int solutionId) {
  if (AreAllPhasesSolved()) MainDrawer->CloseDrawer();
  else if (ActivePhase()->IsHubPhase()) ProceedToPhaseAtIndex(solutionId);
  else ProceedToPhase(BossPhaseState::Hub);
}

// ---- The notebook: one page for each step

std::vector<Asset<Sprite>> DrawerBossDLC2::Hints() const {
  const BossPhaseDetails *active = Phase(m_currentState), *hub = Phase(BossPhaseState::Hub);
  if (active && active->IsPuzzlePhase() && active->objectController->HasHints()) {
    const std::vector<Asset<Sprite>>& steps = active->objectController->Hints;
    return {steps[std::min<std::size_t>(active->numPhaseSolutionsFound, steps.size() - 1)]};
  }
  return hub ? hub->objectController->Hints : hints;
}
