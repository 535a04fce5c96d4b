#include "game/levels/sea_view/CurtainMotionRangeAdjuster.h"

#include <utility>

#include "game/events/GameEventManager.h"
#include "game/mechanics/sliding/Expandable.h"
#include "game/mechanics/sliding/ExpandableObjectLimiter.h"

REGISTER_COMPONENT(CurtainMotionRangeAdjuster)

void CurtainMotionRangeAdjuster::Created() { curtain = object().Get<Expandable>(); }

void CurtainMotionRangeAdjuster::Enabled() {
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPickedUp>(this, &CurtainMotionRangeAdjuster::PickedUp);
  GameEventManager::ListenToOwn<GameEvent_ObjectDropped>(curtain, this, &CurtainMotionRangeAdjuster::Dropped);
}

void CurtainMotionRangeAdjuster::PickedUp(GameEventData& data) {
  const bool isOwn = data.LevelObject == curtain;
  for (const SceneObject* limit : {LeftAdjacentCurtainExtensionLimit, LeftAdjacentCurtainCompressionLimit,
                                   RightAdjacentCurtainExtensionLimit, RightAdjacentCurtainCompressionLimit})
    if (auto* limiter = limit ? limit->Get<ExpandableObjectLimiter>() : nullptr) limiter->restrictionActive = isOwn;
  if (isOwn && !std::exchange(m_isHeld, true)) Open(1);
}

void CurtainMotionRangeAdjuster::Dropped(LevelObject&) {
  if (std::exchange(m_isHeld, false)) Open(-1);
}

static void Shift(SceneObject* limit, float by) {
  if (limit) limit->SetPosition(limit->Position() + Vec3(by, 0));
}

void CurtainMotionRangeAdjuster::Open(float direction) {
  for (const CurtainMotionRangeAdjuster* each = this; each; each = each->LeftCurtain) {
    if (!each->LeftAdjacentCurtainExtensionLimit) continue;
    Shift(each->LeftAdjacentCurtainExtensionLimit, direction * each->motionRange);
    Shift(each->LeftAdjacentCurtainCompressionLimit, -direction * each->motionRange);
  }
  for (const CurtainMotionRangeAdjuster* each = this; each; each = each->RightCurtain) {
    if (!each->RightAdjacentCurtainCompressionLimit) continue;
    Shift(each->RightAdjacentCurtainCompressionLimit, -direction * each->motionRange);
    Shift(each->RightAdjacentCurtainExtensionLimit, direction * each->motionRange);
  }
}
