#include "engine/physics/BoxCollider.h"
#include "engine/physics/Rigidbody.h"
#include "engine/render/SpriteRenderer.h"
#include "game/interludes/cat/CatPaw.h"
#include "game/objects/LevelObject.h"
#include "tests/flow/Game.h"

namespace {

using Mask = Drawable::MaskInteraction;

// "Blocks" on a cloth. The test moves the paw.
struct CatPaws : testing::Test {
  Game game;

  CatPaws() {
    SceneObject& level = *Content::Get().GetTemplate("blocks");
    auto picture = [&](const char* name, SceneObject& parent, Mask mask) -> SceneObject& {
      SceneObject* made = NewObject(name, &parent);
      made->Add<SpriteRenderer>()->maskInteraction = mask;
      return *made;
    };
    SceneObject& letter = picture("Letter", level, Mask::VisibleOutside);
    picture("Words", letter, Mask::VisibleInside);
    picture("Shade", letter, Mask::VisibleOutside);
    letter.SetActive(false);
    NewObject("Cloth", &level)->tag = "Background";
    level.Child("Red")->tag = "Object";
    level.Child("Red")->Add<BoxCollider>()->SetEnabled(false);

    SceneObject* paw = NewObject("Paw", &level);
    paw->SetLocalPosition({9, 0});
    auto* body = paw->Add<Rigidbody>();
    body->SetGravityScale(0);
    body->SetConstraints(FreezeAll);
    auto* cat = paw->Add<CatPaw>();
    cat->credits = &letter;
    cat->pawSwipeDelay = 0.5f;
    game.Play("Blocks");
  }
  bool IsThere(const char* name) { return game.Thing(name).IsActive(); }
  Mask MaskOf(const char* name) { return game.Thing(name).Get<SpriteRenderer>()->maskInteraction; }
  void MovePaw(float x) {
    game.Thing("Paw").SetPosition({x, 0});
    game.Frames(2);
  }
};

TEST_F(CatPaws, OneSweepsEverythingAwayOnceASingleThingIsLeft) {
  game.Wait(1);
  EXPECT_FALSE(IsThere("Letter"));
  game.Place({"Red"});
  game.Frames(2);
  const auto& red = *game.Thing("Red").Get<LevelObject>();
  EXPECT_FALSE(red.TakesInput()) << "nobody saves it from the cat";
  EXPECT_FALSE(IsThere("Letter"));
  game.Wait(0.5f);
  EXPECT_TRUE(IsThere("Letter"));
  EXPECT_EQ(game.Thing("Paw").Get<Rigidbody>()->Constraints(), 0);
  EXPECT_TRUE(game.Thing("Red").Get<Rigidbody>() && red.collider->IsEnabled() && red.Placed());
  EXPECT_FALSE(game.Thing("Blue").Get<Rigidbody>());

  MovePaw(-2);
  EXPECT_TRUE(IsThere("Cloth") && MaskOf("Words") == Mask::VisibleInside);
  MovePaw(-4);
  EXPECT_FALSE(IsThere("Cloth"));
  EXPECT_EQ(MaskOf("Letter"), Mask::None);
  EXPECT_EQ(MaskOf("Words"), Mask::None);
  EXPECT_EQ(MaskOf("Shade"), Mask::VisibleOutside);
  EXPECT_TRUE(IsThere("Paw"));
  MovePaw(-3.9f);  // it turns back
  EXPECT_FALSE(IsThere("Paw"));
}

}  // namespace
