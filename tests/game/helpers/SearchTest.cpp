#include <gtest/gtest.h>

#include "engine/core/World.h"
#include "engine/physics/BoxCollider.h"
#include "game/helpers/Hierarchy.h"
#include "game/helpers/Search.h"
#include "tests/engine/Recorder.h"

namespace {

using namespace Helpers;

// A tree of recorders, and what a search finds there, by names.
struct Searching : testing::Test {
  World world;
  Physics physics;
  SceneObject& root = *NewObject("root");

  SceneObject& Add(const char* name, SceneObject& parent, const char* tag = "", bool withRecorder = true) {
    SceneObject& object = *NewObject(name, &parent);
    object.tag = tag;
    if (withRecorder) object.Add<Recorder>();
    return object;
  }
  static std::string Names(const std::vector<Recorder*>& found) {
    std::string names;
    for (Recorder* recorder : found) names += recorder->object().name;
    return names;
  }
  static std::string Name(const SceneObject* object) { return object ? object->name : "none"; }
  static std::string Name(const Recorder* found) { return found ? found->object().name : "none"; }
};

TEST_F(Searching, OwnComponentsCountOnlyWhenThereIsASingleOne) {
  SceneObject& a = Add("a", root);
  EXPECT_EQ(Names(FindComponentsInChildren<Recorder>(a)), "a");
  EXPECT_EQ(Name(FindComponentInChildren<Recorder>(a)), "none");
  SceneObject& b = Add("b", a);
  SceneObject& c = Add("c", b);
  Add("d", a).SetActive(false);
  EXPECT_EQ(Names(FindComponentsInChildren<Recorder>(a)), "bc");
  EXPECT_EQ(Names(FindComponentsInChildren<Recorder>(a, Inactive::Included)), "bcd");
  EXPECT_EQ(Name(FindComponentInChildren<Recorder>(a)), "b");
  EXPECT_EQ(Names(FindComponentsInParents<Recorder>(c)), "ba");
  EXPECT_EQ(Names(FindComponentsInParents<Recorder>(a)), "a");
  EXPECT_EQ(Name(FindComponentInParent<Recorder>(c)), "b");
  EXPECT_EQ(Names(FindComponentsInImmediateChildren<Recorder>(a)), "bd");
  EXPECT_EQ(Names(FindComponentsInSiblings<Recorder>(b)), "d");
}

TEST_F(Searching, Tags) {
  SceneObject& a = Add("a", root);
  SceneObject& b = Add("b", a, "x", false);
  SceneObject& c = Add("c", b, "x");
  SceneObject& d = Add("d", root, "x");
  EXPECT_EQ(Name(FindChildWithTag(root, "x")), "b");
  EXPECT_EQ(FindChildrenWithTag(root, "x"), (std::vector<SceneObject*>{&b, &c, &d}));
  EXPECT_EQ(Name(FindParentWithTag(c, "x")), "b");
  EXPECT_EQ(Name(FindParentWithTag(b, "x")), "none");
  EXPECT_EQ(Name(FindComponentInChildWithTag<Recorder>(root, "x")), "d");  // b has none, so another branch is asked
  EXPECT_EQ(Name(FindComponentInChildWithTag<Recorder>(a, "x")), "none");
  EXPECT_EQ(Names(FindComponentsInChildrenWithTag<Recorder>(root, "x")), "cd");
  EXPECT_THROW(FindComponentsInChildrenWithTag<Recorder>(root, ""), std::invalid_argument);
  EXPECT_EQ(Name(GetChildOfAncestor(c, root)), "a");
  EXPECT_EQ(Name(GetChildOfAncestor(a, root)), "a");
  EXPECT_EQ(Name(GetChildOfAncestor(root, a)), "none");
}

TEST_F(Searching, AlongARay) {
  for (int i : {3, 1, 2}) {
    SceneObject& object = Add(std::to_string(i).c_str(), root);
    object.Add<BoxCollider>();
    object.SetPosition({0, 2.0f * i});
  }
  EXPECT_EQ(Names(GetObjectsInDirectionWithComponent<Recorder>({0, 0}, {0, 1})), "123");
  EXPECT_EQ(Names(GetObjectsInDirectionWithComponent<Recorder>({0, 0}, {0, 1}, {root.Child("2")})), "13");
}

TEST_F(Searching, LayersSwitchesAndEnds) {
  SceneObject &a = Add("a", root), &b = Add("b", a);
  SetLayerRecursively(&a, "Object");
  SetLayerRecursively(nullptr, "Object");
  EXPECT_TRUE(HasLayer(b, "Object"));
  EXPECT_FALSE(HasLayer(b, "Surface"));
  Recorder::TakeStory();
  ToggleEnabled(b.Get<Recorder>());
  EXPECT_EQ(Recorder::TakeStory(), "b.Disabled b.Enabled");
  b.Get<Recorder>()->SetEnabled(false);
  ToggleEnabled(b.Get<Recorder>());
  EXPECT_FALSE(b.Get<Recorder>()->IsEnabled());
  DestroyContextual(&b);
  EXPECT_TRUE(a.Children().empty());
}

}  // namespace
