#pragma once
#include "engine/core/SceneObject.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Gradient.h"
#include "engine/render/Renderer.h"

class Sprite;

// Small pictures that come, fly and go by themselves: sparks, steam, confetti. They are no objects, so that hundreds
// cost little. Each draws its own from the ranges below, from and to.
class Particles : public Renderer {
 public:
  std::vector<Asset<Sprite>> pictures;  // of which each shows one
  float perSecond = 0;                  // that come by themselves
  Ref<SceneObject> within;              // they stay there when their object moves, as in the level; none: they go along
  Vec2 area;                            // units; they come anywhere in it, around their object
  Vec2 seconds{1, 1};                   // that it is there
  Vec2 speed;                           // with which it comes, in units a second
  Vec2 directions{0, 360};              // degrees against the clock; 0 is to the right
  Vec2 spin;                            // degrees a second; what spins comes at any angle
  Vec2 pull;                            // on all of them: what it adds to their speed each second
  Curve size;                           // over its time from 0 to 1; none: as drawn
  Gradient color;                       // likewise
  SETTINGS(Renderer, pictures, perSecond, within, area, seconds, speed, directions, spin, pull, size, color)
  OPERATIONS(Renderer, Burst)

  void Burst(int count);  // as many at once
  std::size_t Count() const { return m_particles.size(); }

  void Draw(Painter& painter, const Surroundings& around) const override;
  Rect AreaAt(const Affine& place) const override;

 protected:
  void Created() override;
  void Enabled() override;
  void Update() override;

 private:
  struct Particle {
    Asset<Sprite> picture;
    Vec2 at, speed;
    float angle, spin, scale, seconds, age = 0;
  };
  Affine PlaceOf(const Particle& particle, const Affine& place) const;  // in the world, when its object stands there

  std::vector<Particle> m_particles;  // the oldest first
  float m_due = 0;                    // a part of the next one
};
