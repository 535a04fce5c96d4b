#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/physics/Collider.h"
#include "engine/render/Sprite.h"
#include "game/mechanics/connecting/Connectables.h"

class DragObject;

// Lights that are joined to the first piece, which is the socket, go on one after the other. One loose bulb keeps the
// whole chain dark: it flickers now and then. Let go there, or knocked, it has contact for a moment, and all shine.
class FairyLights : public Connectables {
 public:
  struct Light {
    Ref<ConnectableObject> piece;  // beside a Lamp
    Asset<Sprite> lit, worn;       // the second one on whoever wears it; may be empty
    RECORD(piece, lit, worn)

    Asset<Sprite> dark;
    bool isOn = false;
  };
  std::vector<Light> lights;
  Ref<ConnectableObject> loose;  // has the loose bulb
  Ref<Collider> wearer;          // the place of who wears a string
  float reach = 4.6f;            // of the light of each
  std::vector<Asset<AudioClip>> outSounds, flickerSounds;
  SETTINGS(Connectables, lights, loose, wearer, reach, outSounds, flickerSounds)

  bool IsBroken() const { return m_isBroken; }  // the loose bulb is in the chain
  bool IsCutOff() const;                        // a string hangs where no current gets
  bool HangEverywhere() const;                  // all strings, one of them on whoever wears it

 protected:
  void Started() override;
  void Enabled() override;
  void Update() override;

 private:
  void LooseIsKnocked(DragObject&);
  void SwitchOff();
  void SwitchNextOn();
  bool Flickers();
  bool IsWorn(const DragObject& string) const;
  void Show(const Light& light, bool shines) const;

  bool m_isBroken = false;
  Network m_chain;      // what gets current, from the socket on
  float m_wait = 0;     // seconds until the next one goes on
  float m_cut = 0;      // seconds that some have shone on without it
  float m_since = 0;    // that the loose bulb has been in the chain
  float m_contact = 0;  // that it will go on to have any
};
