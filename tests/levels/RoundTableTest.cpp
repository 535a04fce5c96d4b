#include "engine/core/Clock.h"
#include "tests/levels/LevelPlayer.h"

namespace {

TEST(Scratch, Look) {
  LevelPlayer player("Round Table", With::Mouse, {1920, 1080}, true);
  player.Wait(3);
  for (const char* plate : {"Right Plate", "Left Plate", "Left Plate", "Lower Plate", "Right Plate", "Right Plate"}) player.Tap(plate);
  for (int i = 0; i < 16; ++i) {
    player.Look("rt" + std::to_string(i));
    player.Wait(0.5f);
  }
}

}  // namespace
#include "game/levels/dance/rings/RadialObject.h"
#include "game/levels/dance/rings/RDPObjectAnimManager.h"
#include "game/audio/SongClock.h"
TEST(Scratch2, Debug) {
  LevelPlayer player("Round Table", With::Mouse, {1920, 1080}, true);
  player.Wait(3);
  for (const char* plate : {"Right Plate", "Left Plate", "Left Plate", "Lower Plate", "Right Plate", "Right Plate"}) player.Tap(plate);
  auto* o = player.Thing("Plates Ring").Get<RadialObject>();
  for (int i = 0; i < 20; ++i) { printf("state %d anim %d beats %f place %f scale %f\n", (int)o->manager->State(), o->manager->IsAnimating(), SongClock::Get().Beats(), player.At("Right Plate").x, TheClock.scale); player.Wait(0.5f); }
}
