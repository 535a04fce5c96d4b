#pragma once
#include "engine/maths/Random.h"
#include "game/flow/Level.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/mechanics/dance/rings/RadialDance.h"
#include "game/mechanics/dance/rings/RadialDanceParty.h"
#include "game/mechanics/dance/rings/RadialObject.h"
#include "tests/levels/LevelPlayer.h"

inline Vec2 Around(float degrees, float distance) { return HeadingOf(degrees).Turned({distance, 0}); }
template <class T> T& The(LevelPlayer& player, const char* thing) { return *player.Thing(thing).Get<T>(); }

// As soon as it has come in, and lies still.
inline void Await(LevelPlayer& player, const char* thing) {
  player.Until(("for " + std::string(thing)).c_str(), [&] {
    const SceneObject& awaited = player.Thing(thing);
    return awaited.IsActive() && awaited.Scale().x > 0.9f && The<LevelObject>(player, thing).Interactable();
  });
  player.Wait(1);
}

// Whether the hand has its ring there, in units from its middle as it is drawn upright.
inline bool IsTakenBy(LevelPlayer& player, const char* thing, Vec2 part) {
  const SceneObject& drawn = player.Thing(thing);
  player.Point(drawn.Position().xy() + HeadingOf(drawn.Rotation()).Turned(part));
  const SceneObject* taken = GameCursor::Input()->GetHoveredInteractiveObject();
  return taken && taken->GetInParents<RadialObject>() == drawn.GetInParents<RadialObject>();
}

inline std::vector<Move> After(std::vector<Move> moves, const Move& last) {
  moves.push_back(last);
  return moves;
}

// Each dance by its moves, after somebody has fumbled about in it: at any frame rate, and when some frames take half a
// second.
inline void DanceAfterFumbling(LevelPlayer& player, int round, const std::vector<std::vector<Move>>& dances) {
  Random random(round);
  auto pass = [&](int frames) {
    while (frames--)
      player.app.Frame(round % 3 == 0          ? 1 / 60.0f
                       : round % 3 == 1        ? 1 / 30.0f
                       : random.Unit() < 0.03f ? 0.5f
                                               : random.Float(0.004f, 0.05f));
  };
  const auto& party = dynamic_cast<RadialDanceParty&>(*player.Level()->Level());
  for (std::size_t i = 0; i < dances.size(); ++i) {
    RadialDance& dance = *party.dances[i];
    SCOPED_TRACE(dance.object().name);
    player.Until("the next dance", [&] { return dance.object().IsActive(); });
    for (int gesture = 0; gesture < 25 && !dance.IsSolved; ++gesture) {
      const std::vector<Ref<LevelObject>> things = player.Level()->allLevelObjects();
      const LevelObject* thing = things[random.Int(0, static_cast<int>(things.size()))];
      if (!thing) continue;
      player.hand.MoveMouse(Player::OnScreen(thing->object().Position().xy()));
      player.hand.PressMouse();
      pass(random.Int(1, 6));
      for (int moves = random.Int(0, 6); moves-- > 0; pass(random.Int(1, 8)))
        player.hand.MoveMouse(Player::OnScreen({random.Float(-8, 8), random.Float(-4.8f, 4.8f)}));
      player.hand.ReleaseMouse();
      pass(random.Int(1, 30));
    }
    for (const Move& move : dances[i])
      if (!dance.IsSolved) move(player);
    ASSERT_TRUE(dance.IsSolved) << dance.object().name;
  }
  player.Until("it is solved", [&] { return player.Solution() != ""; });
}
