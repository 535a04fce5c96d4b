#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Component.h"

class Answers;
class Sprite;
class Wand_RotateObject;
class WaterDrips;

// Each tick sends off a note, all equally fast, so that their distance shows the beat. One that the heel comes down on
// is played, and floats on as a pair; a stamp that meets none shakes plaster from the ceiling, and startles a listener.
// Once the beat is right all are pairs, also those that are under way.
class FloatingNotes : public Component {
 public:
  Ref<Wand_RotateObject> pendulum;
  Ref<SceneObject> heel;
  float speed = 3.2f, way = 8;  // units a second, and until they fade
  float reach = 0.4f;           // units from the heel at which they are met
  Asset<Sprite> single, pair;
  std::vector<Ref<WaterDrips>> plaster;
  Ref<SceneObject> heap;  // grows with all that falls
  Ref<Answers> startled;
  std::vector<Asset<AudioClip>> playedSfx;  // they climb from one note met to the next
  SETTINGS(Component, pendulum, heel, speed, way, reach, single, pair, plaster, heap, startled, playedSfx)

  int met = 0;  // one after another

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  struct Note {
    SceneObject* object;
    float at;                // units of its way; beyond its end it waits for the next tick
    float sincePlayed = -1;  // seconds
  };

  void Send();
  void Show(const Note& note) const;
  void Stamp(float secondsAgo);
  void LetPlasterFall(bool falls);  // until the next stamp

  std::vector<Note> m_notes;
  int m_ticks = 0;
  bool m_isFalling = false;
};
