#include "game/menus/widgets/CleanableSurfaceUI.h"

#include "engine/ui/Image.h"
#include "game/menus/widgets/DragObjectUI.h"

REGISTER_COMPONENT(CleanableSurfaceUI)

bool CleanableSurfaceUI::IsWiperHeld() const {
  const auto* thing = CanBeWiped() ? WipeObject->Get<DragObjectUI>() : nullptr;
  return thing && thing->IsBeingHeld();
}

Asset<Sprite>* CleanableSurfaceUI::Picture() const { return displayedSurface ? &displayedSurface->sprite : nullptr; }
Color* CleanableSurfaceUI::Ink() const { return &displayedSurface->color; }
Vec2 CleanableSurfaceUI::PixelAt(Vec2 point) const { return displayedSurface->PixelAt(point); }
