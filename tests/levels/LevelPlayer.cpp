#include "tests/levels/LevelPlayer.h"

#include "engine/render/Camera.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/menus/MenuManager.h"
#include "game/menus/dialogs/UIModal.h"
#include "game/menus/success/RetryMenu.h"
#include "game/objects/DragObject.h"

LevelPlayer::LevelPlayer(const std::string& level, With device, Vec2 screen, bool isDrawn)
    : Player({.window = isDrawn ? std::optional(screen) : std::nullopt}), m_device(device) {
  Camera::screen = screen;
  if (device == With::Stick) hand.PlugIn();
  Begin(level);
}

LevelPlayer::~LevelPlayer() {
  Camera::screen = Camera::kFixedPixels;
  for (const std::string& error : log.errors) ADD_FAILURE() << error;
}

void LevelPlayer::Put(const std::string& thing, Vec2 to) {
  switch (m_device) {
    case With::Mouse: Drag(thing, to); break;
    case With::Finger: DragByFinger(thing, to); break;
    case With::Stick: DragByStick(thing, to); break;
    case With::Keys: JumpTo(thing); CarryByKeys(to);
  }
  Wait(0.5f);
}

void LevelPlayer::Choose(const std::string& button) {
  const SceneObject& wanted = Thing(button);
  const Vec2 at = At(button);
  switch (m_device) {
    case With::Mouse: Click(at); break;
    case With::Stick: DragByStick(button, at); break;
    case With::Finger:
      hand.Touch(OnScreen(at));
      Frames(3);
      hand.Lift(OnScreen(at));
      break;
    case With::Keys:
      for (int steps = 0; steps < 6 && !GameCursor::Input()->IsPointerOverUIObject(wanted); ++steps) {
        hand.PressKey("E");
        Frames(3);
        hand.ReleaseKey("E");
        Wait(0.6f);
      }
      hand.PressKey("Space");
      Frames(3);
      hand.ReleaseKey("Space");
  }
  Frames(3);
}

void LevelPlayer::GoOn() {
  const MenuManager& menus = *MenuManager::Instance();
  Until("the way on is offered", [&] {
    if (menus.ModalActive() && !menus.modalWindow->IsTransitioning()) Choose("Confirm");
    return menus.GetMenu<RetryMenu>()->IsReady();
  });
  const LevelInterface* solved = Level();
  Choose("Next Level");
  Until("it leaves", [&] {
    if (menus.ModalActive() && !menus.modalWindow->IsTransitioning()) Choose("Confirm");
    return Level() != solved;
  });
}

void LevelPlayer::Tap(const std::string& thing) { Put(thing, At(thing)); }

DragObject& LevelPlayer::Loose(const std::string& name) { return *Thing(name).Get<DragObject>(); }
std::string LevelPlayer::Solution() { return Level() ? Level()->Level()->solvedSolutionId : ""; }
void LevelPlayer::GoesOnTo(const std::string& level) {
  Until(level.c_str(), [&] { return Level() && Level()->LevelId() == level; });
}

LevelSolution::LevelSolution(std::string level, std::string id, std::vector<Move> moves)
    : level(std::move(level)), id(std::move(id)), moves(std::move(moves)) {
  All().push_back(*this);
}

std::vector<LevelSolution>& LevelSolution::All() {
  static std::vector<LevelSolution> all;
  return all;
}
