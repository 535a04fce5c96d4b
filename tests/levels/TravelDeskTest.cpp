#include "game/flow/LevelInterface.h"
#include "game/levels/travel_desk/DrawerBossDLC2.h"
#include "tests/levels/LevelPlayer.h"

namespace {

using State = DrawerBossDLC2::BossPhaseState;

DrawerBossDLC2& Boss(LevelPlayer& player) { return *player.Level()->LevelTransform()->Get<DrawerBossDLC2>(); }

void SeeTheDrawerOpen(LevelPlayer& player) {
  const Drawer& drawer = *Boss(player).MainDrawer;
  player.Until("the drawer is open", [&] {
    return drawer.Open() && !drawer.IsTransitioning() && player.Level()->interactable();
  });
  player.Frames(5);
}

Move LookAt(const char* thing, State inside) {
  return [=](LevelPlayer& player) {
    SeeTheDrawerOpen(player);
    player.Put("Magnifying Glass", player.At(thing));
    player.Until("it fills the drawer", [&] { return Boss(player).ActivePhase()->phaseState == inside; });
    SeeTheDrawerOpen(player);
  };
}

// Once the step before has made way for it.
Move Step(int number, std::vector<Move> moves) {
  return [=](LevelPlayer& player) {
    const auto& phase = *Boss(player).ActivePhase();
    player.Until("the last step is done", [&] { return phase.numPhaseSolutionsFound == number; });
    player.Wait(2);
    for (const Move& move : moves) move(player);
  };
}

Move Fold(const char* blade) {
  return [=](LevelPlayer& player) { player.Tap(blade); };
}
Move Swallow(const char* mouth) {
  return [=](LevelPlayer& player) { player.Put("Key", player.At(mouth)); };
}

// By where their middles are, in the world.
constexpr float kFirst = -5.1f, kSecond = -1.7f, kThird = 1.7f, kFourth = 5.1f, kRow = 0.7f;

const std::vector<Move> s_compass{
    LookAt("Over the Compass", State::Compass),
    Step(0, {Put("Morning Box", {kFirst, kRow}), Put("Noon Box", {kSecond, kRow}), Put("Evening Box", {kThird, kRow})}),
    Step(1, {Put("Evening Box", {kSecond, kRow})}),  //
    Step(2, {Put("Morning Box", {kThird, kRow})})};
const std::vector<Move> s_knife{LookAt("Over the Knife", State::Knife),
                                Step(0, {Fold("Long Blade"), Fold("Tin Opener"), Fold("Comb")}),
                                Step(1, {Fold("Corkscrew"), Fold("Long Blade")}),
                                Step(2, {Fold("Long Blade"), Fold("Tin Opener")})};
const std::vector<Move> s_lock{LookAt("Over the Padlock", State::Lock), Step(0, {Swallow("Keyhole")}),
                               Step(1, {Swallow("Second Keyhole")}), Step(2, {Swallow("Wide Open")})};

std::vector<Move> Each(std::vector<std::vector<Move>> phases) {
  std::vector<Move> all;
  for (const auto& phase : phases) all.insert(all.end(), phase.begin(), phase.end());
  return all;
}

const LevelSolution s_compassLast{"Travel Desk", "DLC2Boss_Compass", Each({s_knife, s_lock, s_compass})};
const LevelSolution s_knifeLast{"Travel Desk", "DLC2Boss_Knife", Each({s_lock, s_compass, s_knife})};
const LevelSolution s_lockLast{"Travel Desk", "DLC2Boss_Lock", Each({s_compass, s_knife, s_lock})};

}  // namespace
