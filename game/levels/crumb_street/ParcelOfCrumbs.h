#pragma once
#include "game/interludes/Interlude.h"

class AudioClip;
class CrumbStreet;
class Removables;
class Sprite;
class SpriteRenderer;

// A parcel comes in from where the first house stands, and each hands it on to the next. Whoever has
// waited on the bread opens it: it holds all its crumbs, one for each neighbour.
class ParcelOfCrumbs : public Interlude {
 public:
  Ref<CrumbStreet> street;
  Ref<Removables> crumbs;
  Ref<SpriteRenderer> parcel, dweller;
  Asset<Sprite> opened;
  Asset<AudioClip> rustle, patter;
  SETTINGS(Interlude, street, crumbs, parcel, dweller, opened, rustle, patter)

  void OnTrigger() override { Play(); }

 private:
  Routine Play();
  Routine PassOn();
  void Share(std::size_t crumb);
};
