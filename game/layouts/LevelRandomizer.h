#pragma once
#include "engine/core/Component.h"
#include "engine/maths/Random.h"
#include "game/objects/ITargetDelegate.h"

class DragObject;
class LevelObject;
class Sprite;
struct GameEventData;

// Beside the level on its root: lays it out anew from the seed of a day, the same way each time. Most kinds derive from
// LayoutRandomizer, in LaidOutLevel.h, which shows one.
//
// From then on until the level is gone it borrows TheRandom, which goes on as if the level had never been there.
//
// As the targetDelegate of what it scatters, it lets only those things count on a day that the player has touched.
class LevelRandomizer : public Component, public ITargetDelegate {
 public:
  static constexpr int BG_LEVEL_COLORS_INDEX = 0;

  bool ShiftBGColorFromPalette = false;        // a little darker
  std::vector<Asset<Sprite>> RandomizerHints;  // in place of the level's own
  SETTINGS(Component, ShiftBGColorFromPalette, RandomizerHints)

  // ---- State, readable by all
  int RandomSeed = -1;             // of the last arrangement; -1 is the authored one
  std::vector<Color> LevelColors;  // the background, then what goes with it, shuffled

  Color BackgroundColor() const;

  // Sets LevelColors, to a palette with at least that many beside the background, which it returns.
  Color SelectLevelColors(Random& random, int minPaletteColorCount);
  static int GetRandomSeed(Random& random);  // another one, for a kind that starts over

  static constexpr Vec2 wholeView{160 / 9.0f, 10};  // what every screen shows, so that a day is the same on all

  // ---- Loose things, scattered around what is to stay free. Sizes are those of whole areas, around their parent.
  struct Scattered {
    Vec2 at;
    float degrees = 0;
    RECORD(at, degrees)
  };
  // Without rotations they lie as the hand drops things.
  static std::vector<Scattered> Scatter(Random& random, int count, Vec2 interiorExclusion, Vec2 exteriorSize,
                                        const std::vector<float>& rotationOptions = {});
  static void PutDown(const std::vector<Ref<DragObject>>& things, const std::vector<Scattered>& places);
  static bool IsLocationInInterior(Vec2 interior, Vec2 location);

  // ---- Hooks of the kinds
  bool PermitTargetDetection(DragObject& dragObj, Collider& target, GameObjectSets* targetGroups = nullptr) override;
  virtual std::vector<Color> BGColorExclusions() const { return {}; }
  virtual std::vector<Ref<SceneObject>> GetCatSwipeObjects() const { return {}; }
  virtual void RandomizeLevel(int randomSeed, int minPaletteColorCount);  // draws the colours, and no more
  virtual std::vector<Asset<Sprite>> GetRandomizerHints() const { return RandomizerHints; }

 protected:
  void BeginRandomly(int randomSeed);  // seeds TheRandom: how every RandomizeLevel begins
  void Enabled() override;
  void Disabled() override;

 private:
  void ObjectClicked(GameEventData& data);

  bool m_isBorrowing = false;
  std::vector<Ref<LevelObject>> m_interactedObjects;
};
