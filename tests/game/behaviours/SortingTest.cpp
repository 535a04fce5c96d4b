#include <gtest/gtest.h>

#include "engine/content/Content.h"
#include "engine/render/Camera.h"
#include "engine/render/Material.h"
#include "engine/render/Pixels.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteMask.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/MultiComponentObjectDepthManager.h"
#include "game/behaviours/looks/OrganizeSubrendersOnPlaced.h"
#include "game/behaviours/looks/SetActiveOnPlaced.h"
#include "game/behaviours/looks/SetSortOnPlaced.h"
#include "game/behaviours/looks/SpriteShadow.h"
#include "game/behaviours/looks/SyncMaskSprite.h"
#include "game/behaviours/looks/SyncSort.h"
#include "game/behaviours/looks/UnscaledTimeShader.h"
#include "game/events/GameEventManager.h"
#include "game/flow/SaveSystem.h"
#include "game/objects/DragObject.h"
#include "game/objects/HeldLook.h"

namespace {

struct Overlaps : testing::Test {
  World world;
  Content content{CONTENT};

  SpriteRenderer& Picture(const char* name, int order, SceneObject* parent = nullptr) {
    auto* picture = NewObject(name, parent)->Add<SpriteRenderer>();
    picture->sortingOrder = order;
    return *picture;
  }
  void Frame() { world.Frame(1 / 60.0f); }
};

TEST_F(Overlaps, AStickerGoesAsHighAsItsBook) {
  SpriteRenderer &book = Picture("Book", 5), &sticker = Picture("Sticker", 1);
  auto* sync = sticker.object().Add<SyncSort>();
  sync->syncToObject = &book.object();
  sync->sortOffset = 2;
  book.sortingLayer = SortingLayer::Foreground;
  Frame();
  EXPECT_EQ(sticker.sortingOrder, 8);
  EXPECT_EQ(sticker.sortingLayer, SortingLayer::Foreground);
  book.sortingOrder = 10;
  Frame();
  EXPECT_EQ(sticker.sortingOrder, 13);

  auto* group = book.object().Add<SortingGroup>();
  group->sortingOrder = 20;
  sync->SyncToObject(&book.object());
  Frame();
  EXPECT_EQ(sticker.sortingOrder, 35) << "its own order is now the one that it has";
  sync->SyncToObject(&sticker.object());
  Frame();
  EXPECT_EQ(sticker.sortingOrder, 35);
  sync->syncToObject = &Picture("Album", 50).object();
  Frame();
  EXPECT_EQ(sticker.sortingOrder, 87) << "it was stuck elsewhere";
}

TEST_F(Overlaps, AShadowLiesJustBelowAndVanishesWhenItsThingIsPlaced) {
  DrawOrder order;
  NewObject("Camera")->Add<Camera>();
  SpriteRenderer &shelf = Picture("Shelf", 5), &jar = Picture("Jar", 5);
  shelf.sprite = jar.sprite = std::make_shared<Sprite>("dot", Pixels(144, 144));
  auto* shadow = jar.object().Add<SpriteShadow>();
  shadow->deactivateOnPlaced = true;
  auto* thing = jar.object().Add<DragObject>();
  order.Rebuild();
  ASSERT_EQ(order.Size(), 3u);
  EXPECT_EQ(order[0].drawable, &shelf) << "the shadow falls on what is listed before its thing";
  EXPECT_EQ(order[2].drawable, &jar);
  DestroyNow(&shelf.object());

  SpriteRenderer& lid = Picture("Lid", 3, &jar.object());
  lid.sprite = jar.sprite;
  lid.object().Add<SpriteShadow>();
  auto* group = jar.object().Add<SortingGroup>();
  group->sortingOrder = 9;
  auto drawn = [&] {
    order.Rebuild();
    std::string story;
    for (std::size_t i = 0; i < order.Size(); ++i)
      story += order[i].drawable == &jar ? "jar " : order[i].drawable == &lid ? "lid " : "shadow ";
    return story;
  };
  EXPECT_EQ(drawn(), "shadow shadow lid jar ") << "the lid's own shadow lies within the jar's group";
  lid.sortingOrder = 7;
  EXPECT_EQ(drawn(), "shadow jar shadow lid ");
  jar.object().tag = "Object";
  EXPECT_EQ(drawn(), "shadow shadow jar lid ") << "now both belong together";
  thing->SetPlaced(true);
  EXPECT_EQ(drawn(), "shadow jar lid ");
  thing->SetPlaced(false);
  EXPECT_EQ(drawn(), "shadow shadow jar lid ") << "it is taken again";
}

TEST_F(Overlaps, WhatIsTakenIsSeenToGrow) {
  DrawOrder order;
  NewObject("Camera")->Add<Camera>();
  SpriteRenderer& jar = Picture("Jar", 5);
  jar.sprite = std::make_shared<Sprite>("dot", Pixels(144, 144));
  jar.object().Add<HeldLook>();
  auto seenWidth = [&] {
    order.Rebuild();
    return order[0].around.place.x.x;
  };
  jar.object().SetLocalScale(Vec2{1.1f, 1.1f});
  Frame();
  EXPECT_GT(seenWidth(), 1.01f);
  EXPECT_LT(seenWidth(), 1.09f);
  for (int i = 0; i < 30; ++i) Frame();
  EXPECT_NEAR(seenWidth(), 1.1f, 1e-3f);
}

TEST_F(Overlaps, APlacedStackIsDrawnInItsOrder) {
  auto* sorter = NewObject("Sorter")->Add<SetSortOnPlaced>();
  SceneObject* solution = NewObject("Solution");
  SetSortOnPlaced::SortSet stack;
  for (int order : {0, 3, 0, 0}) {
    auto* plate = Picture("Plate", order).object().Add<DragObject>();
    plate->activeSolutions = {solution};
    stack.objectsBottomToTop.push_back(plate);
  }
  stack.sortSolution = solution;
  sorter->sortSets = {stack};
  Frame();
  stack.objectsBottomToTop[1]->SetPlaced(true);
  stack.objectsBottomToTop[3]->SetPlaced(true);
  auto orderOf = [&](int i) { return stack.objectsBottomToTop[i]->renderer->sortingOrder; };
  EXPECT_EQ(orderOf(3), orderOf(1) + 6);
  stack.objectsBottomToTop[2]->activeSolutions.clear();
  stack.objectsBottomToTop[2]->SetPlaced(true);
  EXPECT_EQ(orderOf(2), 0) << "it belongs elsewhere";
}

TEST_F(Overlaps, AllPartsComeForwardTogether) {
  auto* manager = NewObject("Manager")->Add<MultiComponentObjectDepthManager>();
  NewObject("Camera")->Add<Camera>()->object().SetPosition({0, 0, -10});
  std::vector<LevelObject*> parts;
  for (float z : {-2.0f, -8.0f}) {
    parts.push_back(NewObject("Part")->Add<LevelObject>());
    parts.back()->object().SetPosition({1, 1, z});
    manager->components.push_back(parts.back());
  }
  auto pickUp = [&] {
    GameEventManager::AddGameEvent<GameEvent_ObjectPickedUp>({.LevelObject = parts[0]});
    Frame();
    EXPECT_EQ(parts[0]->object().Position().z, parts[1]->object().Position().z);
    return parts[0]->object().Position().z;
  };
  EXPECT_EQ(pickUp(), -9);
  EXPECT_EQ(pickUp(), 0) << "never behind the camera";
  EXPECT_EQ(pickUp(), -1);
}

TEST_F(Overlaps, AHookShowsWhileTheKeyHangsOnIt) {
  auto* key = NewObject("Key")->Add<LevelObject>();
  auto* hook = NewObject("Hook")->Add<SetActiveOnPlaced>();
  auto* label = NewObject("Label of the Key")->Add<SetActiveOnPlaced>();
  hook->levelObjToReference = label->levelObjToReference = key;
  label->untilPlaced = true;
  Frame();
  for (bool placed : {false, true, false, true}) {
    key->SetPlaced(placed);
    EXPECT_EQ(hook->object().IsActive(), placed);
    EXPECT_EQ(label->object().IsActive(), !placed);
  }
}

TEST_F(Overlaps, APlacedThingGoesBackWhenAnotherIsPlaced) {
  SpriteRenderer &shown = Picture("Pan", 9), &loose = Picture("Pot", 9);
  for (SpriteRenderer* picture : {&shown, &loose}) {
    picture->object().Add<DragObject>();
    picture->object().Add<OrganizeSubrendersOnPlaced>();
  }
  Frame();
  shown.object().Get<DragObject>()->SetPlaced(true);
  shown.sortingOrder = loose.sortingOrder = 9;
  GameEventManager::AddGameEvent<GameEvent_ObjectPlaced>();
  for (int i = 0; i < 6; ++i) Frame();
  EXPECT_EQ(shown.sortingOrder, 0);
  EXPECT_EQ(loose.sortingOrder, 9);
}

TEST_F(Overlaps, AMaskTakesTheShapeThatItsRendererWouldShow) {
  SpriteRenderer& shape = Picture("Hole", 0);
  auto* mask = shape.object().Add<SpriteMask>();
  shape.object().Add<SyncMaskSprite>();
  for (int i = 0; i < 2; ++i) {
    shape.sprite = std::make_shared<Sprite>("dot", Pixels(4, 4));
    Frame();
    EXPECT_EQ(mask->sprite, shape.sprite);
    EXPECT_FALSE(shape.IsEnabled());
  }
}

TEST_F(Overlaps, LinesWobbleUnlessThePlayerMindsIt) {
  auto* shader = NewObject("Wobble")->Add<UnscaledTimeShader>();
  shader->unscaledShaderMaterials = {Material::Find("wobble")};
  SpriteRenderer& own = Picture("Own", 0);
  own.material = Material::Find("wobble");
  own.object().Add<UnscaledTimeShader>()->isInstancedMaterial = true;
  SaveSystem::data = std::make_shared<SaveData>();
  auto time = [](const Material& material) { return material.Get<float>("_UnscaledTime"); };
  for (bool wobbles : {true, false}) {
    SaveSystem::data->playerPrefs.wiggleEffect = wobbles;
    Frame();
    EXPECT_EQ(time(*Material::Find("wobble")) > 0, wobbles);
    EXPECT_EQ(time(*own.material) > 0, wobbles);
  }
  SaveSystem::Forget();
}

}  // namespace
