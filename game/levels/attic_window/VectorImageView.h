#pragma once
#include "engine/core/SceneObject.h"
#include "game/levels/attic_window/VectorImageData.h"

class ConnectingStar_DragObject;
class SpriteRenderer;

// Shows a star picture, and has a place for each star that it lacks. It hangs on a carousel, which turns it in and out
// of sight; its stars stay upright meanwhile.
class VectorImageView : public Component {
 public:
  struct StarSet {  // those of one size
    std::vector<Asset<Sprite>> stars;
    RECORD(stars)
  };

  float LineWidth = 0.1f;
  std::vector<StarSet> StarSets;
  Template Star, Line;                 // with a SpriteRenderer; with a LineRenderer
  Ref<SceneObject> Carousel;           // turns
  Ref<SceneObject> DrawingsContainer;  // below it, as all others are
  Ref<SceneObject> LinesContainer;
  Ref<SceneObject> StarsContainer;  // also of the loose ones
  Ref<SceneObject> DragTargetsContainer;
  SETTINGS(Component, LineWidth, StarSets, Star, Line, Carousel, DrawingsContainer, LinesContainer, StarsContainer,
           DragTargetsContainer)

  VectorImageData Image;
  std::vector<Ref<ConnectingStar_DragObject>> PlaceableStars;

  void Build(const VectorImageData& image, Vec2 lineLengthNormalRange, float targetRadius);
  void AddPlaceableStar(const SceneObject& original, Vec2 at);
  void SetNodePlaced(const SceneObject& target);
  bool IsComplete() const;  // no place is open, and nothing is on its way to one

  // ---- What else can be seen of it
  std::vector<SceneObject*> OpenTargets() const;
  std::vector<Vec2> ConnectionsAt(const SceneObject& target) const;  // all that a star there would join; in the world
  bool HasStarNear(Vec2 place, float distance) const;                // in the world; one that has its place
  void Turn(float degrees);
  bool ReadsBothWays() const;  // upside down it is something else
  // Of its drawings, from 0 to 1; and how far they are what they are upside down.
  void SetVisible(float atOnce, float whenComplete, float turned = 0);
  void SetPlaceable(bool interactable, float size);  // its loose stars

 private:
  void UpdateView();

  std::vector<Ref<SceneObject>> m_stars, m_lines;                 // as the image lists them
  std::vector<Ref<SceneObject>> m_targets;                        // for each star; empty unless it was missing
  std::vector<Ref<SpriteRenderer>> m_drawings, m_turnedDrawings;  // the second ones may be empty
};
