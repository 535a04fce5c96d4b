/*
 * Turns the distance between the two beats into a lid sprite, or none if it is too great or the
 * pendulum has no beat.
 */
#include "game/levels/piano_practice/GetsDrowsy.h"

#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/levels/piano_practice/Wand_RotateObject.h"

REGISTER_COMPONENT(GetsDrowsy)

void GetsDrowsy::LateUpdate() {
  constexpr float kWideAwake = 0.4f;  // octaves between the two beats
  const float bpm = pendulum ? pendulum->CurrentBPM() : 0;
  const float off = bpm > 0 ? std::abs(std::log2(bpm / pendulum->SongBPM)) / kWideAwake : 1;
  auto& picture = *object().Get<SpriteRenderer>();
  picture.SetEnabled(off < 1);
  // 0.2 octaves off make 0.5: of four lids, the third.
  if (off < 1) picture.sprite = lids[static_cast<std::size_t>(off * static_cast<float>(lids.size()))];
}
