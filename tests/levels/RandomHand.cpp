#include "tests/levels/RandomHand.h"

#include "engine/core/Clock.h"
#include "engine/physics/Collider.h"
#include "engine/ui/RectTransform.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/menus/Menu.h"
#include "game/objects/DragObject.h"

void RandomHand::PlayLevel(int frames) {
  constexpr const char* kKeys[] = {"Left", "Right", "Up", "Down", "Q", "E", "W", "A", "S", "D", "Space"};
  const LevelInterface* level = m_player.Level();
  const int end = TheClock.frames + frames;
  while (TheClock.frames < end && m_player.Level() == level && !level->Completed()) {
    const bool isPaused = m_player.Manager().GameState->GameStateType() == GameStateType::Menu;
    const int what = isPaused ? 0 : m_chance.Int(0, 40);
    if (what == 0) Press("Escape", 2);
    else if (what == 1) Press(Any(kKeys), m_chance.Int(1, 40));
    else if (what == 2) m_player.hand.TurnWheel(m_chance.Float(-4, 4));
    else what < 6 ? PressAt(Anywhere()) : Carry();
    m_player.Frames(m_chance.Int(0, 8) ? 1 : m_chance.Int(1, 300));
  }
}

void RandomHand::PlayMenus(int frames) {
  for (const int end = TheClock.frames + frames; TheClock.frames < end;) {
    m_player.Frames(m_chance.Int(1, 40));
    m_chance.Int(0, 4) ? PressAnything() : Press("Escape", 2);
  }
}

void RandomHand::Carry() {
  const LevelInterface* level = m_player.Level();
  std::vector<LevelObject*> things;
  if (level && level->LevelIsLoaded()) things = level->LevelTransform()->AllInChildren<LevelObject>();
  if (things.empty()) return PressAnything();
  const LevelObject& thing = *Any(things);
  const auto* loose = dynamic_cast<const DragObject*>(&thing);
  const bool hasPlace = loose && !loose->targets->empty();
  const int where = m_chance.Int(0, 4);
  const Vec2 to = where < 2 && hasPlace ? Any(*loose->targets)->object().Position().xy()
                  : where == 2          ? Any(things)->SelectionPoint()
                                        : Anywhere();
  m_player.hand.MoveMouse(Player::OnScreen(thing.SelectionPoint()));
  m_player.hand.PressMouse(), m_player.Frames(m_chance.Int(1, 6));
  if (m_chance.Int(0, 2)) m_player.Point(to);
  else m_player.hand.MoveMouse(Player::OnScreen(to)), m_player.Frames(m_chance.Int(1, 6));
  m_player.hand.ReleaseMouse();
  m_player.Frames(m_chance.Int(1, 30));
}

void RandomHand::Press(const char* key, int frames) {
  m_player.hand.PressKey(key), m_player.Frames(frames), m_player.hand.ReleaseKey(key);
}

void RandomHand::PressAnything() {
  std::vector<Vec2> places = {Anywhere()};
  for (const auto& item : Menu::ItemsIn(m_player.Thing("Menus")))
    if (item && item->object().IsActive() && item->object().name != "Quit")
      places.push_back(item->object().Position().xy());
  PressAt(Any(places));
}

void RandomHand::PressAt(Vec2 place) {
  m_player.hand.MoveMouse(Player::OnScreen(place));
  m_player.Frames(1);
  m_player.hand.PressMouse(), m_player.Frames(m_chance.Int(1, 4)), m_player.hand.ReleaseMouse();
}
