#include "engine/physics/Rigidbody.h"
#include "game/mechanics/arrangements/GroupSolution.h"
#include "game/mechanics/arrangements/Groupables.h"
#include "game/objects/ObjectSets.h"
#include "tests/game/objects/Tray.h"

namespace {

using Type = GroupSolution::SolutionType;
using Words = std::vector<std::string>;

// Things that are named by a letter. In "ab c", a and b are neighbours, and c lies apart.
struct Heaps : Tray {
  Ref<Groupables> heaps;

  Heaps() { Lay(""); }

  void Lay(const std::string& row) {
    Clear();
    heaps = tray->Add<Groupables>();
    heaps->proximityMetric = 0.5f;
    for (std::size_t i = 0; i < row.size(); ++i)
      if (row[i] != ' ') Add({row[i], 0}, {i - row.size() / 2.0f, 0});
  }
  DragObject& Add(const char* name, Vec2 at) {
    auto& thing = *Box(name, at, {0.8f, 0.8f}, "Object", *tray).object().Add<DragObject>();
    thing.pickupTiltRandom = false;
    thing.allowReplacement = true;
    heaps->groupObjects.push_back(&thing);
    return thing;
  }
  void Add(std::array<char, 2> name, Vec2 at) { Add(name.data(), at); }
  DragObject& Thing(char name) { return *tray->Child(std::string(1, name))->Get<DragObject>(); }

  GroupSolution& Accept(Type type, const Words& sets) {
    SceneObject& object = *NewObject("Solution", tray);
    auto& solution = *object.Add<GroupSolution>();
    solution.solutionType = type;
    solution.objectSets = object.Add<ObjectSets>();
    for (const std::string& set : sets) {
      auto& objects = solution.objectSets->sets.emplace_back().objects;
      for (char name : set) objects.push_back(&Thing(name));
    }
    heaps->solutions.push_back(&solution);
    return solution;
  }
  // Everything of a word of the first list has to touch something of the word beside it.
  void AcceptTouches(const Words& eachOf, const Words& anyOf) {
    GroupSolution& solution = Accept(Type::EachAAnyB, {});
    for (std::size_t i = 0; i < eachOf.size(); ++i) {
      GroupSolution::Group& group = solution.groups.emplace_back();
      for (char name : eachOf[i]) group.groupA.push_back(&Thing(name).object());
      for (char name : anyOf[i]) group.groupB.push_back(&Thing(name).object());
    }
  }

  void Judge() {  // the hand takes one, and puts it back
    const std::string first = heaps->groupObjects.front()->object().name;
    Put(first.c_str(), At(first));
  }
  std::string Placed() {
    std::string placed;
    for (DragObject* thing : heaps->groupObjects)
      if (thing->Placed()) placed += thing->object().name;
    return placed;
  }
  int Solution() { return heaps->IsSolved ? heaps->SolutionId : -1; }
};

TEST_F(Heaps, AreRightInSeveralWays) {
  struct Case {
    const char* row;
    std::function<void()> accept;
    const char* placed;
    int solution;
  };
  auto sets = [this](Words words, int others = 0) {
    return [=, this] { Accept(Type::MatchSets, words).allowableCrossgroupConnections = others; };
  };
  auto shares = [this](Words words) { return [=, this] { Accept(Type::EqualDistribution, words); }; };
  auto touches = [this](Words a, Words b) { return [=, this] { AcceptTouches(a, b); }; };
  for (const Case& c : std::vector<Case>{
           {"ab cd", sets({"ab", "cd"}), "abcd", 0},
           {"ab c d", sets({"ab", "cd"}), "ab", -1},
           {"ac bd", sets({"ab", "cd"}), "", -1},
           {"abcd", sets({"ab", "cd"}), "", -1},
           {"a b", sets({"a", "b"}), "", -1},
           {"abcd", sets({"adbc"}), "abcd", 0},
           {"ab cd", [=] { sets({"ac", "bd"})(), sets({"ab", "cd"})(); }, "abcd", 1},
           {"ab cd", [=] { sets({"ab", "cd"})(), sets({"cd", "ab"})(); }, "abcd", -1},
           {"ab cd", [=] { sets({"ab"})(), sets({"cd"})(); }, "abcd", -1},
           {"abx", sets({"ab"}, 1), "ab", -1},
           {"axb", sets({"ab"}, 1), "", -1},
           {"abxcd", sets({"abcd"}, 1), "abcd", -1},
           {"abxycd", sets({"abcd"}, 2), "", -1},

           {"ace bdf", shares({"ab", "cdef"}), "acebdf", 0},
           {"abc def", shares({"ab", "cdef"}), "", -1},
           {"abc def", shares({"ad", "bcef"}), "abcdef", 0},
           {"abde cfg", shares({"abc", "defg"}), "", -1},

           {"ax yb", touches({"ab", "xy"}, {"xy", "ab"}), "axyb", 0},
           {"ax b y", touches({"ab", "xy"}, {"xy", "ab"}), "", -1},
           {"axb y", touches({"ab", "xy"}, {"xy", "ab"}), "ab", -1},
       }) {
    SCOPED_TRACE(c.row);
    Lay(c.row);
    c.accept();
    Begin();
    Judge();
    EXPECT_EQ(Placed(), c.placed);
    EXPECT_EQ(Solution(), c.solution);
  }
}

TEST_F(Heaps, MayBeRows) {
  struct Case {
    std::vector<std::string> rows;
    float apart;  // both ways
    int solution;
    float crooked = 0;  // how far the second of a row lies off it
  };
  const Words byLetter{"abcd", "efgh", "ijkl"}, byHalf{"abefij", "cdghkl"}, byPair{"ab", "cd", "ef", "gh", "ij", "kl"};
  for (const Case& c : std::vector<Case>{
           {{"abcd", "efgh", "ijkl"}, 1, 0},
           {{"dcab", "ijkl", "hgfe"}, 3, 0},
           {{"dcab", "ijkl", "hgfe"}, 3, 0, 0.6f},
           {{"dcab", "ijkl", "hgfe"}, 3, -1, 1},
           {{"eia", "fjb", "gkc", "hld"}, 2, 0},
           {{"aei", "bfj", "cgk", "dhl"}, 2, 0},
           {{"abefij", "cdghkl"}, 2, 0},
           {{"acegik", "bdfhjl"}, 2, 2},
           {{"aebfij", "cdghkl"}, 2, 1},
           {{"aei", "fbj", "cgk", "dhl"}, 2, 1},
           {{"abce", "dfgh", "ijkl"}, 2, -1},
           {{"aei", "cgk", "bfj", "dhl"}, 2, 0},
           {{"aei", "cgk", "fbj", "dhl"}, 2, -1},
       }) {
    SCOPED_TRACE(c.rows.front() + " " + std::to_string(c.apart));
    Lay("");
    for (std::size_t y = 0; y < c.rows.size(); ++y)
      for (std::size_t x = 0; x < c.rows[y].size(); ++x)
        Add({c.rows[y][x], 0}, {c.apart * x - 4.0f, c.apart * y - 3.0f + (x == 1 ? c.crooked : 0)});
    for (const Words& sets : {byLetter, byHalf, byPair}) Accept(Type::MatchSets, sets);
    heaps->acceptRows = true;
    Begin();
    Take(c.rows[0].substr(0, 1).c_str());
    Frames(3);
    EXPECT_EQ(Solution(), -1) << "one is in the hand";
    Drop();
    EXPECT_EQ(Solution(), c.solution);
    EXPECT_EQ(Placed().size(), c.solution < 0 ? 0u : 12u);
  }
}

TEST_F(Heaps, ShowTheOneThatAloneLiesWrong) {
  for (auto [row, stray] : {std::pair("abc def", ""),
                            {"abc de f", "f"},
                            {"abcf de", "f"},
                            {"abc de  f", "f"},
                            {"abfde c", ""},
                            {"ab c de f", ""},
                            {"abe dcf", ""}}) {
    Lay(row);
    Accept(Type::MatchSets, {"abc", "def"});
    Begin();
    Judge();
    std::string marked;
    for (const DragObject* thing : heaps->groupObjects)
      if (thing->isMisfit) marked += thing->object().name;
    EXPECT_EQ(marked, stray) << row;
  }
}

TEST_F(Heaps, ReachAsFarAsTheyAreSaidTo) {
  for (auto [distance, isNear] : {std::pair(0.6f, true), {1.25f, true}, {1.35f, false}}) {
    Lay("a");
    Add("b", At("a") + Vec2{0, distance});
    Accept(Type::MatchSets, {"ab"});
    Begin();
    Judge();
    EXPECT_EQ(Solution(), isNear ? 0 : -1) << distance;
  }
}

TEST_F(Heaps, AreJudgedWheneverOneIsPutDown) {
  Lay("ab  c d");
  Accept(Type::MatchSets, {"ab", "cd"});
  Begin();
  EXPECT_EQ(Placed(), "");
  Put("d", At("c") + Vec2{0, 1});
  EXPECT_EQ(Solution(), 0);
  Put("d", At("b") + Vec2{0, 1});
  EXPECT_EQ(Placed(), "") << "it spoils one heap and lacks in the other";
  EXPECT_EQ(Solution(), -1);
}

TEST_F(Heaps, CountWhatIsPushedIntoThem) {
  Lay("a b");
  DragObject& heavy = Add("c", {3, 3});
  Accept(Type::MatchSets, {"abc"});
  for (DragObject* thing : heaps->groupObjects) {
    auto& body = *thing->object().Add<Rigidbody>();
    body.SetGravityScale(0);
    body.SetDrag(5);
  }
  heavy.object().Get<Rigidbody>()->SetMass(100);
  Begin();
  Take("c");
  Carry(At("b") + Vec2{0.1f, 0});
  Release();
  EXPECT_EQ(Solution(), -1) << "a lies too far away";
  Frames(60);
  EXPECT_EQ(Solution(), 0) << "b has moved over to it";
}

struct LooseHeaps : Tray {};

TEST_F(LooseHeaps, AwaitWhatIsHeld) {
  auto& heaps = *tray->Add<Groupables>();
  heaps.proximityMetric = 0.5f;
  SceneObject& object = *NewObject("Solution", tray);
  auto& solution = *object.Add<GroupSolution>();
  solution.objectSets = object.Add<ObjectSets>();
  solution.objectSets->sets.resize(2);
  for (auto [name, x, set] : {std::tuple{"a", -5, 0}, {"b", -2, 0}, {"c", 2, 1}, {"d", 3, 1}}) {
    DragObject& thing = Piece(name, {static_cast<float>(x), 0});
    heaps.groupObjects.push_back(&thing);
    solution.objectSets->sets[set].objects.push_back(&thing);
  }
  DestroyNow(puzzle);
  heaps.solutions = {&solution};
  Begin();
  Take("a");
  Carry({-3, 0});
  heaps.groupObjects[3]->MoveObjectToPosition({3.05f, 0, 0}, 0.1f, Ease::Linear);  // it still slides from before
  Frames(30);
  EXPECT_FALSE(heaps.IsSolved);
  Drop();
  EXPECT_TRUE(heaps.IsSolved);
}

}  // namespace
