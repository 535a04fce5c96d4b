#include "engine/render/Particles.h"

#include <cmath>

#include "engine/core/Clock.h"
#include "engine/maths/Random.h"
#include "engine/render/Painter.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteShape.h"

REGISTER_COMPONENT(Particles)

void Particles::Created() {
  if (!Painter::Exists()) return;
  for (const Asset<Sprite>& picture : pictures)
    if (picture) Painter::Get().sprites.Prepare(*picture);
}

void Particles::Enabled() {
  m_particles.clear();
  m_due = 0;
}

void Particles::Burst(int count) {
  if (pictures.empty()) return;
  auto any = [](Vec2 range) { return TheWhim.Float(range.x, range.y); };
  const Affine place = within ? within->Flat().Inverse() * object().Flat() : Affine{};
  const float scale = std::sqrt(std::abs(place.Area()));
  for (int i = 0; i < count; ++i) {
    const Asset<Sprite>& picture = pictures[TheWhim.Int(0, static_cast<int>(pictures.size()))];
    const float x = any({-0.5f, 0.5f}), y = any({-0.5f, 0.5f});
    const Vec2 away = HeadingOf(any(directions)).Turned({any(speed), 0});
    const float turns = any(spin), angle = any({0, 360}), stays = any(seconds);
    if (picture && stays > 0)
      m_particles.push_back(
          {picture, place(area * Vec2{x, y}), place.Turned(away), turns != 0 ? angle : 0, turns, scale, stays});
  }
}

void Particles::Update() {
  const float passed = TheClock.frame;
  for (Particle& particle : m_particles) {
    particle.age += passed;
    particle.speed += pull * passed;
    particle.at += particle.speed * passed;
    particle.angle += particle.spin * passed;
  }
  std::erase_if(m_particles, [](const Particle& particle) { return particle.age >= particle.seconds; });
  m_due += perSecond * passed;
  const int due = static_cast<int>(m_due);
  m_due -= static_cast<float>(due);
  Burst(due);
}

Affine Particles::PlaceOf(const Particle& particle, const Affine& place) const {
  const float grown = size.IsEmpty() ? 1 : size.At(particle.age / particle.seconds);
  const Heading turn = HeadingOf(particle.angle);
  const float scale = particle.scale * grown;
  const Affine own{turn.Turned({scale, 0}), turn.Turned({0, scale}), particle.at};
  return (within ? within->Flat() : place) * own;
}

Rect Particles::AreaAt(const Affine& place) const {
  Rect area{place.at, place.at};
  for (bool isFirst = true; const Particle& particle : m_particles) {
    const Rect around = PlaceOf(particle, place).BoundsOf(particle.picture->Bounds());
    area = std::exchange(isFirst, false) ? around : Joined(area, around);
  }
  return area;
}

void Particles::Draw(Painter& painter, const Surroundings& around) const {
  for (const Particle& particle : m_particles) {
    const Color ink = color.At(particle.age / particle.seconds).Faded(around.opacity);
    PaintSprite(painter, PlaceOf(particle, around.place), *particle.picture, {particle.picture->Bounds(), ink});
  }
}
