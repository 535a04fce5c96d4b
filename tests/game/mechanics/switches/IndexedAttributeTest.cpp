#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/switches/IndexedAnimation.h"
#include "game/mechanics/switches/IndexedSolution.h"
#include "game/mechanics/switches/IndexedSprite.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

using Iteration = IndexedAttribute::IterationType;

struct Blocks : Tray {
  std::vector<int> told;  // with each change
  OnEvent<GameEvent_ObjectStateChange> onChange{[this](GameEventData& data) { told.push_back(data.Index); }};
  LevelObject& block = *NewObject("Block", tray)->Add<LevelObject>();
  IndexedSprite& faces = *NewObject("Faces", &block.object())->Add<IndexedSprite>();

  void ShowFaces(int count) {
    faces.SpriteRenderer = block.object().Add<SpriteRenderer>();
    for (int i = 0; i < count; ++i) faces.Sprites.push_back(GetAsset<Sprite>("pencil_" + std::to_string(i + 1)));
    Begin();
  }
};

TEST_F(Blocks, StepByTheirRule) {
  ShowFaces(3);
  struct Case {
    Iteration rule;
    int first;
    bool isForward;
    std::vector<int> told;
  };
  for (const Case& c : {Case{Iteration::Clamp, 0, true, {1, 2}},
                        {Iteration::Clamp, 1, false, {0}},
                        {Iteration::Wrap, 1, true, {2, 0, 1, 2, 0}},
                        {Iteration::Wrap, 1, false, {0, 2, 1, 0, 2}},
                        {Iteration::PingPong, 0, true, {1, 2, 1, 0, 1}},
                        {Iteration::PingPong, 2, true, {1, 0, 1, 2, 1}}}) {  // what begins at its end turns there
    SCOPED_TRACE(testing::PrintToString(c.told));
    auto& other = *faces.object().Add<IndexedSprite>();
    other.SpriteRenderer = faces.SpriteRenderer;
    other.Sprites = faces.Sprites;
    other.CurrentIndex = c.first;
    other.iterationType = c.rule;
    Frames(2);
    told.clear();
    for (int i = 0; i < 5; ++i) c.isForward ? other.Next() : other.Prev();
    EXPECT_EQ(told, c.told);
    EXPECT_EQ(other.SpriteRenderer->sprite, other.Sprites[other.CurrentIndex]);
    DestroyNow(&other);
  }
}

TEST_F(Blocks, RefuseWhatTheyDontHave) {
  ShowFaces(3);
  faces.SetIndex(0);
  faces.SetIndex(3);
  faces.SetIndex(-1);
  faces.LockIndex = true;
  faces.SetIndex(1);
  EXPECT_EQ(told, std::vector<int>());
  faces.LockIndex = false;
  faces.iterationType = Iteration::Wrap;
  faces.SetIndex(7);
  EXPECT_EQ(told, std::vector<int>{1});
  faces.Sprites.clear();
  faces.SetIndex(4);
  EXPECT_EQ(faces.CurrentIndex, 1);
}

TEST_F(Blocks, AreCompared) {
  ShowFaces(3);
  auto& other = *NewObject("Other", tray)->Add<IndexedSprite>();
  auto& solution = *NewObject("Solution", tray)->Add<IndexedSolution>();
  solution.Solutions = {{&faces, 2}, {&faces, 1}};
  EXPECT_FALSE(solution.IndexesMatch({&faces}));
  faces.SetIndex(1);
  EXPECT_TRUE(solution.IndexesMatch({&faces}));
  EXPECT_FALSE(solution.IndexesMatch({&faces, &other})) << "nothing is said of the other";
  EXPECT_FALSE(solution.IndexesMatch({}));
  EXPECT_TRUE(solution.ObjectMatchesIndex(faces.object(), 2));
  EXPECT_FALSE(solution.ObjectMatchesIndex(block.object(), 2));
}

TEST_F(Blocks, AreComparedInOrder) {
  auto& solution = *NewObject("Solution", tray)->Add<IndexedSolution>();
  solution.Solutions = {{{}, 2}, {{}, 0}, {{}, 1}};
  EXPECT_EQ(solution.OrderEquals({2, 0, 1}), OrderState::Ordered);
  EXPECT_EQ(solution.OrderEquals({1, 0, 2}), OrderState::Unordered);
  solution.acceptReverse = true;
  EXPECT_EQ(solution.OrderEquals({1, 0, 2}), OrderState::ReverseOrdered);
  EXPECT_EQ(solution.OrderEquals({0, 1, 2}), OrderState::Unordered);
  EXPECT_FALSE(solution.OrderMatches({2, 0}));
  EXPECT_TRUE(solution.IsIndexOrdered(1, 0));
  EXPECT_FALSE(solution.IsIndexOrdered(0, 0));
  EXPECT_FALSE(solution.IsIndexOrdered(2, 3));
}

}  // namespace
