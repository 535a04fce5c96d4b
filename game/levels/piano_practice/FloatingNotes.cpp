/*
 * Moves a fixed set of notes by the song's time, sends off a waiting one when the pendulum ticks,
 * and checks at each step of the song whether the heel has met one. The notes are its child
 * objects and are used again: one that has gone the whole way is hidden and free. Positions are
 * brought up to date before Send and Stamp, and shown last.
 */
#include "game/levels/piano_practice/FloatingNotes.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/answers/Answers.h"
#include "game/audio/SongClock.h"
#include "game/audio/SoundFX.h"
#include "game/levels/piano_practice/Wand_RotateObject.h"
#include "game/levels/piano_practice/WaterDrips.h"

REGISTER_COMPONENT(FloatingNotes)

void FloatingNotes::Started() {
  for (SceneObject* note : object().Children()) m_notes.push_back({note, way});
  for (const Note& note : m_notes) Show(note);
}

void FloatingNotes::LateUpdate() {
  const SongClock& song = SongClock::Get();
  for (Note& note : m_notes) {
    note.at += speed * song.Passed();
    if (note.sincePlayed >= 0) note.sincePlayed += song.Passed();
  }
  if (std::exchange(m_ticks, pendulum->ticks) != m_ticks) Send();
  if (song.StepBegins()) Stamp(song.OffStep());
  for (const Note& note : m_notes) Show(note);
}

void FloatingNotes::Send() {
  for (Note& note : m_notes) {
    if (note.at < way) continue;
    // The tick came a little before this frame, so the note has already gone a bit: 0.05 seconds
    // at a speed of 3.2 are 0.16 units. sincePlayed goes back to -1.
    note = {note.object, speed * pendulum->SinceTick()};
    note.object->Need<SpriteRenderer>().sprite = single;
    return;
  }
}

// Played, it is knocked down, grows for a moment, and floats on to whoever listens.
void FloatingNotes::Show(const Note& note) const {
  constexpr float kFades = 0.5f, kWaves = 0.12f, kKnocked = 0.5f, kGrows = 0.35f;
  note.object->SetActive(note.at < way);
  if (note.at >= way) return;
  // For a note not yet played this is 0, which cancels the sine of its -1 below.
  const float knock = note.sincePlayed < 0 ? 0 : std::exp(-5 * note.sincePlayed);
  const float height = kWaves * HeadingOf(150 * note.at).sin - kKnocked * knock * HeadingOf(450 * note.sincePlayed).sin;
  note.object->SetLocalPosition({note.at, height, 0});
  note.object->SetLocalScale(Vec3(1, 1, 1) * (1 + kGrows * knock));
  auto* picture = note.object->Get<SpriteRenderer>();
  picture->color.a = Clamp01(std::min(note.at, way - note.at) / kFades);
  if (pendulum->IsInTime()) picture->sprite = pair;
}

// The heel was down a moment ago, and may be far away by now.
void FloatingNotes::Stamp(float secondsAgo) {
  constexpr float kAway = 1.5f;
  const Vec2 toHeel = (heel->Position() - object().Position()).xy();
  const bool isHere = toHeel.y < kAway;
  LetPlasterFall(false);
  for (Note& note : m_notes) {
    // Compares where the note was at the stamp, not where it is now.
    if (note.at >= way || !isHere || std::abs(note.at - speed * secondsAgo - toHeel.x) > reach) continue;
    note.sincePlayed = 0;
    note.object->Need<SpriteRenderer>().sprite = pair;
    if (met < static_cast<int>(playedSfx.size())) SoundFX::Play(playedSfx[static_cast<std::size_t>(met)]);
    ++met;
    return;
  }
  // A miss starts the climb of sounds over, even when the beat is right.
  met = 0;
  const bool isInVain = !pendulum->IsInTime();
  LetPlasterFall(isInVain);
  if (isInVain && startled) startled->Stir(Answers::Motion::Hop, 1);
}

void FloatingNotes::LetPlasterFall(bool falls) {
  constexpr float kFull = 1.25f, kGrows = 0.02f;
  for (WaterDrips* drips : plaster) drips->SetEnabled(falls);
  // The heap grows when a fall ends, once for each, since Stamp stops the plaster before it may
  // start it again.
  if (!std::exchange(m_isFalling, falls) || falls) return;
  const float size = std::min(kFull, heap->LocalScale().x + kGrows);
  heap->SetLocalScale({size, size, 1});
}
