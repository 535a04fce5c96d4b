#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/kitchen_calendar/Month.h"

class Collider;
class StickerBook;
class SpriteRenderer;
class Stickables;

// A month on the wall. Habits come back every so many days: some days have their stickers already, and the player
// sticks on the rest.
class CalendarLevel : public LaidOutLevel<Month> {
 public:
  Ref<::Stickables> Stickables;                 // of what the player has to place
  Ref<SceneObject> StickerBooks;                // in which the books hang
  Ref<SceneObject> GuideStickers;               // what the authored month shows already
  std::vector<Ref<Collider>> DateTargets;       // the days of the month, from the first on
  std::vector<Ref<Collider>> StickableTargets;  // where stickers hold, apart from the books
  Ref<StickerBook> leftStickerSet, rightStickerSet;
  SETTINGS(LaidOutLevel, layout, Stickables, StickerBooks, GuideStickers, DateTargets, StickableTargets, leftStickerSet,
           rightStickerSet)

  std::vector<Ref<Collider>> Surfaces() const;                         // where stickers hold, the books last
  std::vector<SpriteRenderer*> StickersOn(const Collider& day) const;  // those shown from the first, too
  void MakeRoom(const Collider& day, float seconds) const;             // small ones move aside until each can be seen

  // ---- Another month
  std::vector<Ref<SceneObject>> randomlyGeneratedGuideStickers;

  Month Draw(Random& random) const override;  // which stickers, and how those lie that are there from the first
  void Init(const Month& month) override;
  void CleanUpPreviousRandomizedLevel();

  // One of each picture, from one design by chance, the narrowest first.
  static std::vector<StickerObject*> GetStickerOptions(Random& random,
                                                       const std::vector<Ref<StickerBook>>& bookOptions);

 private:
  static void ChooseStickers(Random& random, Month& month);
  Vec2 PlaceInCell(Random& random, int day) const;
  void SpreadInCells(Random& random, Month& month) const;

  void HangUp(const CalendarRandomizerData& calendar);
  StickerBook& AddBook(const Month& month);
  void AddHabit(const RandomStickerSetInfo& habit);
  void PlaceGuideSticker(StickerObject& sticker, int day, const RandomStickerSetInfo::Given& given);
  void LetStickersHold();
};
