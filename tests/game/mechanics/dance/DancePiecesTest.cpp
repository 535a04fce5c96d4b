#include "engine/animation/Animator.h"
#include "engine/render/SpriteMask.h"
#include "game/mechanics/dance/checkers/ChildSolvedStateSolver.h"
#include "game/mechanics/dance/checkers/OrderedAnimationSolver.h"
#include "game/mechanics/dance/checkers/SetRadialSpeedSolveChecker.h"
#include "game/mechanics/dance/children/ActivateOnPhaseCompletion.h"
#include "game/mechanics/dance/children/IndividualObjectEntrance.h"
#include "game/mechanics/dance/children/OnSolveComponentSetNewIdleAnimation.h"
#include "game/mechanics/dance/children/ParentToTarget.h"
#include "game/mechanics/dance/children/RotateOnClickRadialChild.h"
#include "game/mechanics/dance/children/RotateOnRadiusChange.h"
#include "game/mechanics/dance/exits/ChiselsExit.h"
#include "game/mechanics/dance/exits/DanceThenMoveAwayExitStrategy.h"
#include "game/mechanics/dance/exits/EnterFlourishOnExit.h"
#include "game/mechanics/dance/exits/PlayAnimationAndExit.h"
#include "game/mechanics/dance/exits/TwistThenExit.h"
#include "game/mechanics/dance/exits/WaitExitStrategy.h"
#include "game/mechanics/dance/pieces/ForkMovement.h"
#include "game/mechanics/dance/pieces/KaleidescopeDrag.h"
#include "game/mechanics/dance/pieces/StrawberryPhaseManager.h"
#include "tests/game/mechanics/dance/Ballroom.h"

namespace {

struct DancePieces : Ballroom {
  bool IsOver() { return dance.levelObjects->empty() || !tray->IsActive(); }
};

TEST_F(DancePieces, ChildrenThatTurnAreRightWhateverTheirPlace) {
  RadialObject& ring = Ring<RotateOnClickRadialChild>("Plate", 3, 3);
  ring.humanAdjustableAngle = false;
  auto& judge = *tray->Add<ChildSolvedStateSolver>();
  judge.checkingObject = &ring;
  ring.solver = &judge;
  for (RadialChild* child : ring.radialObjects) judge.childrenToCheck.push_back(child);
  auto& last = *ring.radialObjects[2].As<RotateOnClickRadialChild>();
  last.object().SetLocalRotation(-180);
  last.lockOnCorrectAngle = true;
  ring.radialObjects[0]->object().SetLocalRotation(-90);
  Begin();
  auto touch = [&](const char* plate) {
    Take(plate);
    Release();
  };
  touch("Plate 2");
  touch("Plate 2");
  Wait(1);
  EXPECT_FALSE(dance.IsSolved) << "while it turns it is not touched again";
  for (int touches = 0; touches < 2; ++touches) {
    touch("Plate 2");
    Wait(1);
    EXPECT_TRUE(last.isAtCorrectAngle()) << "it stays so, whatever the others do";
  }
  touch("Plate 0");
  Wait(1);
  EXPECT_TRUE(dance.IsSolved);
}

TEST_F(DancePieces, ChildrenWantToBeTouchedInTheirOrder) {
  RadialObject& ring = Ring("Duck", 4, 3);
  ring.humanAdjustableAngle = false;
  auto& judge = *tray->Add<OrderedAnimationSolver>();
  ring.solver = &judge;
  for (int i : {1, 3, 0, 2}) judge.orderedChildren.push_back(ring.radialObjects[i]);
  for (RadialChild* child : ring.radialObjects) child->object().Add<Animator>();
  Begin();
  auto touch = [&](const std::string& which) {
    for (char duck : which) {
      PressAt(PixelOf(("Duck " + std::string(1, duck)).c_str()));
      Release();
    }
  };
  touch("13");
  EXPECT_TRUE(ring.radialObjects[3]->Placed());
  touch("2");
  for (RadialChild* child : ring.radialObjects) EXPECT_FALSE(child->Placed()) << "all begin anew";
  touch("1");
  EXPECT_FALSE(ring.radialObjects[1]->Placed()) << "they still shake themselves";
  Wait(1);
  cursor().isInTapToHold = true;
  touch("130");
  EXPECT_FALSE(dance.IsSolved);
  touch("2");
  EXPECT_TRUE(dance.IsSolved) << "each touch counts, also where the first of two would hold a thing";
}

TEST_F(DancePieces, RingsWantToBeKeptSpinning) {
  RadialObject& ring = Ring("Cat", 4, 3);
  auto& judge = *tray->Add<SetRadialSpeedSolveChecker>();
  judge.evaluatedObject = &ring;
  ring.solver = &judge;
  ring.capRotationalSpeed = true;
  ring.immediateGradualMovement = TweenDescription{.time = 1};
  Begin();
  Sweep("Cat 0", 250, 0, 90);
  EXPECT_FALSE(dance.IsSolved) << "too short";
  Sweep("Cat 0", 100, 0, 180);
  EXPECT_FALSE(dance.IsSolved) << "too slow";
  const float before = ring.object().LocalRotation();
  ring.immediateGradualMovement->time = 2.4f;  // by 216 degrees
  Sweep("Cat 0", -700, 0, 180);
  EXPECT_TRUE(dance.IsSolved);
  const float released = ring.object().LocalRotation();
  Frames(30);
  EXPECT_LT(ShorterTurn(released, ring.object().LocalRotation()), -10) << "it runs on, the same way; from " << before;
}

TEST_F(DancePieces, RingsSwayOnceTheirJudgeIsContent) {
  RadialObject& flowers = Ring("Flower", 3, 3);
  Ring("Stem", 3, 1);
  auto& judge = *tray->Add<ChildSolvedStateSolver>();
  tray->Add<OnSolveComponentSetNewIdleAnimation>()->objectsToAnimate = {flowers.object().Get<RDPObjectAnimManager>()};
  flowers.object().Get<RDPObjectAnimManager>()->loopIdle = true;
  Begin();
  auto sway = [&] {
    float widest = 0;
    for (int i = 0; i < 120; ++i) Frames(1), widest = std::max(widest, std::abs(Angle(flowers)));
    return widest;
  };
  flowers.SetPlaced(true);
  EXPECT_LT(sway(), 0.1f);
  judge.isSolved = true;
  EXPECT_GT(sway(), 3);
}

TEST_F(DancePieces, ChildrenTurnAsTheirRingWidens) {
  RadialObject& ring = Ring("Fish", 4, 2);
  ring.humanAdjustableRadius = true;
  ring.humanAdjustableAngle = false;
  for (RadialChild* child : ring.radialObjects) child->object().Add<RotateOnRadiusChange>()->rateOfChange = 45;
  Begin();
  for (const float radius : {2.0f, 4.0f}) {
    for (const float angle : {0.0f, 90.0f})
      EXPECT_NEAR(Thing(angle == 0 ? "Fish 0" : "Fish 1").LocalRotation(), FullAngle(angle + 45 * radius), 1);
    Sweep("Fish 2", 0, 2);
  }
}

TEST_F(DancePieces, StripsOfAPictureSlideTogetherWhereTheyAreSeen) {
  std::vector<KaleidescopeDrag*> strips;
  for (const float angle : {0, 180}) {
    SceneObject& wedge = Box("Wedge", {}, {2, 4}, "Ignore Raycast", *tray).object();
    wedge.SetLocalRotation(angle);
    wedge.Get<BoxCollider>()->SetOffset({0, -2});
    wedge.Get<BoxCollider>()->SetTrigger(true);
    wedge.Add<SpriteMask>();
    auto& strip = *Box(("Strip " + std::to_string(strips.size())).c_str(), {0, 2}, {2, 9}, "Object", wedge)
                       .object()
                       .Add<KaleidescopeDrag>();
    strip.successYValue = 3;
    dance.levelObjects->push_back(&strip);
    strips.push_back(&strip);
  }
  Begin();
  auto pull = [&](Vec2 from, Vec2 to) {
    Carry(from);
    hand.PressMouse();
    Frames(2);
    Carry(to);
    Release();
  };
  pull({1.5f, -1}, {1.5f, -3});
  EXPECT_NEAR(strips[0]->object().LocalPosition().y, 2, 0.01f) << "there is nothing to be seen of it";
  pull({0, -1}, {0, -3});
  for (const KaleidescopeDrag* strip : strips) EXPECT_NEAR(strip->object().LocalPosition().y, 0, 0.01f);
  pull({0, 0.5f}, {0, 4.2f});
  EXPECT_TRUE(dance.IsSolved);
}

TEST_F(DancePieces, ForksHangTogether) {
  RadialObject& eggs = Ring("Egg", 4, 3.5f);
  std::vector<ForkMovement*> forks;
  for (const float angle : {0, 90, 180}) {
    SceneObject& spoke = *NewObject("Spoke", tray);
    spoke.SetLocalRotation(angle);
    auto& fork = *Box(("Fork " + std::to_string(forks.size())).c_str(), {0, -1.5f}, {0.8f, 1}, "Object", spoke)
                      .object()
                      .Add<ForkMovement>();
    fork.successYValue = 3;
    fork.transitionInAfterPhase = &eggs;
    dance.levelObjects->push_back(&fork);
    forks.push_back(&fork);
  }
  Begin();
  EXPECT_EQ(forks[0]->object().LocalScale().x, 0) << "they come later";
  eggs.SetPlaced(true);
  Wait(1);
  Take("Fork 1");
  Carry({2.5f, 0});
  for (const ForkMovement* fork : forks) EXPECT_NEAR(fork->object().LocalPosition().y, -2.5f, 0.01f);
  Release();
  Wait(0.5f);
  EXPECT_NEAR(forks[2]->object().LocalPosition().y, -2.5f, 0.01f) << "not far enough, they stay there";
  Take("Fork 1");
  Carry({3.4f, 0});
  Release();
  EXPECT_TRUE(dance.IsSolved);
  Until("all have left", [&] { return IsOver(); }, 5);
}

TEST_F(DancePieces, ForksLeaveWithADanceThatSomethingElseHasSolved) {
  Ring("Egg", 4, 3.5f).SetPlaced(true);
  SceneObject& spoke = *NewObject("Spoke", tray);
  dance.levelObjects->push_back(Box("Fork", {0, -1.5f}, {0.8f, 1}, "Object", spoke).object().Add<ForkMovement>());
  Begin();
  dance.Complete();
  Until("all have left", [&] { return IsOver(); }, 5);
}

TEST_F(DancePieces, StrawberriesArePulledTurnedAndPulled) {
  RadialObject &cake = Ring("Cake", 2, 4), &berries = Ring("Berry", 6, 1.2f);
  berries.runInit = false;
  berries.humanMaxRadius = 3;
  auto& phases = *berries.object().Add<StrawberryPhaseManager>();
  berries.object().Add<TriesAgain>();
  phases.transitionInAfterPhase = &cake;
  phases.targetInitialRad = 2.5f;
  phases.targetAngle = 30;
  phases.outsideRadius = 4;
  using State = StrawberryPhaseManager::StrawberryState;
  Begin();
  EXPECT_EQ(phases.currState, State::NOT_PRESENT);
  cake.SetPlaced(true);
  Wait(2);
  struct Pull {
    float turned, outwards;
    State then;
  };
  for (const Pull& pull : {Pull{0, 1, State::MOVE_AWAY_FROM_CENTER},
                           {40, 0.6f, State::ROTATE},
                           {15, 0, State::ROTATE},
                           {9, 1, State::MOVE_TO_END},
                           {20, 0.5f, State::MOVE_TO_END}}) {
    Sweep("Berry 0", pull.turned, pull.outwards);
    Wait(0.5f);
    EXPECT_EQ(phases.currState, pull.then) << pull.turned << ", " << pull.outwards;
  }
  EXPECT_NEAR(Angle(berries), 30, 0.1f);
  Sweep("Berry 0", 0, 1.2f);
  EXPECT_TRUE(dance.IsSolved);
}

// As the hook of a chain is put on a plug, which can be pulled only then.
TEST_F(DancePieces, ThingsComeInOnTheBeatAndAreCarriedToARing) {
  RadialObject& ring = Ring("Plug", 1, 0);
  ring.humanAdjustableAngle = false;
  auto* plug = ring.radialObjects[0]->object().Get<Collider>();
  plug->SetTrigger(true);
  SceneObject& hook = Box("Hook", {}, {1, 1}, "Object", *tray).object();
  auto& thing = *hook.Add<DragObject>();
  thing.targets = std::vector<Ref<Collider>>{plug};
  thing.snapOnTarget = true;
  thing.snapEvent = DragObject::SnapType::Drop;
  thing.snapSpeed = 0.05f;
  auto& carried = *NewObject("Carried", tray)->Add<Draggables>();
  carried.dragObjects->push_back(&thing);
  carried.targetGroups.push_back(&ring.object());
  hook.Add<RDPObjectAnimManager>();
  hook.Add<ParentToTarget>();
  hook.Add<IndividualObjectEntrance>()->targetLoc = {5, 1};
  auto& pull = Box("Chain", {-4, 0}, {1, 1}, "Object", *tray).object();
  auto& chain = *pull.Add<LevelObject>();
  pull.Add<ActivateOnPhaseCompletion>()->phaseCompletionRefObject = &thing;
  Begin();
  EXPECT_LT(Length(At("Hook") - Vec2{5, 1}), 0.1f);
  EXPECT_FALSE(chain.Interactable());
  Put("Hook", {0, 0});
  EXPECT_TRUE(thing.Placed() && ring.radialObjects[0]->Placed());
  EXPECT_TRUE(chain.Interactable());
}

// Whatever the hand was doing, and at any frame rate: what stays holds up the next dance for ever.
TEST_F(DancePieces, AllLeaveByAnyExit) {
  RadialObject& ring = Ring("Ring", 5, 3);
  SceneObject& exits = *NewObject("Exits", tray);
  auto leadsOn = [&](auto& strategy, Ref<ExitStrategy>& next) -> ExitStrategy& {
    next = &away;
    return strategy;
  };
  auto& dances = *exits.Add<DanceThenMoveAwayExitStrategy>();
  auto& waits = *exits.Add<WaitExitStrategy>();
  auto& twists = *exits.Add<TwistThenExit>();
  auto& enters = *exits.Add<EnterFlourishOnExit>();
  auto& plays = *exits.Add<PlayAnimationAndExit>();
  auto& chisels = *exits.Add<ChiselsExit>();
  plays.spinRadial = plays.spinAtAnimationEnd = true;
  for (RadialChild* child : ring.radialObjects) child->object().Add<Animator>();
  const std::vector<ExitStrategy*> all{&leadsOn(dances, dances.moveAwayExitStrategy),
                                       &leadsOn(waits, waits.exitStrategy),
                                       &leadsOn(twists, twists.exitStrategy),
                                       &leadsOn(enters, enters.SecondaryExitStrategy),
                                       &leadsOn(plays, plays.coreExitStrategy),
                                       &chisels,
                                       &away};
  const Ref<SceneObject> original = Instantiate(*tray, tray->Parent());
  DestroyNow(tray);
  for (std::size_t i = 0; i < all.size(); ++i)
    for (const float frame : {1 / 60.0f, 1 / 30.0f, 0.0f}) {  // 0: any, some of them half a second long
      SceneObject& copy = *Instantiate(*original, original->Parent());
      auto& again = *copy.Get<RadialDance>();
      auto& ringAgain = *again.levelObjects[0].As<RadialObject>();
      const auto strategies = copy.Child("Exits")->AllInChildren<ExitStrategy>(Inactive::Included);
      ringAgain.object().Get<RDPObjectAnimManager>()->exitAnimation =
          i < strategies.size() ? strategies[i] : copy.Child("Away")->Get<ExitStrategy>();
      copy.SetActive(true);
      again.Initialize(0);
      Wait(2);
      ringAgain.RadialSetPlaced();
      ASSERT_TRUE(again.IsSolved && copy.IsActive());
      float passed = 0;
      for (; copy.IsActive() && passed < 30; passed += 0.05f) {
        const float seconds = frame > 0 ? frame : TheWhim.Unit() < 0.05f ? 0.5f : TheWhim.Float(0.004f, 0.06f);
        app.Frame(seconds);
      }
      EXPECT_FALSE(copy.IsActive()) << "exit " << i << " at " << frame;
      DestroyNow(&copy);
    }
}

}  // namespace
