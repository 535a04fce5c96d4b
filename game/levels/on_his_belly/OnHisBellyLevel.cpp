#include "game/levels/on_his_belly/OnHisBellyLevel.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/helpers/Lists.h"
#include "game/layouts/LieApart.h"
#include "game/levels/on_his_belly/BatteryBox.h"

REGISTER_COMPONENT(OnHisBellyLevel)

void OnHisBellyLevel::Init(const Batteries& batteries) {
  if (IsRandomized()) ShowToy(Helpers::InTurn(toys, RandomSeed()));
  floor->color = batteries.floor;
  Box->ClearGridObjects();
  Box->Build(batteries.box);
  constexpr float careful = 0.5f;  // of how they fell
  std::vector<Collider*> loose;
  for (const Batteries::Compartment& compartment : batteries.compartments)
    for (int i = 0; i < compartment.count; ++i) {
      const LevelRandomizer::Scattered& place = batteries.places.at(loose.size());
      SceneObject& object = *Instantiate(*SampleBattery, Box->gridContainer);
      auto& battery = object.Need<Battery>();
      object.name = "Battery " + std::to_string(loose.size() + 1);
      object.SetLocalPosition(Vec3(place.at, -static_cast<float>(object.SiblingIndex())));
      object.SetLocalRotation(place.degrees * careful);
      battery.asleep = compartment.asleep;
      battery.awake = compartment.awake;
      battery.SetAwake(false);
      battery.renderer->object().SetLocalRotation(compartment.degrees);
      object.Need<BoxCollider>().SetSize(Box->InUnits(compartment.size));
      battery.InitGrid(Box->grid, compartment.size, nullptr);
      Box->gridObjects.push_back(&battery);
      loose.push_back(battery.collider);
    }
  LieApart(loose, *table, taken);
}

void OnHisBellyLevel::ShowToy(const Toy& toy) {
  back->sprite = toy.back;
  nape->sprite = toy.nape;
  tail->sprite = toy.tail;
  front->sprite = toy.front;
  for (SpriteRenderer* foot : feet) foot->sprite = toy.foot;
  Box->voice = toy.voice;
}

bool OnHisBellyLevel::CheckWinCondition(GameEventData& data) {
  if (!LaidOutLevel::CheckWinCondition(data)) return false;
  if (SoundFX* sounds = SoundFX::Instance()) sounds->PlaySoundEffect(Box->voice, 1, "", voiceDelay);
  return true;
}
