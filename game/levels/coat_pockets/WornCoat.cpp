#include "game/levels/coat_pockets/WornCoat.h"

#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"

REGISTER_COMPONENT(WornCoat)

void WornCoat::Show(const SortingItems::Coat& coat) {
  floor->color = coat.floor;
  lining->sprite = coat.lining;
  for (SpriteRenderer* part : cloth) part->color = coat.cloth;
  for (SpriteRenderer* part : nets) part->color = coat.nets;

  const SortingItems::Lodger& lodger = coat.lodger;
  calm->sprite = lodger.calm;
  cross->sprite = lodger.cross;
  pleased->sprite = lodger.pleased;
  paw->sprite = lodger.paw;
  arm->color = lodger.arm;
  for (SpriteRenderer* picture : asleep) picture->sprite = lodger.asleep;
  for (SpriteRenderer* picture : wishes) picture->sprite = lodger.wish;
  wish->SoundLike(lodger.material);
}
