#pragma once
#include "game/layouts/GridLayoutData.h"
#include "game/mechanics/grids/GridPuzzle.h"

class Animator;
class AudioClip;
class SpriteRenderer;

// A battery sleeps until its compartment is full.
class Battery : public GridObject {
 public:
  SETTINGS(GridObject)
  Asset<Sprite> asleep, awake;
  void SetAwake(bool isAwake);
};

// A box with compartments. In each, batteries of one size lie side by side from its corner on; others leave a gap. Once
// a compartment is full, whoever wears the box stirs.
class BatteryBox : public GridPuzzle {
 public:
  Ref<SpriteRenderer> BoxFloor, BoxEdge;
  float edgeWidth = 1;  // how much larger than the floor the edge's picture is
  Ref<SceneObject> Walls;
  Template WallPrefab;                    // upright, a picture that can be stretched
  float wallOverlap = 0.2f;               // how far it reaches into others
  float BatteryToWorldConversion = 0.5f;  // units of length for each of the grid
  Ref<Animator> sleeper;                  // hears "Twitch"
  SETTINGS(GridPuzzle, BoxFloor, BoxEdge, edgeWidth, Walls, WallPrefab, wallOverlap, BatteryToWorldConversion, sleeper)

  Asset<AudioClip> voice;  // the sleeper's

  void Build(const GridLayoutData& layout);
  Vec2 InUnits(Vec2Int grid) const;

  void CheckObjectsPlacement(GridObject& gridObj) override;
  Grid::Cell* ObjectIsInAvailableCell(GridObject& gridObj, const Grid::Cells& cellGroup) override;
  bool ObjectCanFitInEmptyCell(const Grid::Cell& cell, const GridObject& gridObj) override;

 private:
  const GridLayoutData::IntRect& CompartmentOf(const Grid::Cell& cell) const;
  bool IsInLine(const Grid::Cell& cell, const GridObject& battery) const;
  bool IsFull(const GridLayoutData::IntRect& compartment) const;
  void BuildWalls(bool isUpright);

  GridLayoutData m_layout;
  int m_fullCompartments = 0;
};
