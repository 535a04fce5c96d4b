/*
 * Builds and runs a microscope level in which creatures are put together one after another under a
 * lens. Init must run its steps in order: a drop's creatures become groups, fields and cards
 * first, since colours, cards and dirt are then worked out from the controller's groups.
 * Afterwards placement events drive it: a placed field takes on its final colour, and a placed
 * group sends its card out and the next one in. The dirt follows the active group each frame, and
 * a short swing of the zoom control shows the player how it works once the level is in.
 */
#include "game/levels/pond_water/MicroscopeLevel.h"

#include <cmath>

#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/SoundFX.h"
#include "game/behaviours/looks/SetActiveOnPlaced.h"
#include "game/events/GameEventManager.h"
#include "game/levels/pond_water/ComesIntoFocus.h"
#include "game/levels/pond_water/Etching.h"
#include "game/mechanics/sliding/ScrollField.h"
#include "game/mechanics/sliding/ScrollFieldGroup.h"
#include "game/mechanics/sliding/ScrollFieldGroupsController.h"
#include "game/mechanics/turning/RotateObject.h"

REGISTER_COMPONENT(MicroscopeLevel)

void MicroscopeLevel::Init(const WaterDrop& drop) {
  // A drop without creatures leaves the groups, cards and water as the level has them.
  if (!drop.creatures.empty()) Fill(drop);
  for (const SetActiveOnPlaced* whole : object().AllInChildren<SetActiveOnPlaced>())
    whole->object().SetActive(false);  // before the first picture
  // The picture has to repeat, as UpdateDirtPlane gives it a size and offset that may reach beyond
  // one copy.
  if (DirtSprite) DirtSprite->drawMode = DrawMode::Endless;
  ColorScrollFieldObjects();
  SetupTargetImages();
  UpdateDirtPlane();
}

// ---- Another drop

// Its first child is the lowest part; the others lie over it, and come before it.
static void ShowParts(SceneObject& picture, const WaterDrop::Creature& creature) {
  // Runs from the last part to the first. With three, the child that is there takes part 2; a copy
  // of it becomes part 1, one step higher in the sorting, and a copy of that part 0.
  SceneObject* part = picture.Children().at(0);
  for (std::size_t i = creature.parts.size(); i-- > 0;) {
    part->Need<SpriteRenderer>().sprite = creature.parts[i].layer.picture;
    if (i == 0) break;
    const int order = part->Need<SpriteRenderer>().sortingOrder;
    part = Instantiate(*part, &picture);
    part->name = "Part " + std::to_string(i);
    // Put in front, so the children end up in the order of the creature's parts. SetupTargetImages
    // relies on this when it matches child to picture, and on the sheen staying last in a card.
    part->SetSiblingIndex(0);
    part->Need<SpriteRenderer>().sortingOrder = order + 1;
  }
}

void MicroscopeLevel::Fill(const WaterDrop& drop) {
  LenzSprite->color = drop.water;
  for (const auto& [picture, at] : drop.strays) {
    SceneObject& stray = *Instantiate(*BackgroundSample, BackgroundTransform);
    stray.Need<SpriteRenderer>().sprite = picture;
    stray.SetLocalPosition(Vec3(at));
  }
  ::ScrollFieldGroupsController& slide = *ScrollFieldGroupsController;
  for (ScrollField* background : slide.backgrounds) background->mostWay = drop.mostWay;
  std::vector<Ref<ScrollFieldGroup>> groups;
  std::vector<std::vector<Ref<ScrollField>>> parts;
  for (const WaterDrop::Creature& creature : drop.creatures) {
    SceneObject& object = *Instantiate(*ScrollGroupPrefab, slide.ScrollFieldGroupsParent->Parent());
    object.name = "Creature " + std::to_string(groups.size() + 1);
    if (groups.empty()) object.NeedInChildren<Etching>().delay = 0;  // nobody swims off before
    SceneObject& whole = object.NeedInChildren<SetActiveOnPlaced>().object();
    // Compared by address, so the loop has to go by reference. The last creature's whole picture
    // is destroyed at once, and Init's search no longer meets it.
    if (&creature != &drop.creatures.back()) ShowParts(whole, creature);
    else DestroyNow(&whole);  // the last one stays
    groups.push_back(&object.NeedInChildren<ScrollFieldGroup>());
    // Groups and parts grow together, so the same index in both means the same creature.
    parts.push_back(Compose(object, creature, drop.mostWay));
    TargetImageGroups.push_back(Instantiate(*cardPrefab, cards));
    ShowParts(*TargetImageGroups.back(), creature);
  }
  // Comes after the loop, since the controller takes the finished groups and their parts together.
  slide.Init(drop.fieldDimensions, groups, parts);
}

std::vector<Ref<ScrollField>> MicroscopeLevel::Compose(const SceneObject& object, const WaterDrop::Creature& creature,
                                                       Vec2 mostWay) {
  object.NeedInChildren<Etching>().object().Need<SpriteRenderer>().sprite = creature.lines;
  SceneObject& group = object.NeedInChildren<ScrollFieldGroup>().object();
  std::vector<Ref<ScrollField>> parts;
  for (const auto& [layer, at, scale] : creature.parts) {
    SceneObject& part = *Instantiate(*ScrollFieldPrefab, &group);
    part.name = object.name + " Part " + std::to_string(parts.size() + 1);
    part.SetLocalPosition(Vec3(at));
    part.SetLocalScale({scale, scale, 1});
    part.NeedInChildren<SpriteRenderer>().sprite = layer.picture;
    part.Need<ComesIntoFocus>().pale = layer.pale;
    parts.push_back(&part.Need<ScrollField>());
    parts.back()->mostWay = mostWay;
  }
  return parts;
}

void MicroscopeLevel::Enabled() {
  // Fields and groups raise the same event; OnPlaced tells them apart by type.
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlaced>(this, &MicroscopeLevel::OnPlaced);
  GameEventManager::ListenWhileEnabled<GameEvent_LevelTransitionInComplete>(
      this, &MicroscopeLevel::OnLevelTransitionComplete);
}

void MicroscopeLevel::LateUpdate() { UpdateDirtPlane(); }

// ---- The dirt

// The plane is as large as the field, but only what lies in the lens is drawn of it.
void MicroscopeLevel::UpdateDirtPlane() {
  const ScrollFieldGroup* group = ScrollFieldGroupsController ? ScrollFieldGroupsController->activeGroup : nullptr;
  // Without an active group the plane stays as it was last.
  if (!group || !DirtSprite || !LenzSprite) return;
  const Vec2 field = ScrollFieldGroupsController->globalFieldDimensions;
  const Vec2 picture = DirtSprite->sprite->Units();
  // The field's width at this zoom, divided by that of the picture as textured. Zoom 2, a field 10
  // wide, a picture 5 wide and a texture scale of 1 give 4.
  const float scale = group->ZoomScale * field.x / (DirtTextureScale * picture.x);
  // Half the zoomed field is the furthest way, here 10 units; divided by the scale of 4 it is 2.5
  // in the plane's own units.
  const Vec2 slid = group->FieldPositionsNormalSigned() * field * (0.5f * group->ZoomScale / scale);
  DirtSprite->object().SetLocalScale({scale, scale, scale});
  // The size is set before scaling, so it is divided by the scale: a lens 8 units wide needs 2.
  DirtSprite->size = LenzSprite->WorldBounds().Size().xy() * (1 / scale);
  // Counted in pictures from the lower left corner. With the numbers above it is -0.2 in the
  // middle and -0.7 at the far end.
  DirtSprite->offset = (DirtSprite->size * -0.5f - slid) / picture;
}

// ---- Colours

void MicroscopeLevel::ColorScrollFieldObjects() {
  for (SpriteRenderer* picture : ScrollFieldGroupsController->GetAllFieldObjects())
    if (picture) picture->color = {UnplacedColor.r, UnplacedColor.g, UnplacedColor.b, UnplacedAlpha};
}

void MicroscopeLevel::SetTargetImageGroupColor(const SceneObject& targetImageGroup, bool complete) const {
  // The share of white is clamped, so a setting beyond 0 to 1 can't overshoot.
  const Color lighter = Lerp(TargetImageColor, {1, 1, 1, 1}, Clamp01(TargetImageWhiteLerp));
  for (SpriteRenderer* picture : targetImageGroup.AllInChildren<SpriteRenderer>())
    picture->color = complete ? PlacedColor : lighter;
}

void MicroscopeLevel::OnScrollFieldPlaced(const ScrollField& field) {
  for (const SceneObject* thing : field.FieldObjects)
    for (SpriteRenderer* picture : thing->AllInChildren<SpriteRenderer>()) {
      // Each picture keeps the colour that it had when placed, so the change starts without a jump
      // from whatever opacity it had reached. The Ref is asked at each step, as the picture may be
      // gone before the tween ends.
      auto step = [this, picture = Ref(picture), before = picture->color](float part, float) {
        if (picture) picture->color = Lerp(before, PlacedColor, Clamp01(part));
      };
      TheTweens.Value(0, 1, PlaceColorChangeTime, {.onStep = {this, step}, .on = &object()});
    }
}

// ---- The cards

void MicroscopeLevel::SetupTargetImages() {
  const std::vector<Ref<ScrollFieldGroup>>& groups = ScrollFieldGroupsController->scrollFieldGroups;
  for (std::size_t i = 0; i < TargetImageGroups.size(); ++i) {
    SceneObject& card = *TargetImageGroups[i];
    if (i >= groups.size()) {
      // The card stays in the list until the resize below, so the indices hold during the loop.
      // With 5 cards and 3 groups, the last two go and the list is cut to 3.
      DestroyAtFrameEnd(&card);
      continue;
    }
    card.SetLocalPosition({});
    const std::vector<SpriteRenderer*> pictures = groups[i]->GetAllFieldObjects();
    // Stops at the shorter of the two: a card with three parts and a sheen has four children, and
    // three pictures leave the sheen alone.
    for (std::size_t j = 0; j < std::min(pictures.size(), card.Children().size()); ++j) {
      if (!pictures[j]) continue;
      card.Children()[j]->Need<SpriteRenderer>().sprite = pictures[j]->sprite;
      card.Children()[j]->name = pictures[j]->sprite->name;
    }
    card.SetActive(i == 0);
    // The later cards get their colour and their sheen when they slide in.
    if (i > 0) continue;
    card.Children().back()->SetActive(false);
    SetTargetImageGroupColor(card, false);
  }
  TargetImageGroups.resize(std::min(TargetImageGroups.size(), groups.size()));
}

void MicroscopeLevel::OnScrollFieldGroupPlaced(const ScrollFieldGroup& group) {
  const std::size_t done = ScrollFieldGroupsController->GetGroupIndex(&group), next = done + 1;
  // Of three groups the last has index 2, so next is 3 and nothing slides.
  if (next >= ScrollFieldGroupsController->scrollFieldGroups.size()) return;  // the last card stays
  // There may be fewer cards than groups, so either index is checked on its own.
  if (done < TargetImageGroups.size()) TransitionImageGroupOut(*TargetImageGroups[done]);
  if (next < TargetImageGroups.size()) TransitionImageGroupIn(*TargetImageGroups[next]);
}

void MicroscopeLevel::TransitionImageGroupOut(SceneObject& imageGroup) {
  SetTargetImageGroupColor(imageGroup, true);
  auto hide = [card = Ref(&imageGroup)] {
    if (card) card->SetActive(false);
  };
  // Leaves downwards after the same delay, time and ease as the next card, which comes from as far
  // above; so the two move as one strip.
  TheTweens.MoveLocalY(imageGroup, -TransitionDist, TransitionTime,
                       {.ease = Ease::InOutCubic, .delay = TransitionDelay, .onComplete = {this, hide}});
  if (SoundFX* sounds = SoundFX::Instance()) sounds->PlaySoundEffect(TransitionOutSfx, 1, "", TransitionDelay);
}

void MicroscopeLevel::TransitionImageGroupIn(SceneObject& imageGroup) {
  imageGroup.SetActive(true);
  SetTargetImageGroupColor(imageGroup, false);
  // Set up there before its tween starts, or it would be seen in its place during the delay.
  imageGroup.SetLocalPosition({imageGroup.LocalPosition().x, TransitionDist, 0});
  SceneObject& sheen = *imageGroup.Children().back();
  sheen.SetActive(true);
  sheen.SetLocalScale({SheenWidthScale, 1, 1});
  auto shine = [this, sheen = Ref(&sheen)](float part, float) {
    if (!sheen) return;
    const Vec3 place = sheen->LocalPosition();
    // Runs from -SheenSlideDist through 0 halfway to +SheenSlideDist, and its opacity follows the
    // curve over the same time.
    sheen->SetLocalPosition({(Clamp01(part) * 2 - 1) * SheenSlideDist, place.y, place.z});
    sheen->Need<SpriteRenderer>().color = {SheenColor.r, SheenColor.g, SheenColor.b, SheenAlphaCurve.At(part)};
  };
  auto hide = [sheen = Ref(&sheen)] {
    if (sheen) sheen->SetActive(false);
  };
  // Has no delay, unlike the card's own move below, so the sheen sets off first.
  TheTweens.Value(0, 1, SheenSlideTime,
                  {.ease = Ease::InOutSine, .onStep = {this, shine}, .onComplete = {this, hide}, .on = &imageGroup});
  TheTweens.MoveLocalY(imageGroup, 0, TransitionTime, {.ease = Ease::InOutCubic, .delay = TransitionDelay});
  // Twice the delay, so that it follows the sound of the card that leaves.
  if (SoundFX* sounds = SoundFX::Instance()) sounds->PlaySoundEffect(TransitionInSfx, 1, "", 2 * TransitionDelay);
}

void MicroscopeLevel::OnPlaced(GameEventData& data) {
  if (const auto* field = data.LevelObject.As<ScrollField>()) OnScrollFieldPlaced(*field);
  else if (const auto* group = data.LevelObject.As<ScrollFieldGroup>()) OnScrollFieldGroupPlaced(*group);
}

// ---- At first

void MicroscopeLevel::OnLevelTransitionComplete(GameEventData&) { ShowDemoZoom(); }

void MicroscopeLevel::ShowDemoZoom() {
  // One swing at a time; a second would pull the control about as well.
  if (TheTweens.IsRunning(m_demoZoomTweenID)) return;
  auto turn = [this](float part, float) {
    auto* slide = &*ScrollFieldGroupsController;
    if (!slide || !slide->zoomControl) return;
    // Ends the swing for good and leaves the control where the hand has it.
    if (slide->zoomControl->isBeingInteractedWith) return TheTweens.Cancel(m_demoZoomTweenID);  // the player knows
    const Vec2 range = slide->zoomScaleRange;
    // Where the zoom is 1 within the range: for 0.5 to 2 that is a third of the way. A range
    // without width would divide by zero, so it gives 0.
    const float natural = range.x == range.y ? 0 : Clamp01((1 - range.x) / (range.y - range.x));
    // One full wave: out to ZoomDemoRange.x and back in the first half, to ZoomDemoRange.y and
    // back in the second, so it ends where the zoom is 1.
    const float swing = std::sin(2 * kPi * part);
    const float end = swing >= 0 ? ZoomDemoRange.x : ZoomDemoRange.y;
    slide->zoomControl->SetPositionInRange(Lerp(natural, end, std::min(std::abs(swing), 1.0f)));
    slide->AllowPushScroll(false);
  };
  m_demoZoomTweenID =
      TheTweens.Value(0, 1, ZoomDemoTime, {.ease = Ease::InOutSine, .onStep = {this, turn}, .on = &object()});
}
