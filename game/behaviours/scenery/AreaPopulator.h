#pragma once
#include "engine/render/SpriteRenderer.h"

class Random;

// Strews pictures over a field, one in each cell of a grid and each a little different: a meadow, a sky of stars,
// crumbs. A level that a seed rearranges strews them anew; the order of its draws is part of what a seed gives.
class AreaPopulator : public Component {
 public:
  SortingLayer LayerName = SortingLayer::Default;
  int SpriteLayer = 1;  // their order in that layer
  Drawable::MaskInteraction SpriteMaskInteraction = Drawable::MaskInteraction::VisibleInside;
  Vec2 ScaleRange{0.25f, 1};
  Vec2 RotateRange{0, 360};                     // degrees
  Vec2 Dimensions{1, 1};                        // of the field, around its object
  Vec2Int GridSize{20, 20};                     // columns and rows
  Vec2 GridPointOffsetRangeNormal{0.1f, 0.4f};  // from a cell's lower left corner, as a part of the cell
  std::vector<Color> Colors{Color()};
  Vec2 AlphaRange{1, 1};
  std::vector<Asset<Sprite>> Sprites;
  SETTINGS(Component, LayerName, SpriteLayer, SpriteMaskInteraction, ScaleRange, RotateRange, Dimensions, GridSize,
           GridPointOffsetRangeNormal, Colors, AlphaRange, Sprites)

  struct AreaElement {
    int x, y;  // column and row
    Asset<Sprite> sprite;
    Color spriteColor;
    float rotation, scale;
    Vec2 position;  // below the field's object
  };
  using AreaPopulationData = std::vector<AreaElement>;
  using PlotPredicate = std::function<bool(Vec2)>;  // whether something may lie there, in the world

  virtual Vec2 FieldDimensions() const { return Dimensions; }  // (replace)

  // `position` is the field's place in the world, which matters to the predicate only.
  void Build(Vec2 position, const PlotPredicate& plotPredicate = {});  // in place of what lies below its object
  void RandomizePopulation(Vec2 position, Vec2 fieldDimensions);       // what is there changes, and none comes or goes
  AreaPopulationData CreatePopulationData(Random& random, Vec2 position, Vec2 fieldDimensions,
                                          const PlotPredicate& plotPredicate) const;
  void CleanUp();

 protected:
  void Created() override;                             // builds it, unless content has laid out something of its own
  virtual bool IsDecoration() const { return false; }  // so that no seed gives anything else for it (replace)

 private:
  Random& Chance() const;
  static void Show(const AreaElement& element, SpriteRenderer& picture);
};
