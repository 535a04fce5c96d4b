#pragma once
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/bedtime_stories/Bookshelf.h"

class BoxCollider;
class ColourChain;
class Draggables;
class ObjectsOrder;
class RandomizeableBookObject;
class Shuffleables;
class Staircase;

// Books that can be put in order in two ways. After the first one the lamp goes out: whoever comes back finds the same
// books by night, and sees only what is still open about them.
class BookshelfLevel : public LaidOutLevel<Bookshelf> {
 public:
  Ref<::Shuffleables> Shuffleables;  // the row
  Ref<ObjectsOrder> FirstOrder, SecondOrder;
  Ref<ColourChain> AnyChain;  // also accepted where colours count
  Ref<Staircase> Steps;       // likewise, where pairs do
  Ref<Draggables> DraggablesForSymmetricSolutions;
  Ref<SceneObject> DraggablesTargets;  // gets the places for these
  Template SampleTarget;               // such a place
  Ref<SceneObject> bookParent;
  Ref<BoxCollider> bounds;  // gets as wide as the row
  Ref<BoxCollider> ledge;   // on which it stands
  float spaceBetweenBooks = 0.1f;
  Ref<SceneObject> Evening, Night;             // what is seen only then
  Ref<SceneObject> FirstEnding, SecondEnding;  // the latter once both orders have been found
  SETTINGS(LaidOutLevel, Shuffleables, FirstOrder, SecondOrder, AnyChain, Steps, DraggablesForSymmetricSolutions,
           DraggablesTargets, SampleTarget, bookParent, bounds, ledge, spaceBetweenBooks, Evening, Night, FirstEnding,
           SecondEnding)

  std::vector<Ref<RandomizeableBookObject>> Books;  // as the layout counts them

  void Init(const Bookshelf& shelf) override;
  Color BackgroundColor() const override { return backgroundColor; }  // of the wall, whatever colours the books have

  bool ColoursMatter() const override { return layout.Uses(RandomizedBookSolutionType::COLOUR); }

  bool CheckWinCondition(GameEventData& data) override;

  bool IsNight() const;
  void PutLampOut();
  void LightLamp();  // unless the evening is over
  std::vector<Ref<RandomizeableBookObject>> FromLeft() const;

 private:
  void AddBooks(const Bookshelf& shelf);
  void Accept(const Bookshelf::Solution& solution, ObjectsOrder& order);
  void SetOrder(const Bookshelf::Solution& solution, ObjectsOrder& order) const;
  void AcceptPairs(const Bookshelf::Solution& solution, ObjectsOrder& order);
  void AddTargets(const Bookshelf::Solution& solution);
  void AddTarget(RandomizeableBookObject& book, float x);
  std::vector<std::string> IdsOf(const Bookshelf::Solution& solution) const;
  bool IsOpen(const Bookshelf::Solution& solution) const;

  std::vector<std::string> m_foundBefore;
};
