#include "engine/animation/Animator.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/render/Trail.h"
#include "game/levels/pencils/Pencil.h"
#include "tests/game/objects/Tray.h"
#include "tests/levels/LevelPlayer.h"

namespace {

constexpr Vec2 Place(int number) { return {-8.6f + 2.2f * static_cast<float>(number), -2.65f}; }
Move Stand(const char* stub, int place) { return Put(stub, Place(place)); }
// On the way it draws a stroke above that place, which its page in the notebook shows.
Move Draw(const char* stub, int place) {
  const Vec2 above = Place(place) + Vec2{0, 3.4f};
  return [=](LevelPlayer& player) { player.Try(stub, Place(place), {above, above + Vec2{0.5f, 1.4f}, above}); };
}

const LevelSolution s_fromWhite{
    "Pencil Stubs",
    "DraggablesOrdered_0",
    {Draw("Black Stub", 5), Draw("Dark Stub", 4), Draw("Pale Stub", 2), Draw("Grey Stub", 3)}};

TEST(PencilStubs, TheOtherWayRoundIsAsGood) {
  LevelPlayer player("Pencil Stubs");
  for (const Move& move : {Stand("Black Stub", 1), Stand("Dark Stub", 2), Stand("Pale Stub", 4)}) move(player);
  EXPECT_EQ(player.Solution(), "");
  Stand("Grey Stub", 3)(player);
  player.Wait(0.5f);
  EXPECT_EQ(player.Solution(), "DraggablesOrdered_0");
}

TEST(PencilStubs, BesideTheRowTheOutermostMakesRoom) {
  LevelPlayer player("Pencil Stubs");
  player.Try("Grey Stub", {4.4f, Place(5).y});
  player.Try("White Stub", {-8.4f, Place(1).y});
  player.Wait(0.5f);
  EXPECT_NEAR(player.At("Grey Stub").x, Place(5).x, 0.01f);
  EXPECT_NEAR(player.At("White Stub").x, Place(1).x, 0.01f);
}

TEST(PencilStubs, WhoeverBreaksAHillOfKnownTonesSnapsItsLead) {
  LevelPlayer player("Pencil Stubs");
  const auto snaps = [&](const char* stub) {
    return player.Thing(stub).Get<Animator>()->CurrentState().name == "Snaps";
  };
  for (const Move& move : {Stand("Dark Stub", 4), Stand("White Stub", 1), Stand("Grey Stub", 2)}) move(player);
  player.Wait(2);
  EXPECT_FALSE(snaps("Pale Stub")) << "two of them have never drawn";
  for (const char* stub : {"Black Stub", "Pale Stub"}) player.Try(stub, {0, 2});
  player.Until("it minds", [&] { return snaps("Pale Stub") && snaps("Dark Stub"); }, 3);
  EXPECT_FALSE(snaps("White Stub"));
  player.Wait(0.5f);
  const SceneObject& lead = player.Thing("Dark Stub").Get<Pencil>()->Lead->object();
  EXPECT_GT(lead.LocalPosition().x, 0.3f);
  player.Point(player.At("Dark Stub"));
  player.Press();
  player.Wait(0.3f);
  EXPECT_NEAR(lead.LocalPosition().x, 0, 0.01f) << "whoever takes it can draw";
  player.Release();
}

TEST(PencilStubs, EachStrokeStaysAndLiesOverOlderOnes) {
  LevelPlayer player("Pencil Stubs");
  const SceneObject& paper = player.Thing("Paper");
  const Vec2 home = player.At("Black Stub");
  player.Try("Black Stub", {0, 2}, {{-4, 1}});
  player.Try("White Stub", {-2, 1}, {{-3, 2.5f}});
  EXPECT_EQ(player.At("Black Stub"), home) << "it goes back where there is room";
  ASSERT_EQ(paper.Children().size(), 2u);
  const auto &black = *paper.Children()[0]->Get<Trail>(), &white = *paper.Children()[1]->Get<Trail>();
  EXPECT_LT(black.color.r, 0.3f);
  EXPECT_GT(white.color.r, 0.9f);
  const std::size_t length = black.points.size();
  EXPECT_GT(length, 5u);
  player.Wait(3);
  EXPECT_EQ(black.points.size(), length);
}

TEST(PencilStubs, AStrokeBeginsWhereThePencilStoodHoweverQuickTheHandIs) {
  LevelPlayer player("Pencil Stubs");
  const Vec2 home = player.At("Black Stub");
  player.Point(home);
  player.hand.PressMouse();
  player.Frames(1);
  player.hand.MoveMouse(player.OnScreen({0, 2}));
  player.Frames(3);
  player.Release();
  const auto& stroke = *player.Thing("Paper").Children().front()->Get<Trail>();
  EXPECT_NEAR(stroke.points.back().x, home.x, 0.01f);
  EXPECT_GT(stroke.points.front().y, stroke.points.back().y + 4);
}

TEST(PencilStubs, InOrderTheyDrawTheModelEvenWhoWasNeverTaken) {
  LevelPlayer player("Pencil Stubs");
  player.Solve();
  player.Wait(3.5f);
  EXPECT_TRUE(player.Thing("Portrait").IsActive());
  EXPECT_GT(player.Thing("White Stub").Get<Pencil>()->Lead->color.b, 0.8f) << "it shows its colour, too";
  EXPECT_NEAR(player.At("White Stub").y, Place(1).y, 0.01f);
}

TEST(PencilStubs, OnlyWhoHasDrawnShowsItsColour) {
  LevelPlayer player("Pencil Stubs");
  auto lead = [&](const char* stub) { return player.Thing(stub).Get<Pencil>()->Lead->color; };
  EXPECT_EQ(lead("White Stub"), lead("Black Stub"));
  player.Try("White Stub", {0, 2});
  EXPECT_GT(lead("White Stub").r, 0.9f);
  EXPECT_EQ(lead("Black Stub"), lead("Grey Stub"));
  player.Wait(1);
  const auto &worn = *player.Thing("White Stub").Get<BoxCollider>(),
             &fresh = *player.Thing("Black Stub").Get<BoxCollider>();
  EXPECT_FLOAT_EQ(worn.Offset().y - worn.Size().y / 2, fresh.Offset().y - fresh.Size().y / 2)
      << "they stand on one line";
}

// ---- Pencils that are made of parts

struct MadePencil : Tray {
  BoxCollider& box = Box("Pencil", {0, 0}, {0.5f, 1}, "Object", *tray);
  SceneObject& visual = *NewObject("Visual", &box.object());
  Pencil& pencil = *box.object().Add<Pencil>();

  static Asset<Sprite> Part(float height) {
    return std::make_shared<Sprite>("part", Pixels(14, static_cast<int>(height * 144)));
  }
  SpriteRenderer& Add(const char* name, float height) {
    auto& part = *NewObject(name, &visual)->Add<SpriteRenderer>();
    part.sprite = Part(height);
    return part;
  }
  MadePencil() {
    pencil.Body = &Add("Body", 1);
    pencil.Body->drawMode = DrawMode::Sliced;
    pencil.Body->size = {0.5f, 2};
    pencil.Eraser = &Add("Eraser", 0.5f);
    pencil.Lead = &Add("Lead", 0.25f);
    pencil.PencilTop = &Add("Collar", 0.25f);
    pencil.Wood = &Add("Wood", 1);
    pencil.Hardness = &Add("Mark", 0.25f);
    pencil.Hardness->object().SetLocalPosition({0, -0.6f, 0});
    pencil.RngData = tray->Add<PencilsRandomizerData>();
    pencil.RngData->heightOffset = 1;
    Begin();
    pencil.SetTopType({Part(0.5f), Part(0.25f), 0.25f, 0.5f});
  }
  static float Y(const SpriteRenderer& part) { return part.object().LocalPosition().y; }
};

TEST_F(MadePencil, KeepsItsPartsOneAboveTheOther) {
  EXPECT_FLOAT_EQ(Y(*pencil.Eraser), -1.25f);
  EXPECT_FLOAT_EQ(Y(*pencil.Wood), 1.25f);
  EXPECT_FLOAT_EQ(Y(*pencil.PencilTop), 1);
  EXPECT_FLOAT_EQ(Y(*pencil.Lead), 1.5f);
  EXPECT_FLOAT_EQ(Y(*pencil.Hardness), -0.6f);
  EXPECT_FLOAT_EQ(box.Size().y, 1.625f + 1.5f);
  EXPECT_FLOAT_EQ(box.Offset().y, (1.625f - 1.5f) / 2);

  pencil.SetEraser(Part(1));
  EXPECT_FLOAT_EQ(Y(*pencil.Eraser), -1.25f) << "not before the next change";
  pencil.SetBodyLength(3, false);
  EXPECT_FLOAT_EQ(Y(*pencil.Eraser), -2);
  EXPECT_FLOAT_EQ(Y(*pencil.Lead), 2);
  EXPECT_FLOAT_EQ(Y(*pencil.Hardness), -1.1f) << "as far above the lower end as before";
  EXPECT_FLOAT_EQ(box.Size().y, 2.125f + 2.5f);
}

TEST_F(MadePencil, StandsOnOneLineWithOthersWhateverItsLength) {
  for (float length : {1.0f, 2.5f}) {
    pencil.SetTopType({Part(0.5f), Part(0.25f), 0.25f, 0.5f});
    pencil.SetBodyLength(length, true);
    const float foot = visual.LocalPosition().y + Y(*pencil.Eraser) - 0.25f;
    EXPECT_FLOAT_EQ(foot, -1) << length;
    EXPECT_FLOAT_EQ(box.Offset().y - box.Size().y / 2, foot) << length;
  }
}

}  // namespace
