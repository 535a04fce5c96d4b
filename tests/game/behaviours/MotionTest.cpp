#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/core/Log.h"
#include "engine/core/World.h"
#include "game/behaviours/motion/AnimationOverride.h"

namespace {

TEST(AnimationOverride, ExchangesTheClipsThatItFindsAndNamesTheOthers) {
  World world;
  LogCatcher log;
  Content content(CONTENT);
  SceneObject& bell = *NewObject("Bell");
  bell.SetActive(false);
  auto& animator = *bell.Add<Animator>();
  animator.controller = GetAsset<AnimatorController>("bell");
  auto& exchange = *bell.Add<AnimationOverride>();
  exchange.animationsToLazyLoad = {{"apear", "Pressed"}, {"appear", "Pressed"}};
  EXPECT_TRUE(exchange.IsLoading());
  bell.SetActive(true);
  EXPECT_TRUE(exchange.HasFinishedLoading());
  EXPECT_EQ(animator.Clips()[0]->name, "appear");
  ASSERT_EQ(log.errors.size(), 1u);
  EXPECT_NE(log.errors[0].find(R"("apear")"), std::string::npos) << log.errors[0];
}

}  // namespace
