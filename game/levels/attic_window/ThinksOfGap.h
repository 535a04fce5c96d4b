#pragma once
#include "game/answers/Reason.h"

class TelescopeLevel;
class VectorImageView;

// A thought of the picture in play, with one star more than it has: where one is missing, nearest to the star that the
// hand has moved last. It waits until one of that picture's own has been moved.
class ThinksOfGap : public Reason {
 public:
  Ref<TelescopeLevel> level;
  Ref<SceneObject> missing;         // that star
  Ref<SceneObject> stars, threads;  // hold enough for the others, and for the lines between them all
  Vec2 room = {2, 1.45f};           // for the middles of the stars
  float largest = 0.34f;            // a factor on the picture
  SETTINGS(Reason, level, missing, stars, threads, room, largest)

  bool Holds() const override;
  void Show() override;

 protected:
  void Update() override;

 private:
  Ref<VectorImageView> m_begun;  // the picture that the hand has last been busy with
  Vec2 m_letGoAt;
};
