#include "tests/levels/LevelPlayer.h"

#include "engine/render/Camera.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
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
