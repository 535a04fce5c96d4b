#include "game/levels/crumb_street/StreetLevel.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/followers/ObjectTracker.h"
#include "game/helpers/Framing.h"
#include "game/layouts/LieApart.h"
#include "game/levels/crumb_street/BreadTags.h"
#include "game/mechanics/peeling/RemovableObject.h"
#include "game/mechanics/peeling/Removables.h"

REGISTER_COMPONENT(StreetLevel)

using Side = BreadTag::FeatureSideType;

static void Show(const SceneObject* picture, const Asset<Sprite>& sprite, Color color = {1, 1, 1, 1}) {
  if (!picture || !sprite) return;
  const Ref renderer = picture->Get<SpriteRenderer>();
  renderer->sprite = sprite;
  renderer->color = color;
}

void StreetLevel::Init(const Neighbourhood& neighbourhood) {
  const Vec3 size = town ? town->LocalScale() : Vec3(1, 1, 1);
  if (town) town->SetLocalScale({1, 1, 1});
  std::vector<BreadTag::SetupDetails> details;
  for (const Neighbourhood::House& house : neighbourhood.houses) {
    BreadTag::SetupDetails& tag = details.emplace_back();
    tag.index = static_cast<int>(details.size()) - 1;
    tag.size = house.size;
    tag.color = house.color;
    for (const Neighbourhood::Hand& hand : house.hands)
      tag.features.push_back({.side = hand.side, .offsetPrefab = {hand.prefab, hand.offset}});
  }
  const Bounds view = Helpers::WorldScreenBounds();
  clips->RowPositionScreenNormal = (kerb->Position().y - view.Min().y) / view.Size().y;
  const std::vector<BreadTag*> tags = row->Init(*clips, details);

  const std::vector<SceneObject*> all = places->Children();
  for (std::size_t i = tags.size(); i < all.size(); ++i) DestroyNow(all[i]);
  street->dragObjects->clear();
  for (std::size_t i = 0; i < tags.size(); ++i) {
    all.at(i)->SetPosition(tags[i]->object().Position());
    street->dragObjects->push_back(&MoveIn(neighbourhood.houses[i], *tags[i]));
  }
  HoldOut(neighbourhood, tags);
  if (town) town->SetLocalScale(size);
  if (table) Scatter(neighbourhood, tags);
  else
    for (std::size_t i = 0; i < tags.size(); ++i)
      tags[i]->object().SetPosition(all.at(neighbourhood.houses[i].startsAt)->Position());

  if (crumbs) StrewCrumbs(neighbourhood.crumbs);
  if (cloth) Show(&cloth->object(), neighbourhood.cloth, neighbourhood.clothColor);
  if (bread) Show(&bread->object(), neighbourhood.bread);
  if (dweller) Show(&dweller->object(), neighbourhood.dweller);
}

DragObject& StreetLevel::MoveIn(const Neighbourhood::House& house, BreadTag& tag) const {
  tag.object().name = house.name;
  tag.object().Need<SpriteRenderer>().sprite = house.picture;
  Show(tag.object().Child("Carved"), house.carved);
  if (house.furnishing) Instantiate(*house.furnishing, &tag.object());
  auto& dragObject = tag.object().Need<DragObject>();
  dragObject.targetDelegate = object().Get<LevelRandomizer>();
  return dragObject;
}

void StreetLevel::HoldOut(const Neighbourhood& neighbourhood, const std::vector<BreadTag*>& tags) {
  street->gifts.clear();
  for (std::size_t i = 0; i < tags.size(); ++i)
    for (std::size_t j = 0; j < neighbourhood.houses[i].hands.size(); ++j) {
      const Neighbourhood::Hand& hand = neighbourhood.houses[i].hands[j];
      const bool isToTheRight = hand.side == Side::Right;
      SceneObject& arm = *tags[i]->Notches->Children().at(j);
      const std::size_t beside = isToTheRight ? i + 1 : i - 1;
      SceneObject* window = beside < tags.size() ? tags[beside]->CutAt(arm.Position().xy()) : nullptr;
      if (!window) {  // nobody lives there, or not so high up
        arm.SetActive(false);
        continue;
      }
      CrumbStreet::Gift& gift = street->gifts.emplace_back();
      gift.from = tags[i]->object().Get<DragObject>();
      gift.to = tags[beside]->object().Get<DragObject>();
      gift.arm = &arm;
      gift.window = window;
      gift.isToTheRight = isToTheRight;
      if (hand.good) Dress(gift, hand, neighbourhood.houses[i].color);
    }
}

void StreetLevel::Dress(CrumbStreet::Gift& gift, const Neighbourhood::Hand& hand, Color sleeve) {
  constexpr Vec2 kTaken{0.9f, 0.7f};
  SceneObject &arm = *gift.arm, &seen = *Ref(arm.Child("Over"));
  arm.Need<BoxCollider>().SetSize(kTaken);  // it leaves room to take the house behind it
  if (!gift.isToTheRight) arm.SetLocalScale({-1, 1, 1});
  Ref(seen.AtPath("Reach/Sleeve"))->Need<SpriteRenderer>().color = sleeve;
  Show(seen.AtPath("Reach/Hand"), hand.skin);
  Show(seen.AtPath("Reach/Good"), hand.good);
  Show(gift.window->Child("Good"), hand.good);
  Show(gift.window->Child("Resident"), hand.taker);
  seen.SetParent(&object());
  seen.Need<ObjectTracker>().SetTrackedObject(&arm);
  gift.arm = &seen;
}

void StreetLevel::Scatter(const Neighbourhood& neighbourhood, const std::vector<BreadTag*>& tags) const {
  std::vector<Collider*> lying;
  for (std::size_t i = 0; i < tags.size(); ++i) {
    const auto& [at, degrees] = neighbourhood.houses[i].lies;
    tags[i]->object().SetPosition(Vec3(at));
    tags[i]->object().SetRotation(degrees);
    lying.push_back(&tags[i]->Outline());
  }
  LieApart(lying, *table, taken);
}

void StreetLevel::StrewCrumbs(const std::vector<Neighbourhood::Crumb>& strewn) {
  crumbs->removableObjects.clear();
  for (const Neighbourhood::Crumb& one : strewn) {
    SceneObject& made = *Instantiate(*crumb, &crumbs->object());
    made.name = "Crumb " + std::to_string(crumbs->removableObjects.size() + 1);
    made.SetPosition(Vec3(one.at));
    made.SetLocalRotation(one.degrees);
    Show(&made, one.picture);
    crumbs->removableObjects.push_back(made.Get<RemovableObject>());
  }
}
