#pragma once
#include "engine/maths/Random.h"
#include "tests/Player.h"

// A hand that does anything, and from the same seed the same again.
class RandomHand {
 public:
  RandomHand(Player& player, int seed) : m_player(player), m_chance(seed) {}

  void PlayLevel(int frames);  // until it is solved; mostly it carries things, often before the last has come to rest
  void PlayMenus(int frames);  // wherever they lead

 private:
  Vec2 Anywhere() { return {m_chance.Float(-8.8f, 8.8f), m_chance.Float(-4.9f, 4.9f)}; }
  template <class List> const auto& Any(const List& list) {
    return list[m_chance.Int(0, static_cast<int>(std::size(list)))];
  }
  void Carry();  // some thing of the level, to where it may belong, onto another one, or anywhere
  void Press(const char* key, int frames);
  void PressAt(Vec2 place);
  void PressAnything();  // a place, or what can be pressed

  Player& m_player;
  Random m_chance;
};
