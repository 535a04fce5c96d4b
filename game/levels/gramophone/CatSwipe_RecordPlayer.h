#pragma once
#include "game/interludes/cat/CatSwipe.h"

class RecordPlayer_EffectsValues;

// The paw also hits a gramophone in the next room: from now on the music comes out of that, slow and woolly. In the
// level of the gramophone it stays so.
class CatSwipe_RecordPlayer : public CatSwipe {
 public:
  Ref<LevelInterface> RecordPlayerLevelInterface;  // of that level
  Ref<RecordPlayer_EffectsValues> RecordPlayerEffects;
  SETTINGS(CatSwipe, RecordPlayerLevelInterface, RecordPlayerEffects)

  void OnTrigger() override;

 protected:
  void Enabled() override;
  void Disabled() override;

 private:
  void LevelReset(GameEventData&) { CancelAudioEffects(true); }
  void LevelIconSelected(GameEventData&) { CancelAudioEffects(false); }
  void LevelTransitionOutComplete(GameEventData&);
  void CancelAudioEffects(bool immediate);

  bool m_hasHit = false;
  bool m_isAdvancingToRecordPlayer = false;
};
