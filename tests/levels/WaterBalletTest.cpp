#include "game/audio/SongClock.h"
#include "game/levels/dance/clicker/RhythmicClicker.h"
#include "game/levels/dance/rings/RadialDance.h"
#include "game/levels/dance/rings/RadialObject.h"
#include "game/objects/DragObject.h"
#include "tests/levels/LevelPlayer.h"

namespace {

Vec2 Around(float degrees, float distance) { return HeadingOf(degrees).Turned({distance, 0}); }
template <class T> T& The(LevelPlayer& player, const char* thing) { return *player.Thing(thing).Get<T>(); }

void Await(LevelPlayer& player, const char* thing) {
  player.Until(("for " + std::string(thing)).c_str(), [&] {
    const SceneObject& awaited = player.Thing(thing);
    return awaited.IsActive() && awaited.Scale().x > 0.9f && The<LevelObject>(player, thing).Interactable();
  });
  player.Wait(1);
}

// In a curve about the middle, as a hand does.
void TurnTo(LevelPlayer& player, const char* thing, float degrees) {
  Await(player, thing);
  const Vec2 at = player.At(thing);
  const float by = SignedAngle(degrees - AngleOf(at));
  player.Try(thing, Around(degrees, Length(at)), {Around(AngleOf(at) + by / 2, Length(at))});
}

template <class Done> void UntilDone(Done done, const std::function<void()>& attempt) {
  for (int i = 0; i < 8 && !done(); ++i) attempt();
}
bool IsSolved(LevelPlayer& player, const char* dance) { return The<RadialDance>(player, dance).IsSolved; }

void DressDolls(LevelPlayer& player) {
  UntilDone([&] { return IsSolved(player, "Cork Dolls"); },
            [&] {
              TurnTo(player, "Frog Suit", AngleOf(player.At("Frog")));
              if (!IsSolved(player, "Cork Dolls")) TurnTo(player, "Mouse Legs", AngleOf(player.At("Bear")));
            });
}

void DiveInTurn(LevelPlayer& player) {
  Await(player, "Duck 1");
  for (const char* duck : {"Duck 1", "Duck 3", "Duck 5", "Duck 2", "Duck 4"}) player.Tap(duck);
}

void OpenLily(LevelPlayer& player) {
  Await(player, "Petals 1");
  UntilDone([&] { return IsSolved(player, "Lily"); }, [&] { player.Try("Petals 1", {0, 4}); });
}

void FillGaps(LevelPlayer& player) {
  Await(player, "Red Fish 1");
  UntilDone([&] { return IsSolved(player, "Fish"); }, [&] { player.Try("Red Fish 1", Around(45, 3.1f)); });
}

void HookOn(LevelPlayer& player) {
  Await(player, "Stopper");
  player.Until("for the hook", [&] { return The<DragObject>(player, "Hook").Interactable(); });
  player.Wait(1);
  player.Put("Hook", {0, 0});
}

void HeaveInTime(LevelPlayer& player) {
  const auto& clicker = The<RhythmicClicker>(player, "Heave");
  player.Until("to pull", [&] { return clicker.Interactable(); });
  for (int i = 0; i < 40 && !clicker.Placed(); ++i) {
    player.Until("the drop", [&] { return SongClock::Get().PartOfStep(3) > 0.97f; });
    player.Tap("Heave");
    player.Wait(0.5f);
  }
}

const LevelSolution s_ballet{
    "Water Ballet", "RadialDance_0", {DressDolls, DiveInTurn, OpenLily, FillGaps, HookOn, HeaveInTime}, false, 9};

}  // namespace
