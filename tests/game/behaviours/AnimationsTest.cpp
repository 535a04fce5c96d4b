#include <set>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/core/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/motion/AnimationRelays.h"
#include "game/behaviours/motion/AnimationTrigger.h"
#include "game/behaviours/motion/RandomSprite.h"
#include "game/behaviours/motion/TitleBook.h"
#include "game/behaviours/motion/TriggerAnimOnObjectMoving.h"
#include "game/events/GameEventManager.h"
#include "game/objects/ClickTrigger.h"
#include "game/objects/Draggables.h"
#include "tests/TestFolder.h"

namespace {

class Carriage : public Component {
 public:
  std::vector<std::string> heard;
  SETTINGS(Component)
  OPERATIONS(Component, Ring, Whistle, Leave)
  void Ring(SceneObject* by) { heard.push_back(by ? by->name : "nobody"); }
  void Whistle() { heard.push_back("whistle"); }
  void Leave() {
    if (SceneObject* neighbour = World::Get().FindObject("Neighbour")) DestroyNow(neighbour);
  }
};
REGISTER_COMPONENT(Carriage)

struct Animations : testing::Test {
  World world;
  LogCatcher log;
  TestFolder folder;
  Content content{folder.path};

  Animator& Animated(const std::string& name, const std::string& states) {
    folder.Write("animations/" + name + ".json", states);
    auto& animator = *NewObject(name)->Add<Animator>();
    animator.controller = GetAsset<AnimatorController>(name);
    return animator;
  }
  void Run(float seconds) {
    for (long frames = std::lround(seconds * 60); frames > 0; --frames) world.Frame(1 / 60.0f);
  }
};

TEST_F(Animations, AStateDrawsWhatComesNext) {
  Animator& flame = Animated("Flame", R"({ "parameters": { "Mood": 0 }, "states": {
    "Choosing": { "behaviours": { "AnimationRandomEntry": { "parameterName": "Mood", "numStates": 3 } } },
    "0": { "from": ["Choosing"], "when": { "Mood": 0 }, "then": "Choosing", "clip": { "seconds": 0.1, "keys": { "rotation": 0 } } },
    "1": { "from": ["Choosing"], "when": { "Mood": 1 }, "then": "Choosing", "clip": { "seconds": 0.1, "keys": { "rotation": 0 } } },
    "2": { "from": ["Choosing"], "when": { "Mood": 2 }, "then": "Choosing", "clip": { "seconds": 0.1, "keys": { "rotation": 0 } } } } })");
  std::set<std::string> seen;
  for (int i = 0; i < 40; ++i) Run(0.1f), seen.insert(flame.CurrentState().name);
  EXPECT_EQ(seen, std::set<std::string>({"0", "1", "2"}));
}

TEST_F(Animations, AStateBeginsWhereItIsTold) {
  auto begin = [&](const char* name, const std::string& fields) {
    Animator& leaf =
        Animated(name, R"({ "states": { "Sway": { "behaviours": { "AnimationStartTime": )" + fields + R"( },
      "clip": { "loop": true, "keys": { "at.x": [[0, 0], [10, 10, "Linear"]] } } } } })");
    Run(1 / 60.0f);
    return leaf.object().Position().x;
  };
  EXPECT_NEAR(begin("Half", R"({ "normalizedStartTime": 0.5 })"), 5, 0.05f);
  std::set<int> places;
  for (int i = 0; i < 20; ++i) places.insert(static_cast<int>(begin("Anywhere", R"({ "randomizeStartTime": true })")));
  EXPECT_GT(places.size(), 4u);
}

TEST_F(Animations, SmokeEndsWithItsClip) {
  Ref<SceneObject> smoke = &Animated("Smoke", R"({ "states": { "Rising": {
    "behaviours": { "AnimationAutoDestroy": {} }, "clip": { "seconds": 1, "keys": { "rotation": 0 } } } } })")
                                .object();
  Run(0.9f);
  EXPECT_TRUE(smoke);
  Run(0.2f);
  EXPECT_FALSE(smoke);
}

TEST_F(Animations, AStatePutsAwayWhatItBelongsTo) {
  SceneObject& window = *NewObject("Window");
  Animated("Curtain", R"({ "states": {
    "Opening": { "then": "Open", "clip": { "seconds": 1, "keys": { "rotation": 0 } } },
    "Open": { "behaviours": { "DisableOnEnter": {} } } } })")
      .object()
      .SetParent(&window);
  Run(0.9f);
  EXPECT_TRUE(window.IsActive());
  Run(0.2f);
  EXPECT_FALSE(window.IsActive());
}

TEST_F(Animations, AClickOnItsOwnTriggerStartsOne) {
  Animator& bell = Animated("Bell", R"({ "states": { "Still": {}, "Ring": {}, "Fall": {} } })");
  bell.object().SetActive(false);
  auto& trigger = *bell.object().Add<AnimationTrigger>();
  trigger.triggerOnClick = true;
  trigger.triggerKey = "Ring";
  auto *own = bell.object().Add<ClickTrigger>(), *other = NewObject("Other")->Add<ClickTrigger>();
  bell.object().SetActive(true);
  auto after = [&](ClickTrigger* clicked) {
    GameEventManager::AddGameEvent<GameEvent_TriggerClicked>({.Trigger = clicked});
    Run(0.05f);
    return bell.CurrentState().name;
  };
  EXPECT_EQ(after(other), "Still");
  EXPECT_EQ(after(own), "Ring");
  trigger.TriggerAnimation("Fall");
  Run(0.05f);
  EXPECT_EQ(bell.CurrentState().name, "Fall");
}

TEST_F(Animations, AnEventIsPassedOn) {
  SceneObject& engine = Animated("Engine", R"({ "keys": { "rotation": 0 },
    "events": [[0.1, "DoBroadcastMessage", "Ring"], [0.2, "OnCallAction"]] })")
                            .object();
  SceneObject& wagon = *NewObject("Wagon");
  engine.Add<AnimationBroadcastMessage>()->broadcastToObject = &wagon;
  auto& first = *wagon.Add<Carriage>();
  SceneObject& trunk = *NewObject("Trunk", &wagon);
  trunk.SetActive(false);
  auto& second = *trunk.Add<Carriage>();
  engine.Add<CallAction>()->actionEvent.bound = {{&first, "Whistle", {}}};
  Run(0.15f);
  EXPECT_EQ(first.heard, std::vector<std::string>{"Engine"});
  EXPECT_EQ(second.heard, std::vector<std::string>{"Engine"});
  Run(0.1f);
  EXPECT_EQ(first.heard.back(), "whistle");
  EXPECT_EQ(log.errors, std::vector<std::string>());

  auto& relay = *engine.Get<AnimationBroadcastMessage>();
  NewObject("Neighbour", &wagon)->Add<Carriage>();
  relay.DoBroadcastMessage("Leave");
  EXPECT_EQ(log.errors, std::vector<std::string>()) << "who has gone is not called";
  relay.DoBroadcastMessage("Rign");
  relay.DoBroadcastMessage("");
  EXPECT_EQ(log.errors.size(), 1u);
  EXPECT_EQ(log.warnings.size(), 1u);
}

TEST_F(Animations, WhatPassesStirsTheLeaves) {
  std::vector<Ref<Animator>> leaves;
  for (int i = 0; i < 30; ++i)
    leaves.push_back(&Animated("Leaf", R"({ "parameters": { "Speed": 1 }, "states": { "Still": {},
      "Stir": { "speed": "Speed", "clip": { "keys": { "rotation": [[0, 0], [0.5, 30]] } } } } })"));
  auto *hand = NewObject("Hand")->Add<LevelObject>(), *other = NewObject("Other")->Add<LevelObject>();
  SceneObject& wind = *NewObject("Wind");
  wind.SetActive(false);
  auto& stir = *wind.Add<TriggerAnimOnObjectMoving>();
  stir.animators = leaves;
  stir.triggerParameterName = "Stir";
  stir.movingObjects = {hand};
  wind.SetActive(true);
  auto stirring = [&] {
    return std::count_if(leaves.begin(), leaves.end(), [](const Ref<Animator>& leaf) {
      return leaf->object().Rotation() > 0 && leaf->object().Rotation() < 30;
    });
  };
  auto move = [&](LevelObject* object) {
    GameEventManager::AddGameEvent<GameEvent_ObjectIsMoving>({.LevelObject = object});
    Run(0.1f);
  };
  move(other);
  EXPECT_EQ(stirring(), 0);
  for (bool isSwitchedOff : {false, true}) {
    wind.SetActive(!isSwitchedOff);
    move(hand);
    EXPECT_GT(stirring(), 10);
    EXPECT_LT(stirring(), 30);
    Run(2);
    EXPECT_EQ(stirring(), 0);
  }
}

TEST_F(Animations, ABookTurnsItsPagesAsItIsDragged) {
  SceneObject& level = *NewObject("Card");
  level.SetActive(false);
  auto& puzzle = *level.Add<Draggables>();
  auto& target = *NewObject("Target", &level)->Add<BoxCollider>();
  target.SetEnabled(false);
  auto& card = *NewObject("Book", &level)->Add<SpriteRenderer>();
  auto& book = *card.object().Add<DragObject>();
  book.targets = std::vector<Ref<Collider>>{&target};
  puzzle.dragObjects->push_back(&book);
  auto& pages = *level.Add<TitleBook>();
  pages.triggerCoordsX = {-1, -2, -3};
  for (int i = 0; i < 3; ++i) pages.bookSprites.push_back(std::make_shared<Sprite>("page", Pixels(4, 4)));
  level.SetActive(true);
  auto pageAt = [&](float x) {
    card.object().SetLocalPosition({x, 0});
    world.Frame(1 / 60.0f);
    auto page = std::find(pages.bookSprites.begin(), pages.bookSprites.end(), card.sprite);
    return page == pages.bookSprites.end() ? -1 : page - pages.bookSprites.begin();
  };
  EXPECT_EQ(pageAt(0), -1);
  EXPECT_EQ(pageAt(-1.5f), 0);
  EXPECT_EQ(pageAt(0), 0);
  EXPECT_FALSE(target.IsEnabled());
  EXPECT_EQ(pageAt(-9), 2);
  EXPECT_TRUE(target.IsEnabled());
}

TEST_F(Animations, APictureIsDrawnByLot) {
  std::set<const Sprite*> seen;
  int flipped = 0;
  const std::vector<Asset<Sprite>> sprites{std::make_shared<Sprite>("a", Pixels(4, 4)),
                                           std::make_shared<Sprite>("b", Pixels(4, 4))};
  for (int i = 0; i < 30; ++i) {
    auto& picture = *NewObject("Leaf")->Add<SpriteRenderer>();
    auto& lot = *picture.object().Add<RandomSprite>();
    lot.sprites = sprites;
    lot.randomFlipX = true;
    Run(1 / 60.0f);
    seen.insert(picture.sprite.get());
    flipped += picture.flipX;
    EXPECT_FALSE(picture.flipY);
  }
  EXPECT_EQ(seen.size(), 2u);
  EXPECT_TRUE(flipped > 0 && flipped < 30);
}

}  // namespace
