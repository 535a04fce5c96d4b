/*
 * Registers the component that holds a note wall's settings.
 */
#include "game/levels/out_all_night/PostItNoteRandomizerData.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"

REGISTER_COMPONENT(PostItNoteRandomizerData)
