// Pieces that become one thing.
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/mechanics/arrangements/DraggablesJigsaw.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

// A picture of two halves.
struct Jigsaw : Tray {
  Ref<DraggablesJigsaw> jigsaw;
  Ref<DragObject> left, right;
  Ref<SceneObject> whole = NewObject("Whole", tray);
  int drops = 0;  // of the whole
  OnEvent<GameEvent_ObjectDropped> onDrop{
      [this](GameEventData& data) { drops += &data.LevelObject->object() == whole; }};

  Jigsaw() {
    jigsaw = &Use<DraggablesJigsaw>();
    SceneObject& group = Group("Picture");
    left = &Half("Left", {-3, -3}, Slot("l", {-0.5f, 1}, group), 7);
    right = &Half("Right", {3, -3}, Slot("r", {0.5f, 1}, group), 4);
    whole->SetActive(false);
    whole->Add<SpriteRenderer>()->sprite = GetAsset<Sprite>("tray");
    whole->Add<DragObject>();
    jigsaw->JigsawCompositeObject = whole;
    jigsaw->CombineJigsawOnCompletion = true;
  }

  DragObject& Half(const char* name, Vec2 at, Collider& target, int order) {
    DragObject& half = Piece(name, at, {&target});
    auto& picture = *half.object().Add<SpriteRenderer>();
    picture.sprite = GetAsset<Sprite>("button_sew");
    picture.sortingOrder = order;
    half.DontModifySortingOrder = true;
    half.snapSpeed = 0.3f;
    return half;
  }
};

TEST_F(Jigsaw, BecomesOneThingOnceItsPiecesLieStill) {
  left->object().SetLayer("NoCollideObject");
  Begin();
  Put("Left", {-0.9f, 1.3f});
  Put("Right", {0.9f, 0.7f});
  EXPECT_TRUE(jigsaw->IsSolved);
  EXPECT_FALSE(jigsaw->Combined()) << "the last half still glides into its place";
  Frames(20);
  ASSERT_TRUE(jigsaw->Combined());
  EXPECT_LT(Length(whole->Position() - Vec3{0, 1, -8}), 1e-4f);
  EXPECT_NEAR(whole->Rotation(), 0, 1e-3f);
  EXPECT_EQ(whole->Get<SpriteRenderer>()->sortingOrder, 8) << "above both halves";
  EXPECT_EQ(whole->Layer(), LayerName("NoCollideObject"));
  EXPECT_EQ(*jigsaw->ManagedObjects(), (std::vector<Ref<LevelObject>>{whole->Get<LevelObject>()}));
  for (DragObject* half : jigsaw->dragObjects)
    EXPECT_FALSE(half->TakesInput() || half->collider->IsEnabled() || half->renderer->IsEnabled());

  jigsaw->UpdateSolvedCondition();
  Frames(5);
  EXPECT_EQ(drops, 1) << "solved again, it stays one";
  Put("Whole", {2, -2});
  EXPECT_LT(Length(At("Whole") - Vec2{2, -2}), 0.01f) << "and can be carried";
}

TEST_F(Jigsaw, StaysInPiecesWhenOneIsTakenAwayAtOnce) {
  Begin();
  Put("Left", At("l"));
  Put("Right", {0.9f, 0.7f});
  PressAt(PixelOf("Right"));
  Carry({3, -3});
  Release();
  Frames(30);
  EXPECT_FALSE(jigsaw->Combined());
  EXPECT_TRUE(left->TakesInput());
}

// Gives up where two pieces would drop each other for ever.
class ImpatientJigsaw : public DraggablesJigsaw {
 public:
  SETTINGS(DraggablesJigsaw)
  int drops = 0;
  void OnDropObject(DragObject& piece) override {
    if (++drops < 50) DraggablesJigsaw::OnDropObject(piece);
  }
};
REGISTER_COMPONENT(ImpatientJigsaw)

struct LooseJigsaw : Tray {};

TEST_F(LooseJigsaw, LeavesPiecesWithoutAPlace) {
  auto& jigsaw = Use<ImpatientJigsaw>();
  jigsaw.joinTolerance = 0.7f;
  SceneObject& group = Group("Picture");
  float x = -0.5f;
  for (auto [piece, other] : {std::pair{"Left", "Top"}, {"Right", "Bottom"}}) {
    Collider& slot = Slot("Slot", {x, 1}, group);
    Piece(piece, {4 * x - 3, -3}, {&slot});
    Piece(other, {4 * x + 3, -3}, {&Slot("Slot", {x, 2}, group)}).snapToAllTargets = true;
    x += 1;
  }
  Begin();
  Put("Top", {-0.5f, 1});
  Put("Bottom", {0.5f, 1});
  Put("Left", {-3, 0});
  jigsaw.drops = 0;
  Put("Right", {-2, 0});
  EXPECT_LE(jigsaw.drops, 2);
  EXPECT_EQ(At("Right"), Vec2(-2, 0));
}

TEST_F(LooseJigsaw, JoinsAllThatFit) {
  auto& jigsaw = Use<DraggablesJigsaw>();
  jigsaw.joinTolerance = 0.7f;
  SceneObject& group = Group("Picture");
  float x = -1;
  for (const char* piece : {"Left", "Middle", "Right"}) {
    Piece(piece, {4 * x, -3}, {&Slot("Slot", {x, 2}, group)});
    x += 1;
  }
  Begin();
  Put("Left", {-4.5f, 0});
  Put("Right", {-1.5f, 0});
  Put("Middle", {-3, 0});
  EXPECT_TRUE(jigsaw.IsSolved);
}

}  // namespace
