#pragma once
#include "engine/audio/AudioClip.h"
#include "engine/core/Ease.h"
#include "game/interludes/Interlude.h"

class Animator;
class DragObjectBase;

// Cacti pull themselves out of the soil to look at something. Then somebody walks along their roots, from the right, as
// along the strings of a harp. On the way back they settle down again.
class CactiRootsEndLevelInterlude : public Interlude {
 public:
  std::vector<Ref<DragObjectBase>> Cacti;
  Ref<SceneObject> HeightMarker;  // as high as this, and they lean towards it
  float TranslationTime = 1;      // seconds
  float TranslationDelay = 1;
  float TranslationOvershoot = 1;
  Ease TranslationTween = Ease::InOutBack;
  float lean = 0;  // degrees for each unit that they are beside the marker

  Ref<Animator> harpist;                 // its trigger is "Strum"; may be empty
  std::vector<Asset<AudioClip>> notes;   // of each cactus
  float firstNote = 0, nextNote = 0.4f;  // seconds until the first is heard, and from each to the next
  float firstBack = 0;                   // seconds until the first, from the left, goes back into the soil
  SETTINGS(Interlude, Cacti, HeightMarker, TranslationTime, TranslationDelay, TranslationOvershoot, TranslationTween,
           lean, harpist, notes, firstNote, nextNote, firstBack)

  void OnTrigger() override;
  void OnPerformed() override;
  void Pluck(Ref<DragObjectBase> cactus);

 private:
  void GoBack(Ref<DragObjectBase> cactus);

  float m_soil = 0;  // its height
};
