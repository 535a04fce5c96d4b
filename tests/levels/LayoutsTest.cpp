// What holds for every level that a start or a day lays out anew. A new one is found by itself.
//   SHOTS=folder ./test --gtest_filter='Layouts*'    keeps pictures of three layouts, at their start and solved
#include <algorithm>

#include "engine/content/Content.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/developer/StartAtLevel.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/objects/LevelObject.h"
#include "game/objects/NeverRests.h"
#include "tests/LongPlay.h"
#include "tests/SoundRecording.h"
#include "tests/levels/DayPlayer.h"

namespace {

struct Layouts : testing::Test, DayPlayer {
  // The randomiser draws for its level, too.
  static HasLayouts* Of(const SceneObject& content) {
    if (auto* randomizer = dynamic_cast<HasLayouts*>(content.Get<LevelRandomizer>())) return randomizer;
    return dynamic_cast<HasLayouts*>(content.Get<::Level>());
  }
  std::vector<LevelInterface*> All() {
    std::vector<LevelInterface*> all;
    for (LevelInterface* level : Manager().levelManager->AllLevelInterfaces())
      if (const SceneObject* content = Content::Get().GetTemplate(level->ContentKey); content && Of(*content))
        all.push_back(level);
    return all;
  }

  // How things lie, unless they fly about, and what they look like. What they lie on may breathe, and what drifts there
  // may lie still.
  struct Thing {
    Vec2 inWorld, inParent;
    std::string sprite;
    bool operator==(const Thing& other) const {
      return sprite == other.sprite && (inWorld == other.inWorld || inParent == other.inParent);
    }
  };
  std::vector<Thing> Picture() {
    std::vector<Thing> picture;
    for (const LevelObject* thing : Level()->LevelTransform()->AllInChildren<LevelObject>()) {
      const auto* renderer = thing->object().Get<SpriteRenderer>();
      const bool flies = dynamic_cast<const NeverRests*>(thing);
      const Vec2 inWorld = thing->object().Position().xy(), inParent = thing->object().LocalPosition().xy();
      picture.push_back({flies ? Vec2() : inWorld, flies ? Vec2() : inParent,
                         renderer && renderer->sprite ? renderer->sprite->name : ""});
    }
    return picture;
  }
};

TEST_F(Layouts, CanBeDrawnFromAnySeed) {
  ASSERT_FALSE(All().empty());
  for (const LevelInterface* level : All()) {
    SCOPED_TRACE(level->LevelId());
    HasLayouts& layouts = *Of(UnseenCopy(level->ContentKey));
    for (int seed = 0; seed < 3000; ++seed) {
      Random once(seed), again(seed);
      layouts.DryRun(once);
      layouts.DryRun(again);
      ASSERT_TRUE(once == again) << seed;
      ASSERT_EQ(log.errors, std::vector<std::string>()) << seed;
    }
  }
}

TEST_F(Layouts, AreTheSameForASeedCanBeSolvedAndLeaveNoTrace) {
  const bool isSeen = std::getenv("SHOTS");
  for (const LevelInterface* level : All()) {
    if (!level->IsRandomizable) continue;  // it has no days
    Choose(*level);
    for (int seed = 0; seed < (isSeen ? 3 : HasTimeForLongPlays() ? 12 : 2); ++seed) {
      SCOPED_TRACE(level->LevelId() + " " + std::to_string(seed));
      const Random before = TheRandom;
      Begin(seed);
      const auto picture = Picture();
      EXPECT_EQ(Solution(), "");
      Manager().levelManager->ResetLevel(false);
      UntilItHasBegun();
      EXPECT_TRUE(Picture() == picture) << "it lies another way";

      See("start");
      const Move solve = DaySolution::Of(*Level());
      solve(*this);
      Until("it is solved", [&] { return Solution() != ""; }, 5);
      See("solved");
      GoBack();
      EXPECT_TRUE(TheRandom == before);
    }
  }
}

TEST_F(Layouts, AreDrawnFromWhateverNumberADamagedSaveHolds) {
  Choose(FindLevel("Another Drop"));
  Begin(-1);
  EXPECT_FALSE(Level()->allLevelObjects().empty());
}

TEST_F(Layouts, HaveTheirSound) {
  const char* folder = std::getenv("SOUNDS");
  if (!folder || !HasTimeForLongPlays()) GTEST_SKIP();
  for (const LevelInterface* level : All()) {
    if (!level->IsRandomizable) continue;
    Choose(*level);
    Begin(1);
    SoundRecording recording(folder, "Day, " + level->LevelId());
    Wait(8);
    recording.Note("- solve");
    const Move solve = DaySolution::Of(*Level());
    solve(*this);
    Until("it is solved", [&] { return Solution() != ""; }, 5);
    Wait(10);
    recording.Note("- back to the title");
    GoBack();
    Wait(5);
  }
}

}  // namespace
