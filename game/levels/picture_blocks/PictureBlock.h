#pragma once
#include "engine/core/BoundEvent.h"
#include "engine/core/Tweens.h"
#include "game/mechanics/switches/IndexedSprite.h"

struct GameEventData;

// One block of a tower, with a picture on each side. It turns about its height until the next one faces us, and
// whatever stands on it turns along. Once the tower is of two minds, those of the fewer stand out from it; of two
// against two, the upper ones.
class PictureBlock : public IndexedSprite {
 public:
  Ref<::SpriteRenderer> turningAway;  // shows the side that goes, beside the one that comes
  Ref<PictureBlock> onTop;            // of it; none on the highest
  std::vector<Ref<IndexedAttribute>> others;
  BoundEvent<> onTurned, onStandsOut;
  SETTINGS(IndexedSprite, turningAway, onTop, others, onTurned, onStandsOut)

  void OnObjectStateChanged() override;  // for each that turns (replaces)

 protected:
  void Started() override;
  void Enabled() override;

 private:
  void ShowNextSide();
  void AnyChanged(GameEventData& data);
  bool IsOddOneOut() const;
  void Turn(float progress);

  float m_width = 0, m_restX = 0;
  bool m_standsOut = false;
  TweenId m_turn = 0, m_slide = 0, m_lean = 0;
};
