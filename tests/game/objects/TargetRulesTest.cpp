// Which piece may go into which slot.
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/objects/ClickTrigger.h"
#include "tests/game/objects/Tray.h"

namespace {

// A piece that may use one slot, a neighbour in another, and an unplaced block that is in the way to a third.
struct Rules : Tray {
  Ref<BoxCollider> own, other, taken;
  Ref<DragObject> piece, neighbour;

  void Lay() {
    Clear();
    puzzle->swapOnDrop = false;
    SceneObject &group = Group("Slots"), &second = Group("Second");
    own = &Slot("Own", {-3, 2}, group);
    other = &Slot("Other", {0, 2}, second);
    taken = &Slot("Taken", {3, 2}, group);
    piece = &Piece("Piece", {-3, -3}, {own});
    neighbour = &Piece("Neighbour", {3, -3}, {taken});
  }
  void Allow(Collider& slot) { piece->targets->push_back(&slot); }
  void Block(Vec2 at, Vec2 size) { Box("Block", at, size, "Object", *tray).object().Add<LevelObject>(); }
};

TEST_F(Rules, WhoMayGoWhere) {
  struct Case {
    const char *to, *what;
    std::function<void()> change;
    bool mayEnter;
  };
  auto body = [this] { piece->object().Add<Rigidbody>()->SetGravityScale(0); };
  auto blocked = [=, this](float tolerated) {
    return [=, this] {
      body();
      piece->disallowDetectionIfObstructed = true;
      puzzle->disallowOverlapThreshhold = tolerated;
      Block({-3, 2.75f}, {0.8f, 0.8f});  // 0.05 deep in the piece, 0.15 in the slot
    };
  };
  for (const Case& c : std::vector<Case>{
           {"Own", "its own", [] {}, true},
           {"Other", "not its own", [] {}, false},
           {"Other", "all are its own", [this] { puzzle->matchAnyTarget = true; }, true},
           {"Other", "it snaps to all", [this] { piece->snapToAllTargets = true; }, true},
           {"Other", "it snaps to all but those in its own",
            [this] {
              piece->snapToAllTargets = puzzle->ignoreNestedTargets = true;
              own->SetSize({7, 1});
            },
            false},
           {"Own", "excluded", [this] { piece->excludedTargets = {own}; }, false},
           {"Own", "only there to be clicked", [this] { own->object().Add<ClickTrigger>(); }, false},
           {"Own", "detection is off", [this] { piece->disableTargetDetection = true; }, false},
           {"Own", "outside the area", [this] { puzzle->detectableTargetsArea = taken; }, false},
           {"Own", "inside the area",
            [this] { puzzle->detectableTargetsArea = &Box("Area", {0, 2}, {7, 1}, "Ignore Raycast", *tray); }, true},
           {"Own", "not there", [this] { own->object().SetActive(false); }, false},

           {"Taken", "taken", [this] { Allow(*taken); }, false},
           {"Taken", "taken, but it shares",
            [this] {
              Allow(*taken);
              piece->shareTargets = true;
            },
            true},
           {"Own", "it counts as the taken one", [this] { puzzle->equivalentTargets = {{{own, taken}}}; }, false},
           {"Taken", "the neighbour lies there, but not for good",
            [this] {
              Allow(*taken);
              piece->snapToOccupied = true;
              puzzle->solutions = {&other->object()};
            },
            true},

           {"Own", "turned away",
            [this] {
              own->object().SetRotation(90);
              piece->matchTargetOrientation = true;
            },
            false},
           {"Own", "turned as the piece will be",
            [this] {
              own->object().SetRotation(-90);
              piece->matchTargetOrientation = true;
              piece->pickupAngles = {270};
            },
            true},
           {"Own", "it has to be on both",
            [this] {
              Allow(*other);
              piece->matchTargetsSimultaneously = true;
            },
            false},
           {"Own", "it is on both",
            [this] {
              Allow(*other);
              piece->matchTargetsSimultaneously = true;
              other->SetSize({7, 1});
            },
            true},
           {"Own", "in the group of its sibling", [this] { piece->matchTargetsWithSiblings = true; }, true},
           {"Other", "in another group than its sibling",
            [this] {
              Allow(*other);
              piece->matchTargetsWithSiblings = true;
            },
            false},

           {"Own", "something stands there", blocked(0), false},
           {"Own", "it hardly touches", blocked(0.2f), true},
           {"Own", "it touches too much", blocked(0.1f), false},
       }) {
    Lay();
    c.change();
    Begin();
    Put("Neighbour", At("Taken"));
    ASSERT_TRUE(neighbour->InsideTarget());
    Put("Piece", At(c.to));
    const Collider* slot = Thing(c.to).Get<Collider>();
    EXPECT_EQ(Helpers::Contains(piece->activeTargets, slot), c.mayEnter) << c.to << ", " << c.what;
  }
}

TEST_F(Rules, WhichSlotWins) {
  struct Case {
    const char* what;
    std::function<void()> change;
    const char* winner;
    float at = -1.8f;
  };
  for (const Case& c : std::vector<Case>{
           {"the nearest", [] {}, "Own"},
           {"the nearest now", [] {}, "Other", -1.2f},
           {"one that it may use", [this] { piece->targets = std::vector<Ref<Collider>>{other}; }, "Other"},
           {"the one that it lies in", [this] { piece->object().SetParent(&other->object()); }, "Other"},
           {"never itself",
            [this] {
              puzzle->targetGroups.insert(puzzle->targetGroups.begin(), &piece->object());
              piece->targets->push_back(piece->object().Get<Collider>());
            },
            "Own"}}) {
    Lay();
    for (BoxCollider* slot : {&*own, &*other}) slot->SetSize({6, 2});
    Allow(*other);
    piece->snapToAllTargets = piece->cullActiveTargetsOnPlaced = true;
    c.change();
    Begin();
    Put("Piece", {c.at, 2});
    EXPECT_EQ(At("Piece"), At(c.winner)) << c.what;
    auto isOther = [&](Collider* target) { return target->object().name != c.winner && target != piece->collider; };
    EXPECT_TRUE(std::none_of(piece->activeTargets.begin(), piece->activeTargets.end(), isOther)) << c.what;
  }
}

TEST_F(Tray, APieceGoesToTheNearestEmptySlot) {
  struct Case {
    const char* what;
    float reach;
    std::function<void()> change;
    float x;  // where it ends up
  };
  Ref<Collider> near, far;
  Ref<DragObject> piece, neighbour;
  for (const Case& c : std::vector<Case>{
           {"out of reach", 1, [] {}, 0},
           {"in reach", 3, [] {}, 2},
           {"off", 3, [&] { near->SetEnabled(false); }, 5},
           {"of a solution that is ruled out", 3, [&] { near->object().SetActive(false); }, 5},
           {"taken, but the nearest is in reach", 3, [&] { Put("Neighbour", {2, 0}); }, 5},
           {"shared", 3, [&] { Put("Neighbour", {2, 0}), neighbour->shareTargets = piece->shareTargets = true; }, 2},
       }) {
    Clear();
    near = &Slot("Near", {2, 0}, Group("First")), far = &Slot("Far", {5, 0}, Group("Second"));
    piece = &Piece("Piece", {0, -3}, {near, far}), neighbour = &Piece("Neighbour", {4, -3}, {near});
    piece->snapToEmptyOnDrop = puzzle->checkAllTargetsOnDrop = true;
    piece->maxSnapDist = c.reach;
    Begin();
    c.change();
    Put("Piece", {0, 0});
    EXPECT_NEAR(At("Piece").x, c.x, 0.01f) << c.what;
    EXPECT_EQ(piece->Placed(), c.x > 0) << c.what;
  }
}

TEST_F(Tray, APieceChangesPlacesWithWhatIsThere) {
  struct Case {
    const char* what;
    std::function<void()> change;
    Vec2 piece, neighbour;  // where they end up
    Vec2 from{-3, -3};      // the piece, when it is let go on the neighbour
  };
  Ref<Collider> left, right, twin;
  Ref<DragObject> piece, neighbour;
  constexpr Vec2 onLeft{-2, 1}, onRight{2, 1}, pieceLay{-3, -3};
  for (const Case& c : std::vector<Case>{
           {"from the table", [] {}, onRight, pieceLay},
           {"from its own place", [&] { Put("Piece", onLeft); }, onRight, onLeft},
           {"which counts as the other's",
            [&] {
              neighbour->targets = std::vector<Ref<Collider>>{right, twin};
              puzzle->equivalentTargets = {{{left, twin}}};
              Put("Piece", onLeft);
            },
            onRight, onLeft},
           {"where the other doesn't belong",
            [&] {
              neighbour->targets = std::vector<Ref<Collider>>{right};
              Put("Piece", onLeft);
            },
            onRight, onLeft},
           {"where the other may lie, though it doesn't belong",
            [&] {
              neighbour->targets = std::vector<Ref<Collider>>{right};
              neighbour->snapToAllTargets = puzzle->checkAllTargetsOnDrop = true;
              Put("Piece", onLeft);
            },
            onRight, onLeft},
           {"without snapping",
            [&] {
              piece->snapEvent = neighbour->snapEvent = DragObject::SnapType::None;
              Put("Piece", onLeft);
            },
            onRight, onLeft},
           {"the other can't leave", [&] { neighbour->SetInteractable(false); }, pieceLay, onRight},
           {"and it finds an empty one",
            [&] {
              neighbour->SetInteractable(false);
              piece->snapToEmptyOnDrop = true;
              piece->rigidbody = piece->object().Add<Rigidbody>();
              piece->rigidbody->SetGravityScale(0);
            },
            onLeft, onRight},
           {"nor from its own place",
            [&] {
              Put("Piece", onLeft);
              neighbour->SetInteractable(false);
            },
            onLeft, onRight},
           {"it doesn't belong there", [&] { piece->targets = std::vector<Ref<Collider>>{left}; }, pieceLay, onRight},
           {"they share", [&] { neighbour->shareTargets = piece->shareTargets = true; }, onRight, onRight},
           {"off", [&] { puzzle->swapOnDrop = false; }, onRight, onRight},
       }) {
    Clear();
    SceneObject& group = Group("Slots");
    left = &Slot("Left", onLeft, group), right = &Slot("Right", onRight, group), twin = &Slot("Twin", onLeft, group);
    piece = &Piece("Piece", pieceLay, {left, right}), neighbour = &Piece("Neighbour", {3, -3}, {left, right});
    Begin();
    Put("Neighbour", onRight);
    c.change();
    Put("Piece", onRight);
    Frames(20);
    EXPECT_LT(Length(At("Piece") - c.piece), 0.01f) << c.what;
    EXPECT_LT(Length(At("Neighbour") - c.neighbour), 0.01f) << c.what;
    EXPECT_TRUE(piece->collider->IsEnabled()) << c.what;
  }
}

TEST_F(Tray, WhatLiesAboutOnAPlaceMakesWay) {
  Collider& slot = Slot("Slot", {2, 1}, Group("Slots"));
  Piece("Piece", {-3, -3}, {&slot});
  DragObject& stranger = Piece("Stranger", {3, -3});
  stranger.renderer = stranger.object().Add<SpriteRenderer>();
  Begin();
  Put("Stranger", {2.2f, 1.1f});
  const int order = stranger.renderer->sortingOrder;
  Put("Piece", {2, 1});
  Frames(30);
  EXPECT_LT(Length(At("Stranger") - Vec2(-3, -3)), 0.01f);
  EXPECT_GT(stranger.renderer->sortingOrder, order + 1) << "also in front of what was taken since";
  EXPECT_LT(Length(At("Piece") - Vec2(2, 1)), 0.01f);
  EXPECT_NE(log.infos.back().find("Stranger is sent elsewhere by void Draggables::ClearPlace"), std::string::npos)
      << log.infos.back();
}

TEST_F(Tray, WhatStandsOutIsMarkedOnceAllHaveAPlace) {
  SceneObject &right = Group("Right"), &wrong = Group("Wrong");
  std::vector<Collider*> slots, others;
  for (int i = 0; i < 3; ++i) {
    slots.push_back(&Slot("Slot", {i * 2.0f - 2, 1}, right)),
        others.push_back(&Slot("Other", {i * 2.0f - 2, 1}, wrong));
    puzzle->equivalentTargets.push_back({{slots[i], others[i]}});
  }
  DragObject &a = Piece("a", {-4, -3}, {slots[0], others[1]}), &b = Piece("b", {0, -3}, {slots[1], others[0]}),
             &c = Piece("c", {4, -3}, {slots[2]});
  c.snapToAllTargets = true;
  auto misfits = [&] {
    std::string names;
    for (const DragObject* thing : {&a, &b, &c}) names += thing->isMisfit ? thing->object().name : "";
    return names;
  };
  Begin();
  Put("c", {0, 1});
  EXPECT_EQ(misfits(), "c") << "no solution has it there";
  Put("c", {2, 1});
  Put("a", {0, 1});
  EXPECT_EQ(misfits(), "") << "there may be a reason";
  Put("b", {-2, 1});
  EXPECT_EQ(misfits(), "c") << "the other two agree";
  Take("a");
  EXPECT_EQ(misfits(), "");
  Carry({-2, 1});
  Drop();
  Frames(20);
  EXPECT_EQ(misfits(), "");
  EXPECT_TRUE(puzzle->IsSolved);
}

TEST_F(Tray, APieceWithoutAnyTargetStaysWhereItIsPut) {
  DragObject& piece = Piece("Piece", {0, -3});
  piece.snapToEmptyOnDrop = piece.snapOnCompletion = piece.matchTargetsSimultaneously = true;
  Begin();
  Put("Piece", {2, 1});
  GameEventManager::AddGameEvent<GameEvent_LevelConditionMet>({.LevelInterface = Level()});
  Frames(12);
  EXPECT_EQ(At("Piece"), (Vec2{2, 1}));
  EXPECT_FALSE(piece.Placed());
  EXPECT_FALSE(puzzle->IsSolved);
}

TEST_F(Tray, ARowGrowsFromWhatIsThere) {
  struct Case {
    int slots;
    std::vector<int> taken, anchors;
    const char* open;
  };
  for (const Case& c : std::vector<Case>{{5, {}, {}, "..x.."},
                                         {4, {}, {}, "..x."},
                                         {5, {2}, {}, ".xxx."},
                                         {5, {0, 4}, {}, "xx.xx"},
                                         {5, {}, {0}, "x...."},
                                         {5, {3}, {0}, "x.xxx"}}) {
    Clear();
    SceneObject& row = Group("Row");
    std::vector<Collider*> slots;
    for (int i = c.slots - 1; i >= 0; --i) {  // their order in the tree doesn't count
      slots.insert(slots.begin(), &Slot("Slot", {i * 1.5f - 3, 2}, row));
      slots.front()->object().tag = "Target";
    }
    Slot("No Target", {-8, 2}, row);
    puzzle->adjacentPlacement = true;
    for (int anchor : c.anchors) puzzle->anchorTargets.push_back(slots[anchor]);
    for (int i : c.taken) Piece("Neighbour", slots[i]->object().Position().xy(), {slots[i]});
    Piece("Piece", {0, -3});
    Begin();
    puzzle->CheckObjectsTargets();
    Take("Piece");
    std::string open;
    for (Collider* slot : slots) open += slot->IsEnabled() ? 'x' : '.';
    EXPECT_EQ(open, c.open);
    Drop();
  }
}

}  // namespace
