#include "game/levels/who_was_that/HidesMud.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/Collider.h"
#include "game/answers/Beckons.h"
#include "game/levels/who_was_that/PawPrintsCloth.h"

REGISTER_COMPONENT(HidesMud)

static bool IsLeft(const Ref<LevelObject>& print) { return print && !print->Placed(); }

static bool LiesOn(const LevelObject& cover, const LevelObject& print) {
  return cover.collider && cover.collider->Contains(print.object().Position().xy());
}

void HidesMud::Update() {
  const bool isWipedOver = IsWipedOver();
  if (isWipedOver && !m_wasWipedOver) object().Need<Beckons>().Ask();
  m_wasWipedOver = isWipedOver;
}

bool HidesMud::Holds() const {
  const auto* cover = object().Get<LevelObject>();
  if (!cover) return false;
  return std::ranges::any_of(prints, IsLeft) &&
         std::ranges::all_of(prints, [&](auto& print) { return !IsLeft(print) || LiesOn(*cover, *print); });
}

bool HidesMud::IsWipedOver() const {
  return cloth && cloth->isBeingHeld && Holds() &&
         std::ranges::any_of(prints, [&](auto& print) { return IsLeft(print) && LiesOn(*cloth, *print); });
}
