#pragma once
#include "game/interludes/cat/CatSwipe_DropObjects.h"

// What is sewn on holds: the arm takes each thing along for as far as its thread reaches, then it springs back. Only
// what is dropped flies off.
class SweepsInVain : public CatSwipe_DropObjects {
 public:
  Ref<SceneObject> arm;  // comes from above
  float thread = 0.8f;   // units
  Asset<AudioClip> holds;
  SETTINGS(CatSwipe_DropObjects, arm, thread, holds)

  void OnTrigger() override;

 protected:
  void Update() override;

 private:
  struct Sewn {
    Ref<SceneObject> thing;
    Vec3 at;
    bool hasSprungBack = false;
  };
  std::vector<Sewn> m_sewn;
};
