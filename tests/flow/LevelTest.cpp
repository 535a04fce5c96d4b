/*
 * Checks when a level is won, how its sections follow one another and how levels slide in and out.
 * The rules of winning are tried on a bare Level in a World, with solved controllers reported by
 * hand. Sections and most slides need a whole Game, and the last test goes through the campaign
 * that a Player gets. Newcomer and the slide listener write what happens into a string, so that
 * the order of events is compared as well as their number.
 */
#include "engine/core/Clock.h"
#include "engine/render/DrawOrder.h"
#include "engine/render/Renderer.h"
#include "game/events/GameEventManager.h"
#include "game/flow/LevelTransition.h"
#include "game/flow/PhasedLevel.h"
#include "game/interludes/Interlude.h"
#include "game/objects/LevelObject.h"
#include "game/objects/ObjectControllerSet.h"
#include "tests/OnEvent.h"
#include "tests/flow/Game.h"

namespace {

// A level with two controllers, without a game around it.
struct LevelRules : testing::Test {
  // Declared first, because members are built in this order and the ones below create their
  // objects in the world.
  World world;
  Level& level = *NewObject("Level")->Add<Level>();
  ObjectController& up = *NewObject("Going up", &level.object())->Add<ObjectController>();
  ObjectController& down = *NewObject("Going down", &level.object())->Add<ObjectController>();

  LevelRules() {
    level.interactable = true;
    level.RegisterObjectController(up);
    level.RegisterObjectController(down);
    // Registered twice on purpose: the rules below have to hold with a duplicate too.
    level.RegisterObjectController(up);
  }
  // Does what a controller's report would do. The result tells whether this very solve has won the
  // level, so it is false while another controller is open and false again after the win.
  bool Solve(ObjectController& controller, int id = 0) {
    controller.SolutionId = id;
    controller.IsSolved = true;
    GameEventData data{.ObjectController = &controller};
    return level.CheckWinCondition(data);
  }
};

TEST_F(LevelRules, ItIsWonOnceAllItsControllersAreSolved) {
  EXPECT_FALSE(Solve(down));
  EXPECT_TRUE(level.interactable);
  EXPECT_TRUE(Solve(up, 2));
  // The name comes from the controller that was solved last, with its solution id of 2; the later
  // solve with 3 must not replace it.
  EXPECT_EQ(level.solvedSolutionId, "ObjectController_2");
  EXPECT_FALSE(level.interactable);
  EXPECT_FALSE(Solve(up, 3));
  EXPECT_EQ(level.solvedSolutionId, "ObjectController_2");
}

TEST_F(LevelRules, ControllersOfOtherLevelsDontCount) {
  auto& other = *NewObject("Elsewhere")->Add<ObjectController>();
  // Both of the level's own controllers are solved, so only the origin of the report can keep the
  // level from being won.
  up.IsSolved = down.IsSolved = true;
  EXPECT_FALSE(Solve(other));
}

TEST_F(LevelRules, ASetOfControllersNamesTheSolution) {
  struct Case {
    std::string alias;
    bool appendSolutionId;
    std::string id;
  };
  auto& sets = level.object().Add<ObjectControllerSet>()->sets;
  // Without an alias the set takes the name of its object, with a hyphen for the space, and the
  // solution id: "Going-up_2". An alias stands alone, as "Order", unless the id is to be appended,
  // as in "Order_2".
  for (const Case& c : {Case{"", false, "Going-up_2"}, Case{"Order", false, "Order"}, Case{"Order", true, "Order_2"}}) {
    // The first and third sets are solved by "up" alone, the second also needs "down". Of the
    // solved ones the third must give the name.
    sets = {{{&up}, "First", false}, {{&up, &down}, "Both", false}, {{&up}, c.alias, c.appendSolutionId}};
    // A level is won only once, so the traces of the last win are removed before the next case.
    level.solvedSolutionId.clear();
    level.conditionMet = false;
    EXPECT_TRUE(Solve(up, 2));
    EXPECT_EQ(level.solvedSolutionId, c.id);  // the last set that is solved
  }
}

TEST_F(LevelRules, OneThatKeepsAScoreIsSolvedSeveralTimes) {
  level.keepScore = true;
  level.maxScore = 3;
  // Each time both are solved the score rises by one and the controllers are open again. With a
  // maximum of 3 that happens twice without a win, and the third time wins.
  for (int score = 1; score < 3; ++score) {
    EXPECT_FALSE(Solve(up));
    EXPECT_FALSE(Solve(down));
    EXPECT_EQ(level.score, score);
    EXPECT_FALSE(up.IsSolved || down.IsSolved || level.Solved());
  }
  Solve(up);
  EXPECT_TRUE(Solve(down));
}

TEST_F(LevelRules, NewObjectsLieInFrontOfEarlierOnes) {
  std::vector<Ref<LevelObject>> objects;
  for (int i = 0; i < 3; ++i) objects.push_back(NewObject("Card", &level.object())->Add<LevelObject>());
  level.SetupLevelObjects(objects, false, true);
  // The same objects again: they must keep z at 0, -1 and -2 and must not be listed twice.
  level.SetupLevelObjects(objects, false, true);
  for (int i = 0; i < 3; ++i) EXPECT_EQ(objects[i]->object().LocalPosition().z, -i);
  EXPECT_EQ(level.allLevelObjects.size(), 3u);
}

TEST(Phases, ASectionIsLockedUntilTheLastOneHasLeft) {
  Game game;
  game.Levels().levelIndex = 20;
  game.Play("Parts");
  auto& level = dynamic_cast<PhasedLevel&>(*game.Level()->Level());
  // Names the sections that are active, in a fixed order, each followed by a space.
  auto shown = [&] {
    std::string names;
    for (const char* name : {"Lid", "Box", "Base"})
      if (level.object().Child(name)->IsActive()) names += std::string(name) + " ";
    return names;
  };
  auto* box = level.object().Child("Box")->Child("Box itself")->Get<LevelObject>();

  EXPECT_EQ(shown(), "Lid ");
  // The lid stays active while it leaves, so for a time both sections are shown and the box must
  // not yet be touched.
  level.MoveToSection(1);
  EXPECT_EQ(shown(), "Lid Box ");
  EXPECT_FALSE(box->Interactable());
  game.Until("the lid has gone", [&] { return shown() == "Box "; });
  // The lid has gone but the box is still on its way, so the level counts as moving and the box
  // remains locked.
  EXPECT_TRUE(game.Level()->IsTransitioning());
  EXPECT_FALSE(box->Interactable());
  game.Until("the box has come", [&] { return box->Interactable(); });
  EXPECT_FALSE(game.Level()->IsTransitioning());

  // Locked by hand after the section has come in. The end of a scene gives input back to the level
  // but must not open what was locked in play.
  box->SetInteractable(false);
  auto& scene = *NewObject("Bird", &level.object())->Add<Interlude>();
  scene.triggerEvent = Interlude::TriggerEvent::Manual;
  scene.isTimedEvent = true;
  scene.QueueInterlude();
  game.Until("a scene is over", [&] { return scene.eventDidComplete; });
  EXPECT_FALSE(box->Interactable()) << "what play has done since stays";

  // Sections outside the level's range are ignored, before the first as well as after the last.
  for (int outside : {-1, 4}) level.MoveToSection(outside);
  EXPECT_EQ(level.activePhase, 1);
}

TEST(Phases, ASectionThatHasComeInStaysInPlayForTheNextOne) {
  Game game;
  game.Levels().levelIndex = 20;
  game.Play("Parts");
  auto& level = dynamic_cast<PhasedLevel&>(*game.Level()->Level());
  auto* box = level.object().Child("Box")->Child("Box itself")->Get<LevelObject>();
  // Without an exit the section doesn't leave, and the next one is made of the same components.
  // The box therefore has to be open at once, without a frame in between.
  level.phases[1].Exit = nullptr;
  level.phases[2].PhaseComponents = level.phases[1].PhaseComponents;
  level.MoveToSection(1);
  game.Until("the box has come", [&] { return box->Interactable(); });
  level.MoveToSection(2);
  EXPECT_TRUE(box->Interactable());
}

// Notes where and when a level's content starts.
class Newcomer : public Component {
 public:
  // Shared by all Newcomers, since they start in levels that a test can't reach beforehand. It has
  // to be cleared before each use.
  static inline std::string story;

 protected:
  void Started() override {
    const LevelInterface& level = *LevelInterface::Active();
    const Vec3 at = object().Position();
    // The cast cuts off the fraction, so a height of 0.4 is told as 0.
    story += level.LevelId() + " at " + std::to_string(static_cast<int>(at.y));
    if (level.IsTransitioning()) story += " moving";
    if (level.IsUnlocked()) story += " recorded";
    if (World::Get().FindAll<Level>().size() > 1) story += " beside another";
    story += ", ";
  }
};
REGISTER_COMPONENT(Newcomer)

TEST(Slides, ALevelStartsWhereItWillBePlayedAndIsSeenOnlyWhenItComes) {
  Newcomer::story.clear();
  Game game;
  SaveSystem::data->playerPrefs.showRetryMenu = false;
  Content::Get().GetTemplate("blocks")->Child("Red")->Add<Newcomer>();
  Content::Get().GetTemplate("pencils")->Child("Long")->Add<Newcomer>();
  game.Levels().levelIndex = 1;
  game.GoTo<Gameplay_GameState>();
  game.Until("the level", [&] { return game.Level(); });
  // In its first frames the level is kept far below the view. Its content must not start there:
  // the story below has it starting at height 0.
  for (int frame = 0; frame < 3; ++frame, game.Frames(1))
    EXPECT_LT(game.Level()->LevelTransform()->Position().y, -90) << frame;
  game.Await("Blocks");
  game.Place({"Red", "Blue"});
  game.Await("Pencils");
  EXPECT_EQ(Newcomer::story, "Blocks at 0 moving recorded, Pencils at 0 moving recorded, ");

  for (bool isRestarted : {true, false}) {  // before it has started
    Newcomer::story.clear();
    // Starts a level and in the same breath restarts or stops it, so the first one is dropped
    // before its content has started and must not appear in the story.
    auto change = [&] {
      game.Levels().StopGame(false);
      game.Levels().StartLevel(1, true, false, -1);
      if (isRestarted) game.Levels().ResetLevel(false);
      else game.Levels().StopGame(false);
    };
    // Called by a tween, so that the levels change in the midst of a frame.
    TheTweens.Call(0, {nobody, change});
    game.Frames(3);
    // A restarted level is put in its place without a slide, hence no "moving"; a stopped one
    // leaves the story empty.
    EXPECT_EQ(Newcomer::story, isRestarted ? "Blocks at 0 recorded, " : "");
    if (isRestarted) EXPECT_TRUE(game.Level()->TransitionInCompleted());
  }

  Newcomer::story.clear();
  game.Levels().StartLevel(1, true, false, -1);
  game.Await("Blocks");
  game.Level()->LevelTransform()->Add<Newcomer>();
  game.Levels().StopGame(false);
  game.Frames(1);
  EXPECT_EQ(Newcomer::story, "Blocks at 0 moving recorded, ") << "who comes as it is left doesn't start any more";
  EXPECT_EQ(game.log.errors, std::vector<std::string>());
}

TEST(Slides, TakeTheLevelsOwnDelayOrTheUsualOne) {
  Game game;
  SaveSystem::data->playerPrefs.showRetryMenu = false;
  std::string story;  // tenths of a second since the last slide, and whether the level counts as moving then
  OnEvent<GameEvent_LevelTransitionIn, GameEvent_LevelTransitionInComplete, GameEvent_LevelTransitionOut> onSlide(
      [&, last = TheClock.frames](GameEventData& data) mutable {
        // Six frames are a tenth of a second and the division rounds down, so 30 to 35 frames are
        // told as 5. The exchange makes this event the start of the next count.
        const auto frames = TheClock.frames - std::exchange(last, TheClock.frames);
        story += std::to_string(frames / 6) + (data.LevelInterface->IsTransitioning() ? " moving, " : ", ");
      });
  game.Levels().StartLevel(20, true, false, -1);
  game.Frames(60);
  EXPECT_TRUE(game.Level()->TransitionInCompleted());
  // Set by hand along with the call below, so that the level ends without being played.
  game.Level()->Level()->solvedSolutionId = "Tidy";
  game.Levels().LevelComplete(*game.Level(), "Tidy");
  game.Frames(20);
  // The level still counts as moving in the event that ends its slide in. The last figure is
  // counted from that event, so it holds the rest of the 60 frames as well as the delay before
  // leaving.
  EXPECT_EQ(story, "5 moving, 3 moving, 4 moving, ");
}

// Whether anything of a level stands in the player's view. On its way in, the level's own view ends above it.
static bool IsSomethingSeen() {
  for (Level* level : World::Get().FindAll<Level>()) {
    DrawOrder order(level->object());
    Surroundings around;
    if (const auto* slide = level->object().Get<LevelTransition>()) slide->Surround(order, around);
    // Only heights are compared. A part's top is first lowered to the upper edge of the clip: with
    // a clip that ends at -20, a part from -30 to 0 is not seen, though its bounds reach into the
    // view.
    for (Renderer* part : level->object().AllInChildren<Renderer>())
      if (Bounds bounds = part->WorldBounds();
          std::min(bounds.Max().y, around.clip.max.y) > -4.99f && bounds.Min().y < 4.99f)
        return true;
  }
  return false;
}

TEST(Slides, ALevelIsCutOffAboveOnlyOnItsWayIn) {
  Game game;
  game.Levels().StartLevel(1, true, false, -1);
  const SceneObject& level = *game.Level()->LevelTransform();
  const auto isCutOff = [&] {
    DrawOrder order(level);
    Surroundings around;
    level.Get<LevelTransition>()->Surround(order, around);
    // The slide leaves the clip as wide as it was unless it cuts the level off, so a lower top is
    // the sign of a cut.
    return around.clip.max.y < Surroundings::kEverywhere.max.y;
  };
  game.Until("it slides in", isCutOff);
  game.Until("it is there", [&] { return game.Level()->TransitionInCompleted(); });
  game.Levels().TransitionLevelOut(*game.Level());
  // Asked while the level stands below its place, as it does on its way in, so that its position
  // alone can't tell the two ways apart.
  game.Until("it dips before it rises", [&] { return level.Position().y < -0.1f; }, 2);
  EXPECT_FALSE(isCutOff());
}

TEST(Slides, LeaveTheScreenEmptyForAMomentOnlyAndNothingJumpsIntoView) {
  Player player;
  LevelManager& levels = *player.Manager().levelManager;
  int tooEarly = 0;
  // Runs inside the event that begins a slide in, when nothing of any level may be in view yet.
  OnEvent<GameEvent_LevelTransitionIn> onEntry([&](GameEventData&) { tooEarly += IsSomethingSeen(); });
  player.Click(player.At("Play"));
  for (int i = 1; i < levels.LevelCount(); ++i) {
    player.Until("a level", [&] { return player.Level() && player.Level()->TransitionInCompleted(); });
    // Chapter cards leave by themselves; the other levels are sent out without being solved.
    if (!player.Level()->IsChapter()) levels.TransitionLevelOut(*player.Level());
    player.Until("it has left", [] { return !IsSomethingSeen(); });
    int frames = 0;
    // Counts the empty frames until something appears. The bound of 60 ends the loop if nothing
    // comes, and then the check fails, as at most 18 frames, three tenths of a second, are
    // allowed.
    for (; !IsSomethingSeen() && frames < 60; ++frames) player.Frames(1);
    EXPECT_LE(frames, 18) << "before " << player.Level()->LevelId();
  }
  EXPECT_EQ(tooEarly, 0);
}

}  // namespace
