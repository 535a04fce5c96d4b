#include "game/audio/SFXObj.h"

#include "engine/audio/AudioSource.h"
#include "engine/core/SceneObject.h"

REGISTER_COMPONENT(SFXObj)

void SFXObj::Created() {
  source = object().Get<AudioSource>();
  m_looping = source && source->loop;
}

void SFXObj::LateUpdate() {
  if (m_looping) return;
  if (!source || (m_wasPlayed && !source->IsPlaying())) DestroyAtFrameEnd(&object());
}
