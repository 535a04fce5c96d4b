#pragma once
#include "game/levels/bedtime_stories/Bookshelf.h"

class BoxCollider;
class DragObject;
class SpriteMask;
class SpriteRenderer;

// A book with its spine to the player, in a SortingGroup. What is printed on it keeps its proportions, however wide and
// high it is made.
class RandomizeableBookObject : public Component {
 public:
  Ref<SpriteRenderer> bookSprite;   // sliced
  Ref<SpriteRenderer> spineSprite;  // the picture that runs over all books, of which it shows its part
  Ref<SpriteMask> spineMaskSprite;  // that part
  Ref<SceneObject> symbolContainer;
  Template sampleSymbol;  // a picture
  Ref<DragObject> bookDragObject;
  Ref<BoxCollider> bookCollider;
  float margin = 0.14f;  // of its picture, on each side
  Asset<Sprite> dark;    // itself, at night
  Color glimmer;         // of prints, then
  SETTINGS(Component, bookSprite, spineSprite, spineMaskSprite, symbolContainer, sampleSymbol, bookDragObject,
           bookCollider, margin, dark, glimmer)

  // ---- State, readable by all
  Bookshelf::Book book;
  std::vector<Ref<SpriteRenderer>> symbols;
  bool IsPrintedInMilk() const { return book.body == book.print; }  // in its own colour it couldn't be seen
  float Top() const;                                                // in the world

  void Init(const Bookshelf& shelf, int number);
  void ShowByLamplight(const Bookshelf& shelf);
  void ShowByNight(bool printsGlimmer);
  void Hide();     // its print, until it glimmers
  void Glimmer();  // and gives a little

 private:
  void SetSize(Vec2 size);
  void SetSpineImage(const Asset<Sprite>& picture, float leftEdge, float bottomPadding);
  void AddSymbol(const Bookshelf::Symbol& symbol);
};
