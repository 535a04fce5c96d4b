// What holds for every level that a start or a day lays out anew. A new one is found by itself.
//   SHOTS=folder ./test --gtest_filter='Layouts*'    keeps pictures of three layouts, at their start, solved and later
#include <algorithm>

#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Lists.h"
#include "game/layouts/LaidOutLevel.h"
#include "game/mechanics/peeling/StickerObject.h"
#include "game/objects/DragObject.h"
#include "tests/LongPlay.h"
#include "tests/levels/Days.h"

namespace {

const bool s_isSeen = std::getenv("SHOTS");

struct Layouts : testing::Test, LevelPlayer {
  Layouts() : LevelPlayer("", With::Mouse, {1920, 1080}, s_isSeen) {
    Frames(2);  // it has drawn its own day
  }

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

  void Start(const LevelInterface& level, int seed) {
    const RuzirEdozDetails day{.levelIndex = level.LevelIndex, .levelRandomSeed = seed};
    Manager().SetGameState<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(day));
    Until("it has started", [&] { return Level() && Level()->interactable(); });
  }

  // How things lie, and what they look like.
  std::vector<std::pair<Vec2, const Sprite*>> Picture() {
    std::vector<std::pair<Vec2, const Sprite*>> picture;
    for (const LevelObject* thing : Level()->LevelTransform()->AllInChildren<LevelObject>()) {
      const auto* renderer = thing->object().Get<SpriteRenderer>();
      picture.emplace_back(thing->object().Position().xy(), renderer ? &*renderer->sprite : nullptr);
    }
    return picture;
  }

  // ---- The hand puts everything in its place

  static std::vector<Ref<Collider>> PlacesOf(const LevelObject& thing) {
    if (const auto* sticker = dynamic_cast<const StickerObject*>(&thing)) return sticker->validAreas;
    if (const auto* loose = dynamic_cast<const DragObject*>(&thing)) return *loose->targets;
    return {};
  }
  bool IsFree(const Collider& place, const LevelObject& thing) {
    auto look = [](const LevelObject& of) { return of.object().Get<SpriteRenderer>()->sprite; };
    return std::ranges::none_of(Level()->LevelTransform()->AllInChildren<LevelObject>(), [&](const LevelObject* other) {
      return other != &thing && other->Placed() && look(*other) == look(thing) &&
             place.ShapeContains(other->object().Position().xy());
    });
  }
  void PutAllInPlace() {
    const auto& own = DaySolution::All();
    const auto solution = std::ranges::find(own, Level()->ContentKey, &std::pair<std::string, Move>::first);
    if (solution != own.end()) return solution->second(*this);
    for (const Ref<LevelObject>& thing : std::vector(Level()->allLevelObjects())) {
      if (!thing || thing->Placed()) continue;
      ASSERT_EQ(Solution(), "") << thing->object().name << " still lies about";
      const std::vector<Ref<Collider>> places = PlacesOf(*thing);
      const auto free = std::ranges::find_if(places, [&](const auto& place) { return IsFree(*place, *thing); });
      if (free == places.end()) continue;
      Drag(thing->object().Position().xy(), (*free)->object().Position().xy());
      Wait(0.5f);
      EXPECT_TRUE(thing->Placed()) << thing->object().name << " on " << (*free)->object().name;
    }
  }
};

TEST_F(Layouts, CanBeDrawnFromAnySeed) {
  SceneObject& unseen = *NewObject("Unseen");
  unseen.SetActive(false);
  ASSERT_FALSE(All().empty());
  for (const LevelInterface* level : All()) {
    SCOPED_TRACE(level->LevelId());
    HasLayouts& layouts = *Of(*Instantiate(*Content::Get().GetTemplate(level->ContentKey), &unseen));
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
  for (const LevelInterface* level : All()) {
    if (!Content::Get().GetTemplate(level->ContentKey)->Get<LevelRandomizer>()) continue;  // it has no days
    for (int seed = 0; seed < (s_isSeen ? 3 : HasTimeForLongPlays() ? 12 : 2); ++seed) {
      SCOPED_TRACE(level->LevelId() + " " + std::to_string(seed));
      const Random before = TheRandom;
      Start(*level, seed);
      const auto picture = Picture();
      EXPECT_EQ(Solution(), "");
      EXPECT_EQ(Level()->HintImages(), Level()->Level()->Hints()) << "the notebook shows another layout";
      Manager().levelManager->ResetLevel(false);
      Until("it has started again", [&] { return Level() && Level()->interactable(); });
      Frames(2);  // until all in it has started
      EXPECT_EQ(Picture(), picture);

      const std::string name = level->LevelId() + " " + std::to_string(seed);
      if (s_isSeen) Look(name + " start");
      PutAllInPlace();
      Until("it is solved", [&] { return Solution() != ""; }, 5);
      if (s_isSeen) {
        Look(name + " solved");
        Wait(4.5f);
        Look(name + " then");
      }
      Manager().levelManager->GoToState(GameStateType::Title);
      Until("it has gone", [&] { return !Level(); });
      Frames(2);
      EXPECT_TRUE(TheRandom == before);
    }
  }
}

}  // namespace
