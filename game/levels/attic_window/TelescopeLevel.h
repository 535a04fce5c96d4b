#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Tweens.h"
#include "game/layouts/LaidOutLevel.h"
#include "game/levels/attic_window/StarrySky.h"

class Animator;
class AudioSource;
class LevelInterface;
class SpriteRenderer;
class TelescopeDraggables;
class VectorImageView;

// Loose stars fill the gaps in pictures of stars. Once one is complete, the whole sky turns on its head and brings the
// next. A picture that reads both ways is something else there for a moment, before the sky turns on.
class TelescopeLevel : public LaidOutLevel<StarrySky> {
 public:
  float CompleteTime = 1.5f;         // seconds that a complete picture is to be seen, before the sky turns
  float CarouselTransitionTime = 2;  // and that this takes
  Ease CarouselTweenType = Ease::InOutSine;
  Asset<AudioClip> CarouselSFX;
  float ShowLinesDist = 4;                   // from a gap: a star in the hand that is nearer reaches out
  float MaxConnectingLineWidth = 0.4f;       // that far away
  float TargetColliderRadius = 0.1f;         // of a gap
  Vec2 LineLengthNormalRange{0.75f, 0.85f};  // how much of a line is drawn
  Ref<SceneObject> Sky;                      // turns along with the pictures
  Ref<TelescopeDraggables> Draggables;
  Template ViewPrefab, PlaceableStar;   // with a VectorImageView; with a ConnectingStar_DragObject
  Ref<SpriteRenderer> Glow;             // shines and hums behind a held star that comes near to a gap; may be empty
  Ref<Animator> Onlooker;               // hears the name of each picture that the sky brings; may be empty
  Ref<AudioSource> AmbientAudioSource;  // comes and goes with the level; may be empty
  SETTINGS(LaidOutLevel, layout, CompleteTime, CarouselTransitionTime, CarouselTweenType, CarouselSFX, ShowLinesDist,
           MaxConnectingLineWidth, TargetColliderRadius, LineLengthNormalRange, Sky, Draggables, ViewPrefab,
           PlaceableStar, Glow, Onlooker, AmbientAudioSource)

  StarrySky Draw(Random& random) const override;  // which of its looks each star has
  void Init(const StarrySky& sky) override;

  std::vector<Asset<Sprite>> Hints() const override;  // where there is one for each picture, that of the one in play
  VectorImageView& View() const { return *m_views[m_index]; }  // of the picture in play

 protected:
  void Enabled() override;
  void Started() override;
  void Update() override;

 private:
  Routine ShowPictures();
  TweenId TurnSky(float from, float to, void (TelescopeLevel::*turn)(float, float));
  void Turn(float degrees, float part);
  void TurnOver(float degrees, float);
  void ActivateStars(bool clearAllLevelObjects);
  void ShowTrails(bool shown);
  const SceneObject* NearestGap(Vec2 place) const;  // null when none is open
  void OnStarPlaced(DragObject& star);
  void OnLevelTransitionIn(LevelInterface&);
  void OnLevelTransitionOut(LevelInterface&);

  std::vector<Ref<VectorImageView>> m_views;  // one for each picture, in their order
  std::size_t m_index = 0;                    // of the one in play, or on its way
  std::vector<Ref<DragObject>> m_stars;       // all loose ones
  float m_ambientAudioVolume = 0;
};
