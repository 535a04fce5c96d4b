#pragma once
#include "engine/audio/AudioClip.h"
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/dewy_web/Web.h"

class Animator;
class ClickTrigger;
class Draggables;
class FlyPaths;
class Fly_DragObject;
class LevelInterface;
class SpriteRenderer;
class WebModel;

// Flies sit in a web, which turns until those with nobody opposite hang lowest. The double of each flies about, a few
// at a time, and belongs opposite, straight through the middle: touched, or once several were let go elsewhere, a fly
// blows a kiss there. Last and alone comes the golden one, which belongs into the middle itself: a spider comes down
// for it.
// On a seat of somebody else, whoever sits opposite shakes the head.
class SpiderWebLevel : public LaidOutLevel<Web> {
 public:
  int ActiveFlyCount = 2;        // in the air at once
  Vec2 FlyMoveSpeedRange{3, 4};  // units a second
  float TargetColliderRadius = 0.1f;
  Ref<::WebModel> WebModel;  // all that sits in the web hangs below it
  Ref<::FlyPaths> FlyPaths;  // below it hang those that fly
  Ref<::Draggables> Draggables;
  Ref<SceneObject> Targets;          // below the web
  Template PlacedFly, PlaceableFly;  // one that sits there from the first, and one with a Fly_DragObject
  Template Seat, Kiss;    // an empty seat, whose animator knows the trigger "Beckon", and what is blown there
  Ref<SceneObject> Axle;  // above the web, and turned by whoever sits there alone; may be empty
  Ref<Animator> Wheel;    // shakes off who can't stay where it was put: "Left" or "Right", where that was; may be empty
  std::vector<Ref<SpriteRenderer>> VehicleParts;  // which a day shows as those of its own vehicle; may be empty
  Ref<SceneObject> Spider;  // switched on for the golden one; at its bite it calls AnimationEventSpiderEatFly
  Asset<AudioClip> SpiderDropSfx, SpiderEatSfx;
  SETTINGS(LaidOutLevel, layout, ActiveFlyCount, FlyMoveSpeedRange, TargetColliderRadius, WebModel, FlyPaths,
           Draggables, Targets, PlacedFly, PlaceableFly, Seat, Kiss, Axle, Wheel, VehicleParts, Spider, SpiderDropSfx,
           SpiderEatSfx)
  OPERATIONS(LaidOutLevel, AnimationEventSpiderEatFly)

  Web Draw(Random& random) const override;  // who flies how fast, and where
  void Init(const Web& web) override;
  void AnimationEventSpiderEatFly();

  const std::vector<Ref<Fly_DragObject>>& Flies() const { return m_placeableFlies; }  // the golden one is the last

 protected:
  void Enabled() override;
  void Update() override;

 private:
  void CleanUp();
  void AddDouble(const Web::Fly& fly, int number);
  void AddFly(const Web::Fly& fly, int number, bool isGolden);
  void Activate(int after);
  void Move(std::size_t fly, float seconds);
  void LevelHasComeIn(LevelInterface&) { Balance(3.4f); }
  void Balance(float seconds);
  void OnDoubleTouched(ClickTrigger& trigger);
  void BlowKiss(std::size_t fly);
  void KissArrives(std::size_t fly);
  void OnFlyTaken(Fly_DragObject& fly);
  void OnFlyPlaced(Fly_DragObject& fly);
  void OnFlyDropped(Fly_DragObject& fly);
  Animator* Opposite(Vec2 at) const;  // null where there is no seat

  Web m_web;
  int m_activeFlyCount = 0;  // in the air, or in the hand
  int m_wrongSeats = 0;      // that were tried
  std::vector<Ref<Fly_DragObject>> m_placeableFlies, m_userPlacedFlies;
  std::vector<Ref<ClickTrigger>> m_doubles;  // of each but the golden one
  std::vector<Ref<SceneObject>> m_seats;
};
