// What counts as handed out rightly.
#include "game/mechanics/arrangements/Distributables.h"
#include "game/objects/SolutionSets.h"
#include "tests/game/objects/Tray.h"

namespace {

using Type = DistributedObjectsSolution::ConditionType;
using Solution = DistributedObjectsSolution;

// Three bowls for two red marbles and a blue one.
struct Marbles : Tray {
  Ref<Distributables> bowls;
  std::vector<Ref<Collider>> targets;
  Ref<ObjectSets> reds, nothing;

  Marbles() { Lay(); }

  void Lay() {
    Clear();
    bowls = &Use<Distributables>();
    SceneObject& group = Group("Bowls");
    targets = {&Slot("Left", {-3, 1}, group), &Slot("Middle", {0, 1}, group), &Slot("Right", {3, 1}, group)};
    for (const char* name : {"a", "b", "c"}) {
      DragObject& marble = Piece(name, {name[0] - 'b' + 0.0f, -3});
      marble.targets = targets;
      marble.shareTargets = true;
      marble.snapOnTarget = false;
    }
    reds = NewObject("Reds", tray)->Add<ObjectSets>();
    reds->sets = {{{bowls->dragObjects[0], bowls->dragObjects[1]}}};
    nothing = NewObject("Nothing", tray)->Add<ObjectSets>();
    nothing->sets = {{}};
  }

  Solution& Accept(const char* name, std::vector<Solution::SolutionCondition> conditions) {
    auto& solution = *NewObject(name, tray)->Add<Solution>();
    solution.conditions = std::move(conditions);
    bowls->DistributionSolutions.push_back(&solution);
    return solution;
  }
  Solution& AcceptOneRedInEach() { return Accept("One Each", {{reds, Type::MINIMUM, targets, 1, 2}}); }
};

TEST_F(Marbles, AreCountedByKindOnEachTarget) {
  struct Case {
    Type type;
    Ref<ObjectSets> category;
    int count, targets;
    const char* bowls;  // what lies in each
    bool isMet;
  };
  for (const Case& c : std::initializer_list<Case>{{Type::EXACT_MATCH, reds, 0, 1, "|ba|c", true},
                                                   {Type::EXACT_MATCH, reds, 0, 1, "|abc|", false},
                                                   {Type::EXACT_MATCH, reds, 0, 1, "ac|b|", false},
                                                   {Type::EXACT_MATCH, nothing, 0, 2, "abc||", true},
                                                   {Type::EXACT_MATCH, nothing, 0, 3, "abc||", false},
                                                   {Type::EXACT_MATCH, nullptr, 0, 2, "abc||", true},
                                                   {Type::EXCLUSION, reds, 2, 2, "a|c|b", false},
                                                   {Type::EXCLUSION, reds, 2, 2, "ab|c|", true},
                                                   {Type::MINIMUM, reds, 1, 2, "a|bc|", true},
                                                   {Type::MINIMUM, reds, 1, 2, "ab|c|", false},
                                                   {Type::MINIMUM, reds, 0, 2, "ab|c|", true},
                                                   {Type::MINIMUM, reds, 0, 3, "ab|c|", false},
                                                   {Type::MAXIMUM, reds, 1, 3, "ac|b|", true},
                                                   {Type::MAXIMUM, reds, 1, 3, "ab|c|", false}}) {
    std::size_t bowl = 0;
    for (DragObject* marble : bowls->dragObjects) marble->FlushTargets();
    for (char letter : std::string(c.bowls)) {
      if (letter == '|') ++bowl;
      else bowls->dragObjects[letter - 'a']->AddActiveTarget(*targets[bowl]);
    }
    bowls->UpdateTargetToDragObjectDictionary();
    EXPECT_EQ(bowls->ConditionMet({c.category, c.type, targets, c.count, c.targets}), c.isMet)
        << c.bowls << ", type " << static_cast<int>(c.type) << ", " << c.count << " in " << c.targets;
  }
}

TEST_F(Marbles, AreSolvedOnceAllAreHandedOutUnlessSomeMayBeLeft) {
  for (bool someMayBeLeft : {false, true}) {
    Lay();
    AcceptOneRedInEach().AllowUnplacedObjectsInSolution = someMayBeLeft;
    Begin();
    Put("a", At("Left"));
    Take("b");
    Carry(At("Right"));
    bowls->CheckObjectsPlacement(*bowls->dragObjects[2], false);  // as when another one comes to rest
    EXPECT_FALSE(bowls->IsSolved) << "it is still in the hand";
    Drop();
    EXPECT_EQ(bowls->IsSolved, someMayBeLeft);
    Put("c", At("Right"));
    EXPECT_TRUE(bowls->IsSolved) << "two share a bowl";
    Put("a", At("Right"));
    EXPECT_FALSE(bowls->IsSolved);
    EXPECT_EQ(bowls->SolutionId, -1);
  }
}

TEST_F(Marbles, NameTheirSolutionByItsSetOrItsPlace) {
  struct Case {
    std::vector<const char*> sets;  // none: there are no sets at all
    int id;                         // -1: not solved
  };
  for (const Case& c : {Case{{}, 1}, Case{{"Two Reds", "One Each", "Any"}, 2}, Case{{"One Each"}, -1}}) {
    Lay();
    AcceptOneRedInEach();
    Accept("Any", {});
    Accept("Two Reds", {{reds, Type::EXACT_MATCH, targets, 0, 1}});
    if (!c.sets.empty()) bowls->solutionSets = tray->Add<SolutionSets>();
    for (const char* name : c.sets) bowls->solutionSets->sets.push_back({{&Thing(name)}, false});
    Begin();
    Put("a", At("Left"));
    Put("b", At("Right"));
    log.warnings.clear();
    Put("c", At("Middle"));
    EXPECT_EQ(bowls->IsSolved ? bowls->SolutionId : -1, c.id) << "the last one that holds counts";
    EXPECT_FALSE(log.warnings.empty());
    EXPECT_EQ(log.warnings[0], "Multiple correct solutions found for Distributable Tray");
  }
}

}  // namespace
