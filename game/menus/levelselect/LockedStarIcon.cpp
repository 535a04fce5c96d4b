#include "game/menus/levelselect/LockedStarIcon.h"

#include "engine/core/Tweens.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

REGISTER_COMPONENT(LockedStarIcon)

void LockedStarIcon::InitLockedStar(bool unlocked, int requiredCount, Color color) {
  starImage->sprite = unlocked ? unlockedLockSprite : lockedLockSprite;
  if (color != Color{0, 0, 0, 0}) starImage->color = count->color = color;
  count->text = std::to_string(requiredCount);
  if (!m_originPos) m_originPos = object().LocalPosition();
  object().SetLocalPosition(*m_originPos);
}

void LockedStarIcon::Fall(float toLocalY, float seconds) {
  auto hide = [this] { object().SetActive(false); };
  TheTweens.MoveLocalY(object(), toLocalY, seconds,
                       {.ease = Ease::InCirc, .realTime = true, .onComplete = {this, hide}});
}
