#include "game/levels/leftovers/TupperwareTowerObject.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/maths/Numbers.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/behaviours/colours/ColorblindPaletteManager.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Sorting.h"
#include "game/input/GameCursor.h"

REGISTER_COMPONENT(TupperwareTowerObject)

SpriteRenderer* TupperwareTowerObject::blockBottom() const { return subrenderers.empty() ? nullptr : subrenderers[0]; }

bool TupperwareTowerObject::PreventSelection() const {
  return GridObject::PreventSelection() || (grid && !grid->isActive);
}

void TupperwareTowerObject::Created() {
  GridObject::Created();
  if (spinState) {
    const auto pictures = spinState->AllInChildren<SpriteRenderer>(Inactive::Included);
    if (pictures.size() >= 2) spinLid = pictures[0], spinBottom = pictures[1];
  }
  SetColor(color);
  if (auto* palette = ColorblindPaletteManager::Instance()) {
    palette->RegisterObject(renderer);
    palette->RegisterObject(spinLid);
  }
}

void TupperwareTowerObject::SetColor(Color lidColor) {
  if (!renderer || !spinLid) return;
  color = lidColor;
  const auto drawn = std::ranges::find(lids, color, &Lid::color);
  for (SpriteRenderer* lid : {blockLid(), &*spinLid}) {
    lid->color = color;
    if (drawn != lids.end()) lid->sprite = drawn->picture;
  }
  if (drawn == lids.end() || !drawn->food) return;
  for (SpriteRenderer* bottom : {blockBottom(), &*spinBottom})
    if (bottom) bottom->sprite = drawn->food;
}

void TupperwareTowerObject::DoFlash(float seconds) {
  if (!renderer) return;
  const Color white, usual = renderer->color;  // not `color`: some see it in another one
  renderer->color = white;
  auto fade = [this, white, usual](float part, float) { renderer->color = Lerp(white, usual, part); };
  TheTweens.Value(0, 1, seconds, {.delay = 0.5f, .onStep = {this, fade}, .on = &object()});
}

// ---- Its place in the tower

void TupperwareTowerObject::InitTowerObject(std::shared_ptr<Grid> towerGrid, Color lidColor, bool isPlayable,
                                            Grid::Cell* initCell) {
  InitGrid(std::move(towerGrid), {}, initCell);
  SetPlayableState(isPlayable);
  SetColor(lidColor);
}

void TupperwareTowerObject::InitObjectInCell(Grid::Cell& initCell) {
  PositionObjectInCell(initCell, false);  // where it will land
  const float above = Helpers::WorldScreenEdges().top + grid->height / 2 - grid->Origin().y + 5;
  object().SetPosition(object().Position() + Vec3(0, above));
  dropType = initialDropType = DropType::Bounce;
  snapEvent = SnapType::None;
}

void TupperwareTowerObject::DropIntoCell() {
  dropTiltRandom = false;
  SetSortOrderAndZDepth(0);
  DropObject(false);
}

// ---- Every frame

void TupperwareTowerObject::Update() {
  Lean();
  preventSelection = isLocked;
  const Color white;
  if (SpriteRenderer* bottom = blockBottom()) bottom->color = isLocked ? lockedColor : white;
  if (shine) {
    shine->SetLocalPosition({shine->LocalPosition().x, object().Position().y / 3});
    shine->SetActive(inPlay && isLocked);
  }
  if (isLocked) {
    if (collider) collider->SetEnabled(false);
    return SetInteractable(false);
  }
  ShowState();
  if (!inPlay) FallPast();
}

void TupperwareTowerObject::Lean() {
  constexpr float kAskew = 7, kSpeed = 12;
  const float goal = isOdd && InsideCell() && !isBeingHeld ? kAskew : 0;
  if (!blockState || m_lean == goal) return;
  m_lean = std::abs(goal - m_lean) < 0.01f ? goal : Approach(m_lean, goal, TheClock.frame, kSpeed);
  blockState->SetLocalRotation(m_lean);
}

void TupperwareTowerObject::ShowState() {
  if (blockState) blockState->SetActive(inPlay);
  if (spinState) spinState->SetActive(!inPlay);
  if (!spinLid || !blockLid() || !blockBottom()) return;
  Helpers::DrawWith(*spinLid, *blockLid());
  Helpers::DrawWith(*spinBottom, *blockBottom());
}

// Keys and pad lead the hand to where it is, so it waits there for them.
static bool WaitsForHand(const Collider* box) {
  const GameCursor* hand = GameCursor::Input();
  const bool isLed = hand && hand->joystickController() && !hand->isTouchDevice && !hand->isHoldingObject;
  return isLed && box && hand->IsOver(*box);
}

void TupperwareTowerObject::FallPast() {
  const float halfHeight = collider ? collider->WorldBounds().Size().y / 2 : 0;
  const Vec3 now = object().Position();
  if (now.y < Helpers::WorldScreenEdges().bottom - halfHeight) Leave();
  else if (!WaitsForHand(collider)) object().SetPosition(now - Vec3(0, dropSpeed * TheClock.frame));
}

void TupperwareTowerObject::Leave() {
  const LevelInterface* level = LevelInterface::Active();
  if (level && level->Level()) std::erase(level->Level()->allLevelObjects, this);
  DestroyAtFrameEnd(&object());
}
