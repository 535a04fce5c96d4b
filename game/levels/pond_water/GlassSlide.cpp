/*
 * Sets the glass to its home plus part of the field's position: 4 at 0.25 gives 1.
 */
#include "game/levels/pond_water/GlassSlide.h"

#include "engine/core/SceneObject.h"
#include "game/mechanics/sliding/ScrollField.h"

REGISTER_COMPONENT(GlassSlide)

void GlassSlide::Started() { m_home = object().LocalPosition(); }

void GlassSlide::LateUpdate() { object().SetLocalPosition(m_home + Vec3(shown->fieldPosition * part)); }
