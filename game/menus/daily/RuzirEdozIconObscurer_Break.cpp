#include "game/menus/daily/RuzirEdozIconObscurer_Break.h"

#include "engine/maths/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/RectTransform.h"

REGISTER_COMPONENT(RuzirEdozIconObscurer_Break)

void RuzirEdozIconObscurer_Break::Init() {
  RuzirEdozIconObscurer::Init();
  for (const RectTransform* part : ObscurerParts) m_partsInitialPos.push_back(part->object().LocalPosition().xy());
}

void RuzirEdozIconObscurer_Break::ShowWhole(bool isWhole) {
  if (auto* whole = object().Get<Image>()) whole->SetEnabled(isWhole);
  for (const RectTransform* part : ObscurerParts) part->object().SetActive(!isWhole);
}

void RuzirEdozIconObscurer_Break::SetState(bool unlocked) {
  RuzirEdozIconObscurer::SetState(unlocked);
  if (unlocked) return;
  ShowWhole(true);
  for (std::size_t i = 0; i < ObscurerParts.size(); ++i) {
    SceneObject& part = ObscurerParts[i]->object();
    TheTweens.CancelAll(part);
    part.SetLocalPosition(Vec3(m_partsInitialPos[i]));
    part.SetLocalRotation(0);
  }
}

void RuzirEdozIconObscurer_Break::FlyOff() {
  ShowWhole(false);
  const bool isLowestLazy = BottomPartUndershoot > 0 && ObscurerParts.size() > 1;
  for (const auto& part : ObscurerParts) {
    const float aside = TheWhim.Float(-PartsDeviationX, PartsDeviationX);
    const bool isLowest = part == ObscurerParts.back();
    Fly(part->object(), IconObscurerDestinationPos.x + aside,
        isLowestLazy && isLowest ? BottomPartUndershoot : IconObscurerAnimOvershoot);
  }
}
