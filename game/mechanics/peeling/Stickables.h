#pragma once
#include "game/objects/ObjectController.h"

class StickerObject;

// Solved when every sticker belongs where it sticks.
class Stickables : public ObjectController {
 public:
  std::vector<Ref<StickerObject>> stickerObjects;
  bool stickerAreasExclusive = false;    // an area takes only one sticker of each name
  bool sortStuckStickersBySize = false;  // the smaller, the higher; for those that don't sort themselves as they stick
  SETTINGS(ObjectController, stickerObjects, stickerAreasExclusive, sortStuckStickersBySize)

  void CheckStickerPlacement(StickerObject& sticker);

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void Judge(StickerObject& sticker);
  bool BelongsThere(const StickerObject& sticker) const;
  bool IsExclusiveInArea(const StickerObject& sticker) const;
  void SortBySize();
  void CheckSolvedCondition();
  void PanToStickers();
};
