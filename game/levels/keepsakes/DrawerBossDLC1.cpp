#include "game/levels/keepsakes/DrawerBossDLC1.h"

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/answers/Answers.h"
#include "game/audio/Music.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/motion/AnimationTrigger.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Lists.h"
#include "game/levels/keepsakes/CollarKey.h"
#include "game/objects/Draggables.h"

REGISTER_COMPONENT(DrawerBossDLC1)

void DrawerBossDLC1::Enabled() {
  DrawerBoss::Enabled();
  GameEventManager::ListenToOwn<GameEvent_LevelTransitionInComplete>(this, &DrawerBossDLC1::BeginIntro);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectControllerSolved>(this, &DrawerBossDLC1::SomethingSolved);
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &DrawerBossDLC1::SomethingPlaced);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(collarKeys, this, &DrawerBossDLC1::KeyLetGo);
}

// ---- The introduction

SceneObject* DrawerBossDLC1::DrawerIntro() const { return introTrigger ? &introTrigger->object() : nullptr; }

void DrawerBossDLC1::BeginIntro(LevelInterface&) {
  auto begin = [this] {
    if (introTrigger) introTrigger->TriggerAnimation("PlayNextAnimation");
  };
  TheTweens.Call(introDelay, {this, begin}, {.on = &object()});
}

void DrawerBossDLC1::OnIntroAnimationComplete() {
  ShowKey();
  SoundFX::Play(animDrawerCloseSFX);
  if (SceneObject* standIn = DrawerIntro())
    TheTweens.MoveLocal(
        *standIn, Vec3(introDrawerTransitionToPos), animDrawerSpeed,
        {.ease = Ease::OutBounce, .overshoot = 0.5f, .onComplete = {this, &DrawerBossDLC1::StartPuzzles}});
  else StartPuzzles();
}

void DrawerBossDLC1::StartPuzzles() {
  m_completed.clear();
  if (SceneObject* standIn = DrawerIntro()) standIn->SetActive(false);
  MainDrawer->object().SetActive(true);
  Jingle();
}

// ---- One puzzle after the other

Draggables* DrawerBossDLC1::CurrentPuzzle() const {
  return PuzzlesRemain() ? puzzleControllers[CurrentPuzzleIndex].As<Draggables>() : nullptr;
}

void DrawerBossDLC1::ShowKey() {
  (PuzzlesRemain() ? collarKeys[CurrentPuzzleIndex]->object() : *keys.back()).SetActive(true);
}

void DrawerBossDLC1::Jingle() { collarKeys[CurrentPuzzleIndex]->object().Need<Answers>().Answer(); }

void DrawerBossDLC1::KeyLetGo(LevelObject& key) {
  const bool isShut = PuzzlesRemain() && !MainDrawer->Open() && !MainDrawer->IsTransitioning();
  if (!isShut || !lock->Contains(key.object().Position().xy())) return;
  key.object().SetActive(false);
  keys[CurrentPuzzleIndex]->SetActive(true);
}

// Who pulls at it hears where its key is, and who pushes it shut as soon as all is in order need not wait.
void DrawerBossDLC1::DrawerTouched(Drawer& touched) {
  if (!PuzzlesRemain() || touched.IsTransitioning()) return;
  if (touched.Open() && puzzleControllers[CurrentPuzzleIndex]->IsSolved) return LockPuzzleAway();
  DrawerBoss::DrawerTouched(touched);
  if (!touched.Open()) Jingle();
}

void DrawerBossDLC1::OnKeyTurnComplete() {
  if (PuzzlesRemain()) WhenDrawerRests(0, {this, &DrawerBossDLC1::OpenPuzzle});
}

void DrawerBossDLC1::OpenPuzzle() {
  SetPuzzleActive(CurrentPuzzleIndex, true);
  MainDrawer->OpenDrawer({this, [this] { SetPuzzleObjectsActive(true); }});
}

void DrawerBossDLC1::SetPuzzleActive(int puzzle, bool active) {
  const std::vector<SceneObject*>& contents = MainDrawer->object().Children();
  ObjectController* controller = puzzleControllers[puzzle];
  if (puzzle >= static_cast<int>(contents.size()) || !controller || !controller->object().IsIn(*contents[puzzle]))
    return;
  SceneObject& content = *contents[puzzle];
  content.SetActive(active);
  SetPuzzleObjectsActive(false);
  if (!active) return;
  GameEventManager::AddGameEvent<GameEvent_ObjectControllerEnteredPhase>({.ObjectController = controller, .Index = -1});
  auto* song = content.Get<QueueMusic>();
  if (Music* music = Music::Instance(); music && song) music->QueueSong(song, false);
}

void DrawerBossDLC1::SetPuzzleObjectsActive(bool active) {
  Draggables* puzzle = CurrentPuzzle();
  if (!puzzle) return;
  puzzle->SetDoPassiveDetection(active);
  for (DragObject* dragObj : puzzle->dragObjects) {
    if (!dragObj) continue;
    dragObj->SetAllowOffscreen(!active);
    dragObj->SetInteractable(active);
  }
  if (active) puzzle->CheckObjectsTargets();  // they have come in with the drawer
}

void DrawerBossDLC1::SomethingPlaced(GameEventData& data) {
  const Draggables* puzzle = CurrentPuzzle();
  if (!puzzle || !puzzle->IsSolved || !Helpers::Contains(*puzzle->dragObjects, data.LevelObject)) return;
  for (DragObject* dragObj : puzzle->dragObjects)
    if (dragObj) dragObj->SetInteractable(false);
}

void DrawerBossDLC1::SomethingSolved(GameEventData& data) {
  if (!PuzzlesRemain() || !Helpers::Contains(puzzleControllers, data.ObjectController) ||
      Helpers::Contains(m_completed, data.ObjectController))
    return;
  m_completed.push_back(data.ObjectController);
  SetPuzzleObjectsActive(false);
  if (SoundFX* sounds = SoundFX::Instance()) sounds->Placed(CurrentPuzzleIndex);
  DrawerBoss::DrawerTouched(*MainDrawer);  // it could be shut now
  WhenDrawerRests(puzzleCompletionDelay, {this, &DrawerBossDLC1::LockPuzzleAway});
}

void DrawerBossDLC1::LockPuzzleAway() {
  if (CurrentPuzzleIndex == static_cast<int>(m_completed.size())) return;  // the player has been quicker
  auto shut = [this, puzzle = CurrentPuzzleIndex] {
    SetPuzzleActive(puzzle, false);
    keys[puzzle]->SetActive(false);
    if (PuzzlesRemain()) Jingle();
  };
  MainDrawer->LockDrawer({this, shut});
  ++CurrentPuzzleIndex;
  ShowKey();
  if (Music* music = Music::Instance(); music && !PuzzlesRemain()) music->FadeMusic(0, 2.5f, false, false, nullptr);
}
