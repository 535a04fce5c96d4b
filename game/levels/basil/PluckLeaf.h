#pragma once
#include "game/mechanics/peeling/PluckObject.h"

class PluckLeaf;

// Who has grown a plant, and so knows where on its stalks a leaf belongs.
class IPlantGrower {
 public:
  virtual ~IPlantGrower() = default;
  virtual void RepositionPluckLeaf(PluckLeaf& leaf) = 0;
};

// A leaf to be plucked, or to be left on. One that grows back does so where its plant has it.
class PluckLeaf : public PluckObject {
 public:
  SETTINGS(PluckObject)

  using PluckObject::Init;
  // For a leaf made in play. One that is drawn into its level needs none of this.
  void Init(IPlantGrower& plantRandomizer, const std::string& name, const Asset<Sprite>& sprite, Color color,
            bool validPluckable, bool highlightable);

  ::Animator* Animator() const override;  // of any object below it
  void Respawn() override;

 private:
  Ref<IPlantGrower> m_plantRandomizer;
};

// Its picture, if that is tinted, grows a little paler under the pointer.
class HighlightPluckLeaf : public Component {
 public:
  SETTINGS(Component)

 protected:
  void Enabled() override;
  void Update() override;
  void Disabled() override;

 private:
  Color m_color;
  Ref<SpriteRenderer> m_renderer;
};
