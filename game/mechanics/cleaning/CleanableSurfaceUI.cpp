#include "game/mechanics/cleaning/CleanableSurfaceUI.h"

#include "engine/ui/Image.h"

REGISTER_COMPONENT(CleanableSurfaceUI)

Asset<Sprite>* CleanableSurfaceUI::Picture() const { return displayedSurface ? &displayedSurface->sprite : nullptr; }
Color* CleanableSurfaceUI::Ink() const { return &displayedSurface->color; }
Vec2 CleanableSurfaceUI::PixelAt(Vec2 point) const { return displayedSurface->PixelAt(point); }
