#include "game/levels/cactus_shelf/PatsLast.h"

#include "engine/animation/Animator.h"
#include "engine/core/SceneObject.h"
#include "game/mechanics/rows/Shuffleables.h"
#include "game/objects/DragObjectBase.h"

REGISTER_COMPONENT(PatsLast)

void PatsLast::Update() {
  if (!row->HasObjectsInShuffle() || !row->CheckSolved()) return;  // or the hand still holds one
  const Ref<DragObjectBase> last = row->ObjectsInShuffle()->back();
  const Ref<DragObjectBase> before = std::exchange(m_last, last);
  if (before && before != last) object().Need<Animator>().SetTrigger("Pats");
}
