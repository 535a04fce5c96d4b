#include "game/layouts/LevelRandomizer.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/input/GameCursor.h"
#include "game/layouts/ColorSchemesData.h"
#include "game/layouts/DrawLegal.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LevelRandomizer)

// ---- TheRandom is only borrowed

// On a restart the next level comes before the last one has gone: the first to borrow keeps it for all.
static int s_borrowers = 0;
static Random s_randomBaseState;

void LevelRandomizer::BeginRandomly(int randomSeed) {
  if (!std::exchange(m_isBorrowing, true) && s_borrowers++ == 0) s_randomBaseState = TheRandom;
  RandomSeed = randomSeed;
  TheRandom = Random(randomSeed);
  LogInfo("Level Randomized: " + object().name + " with seed " + std::to_string(randomSeed));
}

void LevelRandomizer::Disabled() {
  if (std::exchange(m_isBorrowing, false) && --s_borrowers == 0) TheRandom = s_randomBaseState;
}

void LevelRandomizer::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &LevelRandomizer::ObjectClicked);
}

void LevelRandomizer::RandomizeLevel(int randomSeed, int minPaletteColorCount) {
  BeginRandomly(randomSeed);
  SelectLevelColors(TheRandom, minPaletteColorCount);
}

int LevelRandomizer::GetRandomSeed(Random& random) {
  constexpr double seeds = 2147483648.0;
  return static_cast<int>(std::min(random.Unit() * seeds, seeds - 1));
}

// ---- Colours

Color LevelRandomizer::BackgroundColor() const {
  return LevelColors.empty() ? Color{0, 0, 0, 0} : LevelColors[BG_LEVEL_COLORS_INDEX];
}

Color LevelRandomizer::SelectLevelColors(Random& random, int minPaletteColorCount) {
  const ColorSchemesData& schemes = *TheLevels().ColorSchemes;
  auto isIn = [](const std::vector<Color>& colors, Color color) {
    return std::ranges::any_of(colors, [&](Color other) { return Same(color, other); });
  };
  const std::vector<Color> exclusions = BGColorExclusions();
  std::vector<Color> candidates;
  for (const Color background : schemes.BackgroundColors()) {
    const int count = static_cast<int>(schemes.GetColorScheme(background).colors.size());
    if (!isIn(candidates, background) && !isIn(exclusions, background) && count >= minPaletteColorCount)
      candidates.push_back(background);
  }
  if (candidates.empty()) {
    LogError(object().name + ": no palette has " + std::to_string(minPaletteColorCount) + " colours that it may use");
    candidates = schemes.BackgroundColors();
  }

  const Color chosen = Extensions::RandomElement(random, candidates);
  constexpr float kDarker = 0.92f;
  const float by = ShiftBGColorFromPalette ? kDarker : 1;
  LevelColors = Extensions::Shuffled(random, schemes.GetColorScheme(chosen).colors);
  LevelColors.insert(LevelColors.begin(), {chosen.r * by, chosen.g * by, chosen.b * by, chosen.a * by});
  return BackgroundColor();
}

// ---- Loose things

bool LevelRandomizer::IsLocationInInterior(Vec2 interior, Vec2 location) {
  return std::abs(location.x) < interior.x / 2 && std::abs(location.y) < interior.y / 2;
}

std::vector<LevelRandomizer::Scattered> LevelRandomizer::Scatter(Random& random, int count, Vec2 interiorExclusion,
                                                                 Vec2 exteriorSize,
                                                                 const std::vector<float>& rotationOptions) {
  constexpr float apart = 0.5f;
  const Vec2 half = exteriorSize * 0.5f;
  std::vector<Scattered> places;
  auto draw = [&] {
    const float x = random.Float(-half.x, half.x);
    return Vec2{x, random.Float(-half.y, half.y)};
  };
  auto isFree = [&](Vec2 at) {
    return !IsLocationInInterior(interiorExclusion, at) &&
           std::ranges::none_of(places, [&](const Scattered& other) { return Length(other.at - at) < apart; });
  };
  for (int i = 0; i < count; ++i) {
    const Vec2 at = DrawLegal("location for thing " + std::to_string(i + 1), draw, isFree);
    const float degrees = rotationOptions.empty() ? Extensions::CarelessAngle(random)
                                                  : Extensions::RandomElement(random, rotationOptions);
    places.push_back({at, degrees});
  }
  return places;
}

void LevelRandomizer::PutDown(const std::vector<Ref<DragObject>>& things, const std::vector<Scattered>& places) {
  for (std::size_t i = 0; i < things.size(); ++i) {
    things[i]->object().SetLocalPosition(Vec3(places.at(i).at));
    things[i]->object().SetLocalRotation(places[i].degrees);
    things[i]->SetSortOrderAndZDepth(GameCursor::Input()->NextLayerIndex());
  }
}

// ---- What counts as placed

void LevelRandomizer::ObjectClicked(GameEventData& data) {
  if (data.LevelObject.As<DragObject>() && !Helpers::Contains(m_interactedObjects, data.LevelObject))
    m_interactedObjects.push_back(data.LevelObject);
}

bool LevelRandomizer::PermitTargetDetection(DragObject& dragObj, Collider&, GameObjectSets*) {
  if (!IsEnabled()) return true;
  const auto* level = object().GetInParents<LevelInterface>();
  return !(level && level->IsTransitioning()) && Helpers::Contains(m_interactedObjects, &dragObj);
}
