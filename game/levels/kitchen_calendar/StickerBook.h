#pragma once
#include "engine/core/Component.h"

class SpriteRenderer;
class StickerObject;

// A sheet of stickers that hangs beside the calendar. It grows with what it is given, and lays that out in rows, each
// sticker over its own empty spot.
class StickerBook : public Component {
 public:
  struct StickerSet {  // the copies of one sticker
    std::vector<Ref<StickerObject>> stickers;
    float stickerWidth = 0, stickerHeight = 0;  // of one, with stickerSpacing; measured as the set is added
    RECORD(stickers)
  };

  Ref<SceneObject> Tack;                // pins it to the wall, above its upper edge
  Ref<SpriteRenderer> Header;           // its upper part
  Ref<SpriteRenderer> Book;             // its cover
  std::vector<StickerSet> StickerSets;  // of a design
  float defaultBookWidth = 3.2f;
  float topPieceHeight = 0.8f;  // how far the tack is above the rows
  Template exampleStickerSpot;  // the picture that stays where a sticker was
  Color stickerSpotColor;
  float stickerSpacing = 0.2f;  // around each sticker
  float borderSpacing = 0.1f;   // within the edge
  SETTINGS(Component, Tack, Header, Book, StickerSets, defaultBookWidth, topPieceHeight, exampleStickerSpot,
           stickerSpotColor, stickerSpacing, borderSpacing)

  // ---- State, readable by all
  std::vector<StickerSet> ActiveStickerSets;  // in the order of adding
  float requiredStickableHeight = 0;          // of all their rows
  float currentHighestEmptyPoint = 0;         // the top of the next free row

  int StickerTypeCount() const { return static_cast<int>(StickerSets.size()); }

  float HeightOf(Vec2 sticker, int count) const;  // of the rows that so many of that size take
  void AddStickerSet(StickerSet set);
  void SetStickers();  // once all sets are added

  // How many stand in the row that begins with that sticker, so that the rows are as even as can be.
  static int CalculateStickersInSpecificRow(int numStickersInRow, int stickerIndex, int allStickerCount);

 private:
  int Rows(float stickerWidth, int count) const;
  void SetHeight();
  void LayOut(const StickerSet& set);
  void LayOutRow(const StickerSet& set, int first, int count, float y);
  void AddSpot(const StickerObject& sticker, Vec2 at);

  std::vector<std::pair<Ref<SceneObject>, Vec2>> m_stickerStartPositions;  // on this sheet, of stickers and spots
};
