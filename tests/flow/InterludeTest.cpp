/*
 * Plays scenes within the "Blocks" level and checks how long the level waits for them, when they
 * take input away and what becomes of a solution if the player goes during one. The Scenes fixture
 * adds scenes to the level's template, which has to happen before play begins; after that a test
 * looks up the playing scene by name. Later tests need other settings and build their own Player
 * or Game, partly with the fixture's static helpers. Go and Impatient break off a level at chosen
 * moments, and the save is then asked what it has kept.
 */
#include "engine/animation/Animator.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/followers/TrackObject.h"
#include "game/behaviours/motion/AnimationOverride.h"
#include "game/daily/RuzirEdozManager.h"
#include "game/developer/StartAtLevel.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelInterface.h"
#include "game/input/GameCursor.h"
#include "game/interludes/AnimSequenceInterlude.h"
#include "game/interludes/CompositeInterlude.h"
#include "game/interludes/ObjectTranslationInterlude.h"
#include "game/interludes/cat/CatGrab.h"
#include "tests/OnEvent.h"
#include "tests/flow/Game.h"

namespace {

using Trigger = Interlude::TriggerEvent;

// "Blocks" with scenes of its own.
struct Scenes : testing::Test {
  Game game;

  // Index 1 is "Blocks", so play begins there and not with the chapter card. Without the retry
  // menu a level that is over makes way for the next by itself, which tests that await "Pencils"
  // need.
  Scenes() {
    SaveSystem::data->playerPrefs.showRetryMenu = false;
    game.Levels().levelIndex = 1;
  }
  static SceneObject& Content() { return *Content::Get().GetTemplate("blocks"); }
  template <class Scene = Interlude>  // before the level begins
  static Scene& Add(const char* name, Trigger trigger = Trigger::LevelConditionMet) {
    auto& scene = *NewObject(name, &Content())->Add<Scene>();
    scene.triggerEvent = trigger;
    // So Add("Bow") makes a timed scene, and Add<CompositeInterlude>("Ball") one that is not.
    scene.isTimedEvent = std::is_same_v<Scene, Interlude>;  // the others know when they have been performed
    return scene;
  }
  Interlude& Playing(const char* name) { return *game.Thing(name).Get<Interlude>(); }
};

TEST_F(Scenes, AWonLevelCompletesWithTheLastOfThemWhicheverThatIs) {
  Add("Curtain").doCompleteLevel = true;
  Interlude& bow = Add("Bow");
  bow.eventEndDelay = 2;
  bow.object().Add<AnimationOverride>();  // without clips it holds up nothing
  game.Play("Blocks");
  game.Place({"Red", "Blue"});
  game.Until("the end", [&] {
    EXPECT_FALSE(game.Level()->interactable());
    // Checked each time the condition is asked, not just at the end: the level has to complete
    // together with Bow, although it is Curtain that carries doCompleteLevel.
    EXPECT_EQ(game.Level()->Completed(), Playing("Bow").eventDidComplete);
    return game.Level()->Completed();
  });
  game.Await("Pencils");
}

TEST_F(Scenes, OneThatChanceRefusesIsNotWaitedForUnlessItPlays) {
  Add("Bird", Trigger::ObjectPlaced);
  Add("Cloud", Trigger::LevelTransitionInComplete).triggerChance = 0;
  game.Play("Blocks");
  game.Place({"Red"});
  game.Until("the bird", [&] { return Playing("Bird").InterludeInProgress(); });
  // Bird is already playing, so a chance of 0 comes too late to refuse it. The level still has to
  // wait for it, which is why it is not yet completed right after Blue is placed.
  Playing("Bird").triggerChance = 0;
  Playing("Bird").eventEndDelay = 0;
  game.Place({"Blue"});
  EXPECT_FALSE(game.Level()->Completed());
  game.Until("the end", [&] { return game.Level()->Completed(); });
  EXPECT_TRUE(Playing("Bird").eventDidComplete);
  EXPECT_FALSE(Playing("Cloud").eventQueued);
}

TEST_F(Scenes, InputIsTakenFromTheStartOfOneToItsEnd) {
  Add("Bird", Trigger::ObjectPlaced);
  game.Play("Blocks");
  game.Place({"Red"});
  // At 60 frames a second the scene holds input for about two seconds: it is still taken after 2 +
  // 116 = 118 frames and given back by frame 122.
  game.Frames(2);
  EXPECT_FALSE(game.Level()->interactable());
  game.Frames(116);
  EXPECT_FALSE(game.Level()->interactable());
  game.Frames(4);
  EXPECT_TRUE(game.Level()->interactable());
}

TEST_F(Scenes, OneOfSeveralPartsEndsWithTheLastAndARefusedOneTakesItsPartsAlong) {
  // Curtain belongs to both composites below. As parts these three are Manual, so that they wait
  // for a composite to start them.
  Interlude &curtain = Add("Curtain", Trigger::Manual), &dance = Add("Dance", Trigger::Manual),
            &quarrel = Add("Quarrel", Trigger::Manual);
  dance.eventEndDelay = 3;
  auto &ball = Add<CompositeInterlude>("Ball"), &fight = Add<CompositeInterlude>("Fight");
  ball.componentInterludes = {&curtain, &dance};
  fight.componentInterludes = {&curtain, &quarrel};
  // Placing the blocks gives another solution than this one, so Fight is refused. Quarrel, which
  // only Fight would play, must not hold up the level, while Curtain still plays as a part of
  // Ball.
  fight.requiredSolutionId = "GenericLevelObjects_7";
  game.Play("Blocks");
  game.Place({"Red", "Blue"});
  game.Until("the end", [&] {
    // Once Ball has performed, Dance must be complete, as a composite may not be over before its
    // last part.
    EXPECT_TRUE(Playing("Dance").eventDidComplete || !Playing("Ball").eventDidPerform);
    return game.Level()->Completed();
  });
  EXPECT_TRUE(Playing("Curtain").eventDidComplete && Playing("Ball").eventDidComplete);
  EXPECT_FALSE(Playing("Fight").eventQueued || Playing("Quarrel").eventQueued);
}

TEST_F(Scenes, ATranslationStandsStillInAPauseAndEndsThoughItsObjectIsStopped) {
  auto& flight = Add<ObjectTranslationInterlude>("Flight");
  SceneObject &bird = *NewObject("Bird", &Content()), &nest = *NewObject("Nest", &Content());
  nest.SetLocalPosition({4, 2});
  flight.StartPoint = flight.TranslatedObject = &bird;
  flight.EndPoint = &nest;
  game.Play("Blocks");
  game.Place({"Red", "Blue"});
  // After two and a half seconds the bird has to be under way, strictly between its start at x 0
  // and the nest at x 4; otherwise the pause below would prove nothing.
  game.Frames(150);
  const float x = game.Thing("Bird").LocalPosition().x;
  EXPECT_TRUE(x > 0 && x < 4) << x;
  game.Manager().Pause(true);
  game.Frames(300);
  // Compared exactly, as not even a tiny step may be made in five seconds of pause.
  EXPECT_EQ(game.Thing("Bird").LocalPosition().x, x);
  game.Manager().Pause(false);
  // With the tween cancelled nothing moves the bird to the nest any more. The level can complete
  // only if the end of the scene doesn't hang on the arrival.
  TheTweens.CancelAll(game.Thing("Bird"));
  game.Until("the end", [&] { return game.Level()->Completed(); });
}

TEST_F(Scenes, AChainGoesOnAsItsAnimationsCallForTheNext) {
  // Stands outside the template and is started by TestInterlude, so no level has to be played for
  // it.
  auto& wagons = *NewObject("Wagons")->Add<AnimSequenceInterlude>();
  for (const char* name : {"First", "Gone", "Last"}) wagons.animSequence.push_back(NewObject(name)->Add<Animator>());
  for (Animator* wagon : wagons.animSequence) wagon->SetEnabled(false);
  // The middle entry stays in the list but its object is gone. The chain has to step over it, so
  // the first call to proceed enables the entry at index 2.
  DestroyNow(&wagons.animSequence[1]->object());
  wagons.TestInterlude();
  EXPECT_TRUE(wagons.animSequence[0]->IsEnabled());
  EXPECT_FALSE(wagons.animSequence[2]->IsEnabled());
  wagons.Call("ProceedToNextAnim", "Start");
  EXPECT_TRUE(wagons.animSequence[2]->IsEnabled());
  // Last is only running now; the chain has performed when Last calls for a next one and there is
  // none.
  EXPECT_FALSE(wagons.eventDidPerform);
  wagons.Call("ProceedToNextAnim", "Start");
  EXPECT_TRUE(wagons.eventDidPerform);
}

TEST_F(Scenes, AreNamedWhenALevelWaitsForThemInVain) {
  Add("Forgotten", Trigger::Manual);
  game.Play("Blocks");
  game.Place({"Red", "Blue"});
  // A Manual scene that nobody queues holds the level up without end. Within a second that must be
  // logged, once and with the name of the scene, as the whole list of warnings is compared.
  game.Wait(1);
  EXPECT_FALSE(game.Level()->Completed());
  EXPECT_EQ(game.log.warnings,
            std::vector<std::string>{R"(Blocks is not over before Interlude "Forgotten", which nothing has queued)"});
}

TEST_F(Scenes, EndBeforeTheirFarewell) {
  auto& part = *NewObject("Part", &Content())->Add<Interlude>();
  part.triggerEvent = Interlude::TriggerEvent::Manual;
  part.isTimedEvent = true;
  auto& farewell = *NewObject("Farewell", &Content())->Add<CompositeInterlude>();
  farewell.triggerEvent = Interlude::TriggerEvent::LevelComplete;
  // Part is started by Farewell, and Farewell by the completion of the level. If the level waited
  // for Part, the two would wait for one another and the end would not come.
  farewell.componentInterludes = {&part};
  game.Play("Blocks");
  game.Place({"Red", "Blue"});
  game.Until("the end", [&] { return game.Level()->Completed(); });
}

TEST_F(Scenes, GiveThingsBackAsTheyWere) {
  auto& paw = *NewObject("Paw", &Content())->Add<CatGrab>();
  paw.triggerEvent = Interlude::TriggerEvent::LevelTransitionInComplete;
  paw.catArm = NewObject("Arm", &paw.object())->Add<SpriteRenderer>();
  paw.grabType = CatGrab::GrabType::Object;
  SceneObject &ball = *NewObject("Ball", &Content()), &stone = *NewObject("Stone", &Content());
  for (SceneObject* thing : {&ball, &stone}) thing->SetLocalPosition({-7, 0});
  paw.grabObjects = {ball.Add<BoxCollider>()};
  paw.grabPoints = {&stone};
  // Ball follows Stone already before the paw comes. Afterwards it must have exactly one follower,
  // still aimed at Stone, so neither a second one nor a changed target may remain from the grab.
  auto& own = *ball.Add<TrackObject>();
  own.objectToTrack = &stone;
  own.coordSpace = TrackObject::CoordSpace::Global;
  game.Play("Blocks");
  // Makes sure that the paw has tried its grab, as the checks below would also hold if nothing had
  // happened.
  ASSERT_EQ(game.Thing("Paw").Get<CatGrab>()->numGrabAttempts, 1);
  const auto followers = game.Thing("Ball").AllInChildren<TrackObject>();
  ASSERT_EQ(followers.size(), 1u);
  EXPECT_EQ(followers[0]->objectToTrack, &game.Thing("Stone"));
}

// A level's script that begins without a hand.
class HandHider : public Component {
 protected:
  void Started() override { GameCursor::Input()->HideCursor(); }
};
REGISTER_COMPONENT(HandHider)

TEST(HiddenHand, ComesBackWithTheNextLevelUnlessThatHidesItToo) {
  // First the next level says nothing of the cursor, and it has to come back; then a HandHider in
  // that level hides it, and the return must not override this.
  for (bool hidesItToo : {false, true}) {
    Player player;
    auto& scene = *NewObject("Farewell", Content::Get().GetTemplate(FindLevel("Pencils").ContentKey))->Add<Interlude>();
    scene.triggerEvent = Trigger::Manual;
    // Hides the cursor and keeps it hidden beyond the scene's own end, so only the change of level
    // can bring it back.
    scene.isTimedEvent = scene.hideCursorDuringInterlude = scene.preventCursorReenable = true;
    if (hidesItToo) Content::Get().GetTemplate(FindLevel("Picture Blocks").ContentKey)->Add<HandHider>();
    auto isHidden = [] { return GameCursor::Input()->cursorState == GameCursor::CursorState::Hidden; };
    player.Begin("Pencils");
    EXPECT_FALSE(isHidden());
    player.Thing("Farewell").Get<Interlude>()->QueueInterlude();
    player.Wait(3);
    EXPECT_TRUE(isHidden());
    player.Manager().levelManager->NextLevel();
    // Half a second is too early for the cursor to return, even if the next level leaves it alone.
    player.Wait(0.5f);
    EXPECT_TRUE(isHidden());
    player.Wait(3);
    EXPECT_EQ(isHidden(), hidesItToo);
  }
}

// ---- What is won counts

enum class Way { Restarted, Left, Suspended, Quit };
// Breaks off play at once. Restarted and Left go through the level manager, whereas Suspended and
// Quit only tell the components in the world, so a solution must be recorded in answer to that
// alone.
static void Go(Way way) {
  LevelManager& levels = *GameManager::Instance()->levelManager;
  switch (way) {
    case Way::Restarted: levels.ResetLevel(false); break;
    case Way::Left: levels.GoToState(GameStateType::Title); break;
    case Way::Suspended: World::Get().Tell(&Component::Suspended, true); break;
    case Way::Quit: World::Get().Tell(&Component::Quitting); break;
  }
}

struct ClosingScene : testing::TestWithParam<Way> {};

TEST_P(ClosingScene, MayBeLeftWithoutLosingTheSolution) {
  {
    // This game is gone at the end of the block, so what the second one knows of the solution can
    // only come from the save.
    Game game;
    Scenes::Add("Curtain");
    game.Levels().levelIndex = 1;
    game.Play("Blocks");
    game.Place({"Red", "Blue"});
    // Half a second after the win the curtain is still playing and nothing is recorded, as the
    // next check shows. Leaving is therefore what has to record the solution.
    game.Frames(30);
    EXPECT_EQ(game.Level()->SolutionsFoundCount(), 0);
    int records = 0;
    OnEvent<GameEvent_LevelRecorded> onRecord([&](GameEventData&) { ++records; });
    Go(GetParam());
    // Time enough for a scene that goes on to reach its end, which must not record the solution a
    // second time.
    game.Wait(3);
    EXPECT_EQ(records, 1) << "the scene may go on to its end";
    EXPECT_EQ(game.log.errors, std::vector<std::string>());
  }
  Game game({.keepsSave = true});
  EXPECT_EQ(game.Levels().GetLevelInterface("Blocks")->SolutionsFoundCount(), 1);
  EXPECT_TRUE(game.Levels().GetLevelInterface("Pencils")->IsUnlocked());
}

INSTANTIATE_TEST_SUITE_P(Ways, ClosingScene, testing::Values(Way::Restarted, Way::Left, Way::Suspended, Way::Quit));

TEST(ClosingSceneOfADailyPuzzle, MayBeLeftWithoutLosingTheDay) {
  DateTime::SetNow(DateTime(2020, 5, 1, 12, 0, 0));
  {
    Game game;
    Scenes::Add("Curtain");
    game.GoTo<Gameplay_GameState>(std::make_shared<Gameplay_GameStateData>(*game.Manager().RuzirEdoz()));
    game.Await("Lantern");
    game.Place({"Red", "Blue"});
    game.Frames(30);
    EXPECT_FALSE(game.Manager().IsRuzirEdozComplete());
    // No frame passes before the next check, so the day has to be recorded within this call.
    Go(Way::Left);
    EXPECT_TRUE(game.Manager().IsRuzirEdozComplete());
  }
  // Done after the block, so that the game has the fixed date until it is destroyed and the tests
  // that follow don't inherit it.
  DateTime::SetNow({});
}

// Restarts or leaves the level in the midst of an event of its end.
class Impatient : public Component {
 public:
  Way way = Way::Left;
  bool hasGone = false;
  template <class Event> void GoIn() { GameEventManager::AddEventListener<Event>(this, &Impatient::GoOnce); }

 private:
  void GoOnce(GameEventData&) {
    // The flag is set before Go is called, because leaving may raise the same event again and
    // would otherwise enter here anew.
    if (!std::exchange(hasGone, true)) Go(way);
  }
};
REGISTER_COMPONENT(Impatient)

TEST(Ends, ALevelMayBeRestartedOrLeftInsideAnyEventOfItsEnd) {
  // An event type can't be stored in a table, but each instance of GoIn has the same signature, so
  // a pointer to it can stand for the event.
  constexpr std::pair<const char*, void (Impatient::*)()> kEvents[] = {
      {"condition met", &Impatient::GoIn<GameEvent_LevelConditionMet>},
      {"complete early", &Impatient::GoIn<GameEvent_LevelCompleteEarly>},
      {"complete", &Impatient::GoIn<GameEvent_LevelComplete>},
      {"sliding out", &Impatient::GoIn<GameEvent_LevelTransitionOut>},
      {"slid out", &Impatient::GoIn<GameEvent_LevelTransitionOutComplete>}};
  for (auto [name, goIn] : kEvents)
    for (Way way : {Way::Restarted, Way::Left}) {
      SCOPED_TRACE(std::string(name) + (way == Way::Left ? ", left" : ", restarted"));
      Game game;
      SaveSystem::data->playerPrefs.showRetryMenu = false;
      game.Levels().levelIndex = 1;
      game.Play("Blocks");
      auto& impatient = *NewObject("Impatient")->Add<Impatient>();
      impatient.way = way;
      (impatient.*goIn)();
      game.Place({"Red", "Blue"});
      game.Until("going", [&] { return impatient.hasGone; });
      game.Frames(120);

      // The solution counts even if the level is broken off at the first of these events, and it
      // counts once, although the end was entered only in part.
      EXPECT_EQ(game.Levels().GetLevelInterface("Blocks")->SolutionsFoundCount(), 1);
      EXPECT_TRUE(game.Levels().GetLevelInterface("Pencils")->IsUnlocked());
      EXPECT_EQ(game.log.errors, std::vector<std::string>());
      // When left there is no level, which Title gives as "none"; when restarted the same level
      // stands there again, in place and with nothing placed.
      EXPECT_EQ(game.Title(), way == Way::Left ? "none" : "Blocks");
      if (way == Way::Restarted) {
        EXPECT_TRUE(game.Level()->interactable() && game.Level()->TransitionInCompleted());
        EXPECT_EQ(game.Level()->GetPlacedObjectsCount(), 0);
      }
    }
}

}  // namespace
