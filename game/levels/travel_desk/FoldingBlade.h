#pragma once
#include "engine/core/Tweens.h"
#include "game/mechanics/switches/IndexedAttribute.h"

class Answers;
class LevelObject;
struct GameEventData;

// A blade of a pocket knife, beside the level object by which it is touched: 0 is folded, 1 is out. All are out until
// one of them is chosen, by a touch or by what is let go over it: that one stays, until it has been seen what comes of
// it.
class FoldingBlade : public IndexedAttribute {
 public:
  Ref<SceneObject> blade;  // turns about its own position
  float folded = -90;      // degrees, seen from where it is out
  float seconds = 0.3f;
  float alone = 1;       // seconds that it stays so
  Ref<Answers> pleases;  // whoever is fond of it; may be empty
  SETTINGS(IndexedAttribute, blade, folded, seconds, alone, pleases)

  Range IndexRange() const override { return {0, 1}; }
  void OnObjectStateChanged() override;

 protected:
  void Enabled() override;

 private:
  void Choose(LevelObject&);
  void Dropped(GameEventData& data);
  void OpenAll();
  std::vector<FoldingBlade*> AllBlades() const;

  TweenId m_turn = 0, m_opens = 0;
};
