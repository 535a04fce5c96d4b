#include "game/mechanics/connecting/ConnectableEnds.h"
#include "game/mechanics/connecting/Connectables.h"
#include "tests/game/objects/Tray.h"

namespace {

void ExpectAt(Vec2 is, Vec2 should) { EXPECT_LT(Length(is - should), 0.001f) << is.x << ", " << is.y; }

// Pieces with an end at either side.
struct Rails : Tray {
  Ref<Connectables> rails = tray->Add<Connectables>();

  Rails() { tray->Add<ConnectableEnds>(); }

  ConnectableObject& Rail(const char* name, Vec2 at) {
    auto& carried = Piece(name, at);
    carried.snapEvent = DragObject::SnapType::None;
    auto& rail = *carried.object().Add<ConnectableObject>();
    for (float x : {-0.6f, 0.6f}) {
      auto& shape = Box(x < 0 ? "Left" : "Right", {x, 0}, {0.5f, 0.5f}, "Ignore Raycast", carried.object());
      shape.SetTrigger(true);
      rail.Endpoints.push_back(shape.object().Add<DragObject>());
    }
    rails->connectableObjects.push_back(&rail);
    return rail;
  }

  std::string Networks() const {
    std::string text;
    for (const auto& network : rails->connectionNetworks) {
      text += '(';
      for (const auto& rail : network) text += rail->object().name;
      text += ')';
    }
    return text;
  }
};

TEST_F(Rails, MeetWhereTheyAreJoined) {
  auto &a = Rail("A", {-2, 0}), &b = Rail("B", {2, 0}), &c = Rail("C", {0, -3});
  rails->connectionSolutions = {{.networks = {{.connectedObjects = {&a, &b}}}}};
  Begin();
  Put("B", {-0.9f, 0.15f});
  ExpectAt(At("A"), {-2, 0});  // only one of them moves
  ExpectAt(At("B"), {-0.8f, 0});
  EXPECT_TRUE(rails->IsSolved);
  EXPECT_FALSE(b.Placed());
  Put("C", {0.5f, 0.1f});
  EXPECT_TRUE(b.Placed()) << "at both ends";
  EXPECT_FALSE(rails->IsSolved) << "one too many";
  Put("C", {0, -3});
  EXPECT_TRUE(rails->IsSolved);
  Put("B", {2, 0});
  EXPECT_FALSE(rails->IsSolved);
  EXPECT_FALSE(a.Placed() || b.Placed() || c.Placed());
}

TEST_F(Rails, MeetWhenTurned) {
  Rail("A", {-2, 0}).object().SetRotation(90);
  Rail("B", {2, 0});
  Begin();
  Put("B", {-1.3f, 0.7f});  // its left end on the upper one
  ExpectAt(At("B"), {-1.4f, 0.6f});
}

TEST_F(Rails, AreFoundFromTheFirstPieceOfEachNetwork) {
  auto &a = Rail("A", {-2, 0}), &b = Rail("B", {0, 2}), &c = Rail("C", {2, 0});
  a.Endpoints[1]->activeTargets = {b.Endpoints[0]->object().Get<Collider>()};
  b.Endpoints[1]->activeTargets = {c.Endpoints[0]->object().Get<Collider>()};
  for (auto* rail : {&a, &b, &c})
    for (DragObject* end : rail->Endpoints) end->collider = end->object().Get<Collider>();
  rails->UpdateConnectionsNetwork();
  EXPECT_EQ(Networks(), "(BCA)");

  rails->connectableObjects = {&c, &b, &a};
  rails->UpdateConnectionsNetwork();
  EXPECT_EQ(Networks(), "(C)(CB)(BCA)");

  using Required = Connectables::ConnectionSolution::RequiredNetwork;
  const Required all{.connectedObjects = {&a, &b, &c}}, two{.connectedObjects = {&b, &c}},
      others{.connectedObjects = {&a, &b}};
  const struct {
    std::vector<Connectables::ConnectionSolution> solutions;
    bool holds;
  } cases[] = {
      {{{.networks = {all}}}, true},
      {{{.networks = {two}}}, true},
      {{{.networks = {others}}}, false},
      {{{.networks = {all, others}}}, false},
      {{{.networks = {all, two}}}, true},
      {{{.networks = {others}}, {.networks = {two}}}, true},
      {{}, false},
  };
  for (const auto& [solutions, holds] : cases) {
    rails->connectionSolutions = solutions;
    EXPECT_EQ(rails->CheckSolutions(), holds) << &solutions - &cases[0].solutions;
  }
}

}  // namespace
