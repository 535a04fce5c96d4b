#pragma once
#include "game/levels/spice_rack/SpiceJars.h"
#include "game/levels/spice_rack/SpiceJarsData.h"
#include "game/objects/DragObjectBase.h"

class SpiceJarContents;

// A jar of spice that is carried along its row.
class SpiceJar : public DragObjectBase {
 public:
  Ref<SpriteRenderer> LidSprite, BodySprite;
  Ref<SpriteRenderer> Label;  // may be empty
  Ref<SpiceJarContents> Contents;
  SETTINGS(DragObjectBase, LidSprite, BodySprite, Label, Contents)

  int GradientSectionIndex = 0;     // its place by colour
  int HeightCurveSectionIndex = 0;  // and by its powder

  using DragObjectBase::Init;
  void Settle(const SpiceJars::JarGroupDetails& group, int byPowder, int byColour);  // it belongs there now
  void Init(const SpiceJarsData::JarConfig& config, const SpiceJars::JarGroupDetails& group, int number);
};
