#include "game/levels/LevelRandomizer.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/render/Sprite.h"
#include "game/events/GameEventManager.h"
#include "game/flow/GameManager.h"
#include "game/flow/LevelInterface.h"
#include "game/flow/LevelManager.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/levels/ColorSchemesData.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(LevelRandomizer)

// ---- TheRandom is only borrowed

// On a restart the next level comes before the last one has gone: the first to borrow keeps it for all.
static int s_borrowers = 0;
static Random s_randomBaseState;

void LevelRandomizer::Enabled() {
  if (s_borrowers++ == 0) s_randomBaseState = TheRandom;
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectClicked>(this, &LevelRandomizer::ObjectClicked);
}

void LevelRandomizer::Disabled() {
  if (--s_borrowers == 0) TheRandom = s_randomBaseState;
}

void LevelRandomizer::BeginRandomly(int randomSeed) {
  RandomSeed = randomSeed;
  TheRandom = Random(randomSeed);
  LogInfo("Level Randomized: " + object().name + " with seed " + std::to_string(randomSeed));
}

void LevelRandomizer::RandomizeLevel(int randomSeed, int minPaletteColorCount) {
  BeginRandomly(randomSeed);
  SelectLevelColors(TheRandom, minPaletteColorCount);
}

int LevelRandomizer::GetRandomSeed() {
  constexpr double seeds = 2147483648.0;
  return static_cast<int>(std::min(TheRandom.Unit() * seeds, seeds - 1));
}

// ---- Colours

Color LevelRandomizer::BackgroundColor() const {
  return LevelColors.empty() ? Color{0, 0, 0, 0} : LevelColors[BG_LEVEL_COLORS_INDEX];
}

Color LevelRandomizer::SelectLevelColors(Random& random, int minPaletteColorCount) {
  const ColorSchemesData& schemes = *GameManager::Instance()->levelManager->ColorSchemes;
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

// ---- What counts as placed

void LevelRandomizer::ObjectClicked(GameEventData& data) {
  if (data.LevelObject.As<DragObject>() && !Helpers::Contains(m_interactedObjects, data.LevelObject))
    m_interactedObjects.push_back(data.LevelObject);
}

bool LevelRandomizer::PermitTargetDetection(DragObject& dragObj, Collider&, GameObjectSets*) {
  const GameManager& game = *GameManager::Instance();
  if (!game.IsPlayingRuzirEdoz()) return true;
  const LevelInterface* level = game.levelManager->ActiveLevelInterface;
  return !(level && level->IsTransitioning()) && Helpers::Contains(m_interactedObjects, &dragObj);
}
