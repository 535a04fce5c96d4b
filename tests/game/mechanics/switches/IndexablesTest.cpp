#include "engine/render/SpriteRenderer.h"
#include "game/mechanics/storage/Container.h"
#include "game/mechanics/storage/IndexableContainerLid.h"
#include "game/mechanics/switches/IndexIncrementTrigger.h"
#include "game/mechanics/switches/IndexMirror.h"
#include "game/mechanics/switches/IndexableStateToggles.h"
#include "game/mechanics/switches/IndexableTargetDelegate.h"
#include "game/mechanics/switches/Indexables.h"
#include "game/mechanics/switches/IndexedAttribute.h"
#include "game/objects/GameObjectSets.h"
#include "tests/OnEvent.h"
#include "tests/game/objects/Tray.h"

namespace {

class Dial : public IndexedAttribute {
 public:
  SETTINGS(IndexedAttribute)
  Range IndexRange() const override { return {0, 2}; }
};
REGISTER_COMPONENT(Dial)

struct Dials : Tray {
  Dial &left = Make("Left", {-4, 0}), &right = Make("Right", {4, 0});
  Indexables& dials = *tray->Add<Indexables>();
  int solved = 0;
  OnEvent<GameEvent_ObjectControllerSolved> onSolved{[this](GameEventData&) { ++solved; }};

  Dial& Make(const char* name, Vec2 at) {
    SceneObject& thing = Box(name, at, {1, 1}, "Object", *tray).object();
    thing.Add<LevelObject>();
    return *NewObject("Face", &thing)->Add<Dial>();
  }
  IndexedSolution& Answer(std::vector<IndexedSolution::IndexSolution> states) {
    auto& answer = *NewObject("Answer", tray)->Add<IndexedSolution>();
    answer.Solutions = std::move(states);
    dials.solutions.push_back(&answer);
    return answer;
  }
};

TEST_F(Dials, AreSolvedByTheFirstAnswerThatFits) {
  dials.indexableObjects = {Thing("Left").Get<LevelObject>(), Thing("Right").Get<LevelObject>()};
  Answer({{&left, 1}});  // says nothing of the other
  Answer({{&left, 0}, {&right, 0}});
  Answer({{&left, 0}, {&right, 0}, {&right, 1}});
  IndexedSolution& inOrder = Answer({{{}, 1}, {{}, 2}});
  inOrder.matchOrder = inOrder.acceptReverse = true;
  Begin();
  EXPECT_EQ(dials.SolutionId, 1) << "it began in order";
  EXPECT_EQ(solved, 1);
  struct Case {
    int left, right, solution;
  };
  for (const Case& c : {Case{0, 1, 2}, {1, 1, -1}, {1, 2, 3}, {2, 2, -1}, {2, 1, 3}}) {
    left.SetIndex(c.left), right.SetIndex(c.right);
    EXPECT_EQ(dials.SolutionId, c.solution);
    EXPECT_EQ(dials.IsSolved, c.solution >= 0);
  }
}

TEST_F(Dials, AreTurnedByButtonsAndCopied) {
  left.iterationType = IndexedAttribute::IterationType::Wrap;
  auto& button = *Box("Button", {0, 3}, {1, 1}, "Trigger", *tray).object().Add<IndexIncrementTrigger>();
  button.IndexedAttribute = &left;
  auto& mirror = *tray->Add<IndexMirror>();
  mirror.SourceIndexAttribute = &left, mirror.TargetIndexAttribute = &right;
  Begin();
  using Kind = IndexIncrementTrigger::IncrementType;
  struct Case {
    Kind kind;
    int index;
  };
  for (const Case& c :
       {Case{Kind::Next, 1}, {Kind::Next, 2}, {Kind::Next, 0}, {Kind::Previous, 2}, {Kind::CustomInt, 1}}) {
    button.incrementType = c.kind, button.customIndex = 1;
    PressAt(PixelOf("Button"));
    Release();
    EXPECT_EQ(left.CurrentIndex, c.index);
    EXPECT_EQ(right.CurrentIndex, c.index);
  }
}

TEST_F(Dials, RearrangeOtherThings) {
  auto& toggles = *tray->Add<IndexableStateToggles>();
  toggles.indexedObject = Thing("Left").Get<LevelObject>();
  SceneObject &flag = *NewObject("Flag", tray), &box = Piece("Box", {0, -3}).object();
  using Type = IndexableStateToggles::TransformationType;
  toggles.indexToggles = {{1, &flag, Type::ENABLE},
                          {2, &flag, Type::ENABLE},
                          {1, &flag, Type::MOVE, {1, 2, 0}},
                          {1, &flag, Type::ROTATE, {0, 0, 30}},
                          {1, &flag, Type::SCALE, {2, 3, 1}},
                          {1, &box, Type::PICKUP_ANGLE_CHANGE, {}, {90}},
                          {2, &box, Type::PICKUP_ANGLE_CHANGE}};
  Begin();
  left.SetIndex(1);
  EXPECT_EQ(flag.LocalPosition().xy(), Vec2(1, 2));
  EXPECT_NEAR(flag.LocalRotation(), 30, 0.01f);
  EXPECT_EQ(flag.LocalScale().xy(), Vec2(2, 3));
  left.SetIndex(0);
  EXPECT_FALSE(flag.IsActiveItself());
  right.SetIndex(2);
  EXPECT_FALSE(flag.IsActiveItself()) << "that was another thing";
  left.SetIndex(2);
  EXPECT_TRUE(flag.IsActiveItself());
  EXPECT_EQ(box.Get<DragObject>()->pickupAngles, std::vector<float>{90});
  EXPECT_EQ(log.errors,
            std::vector<std::string>{"IndexableStateToggle for Left wants to change pickup angle on Box but "
                                     "is missing a list of pickup angles. Tray will leave the object's "
                                     "pickup angles as they are."});
  log.errors.clear();
}

// An umbrella goes into the stand, or over the bench once it is open.
struct Umbrella : Dials {
  BoxCollider &stand = Slot("Stand", {-2, 2}, Group("Stands")), &bench = Slot("Bench", {2, 2}, Group("Benches"));
  DragObject& umbrella = Piece("Umbrella", {0, -3}, {&stand, &bench});
  Dial& shape = *umbrella.object().Add<Dial>();

  void Play() {
    Begin();
    Put("Umbrella", {2, 2});
    EXPECT_FALSE(umbrella.InsideTarget());
    Put("Umbrella", {0, -3});
    shape.SetIndex(1);
    Put("Umbrella", {2, 2});
    EXPECT_EQ(umbrella.ActiveTarget(), &bench);
    shape.SetIndex(0);
    EXPECT_FALSE(umbrella.InsideTarget()) << "folded, it falls";
    Frames(30);
    Put("Umbrella", {-2, 2});
    EXPECT_EQ(umbrella.ActiveTarget(), &stand);
  }
};

TEST_F(Umbrella, GoesWhereItsShapeFits) {
  auto& rule = *tray->Add<IndexableTargetDelegate>();
  rule.targetsToIndexSolutions = {{&Thing("Stands"), &Answer({{&shape, 0}})},
                                  {&Thing("Benches"), &Answer({{&shape, 1}})}};
  umbrella.targetDelegate = &rule;
  Play();
}

TEST_F(Umbrella, GoesWhereItSaysItself) {
  auto& places = *tray->Add<GameObjectSets>();
  places.sets = {{{&stand.object()}}, {{&bench.object()}}};
  dials.indexableObjects = {&umbrella};
  umbrella.targetDelegate = &dials;
  umbrella.detectableTargetsByIndex = &places;
  Play();
}

TEST_F(Dials, CloseABox) {
  auto& lid = *tray->Add<IndexableContainerLid>();
  lid.indexedAttribute = &left;
  lid.openIndices = {1, 2};
  Begin();
  EXPECT_FALSE(lid.IsOpen());
  left.SetIndex(2);
  EXPECT_TRUE(lid.IsOpen());
  EXPECT_EQ(lid.AnnouncedBy(), Thing("Left").Get<LevelObject>());
  lid.Close();
  EXPECT_EQ(log.errors.size(), 1u) << "nobody but the dial can";
  log.errors.clear();
}

}  // namespace
