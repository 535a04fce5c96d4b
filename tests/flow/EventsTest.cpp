#include <gtest/gtest.h>

#include "engine/core/Clock.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "engine/physics/Collider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/events/GameEventManager.h"
#include "game/objects/LevelObject.h"

namespace {

class Listener : public Component {
 public:
  std::function<void(GameEventData&)> then = [](GameEventData&) {};
  static inline std::string story;
  void ObjectPlaced(GameEventData& data) { Note("placed", data); }
  virtual void Solved(GameEventData& data) { Note("solved", data); }
  void Listen() { GameEventManager::AddEventListener<GameEvent_ObjectPlaced>(this, &Listener::ObjectPlaced); }
  void StopListening() { GameEventManager::RemoveEventListener<GameEvent_ObjectPlaced>(this, &Listener::ObjectPlaced); }

 private:
  void Note(const char* what, GameEventData& data) {
    story += object().name + " " + what + " " + std::to_string(data.Index) + ", ";
    then(data);
  }
};
REGISTER_COMPONENT(Listener)

class EnabledListener : public Listener {
 protected:
  void Enabled() override {
    GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced, GameEvent_ObjectSnapped>(this,
                                                                                          &Listener::ObjectPlaced);
  }
};
REGISTER_COMPONENT(EnabledListener)

struct Events : testing::Test {
  World world;
  Listener& a = *NewObject("A")->Add<Listener>();
  Listener& b = *NewObject("B")->Add<Listener>();
  Events() { a.Listen(), b.Listen(); }

  std::string Place(int index = 1) {
    Listener::story.clear();
    GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.Index = index});
    return Listener::story;
  }
};

TEST_F(Events, AreHeardInTheOrderOfAdding) {
  EXPECT_EQ(Place(), "A placed 1, B placed 1, ");
  a.StopListening();
  a.Listen();
  a.Listen();
  EXPECT_EQ(Place(), "B placed 1, A placed 1, A placed 1, ");
  a.StopListening();
  EXPECT_EQ(Place(), "B placed 1, A placed 1, ");
}

TEST_F(Events, CanBeHeardWhileEnabled) {
  auto& c = *NewObject("C")->Add<EnabledListener>();
  EXPECT_EQ(Place(), "A placed 1, B placed 1, C placed 1, ");
  c.SetEnabled(false);
  EXPECT_EQ(Place(), "A placed 1, B placed 1, ");
  c.SetEnabled(true);
  c.object().SetActive(false);
  EXPECT_EQ(Place(), "A placed 1, B placed 1, ");
  c.object().SetActive(true);
  a.then = [&](GameEventData&) { c.SetEnabled(false); };  // from the next event on
  EXPECT_EQ(Place(), "A placed 1, B placed 1, C placed 1, ");
  EXPECT_EQ(Place(), "A placed 1, B placed 1, ");
}

TEST_F(Events, GoByTheirExactClass) {
  Listener::story.clear();
  GameEventManager::AddGameEvent<GameEvent_ObjectSnapped>({});
  EXPECT_EQ(Listener::story, "");
}

TEST_F(Events, AreDeliveredWhateverTheirCallbacksDo) {
  DestroyNow(&a.object());
  DestroyNow(&b.object());
  struct Case {
    const char* what;
    void (*deed)(Listener& a, Listener& b);
    std::string now, next;
  };
  for (const Case& c : {Case{"add many and leave one",
                             [](Listener& a, Listener&) {
                               for (int i = 0; i < 100; ++i) a.Listen();
                               for (int i = 1; i < 100; ++i) a.StopListening();
                             },
                             "A placed 1, B placed 1, ", "A placed 1, B placed 1, A placed 1, "},
                        Case{"remove both", [](Listener& a, Listener& b) { a.StopListening(), b.StopListening(); },
                             "A placed 1, B placed 1, ", ""},
                        Case{"fail", [](Listener&, Listener&) { throw std::runtime_error("oh"); },
                             "A placed 1, B placed 1, ", "A placed 1, B placed 1, "},
                        Case{"destroy the next", [](Listener&, Listener& b) { DestroyNow(&b.object()); },
                             "A placed 1, ", "A placed 1, "},
                        Case{"destroy itself", [](Listener& a, Listener&) { DestroyNow(&a.object()); },
                             "A placed 1, B placed 1, ", "B placed 1, "}}) {
    SCOPED_TRACE(c.what);
    LogCatcher log;
    Ref<Listener> first = NewObject("A")->Add<Listener>(), second = NewObject("B")->Add<Listener>();
    first->Listen(), second->Listen();
    first->then = [&, isDone = false](GameEventData&) mutable {
      if (!std::exchange(isDone, true)) c.deed(*first, *second);
    };
    EXPECT_EQ(Place(), c.now);
    EXPECT_EQ(Place(), c.next);
    for (Listener* listener : {first, second})
      if (listener) DestroyNow(&listener->object());
  }
}

TEST_F(Events, AreNested) {
  a.then = [](GameEventData& data) {
    if (data.Index == 1) GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.Index = 2});
  };
  EXPECT_EQ(Place(), "A placed 1, A placed 2, B placed 2, B placed 1, ");
}

struct Cup : LevelObject {
  SETTINGS(LevelObject)
};
REGISTER_COMPONENT(Cup)

// Looks after some cups and a jug, and stands on a tray.
class Butler : public Component {
 public:
  std::vector<Ref<LevelObject>> cups;
  Ref<LevelObject> jug;
  std::string heard;

 protected:
  void Enabled() override {
    GameEventManager::ListenToOwn<GameEvent_ObjectPlaced, GameEvent_ObjectSnapped>(cups, this, &Butler::CupMoved);
    GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(jug, this, &Butler::JugPlaced);
    GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(this, &Butler::TrayPlaced);
    GameEventManager::ListenToOwn<GameEvent_ObjectPlaced>(object(), this, &Butler::Served);
  }

 private:
  void CupMoved(Cup& cup, GameEventData& data) { heard += cup.object().name + std::to_string(data.Index) + " "; }
  void JugPlaced(LevelObject&) { heard += "jug "; }
  void Served(LevelObject&) { heard += "himself "; }
  void TrayPlaced(LevelObject& tray) { heard += "on " + tray.object().name + " "; }
};
REGISTER_COMPONENT(Butler)

TEST(OwnThings, AreHeardOfAsTheyAreNow) {
  World world;
  LevelObject *red = NewObject("red")->Add<Cup>(), *blue = NewObject("blue")->Add<Cup>();
  LevelObject *plate = NewObject("plate")->Add<LevelObject>(), *tray = NewObject("tray")->Add<LevelObject>();
  Butler& butler = *NewObject("Butler", &tray->object())->Add<Butler>();
  auto heardAfter = [&](LevelObject* placed) {
    butler.heard.clear();
    GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>({.LevelObject = placed, .Index = 7});
    return butler.heard;
  };

  butler.cups = {nullptr, red, plate};
  EXPECT_EQ(heardAfter(red), "red7 ");
  EXPECT_EQ(heardAfter(plate), "") << "it is no cup";
  EXPECT_EQ(heardAfter(blue), "") << "that is somebody else's";
  EXPECT_EQ(heardAfter(nullptr), "") << "neither the missing cup nor the missing jug";
  EXPECT_EQ(heardAfter(tray), "on tray ");
  EXPECT_EQ(heardAfter(butler.object().Add<LevelObject>()), "on Butler himself ");

  butler.cups = {blue};
  butler.jug = red;
  EXPECT_EQ(heardAfter(red), "jug ");
  EXPECT_EQ(heardAfter(blue), "blue7 ");
  butler.heard.clear();
  GameEventManager::AddGameEvent<GameEvent_ObjectSnapped>({.LevelObject = blue});
  EXPECT_EQ(butler.heard, "blue0 ");

  butler.SetEnabled(false);
  for (LevelObject* thing : {red, blue, tray}) EXPECT_EQ(heardAfter(thing), "");
  butler.SetEnabled(true);
  EXPECT_EQ(heardAfter(blue), "blue7 ") << "once";
}

}  // namespace
