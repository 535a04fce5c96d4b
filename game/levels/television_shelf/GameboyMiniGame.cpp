#include "game/levels/television_shelf/GameboyMiniGame.h"

#include "engine/maths/Numbers.h"
#include "game/audio/SoundFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(GameboyMiniGame)

constexpr float kTenth = 10;

void GameboyMiniGame::Created() {
  DragObject::Created();
  gameBoyData.currentPosition = gameBoyData.shape->object().LocalPosition().xy() * kTenth;
  UpdateShapePosition();
  ShowPower(startsOn);
}

void GameboyMiniGame::Play(Sound sound) const { SoundFX::Play(gameBoyData.gameboySfx[sound]); }

// ---- Its keys, which never take it along

void GameboyMiniGame::ObjectClicked(GameEventData& details) {
  const int button = Helpers::IndexOf(gameBoyData.buttons, details.SceneObject);
  if (button >= 0) {
    if (m_isGameOn) Press(button);
    else Power(true);
    if (GameCursor* hand = GameCursor::Input()) hand->AutoReleaseGrab(0.25f);
    return;
  }
  if (details.LevelObject == this && m_isGameOn && gameBoyData.doPowerOffOnPickup) Power(false);
  DragObject::ObjectClicked(details);
}

void GameboyMiniGame::ObjectReleased(GameEventData& details) {
  const GameBoyData& data = gameBoyData;
  for (int button = Down; button <= Right; ++button)
    data.buttonRenderers[button]->sprite = data.directionalUpSprites[button];
  data.buttonRenderers[Select]->sprite = data.selectSprites[4];
  DragObject::ObjectReleased(details);
}

void GameboyMiniGame::Press(int button) {
  constexpr Vec2 kDirections[]{{0, -1}, {0, 1}, {-1, 0}, {1, 0}};
  const GameBoyData& data = gameBoyData;
  data.buttonRenderers[button]->sprite = button == Select ? data.selectSprites[0] : data.directionalDownSprites[button];
  if (button == Select) SwitchShape();
  else MoveShape(kDirections[button]);
}

void GameboyMiniGame::Power(bool on) {
  Play(on ? PowerOn : PowerOff);
  ShowPower(on);
}

void GameboyMiniGame::ShowPower(bool on) {
  m_isGameOn = on;
  gameBoyData.gameBoyOffScreen->SetActive(!on);
  gameBoyData.powerOnLight->sprite = gameBoyData.powerOnSprites[on];
}

// ---- The game

void GameboyMiniGame::MoveShape(Vec2 direction) {
  Play(Step);
  const Vec2 most = gameBoyData.clampPosition, to = gameBoyData.currentPosition + direction * gameBoyData.increment;
  gameBoyData.currentPosition = {Clamp(to.x, -most.x, most.x), Clamp(to.y, -most.y, most.y)};
  UpdateShapePosition();
}

void GameboyMiniGame::UpdateShapePosition() {
  gameBoyData.shapePosition = gameBoyData.currentPosition * (1 / kTenth);
  gameBoyData.shape->object().SetLocalPosition(Vec3(gameBoyData.shapePosition));
  SetPlaced(IsMinigameSolved());
}

void GameboyMiniGame::SwitchShape() {
  Play(Change);
  gameBoyData.shapeIndex = (gameBoyData.shapeIndex + 1) % static_cast<int>(gameBoyData.shapeSprite.size());
  gameBoyData.shape->sprite = gameBoyData.shapeSprite[gameBoyData.shapeIndex];
  SetPlaced(IsMinigameSolved());
}

void GameboyMiniGame::SetPlaced(bool isPlaced, const GameEventData*, bool) {
  if (sendToSort != SortingLayer::None && InsideTarget()) SetSortOrderAndZDepth(0);
  const bool isSolved = IsMinigameSolved(), isNew = isSolved && !m_minigameSolved;
  m_minigameSolved = isSolved;
  if (isNew) {
    GameEventManager::AddGameEvent<GameEvent_ObjectDependencyPlaced>({.LevelObject = this});
    Play(Solved);
  }
  LevelObject::SetPlaced(isPlaced && isSolved);
}
