// What covers, blocks, mirrors and animates the things of a level.
#include "engine/animation/Animator.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Beckons.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/ObjectAnimation.h"
#include "game/objects/ObjectEventMirror.h"
#include "game/objects/ObscureCollider.h"
#include "game/objects/ObstructableTarget.h"
#include "game/objects/RequireInteractionTargetDelegate.h"
#include "game/objects/StationaryDragObjectTargetDelegate.h"
#include "tests/game/objects/Tray.h"

namespace {

// ---- Covered

TEST_F(Tray, ACoverHidesWhatLiesBelow) {
  struct Case {
    const char* what;
    Vec2 lidAt;
    int lidOrder;
    std::function<void(ObscureCollider&, DragObject& lid)> change;
    bool isCovered;
  };
  auto nothing = [](ObscureCollider&, DragObject&) {};
  for (const Case& c : std::vector<Case>{
           {"above it", {0.3f, 0}, 2, nothing, true},
           {"beside it", {0.7f, 0}, 2, nothing, false},
           {"as high", {0.3f, 0}, 1, nothing, false},
           {"its own part", {0, 0}, 2, [](auto& coin, auto& lid) { lid.object().SetParent(&coin.object()); }, false},
           {"placed", {0, 0}, 2, [](auto&, auto& lid) { lid.SetPlaced(true); }, true},
           {"placed, which counts",
            {0, 0},
            2,
            [](auto& coin, auto& lid) {
              coin.turnOffPlacedObscurers = true;
              lid.SetPlaced(true);
            },
            false},
           {"taken off the list",
            {0, 0},
            2,
            [](auto& coin, auto& lid) { coin.RemoveObscurer(lid.collider); },
            false}}) {
    Clear();
    DragObject &coin = Piece("Coin", {0, 0}), &lid = Piece("Lid", c.lidAt);
    coin.object().Add<SpriteRenderer>()->sortingOrder = 1;
    lid.object().Add<SpriteRenderer>()->sortingOrder = c.lidOrder;
    auto& cover = *coin.object().Add<ObscureCollider>();
    cover.obscuringObjects = {lid.object().Get<Collider>()};
    Begin();
    c.change(cover, lid);
    hand.MoveMouse(PixelOf("Coin"));
    Frames(2);
    EXPECT_EQ(cover.IsObscured(), c.isCovered) << c.what;
    EXPECT_EQ(coin.Selectable(), !c.isCovered) << c.what;
    EXPECT_EQ(coin.Interactable(), !c.isCovered) << c.what;
    hand.MoveMouse(OnScreen({-0.35f, 0}));  // only the coin reaches so far
    Frames(2);
    if (c.lidAt.x > 0) EXPECT_TRUE(coin.Interactable()) << c.what;
  }
}

TEST_F(Tray, ABlockedSlotTakesNothing) {
  struct Case {
    float depth;  // of the lid
    int order;
    bool isAsked, mayEnter;
  };
  for (const Case& c : {Case{-1, 0, false, false},
                        {1, 0, false, true},
                        {1, 1, false, true},
                        {1, 0, true, true},
                        {1, 1, true, false}}) {  // behind the slot, but drawn above it
    Clear();
    Collider& slot = Slot("Slot", {0, 2}, Group("Slots"));
    DragObject& coin = Piece("Coin", {0, -3}, {&slot});
    Collider& lid = Box("Lid", {0, 2}, {1, 1}, "Background", *tray);
    lid.object().Add<SpriteRenderer>()->sortingOrder = c.order;
    auto& blocked = *slot.object().Add<ObstructableTarget>();
    blocked.AddObstruction(lid);
    if (c.isAsked) coin.targetDelegate = &blocked;
    Begin();
    lid.object().SetPosition({0, 2, c.depth});
    Frames();
    Put("Coin", At("Slot"));
    EXPECT_EQ(coin.Placed(), c.mayEnter) << c.depth << " " << c.order << " " << c.isAsked;
  }
}

TEST_F(Tray, WhatLiesInABlockedSlotCountsOnceThatIsFree) {
  struct Case {
    float lidAt;  // beside the slot's middle the lid is in the way only for those who ask
    bool isAsked;
  };
  for (const Case& c : {Case{0, false}, Case{0, true}, Case{0.35f, true}}) {
    Clear();
    Collider& slot = Slot("Slot", {0, 2}, Group("Slots"));
    DragObject& coin = Piece("Coin", {0, -3}, {&slot});
    Collider& lid = Box("Lid", {c.lidAt, 2}, {0.4f, 1}, "Background", *tray);
    lid.object().Add<SpriteRenderer>()->sortingOrder = 1;
    auto& blocked = *slot.object().Add<ObstructableTarget>();
    blocked.AddObstruction(lid);
    if (c.isAsked) coin.targetDelegate = &blocked;
    Begin();
    lid.object().SetPosition({c.lidAt, 2, -1});
    Frames();
    Put("Coin", {c.lidAt, 2});
    EXPECT_FALSE(coin.Placed()) << c.lidAt;
    lid.object().SetPosition({5, 2, -1});
    Frames(2);
    EXPECT_TRUE(coin.Placed()) << c.lidAt << " " << c.isAsked;
  }
}

TEST_F(Tray, OnlyWhatWasTouchedFindsItsPlace) {
  auto& touched = *tray->Add<RequireInteractionTargetDelegate>();
  puzzle->targetDelegate = &touched;
  SceneObject& slots = Group("Slots");
  DragObject& near = Piece("Near", {0, 2}, {&Slot("Slot", {0, 2}, slots)});
  DragObject& far = Piece("Far", {3, 2}, {&Slot("Slot", {3, 2}, slots)});
  touched.LevelObjects = {&near, &far};
  Begin();
  puzzle->CheckObjectsTargets();
  EXPECT_FALSE(near.Placed());
  Put("Near", {0.2f, 2});
  EXPECT_TRUE(near.Placed());
  EXPECT_FALSE(far.Placed());
}

TEST_F(Tray, NothingFindsItsPlaceBeforeTheLevelHasComeInOrWhileItsSheathIsInTheHand) {
  auto& still = *tray->Add<StationaryDragObjectTargetDelegate>();
  puzzle->targetDelegate = &still;
  const DragObject& knife = Piece("Knife", {0, 2}, {&Slot("Slot", {0, 2}, Group("Slots"))});
  still.StationaryDragObjects = {&Piece("Sheath", {-3, 0})};
  auto isPlaced = [&] {
    puzzle->CheckObjectsTargets();
    return knife.Placed();
  };
  Begin();
  EXPECT_FALSE(isPlaced());
  GameEventManager::AddGameEvent<GameEvent_LevelTransitionInComplete>();
  Take("Sheath");
  EXPECT_FALSE(isPlaced());
  Drop();
  EXPECT_TRUE(isPlaced());
}

// ---- Clicked

struct Onlooker : Beckons {
  SETTINGS(Beckons)
  int asked = 0;
  void Beckon() override { ++asked; }  // (replaces)
  int AskedWithin(Tray& tray, float seconds) {
    asked = 0;
    tray.Frames(static_cast<int>(seconds * 60));
    return asked;
  }
  SceneObject& Bubble() {  // of a thought
    SceneObject* bubble = object().Child("Bubble");
    return bubble ? *bubble : *NewObject("Bubble", &object());
  }
};
REGISTER_COMPONENT(Onlooker)

TEST_F(Tray, SomebodyMindsWhatHasGoneAstray) {
  SceneObject& slots = Group("Slots");
  BoxCollider &purse = Slot("Purse", {-2, 2}, slots), &lock = Slot("Lock", {2, 2}, slots);
  DragObject &coin = Piece("Coin", {-2, -3}, {&purse}), &key = Piece("Key", {2, -3}, {&lock});
  coin.snapToAllTargets = key.snapToAllTargets = true;
  auto& owner = *NewObject("Owner", tray)->Add<Onlooker>();
  owner.minds = {&coin};
  Begin();
  EXPECT_EQ(owner.AskedWithin(*this, 2), 0) << "it lies as it was laid out";
  Put("Key", {0, -3});
  EXPECT_EQ(owner.AskedWithin(*this, 2), 0) << "that is another thing";
  Put("Coin", {-1, -1});
  EXPECT_EQ(owner.AskedWithin(*this, 2), 1) << "it lies about";
  Put("Coin", At("Lock"));
  EXPECT_EQ(owner.AskedWithin(*this, 2), 1) << "it is in the lock";
  Take("Key");
  EXPECT_EQ(owner.AskedWithin(*this, 6), 0) << "the hand is busy";
  Drop();
  Put("Coin", At("Purse"));
  EXPECT_EQ(owner.AskedWithin(*this, 6), 0) << "it is in its place";
}

TEST_F(Tray, EitherOfTwoReasonsIsEnough) {
  SceneObject& slots = Group("Slots");
  BoxCollider &purse = Slot("Purse", {-2, 2}, slots), &lock = Slot("Lock", {2, 2}, slots);
  DragObject &coin = Piece("Coin", {-2, -3}, {&purse}), &key = Piece("Key", {2, -3}, {&lock});
  auto& owner = *NewObject("Owner", tray)->Add<Onlooker>();
  owner.minds = {&coin};
  owner.others = {&key};
  Begin();
  EXPECT_EQ(owner.AskedWithin(*this, 2), 0) << "nothing has been touched";
  Put("Key", At("Lock"));
  EXPECT_EQ(owner.AskedWithin(*this, 2), 1) << "all else is in its place";
  Put("Key", {0, -3});
  EXPECT_EQ(owner.AskedWithin(*this, 2), 0);
  Put("Coin", {-1, -1});
  EXPECT_EQ(owner.AskedWithin(*this, 2), 1) << "it lies about";
}

TEST_F(Tray, NoWrongAnswerWaitsForEverForAReason) {
  SceneObject& slots = Group("Slots");
  BoxCollider &purse = Slot("Purse", {-2, 2}, slots), &lock = Slot("Lock", {2, 2}, slots);
  Piece("Coin", {-2, -3}, {&purse}), Piece("Key", {2, -3}, {&lock});
  auto &owner = *NewObject("Owner", tray)->Add<Onlooker>(), &friendly = *NewObject("Friend", tray)->Add<Onlooker>();
  for (Onlooker* person : {&owner, &friendly}) person->Bubble().SetLocalScale({0, 0, 1});
  Begin();
  EXPECT_EQ(owner.AskedWithin(*this, 7), 0) << "nothing has been touched";
  Put("Coin", At("Purse"));
  EXPECT_EQ(owner.AskedWithin(*this, 7), 0) << "so far all is right";
  Put("Key", {0, -3});
  friendly.asked = 0;
  EXPECT_EQ(owner.AskedWithin(*this, 4), 0);
  EXPECT_EQ(owner.AskedWithin(*this, 40), 1) << "once";
  EXPECT_EQ(friendly.asked, 0) << "one reason is enough";
  Put("Coin", {-1, -1});
  EXPECT_EQ(owner.AskedWithin(*this, 40), 1) << "that is another answer";
}

TEST_F(Tray, WhoMissesAThingSaysSoUntilItIsThere) {
  SceneObject& slots = Group("Slots");
  BoxCollider &purse = Slot("Purse", {-2, 2}, slots), &lock = Slot("Lock", {2, 2}, slots);
  DragObject &coin = Piece("Coin", {-2, -3}, {&purse}), &key = Piece("Key", {2, -3}, {&lock});
  auto &rich = *NewObject("Rich", tray)->Add<Onlooker>(), &owner = *NewObject("Owner", tray)->Add<Onlooker>();
  rich.wants = &coin, owner.wants = &key;
  for (Onlooker* person : {&rich, &owner}) person->Bubble().SetLocalScale({0, 0, 1});
  Begin();
  Put("Key", {0, -3});
  EXPECT_EQ(owner.AskedWithin(*this, 12), 1);
  EXPECT_EQ(rich.asked, 0) << "it is about the key";
  Put("Key", At("Lock"));
  Put("Coin", {0, -3});
  EXPECT_EQ(owner.AskedWithin(*this, 15), 0);
  EXPECT_EQ(rich.asked, 1);
  for (int times = 0; times < 2; ++times) owner.Ask();
  EXPECT_EQ(owner.asked, 0) << "it has its key";
}

TEST_F(Tray, OnlyWhoIsRefusedAgainIsToldWhy) {
  auto &lid = *NewObject("Lid", tray)->Add<Onlooker>(), &owner = *NewObject("Owner", tray)->Add<Onlooker>();
  owner.Bubble().SetLocalScale({0, 0, 1});
  Begin();
  lid.Ask(), owner.Ask();
  EXPECT_EQ(lid.asked, 1) << "a gesture";
  EXPECT_EQ(owner.asked, 0) << "a thought";
  lid.Ask(), owner.Ask();
  EXPECT_EQ(owner.asked, 1);
}

TEST_F(Tray, ThoughtsComeOneAfterTheOther) {
  SceneObject& slots = Group("Slots");
  BoxCollider& purse = Slot("Purse", {-2, 2}, slots);
  DragObject& coin = Piece("Coin", {-2, -3}, {&purse});
  auto &owner = *NewObject("Owner", tray)->Add<Onlooker>(), &friendly = *NewObject("Friend", tray)->Add<Onlooker>();
  for (Onlooker* person : {&owner, &friendly}) person->Bubble().SetLocalScale({0, 0, 1}), person->minds = {&coin};
  Begin();
  Put("Coin", {0, -3});
  friendly.asked = 0;
  EXPECT_EQ(owner.AskedWithin(*this, 12), 1);
  owner.Bubble().SetLocalScale({1, 1, 1});
  Frames(900);
  EXPECT_EQ(friendly.asked, 0) << "the first one still thinks";
  owner.Bubble().SetLocalScale({0, 0, 1});
  Frames(30);
  EXPECT_EQ(friendly.asked, 1);
}

TEST_F(Tray, TheHandPointsAtATrigger) {
  Collider& bell = Box("Bell", {0, 0}, {1, 1}, "Trigger", *tray);
  ClickTrigger& trigger = *bell.object().Add<ClickTrigger>();
  Collider& lid = Box("Lid", {3, 0}, {1, 1}, "Object", *tray);
  lid.object().Add<SpriteRenderer>()->sortingOrder = 5;
  Piece("Coin", {-3, 0});
  Begin();
  auto isPointingAt = [this](Vec2 place) {
    hand.MoveMouse(OnScreen(place));
    Frames(2);
    return cursor().isPointing();
  };
  EXPECT_TRUE(isPointingAt({0, 0}));
  EXPECT_FALSE(isPointingAt({0, 2}));
  lid.object().SetPosition({0, 0});
  EXPECT_FALSE(isPointingAt({0, 0})) << "something lies on it";
  lid.object().SetPosition({3, 0});
  EXPECT_TRUE(isPointingAt({0, 0}));
  trigger.object().SetActive(false);
  EXPECT_FALSE(isPointingAt({0, 0})) << "it has gone under the hand";
  trigger.object().SetActive(true);
  EXPECT_TRUE(isPointingAt({0, 0}));
  bell.object().Add<SpriteRenderer>()->sortingOrder = 500;
  Take("Coin");
  EXPECT_FALSE(isPointingAt({0, 0})) << "it holds something";
  Release();
  EXPECT_TRUE(isPointingAt({0, 0})) << "though it lets go where it is";
  GameEventManager::AddGameEvent<GameEvent_LevelComplete>();
  EXPECT_FALSE(isPointingAt({0, 0}));
}

TEST_F(Tray, AHandleMovesItsLid) {
  DragObject &handle = Piece("Handle", {0, 0}), &lid = Piece("Lid", {3, 0});
  auto mirror = [this](DragObject& from, DragObject& to) {
    auto& mirror = *tray->Add<ObjectEventMirror>();
    mirror.MirrorObject = &from, mirror.LocalObject = &to;
  };
  handle.placeInHand = lid.placeInHand = false;
  mirror(handle, lid);
  mirror(lid, handle);
  Begin();
  for (const char* taken : {"Handle", "Lid"}) {
    Vec2 between = At("Lid") - At("Handle");
    Take(taken);
    Carry({-2, 1});
    EXPECT_TRUE(handle.isBeingHeld && lid.isBeingHeld);
    Drop();
    EXPECT_FALSE(handle.isBeingHeld || lid.isBeingHeld);
    EXPECT_EQ(At("Lid") - At("Handle"), between);
  }
}

// ---- Animated

struct Toy : Tray {
  std::shared_ptr<AnimatorController> states = std::make_shared<AnimatorController>();
  Ref<ObjectAnimation> reactions;

  void Lay() {
    Clear();
    DragObject& toy = Piece("Toy", {0, -3}, {&Slot("Slot", {0, 2}, Group("Slots"))});
    toy.object().Add<Animator>()->controller = states;
    reactions = toy.object().Add<ObjectAnimation>();
    reactions->dropDelay = 0.3f;
  }
  std::string Shown() {
    std::string shown;
    for (const auto& parameter : states->parameters)
      if (Thing("Toy").Get<Animator>()->GetFloat(parameter.name) != 0) shown += parameter.name;
    return shown;
  }
};

TEST_F(Toy, ShowsWhatHappensToIt) {
  for (const char* name : {"PickUp", "Drop", "Inside", "Landed", "Placed"}) states->parameters.push_back({name});
  struct Case {
    const char *inside, *placed;
    Vec2 to;
    const char *atOnce, *later;
  };
  for (const Case& c : {Case{"", "", {-3, -3}, "PickUp", "Drop"},
                        {"Inside", "Placed", {-2, -3}, "PickUp", "Drop"},
                        {"", "", {0, 2}, "PickUp", "Drop"},
                        {"Inside", "", {0, 2}, "Inside", "Inside"},
                        {"", "Placed", {0, 2}, "Placed", "Placed"},
                        {"Inside", "Placed", {0, 2}, "Placed", "Placed"}}) {
    Lay();
    reactions->insideTargetKey = c.inside, reactions->placedKey = c.placed;
    reactions->surfaceCollisionKey = "Landed";
    Begin();
    puzzle->SetEnabled(false), puzzle->SetEnabled(true);  // now it hears of a drop after the toy
    Take("Toy");
    EXPECT_EQ(Shown(), "PickUp");
    Carry(c.to);
    Release();
    EXPECT_EQ(Shown(), c.atOnce);
    Frames(30);
    EXPECT_EQ(Shown(), c.later);
    Take("Toy");
    Release();
    Frames(6);
    Take("Toy");
    Frames(30);
    EXPECT_EQ(Shown(), "PickUp") << "it isn't dropped while the hand holds it again";
    Release();
    GameEventManager::AddGameEvent<GameEvent_ObjectSurfaceCollision>({.LevelObject = Thing("Toy").Get<LevelObject>()});
    EXPECT_EQ(Shown(), "Landed");
  }
}

}  // namespace
