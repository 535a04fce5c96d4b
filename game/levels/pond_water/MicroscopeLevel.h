#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "engine/maths/Curve.h"
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/pond_water/WaterDrop.h"

class ScrollField;
class ScrollFieldGroup;
class ScrollFieldGroupsController;
class SpriteRenderer;

// A slide under a lens. Cards beside it show one after another what is to be found there; the dirt on the glass slides
// and grows along with what is seen.
class MicroscopeLevel : public LaidOutLevel<WaterDrop> {
 public:
  // A card for each group: a child for each of its pictures, in their order, and last a sheen.
  std::vector<Ref<SceneObject>> TargetImageGroups;
  Ref<::ScrollFieldGroupsController> ScrollFieldGroupsController;

  // ---- What a drop of its own is made of, each day
  Template ScrollGroupPrefab;  // a creature: its ScrollFieldGroup, its lines, and what swims off, with a picture in it
  Template ScrollFieldPrefab;  // one of its parts
  Template cardPrefab;         // with a picture and a sheen
  Ref<SceneObject> cards;      // holds them
  Template BackgroundSample;   // a stray
  Ref<SceneObject> BackgroundTransform;  // holds them

  // ---- At first the wheel shows what it does
  float ZoomDemoTime = 2;    // seconds
  Vec2 ZoomDemoRange{1, 0};  // from 0 to 1 in its range: it turns there and back, one after the other

  // ---- The sheen that runs over a new card
  float SheenWidthScale = 4;
  float SheenSlideDist = 32;  // from so far on the left to so far on the right
  float SheenSlideTime = 1.5f;
  Color SheenColor;
  Curve SheenAlphaCurve;  // over its way, from 0 to 1

  // ---- The dirt
  float DirtTextureScale = 4;      // how often the picture fits into the field, side by side
  Ref<SpriteRenderer> LenzSprite;  // no dirt beyond it
  Ref<SpriteRenderer> DirtSprite;  // its picture

  // ---- Colours of what floats
  Color PlacedColor;  // also of a card that is done
  float PlaceColorChangeTime = 1;
  Color UnplacedColor;
  float UnplacedAlpha = 0.5f;
  Color TargetImageColor;
  float TargetImageWhiteLerp = 0.5f;  // how much lighter than that a card is

  // ---- The cards' way in and out, along y
  float TransitionTime = 1, TransitionDist = 25, TransitionDelay = 0.5f;
  Asset<AudioClip> TransitionInSfx, TransitionOutSfx;

  SETTINGS(LaidOutLevel, TargetImageGroups, ScrollFieldGroupsController, ScrollGroupPrefab, ScrollFieldPrefab,
           cardPrefab, cards, BackgroundSample, BackgroundTransform, ZoomDemoTime, ZoomDemoRange, SheenWidthScale,
           SheenSlideDist, SheenSlideTime, SheenColor, SheenAlphaCurve, DirtTextureScale, LenzSprite, DirtSprite,
           PlacedColor, PlaceColorChangeTime, UnplacedColor, UnplacedAlpha, TargetImageColor, TargetImageWhiteLerp,
           TransitionTime, TransitionDist, TransitionDelay, TransitionInSfx, TransitionOutSfx)

  using LaidOutLevel::Init;
  void Init(const WaterDrop& drop) override;

 protected:
  void Enabled() override;
  void LateUpdate() override;

 private:
  void Fill(const WaterDrop& drop);
  std::vector<Ref<ScrollField>> Compose(const SceneObject& object, const WaterDrop::Creature& creature, Vec2 mostWay);
  void UpdateDirtPlane();
  void ColorScrollFieldObjects();
  void SetupTargetImages();
  void SetTargetImageGroupColor(const SceneObject& targetImageGroup, bool complete) const;
  void ShowDemoZoom();
  void TransitionImageGroupIn(SceneObject& imageGroup);
  void TransitionImageGroupOut(SceneObject& imageGroup);

  void OnPlaced(GameEventData& data);
  void OnScrollFieldPlaced(const ScrollField& field);
  void OnScrollFieldGroupPlaced(const ScrollFieldGroup& group);
  void OnLevelTransitionComplete(GameEventData& data);

  TweenId m_demoZoomTweenID = 0;
};
