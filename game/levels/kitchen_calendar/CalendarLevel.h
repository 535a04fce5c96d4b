#pragma once
#include "game/flow/Level.h"

class CalendarRandomizerData;
class Collider;
class StickerBook;
class StickerObject;
class SpriteRenderer;
class Stickables;
struct RandomStickerSetInfo;

// A month on the wall. Habits come back every so many days: some days have their stickers already, and the player
// sticks on the rest.
class CalendarLevel : public Level {
 public:
  Ref<::Stickables> Stickables;                 // of what the player has to place
  Ref<SceneObject> StickerBooks;                // in which the books hang
  Ref<SceneObject> GuideStickers;               // what the authored month shows already
  std::vector<Ref<Collider>> DateTargets;       // the days of the month, from the first on
  std::vector<Ref<Collider>> StickableTargets;  // where stickers hold, apart from the books
  Ref<StickerBook> leftStickerSet, rightStickerSet;
  SETTINGS(Level, Stickables, StickerBooks, GuideStickers, DateTargets, StickableTargets, leftStickerSet,
           rightStickerSet)

  std::vector<Ref<Collider>> Surfaces() const;                         // where stickers hold, the books last
  std::vector<SpriteRenderer*> StickersOn(const Collider& day) const;  // those shown from the first, too

  // ---- Another month, laid out from a seed: first away with the one before
  std::vector<Ref<SceneObject>> randomlyGeneratedGuideStickers;

  void CleanUpPreviousRandomizedLevel();
  // The order of its draws from TheRandom is part of what a seed gives.
  void GenerateObjectsForRandomizedSet(const CalendarRandomizerData& rngData,
                                       std::vector<RandomStickerSetInfo> stickerSets, Color bookColor,
                                       Color headerColor);

  // One of each picture, from one design by chance.
  static std::vector<StickerObject*> GetStickerOptions(const std::vector<Ref<StickerBook>>& bookOptions);
  static void PlaceGuideSticker(StickerObject& sticker, Collider& target);
  void SortPlacedStickers();  // so that none on a day hides another

 private:
  StickerBook& AddBook(const CalendarRandomizerData& rngData, Color bookColor, Color headerColor);
  void AddHabit(const RandomStickerSetInfo& habit, StickerObject& design, StickerBook& book);
  void LetStickersHold();
  void SpreadInCell(StickerObject& sticker, const std::vector<StickerObject*>& guides);
};
