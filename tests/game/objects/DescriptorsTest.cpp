#include <gtest/gtest.h>

#include <map>

#include "engine/core/World.h"
#include "game/objects/LevelObject.h"
#include "game/objects/ObjectSets.h"
#include "game/objects/ObjectsOrder.h"
#include "game/objects/SolutionSets.h"

namespace {

// Objects that are called by a letter; _ is none.
struct Letters : testing::Test {
  World world;
  std::map<char, SceneObject*> known{{'_', nullptr}};

  SceneObject* operator[](char letter) {
    auto [found, isNew] = known.try_emplace(letter);
    if (isNew) found->second = NewObject({letter}), found->second->Add<LevelObject>();
    return found->second;
  }
  template <class T = SceneObject*> std::vector<T> All(const std::string& letters) {
    std::vector<T> all;
    for (char letter : letters) {
      SceneObject* object = (*this)[letter];
      if constexpr (std::is_convertible_v<SceneObject*, T>) all.push_back(object);
      else all.push_back(object ? object->Get<LevelObject>() : nullptr);
    }
    return all;
  }
  using LevelObjects = std::vector<Ref<LevelObject>>;

  ObjectsOrder& Order(const std::string& letters) {
    auto& order = *NewObject("Order")->Add<ObjectsOrder>();
    order.objectsOrder = All<Ref<SceneObject>>(letters);
    return order;
  }
};

TEST_F(Letters, StandInOrder) {
  struct Case {
    const char *order, *accepts, *given, *found;  // O or R: as a whole, in which direction; p: as its beginning
  };
  auto& either = *(*this)['S']->Add<ObjectSets>();  // stands for A or B
  either.sets = {{All<Ref<LevelObject>>("A")}, {All<Ref<LevelObject>>("B")}};
  for (const Case& c : std::vector<Case>{{"ABC", "", "ABC", "Op"},
                                         {"ABC", "", "ACB", ""},
                                         {"ABC", "", "AB", "p"},
                                         {"ABC", "", "ABCD", ""},
                                         {"A_C", "", "ADC", "Op"},
                                         {"A_C", "", "AC", "p"},
                                         {"A_C", "", "A_", "p"},
                                         {"ABC", "", "A_C", ""},
                                         {"ABC", "nulls", "A_C", "Op"},
                                         {"ABC", "", "BCA", ""},
                                         {"ABC", "wrapped", "BCA", "Op"},
                                         {"ABC", "wrapped", "CBA", ""},
                                         {"ABC", "", "CBA", ""},
                                         {"ABC", "reverse", "CBA", "Rp"},
                                         {"ABC", "reverse", "BA", "p"},
                                         {"ABC", "reverse", "BAC", ""},
                                         {"ABC", "reverse wrapped", "BAC", "Rp"},
                                         {"SC", "", "AC", "Op"},
                                         {"SC", "", "BC", "Op"},
                                         {"SC", "", "DC", ""},
                                         {"SC", "", "SC", ""},
                                         {"SC", "", "_C", ""}}) {
    const std::string accepts = c.accepts;
    ObjectsOrder& order = Order(c.order);
    order.acceptReverse = accepts.find("reverse") != std::string::npos;
    order.acceptWrapped = accepts.find("wrapped") != std::string::npos;
    const bool ignoreNull = accepts == "nulls";
    std::string found;
    if (order.OrderMatches(All(c.given), ignoreNull)) found = order.OrderState == OrderState::Ordered ? "O" : "R";
    if (order.OrderPartiallyMatches(All(c.given), ignoreNull)) found += "p";
    EXPECT_EQ(found, c.found) << c.given << " for " << c.order << " " << accepts;
  }
}

TEST_F(Letters, StandInAnAlternativeOrder) {
  ObjectsOrder &first = Order("ABC"), &second = Order("BAC"), &third = Order("CAB");
  first.alternativeOrders = {&second};
  second.alternativeOrders = {&first, nullptr, &third};  // back and forth
  EXPECT_TRUE(first.OrderMatches(All("CAB")));
  EXPECT_EQ(first.OrderState, OrderState::Unordered);
  EXPECT_EQ(third.OrderState, OrderState::Ordered);
  EXPECT_FALSE(first.OrderMatches(All("CBA")));
  EXPECT_FALSE(first.OrderMatches(All("CA")));
  EXPECT_TRUE(first.OrderMatches(All("BAC"))) << "asked before in vain, it answers again";

  std::string places;
  for (char letter : {'A', 'B', 'C'})
    for (int place = -1; place <= 3; ++place) places += first.ObjectInOrder(*(*this)[letter], place) ? '1' : '0';
  EXPECT_EQ(places,
            "01100"
            "01110"
            "01010");
  third.acceptReverse = true;
  EXPECT_TRUE(first.ObjectInOrder(*(*this)['B'], 0));
  EXPECT_FALSE(first.ObjectInOrder(*(*this)['D'], 0));
}

TEST_F(Letters, BelongTogetherInSets) {
  auto& sets = *NewObject("Sets")->Add<ObjectSets>();
  for (const char* set : {"AD", "CA", "BB", "A_"}) sets.sets.push_back({All<Ref<LevelObject>>(set)});
  auto among = [&](const char* letters, char required = '_') {
    const LevelObject* needed = required == '_' ? nullptr : (*this)[required]->Get<LevelObject>();
    const ObjectSets::ObjectSet* set = sets.ObjectsContainSet(All<LevelObject*>(letters), needed);
    return set ? static_cast<int>(set - sets.sets.data()) : -1;
  };
  EXPECT_EQ(among("ABC"), 1);
  EXPECT_EQ(among("ABCD"), 0);
  EXPECT_EQ(among("ABC", 'D'), -1);
  EXPECT_EQ(among("ABCD", 'C'), 1);

  struct Case {
    const char* given;
    bool matches;
  };
  for (const Case& c : std::vector<Case>{
           {"AC", true}, {"CA", true}, {"ACC", false}, {"BB", true}, {"B", false}, {"A_", false}, {"AB", false}})
    EXPECT_EQ(sets.ObjectsMatchSet(All<LevelObject*>(c.given)), c.matches) << c.given;

  EXPECT_EQ(sets.NumSetsPlaced(), 0);
  for (char letter : {'A', 'C'}) (*this)[letter]->Get<LevelObject>()->SetPlaced(true);
  EXPECT_EQ(sets.NumSetsPlaced(), 1);
  sets.sets.push_back({});
  EXPECT_EQ(sets.NumSetsPlaced(), 2) << "an empty one lacks nothing";
}

TEST_F(Letters, AreSolutionsOfOneKind) {
  auto& sets = *NewObject("Sets")->Add<SolutionSets>();
  sets.sets = {{All<Ref<SceneObject>>("AB"), true}, {All<Ref<SceneObject>>("BC"), false}};
  struct Case {
    const char* solutions;
    int set;
  };
  for (const Case& c : std::vector<Case>{{"A", -1}, {"BA", 0}, {"ABD", 0}, {"B", 1}, {"CD", 1}, {"D", -1}, {"", -1}})
    EXPECT_EQ(sets.GetSetIndexForSolution(All(c.solutions)), c.set) << c.solutions;
  EXPECT_EQ(sets.GetSetIndexForSolution(*(*this)['A']), 0);
  EXPECT_EQ(sets.GetSetIndexForSolution(*(*this)['C']), 1);
  EXPECT_EQ(sets.GetSetIndexForSolution(*(*this)['D']), -1);
}

}  // namespace
