#include "game/levels/crumb_street/BreadTags_LevelRandomizer.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "engine/physics/BoxCollider.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/interludes/Interlude.h"

REGISTER_COMPONENT(BreadTags_LevelRandomizer)

using House = Neighbourhood::House;
using Hand = Neighbourhood::Hand;

Neighbourhood BreadTags_LevelRandomizer::Draw(Random& random) {
  const int count = Extensions::RandomRange(random, RngData->CountRange);
  SelectLevelColors(random, count);
  Neighbourhood street;
  street.crumbs = CreateCrumbs(random, count);
  street.houses = CreateBreadTagsDetails(random, count);
  ScatterBreadTags(random, street.houses);
  Random looks = random;  // a generator of its own, so that no decoration changes what a seed gives
  Decorate(looks, street);
  return street;
}

void BreadTags_LevelRandomizer::RandomizeLevel(int randomSeed, int minPaletteColorCount) {
  LayoutRandomizer::RandomizeLevel(randomSeed, minPaletteColorCount);
  for (Interlude* interlude : object().AllInChildren<Interlude>(Inactive::Included))
    interlude->OnLevelRandomized(*this);
}

std::vector<Ref<SceneObject>> BreadTags_LevelRandomizer::GetCatSwipeObjects() const {
  std::vector<Ref<SceneObject>> houses;
  for (const BreadTag* tag : object().AllInChildren<BreadTag>(Inactive::Included)) houses.push_back(&tag->object());
  return houses;
}

// ---- What lies about

std::vector<Vec2> BreadTags_LevelRandomizer::CreateGridPositions(Random& random, int gridSize, int gridMargin,
                                                                 float cellRandomNormal) {
  constexpr Vec2 view{17.78f, 10};  // which every screen shows
  const Vec2 cell = view * (1 / static_cast<float>(gridSize));
  std::vector<Vec2> positions;
  for (int row = gridMargin; row < gridSize - gridMargin; ++row)
    for (int column = gridMargin; column < gridSize - gridMargin; ++column) {
      const float stray = (2 * random.Unit() - 1) * cellRandomNormal / 2;  // the same for both axes
      positions.push_back(
          Vec2{static_cast<float>(column) + 0.5f + stray, static_cast<float>(row) + 0.5f + stray} * cell - view * 0.5f);
    }
  return positions;
}

std::vector<Neighbourhood::Crumb> BreadTags_LevelRandomizer::CreateCrumbs(Random& random, int count) const {
  std::vector<Neighbourhood::Crumb> crumbs(static_cast<std::size_t>(count));
  for (Neighbourhood::Crumb& crumb : crumbs) crumb.picture = Extensions::RandomElement(random, RngData->CrumbSprites);
  const std::vector<Vec2> positions =
      Extensions::Shuffled(random, CreateGridPositions(random, std::max(8, 4 * count), 2, 0.5f));
  for (std::size_t i = 0; i < crumbs.size(); ++i) {
    crumbs[i].at = positions.at(i);
    crumbs[i].degrees = Extensions::RandomRange(random, RngData->StartTiltRange);
  }
  return crumbs;
}

void BreadTags_LevelRandomizer::ScatterBreadTags(Random& random, std::vector<House>& houses) const {
  for (House& house : houses) house.lies.degrees = Extensions::RandomRange(random, RngData->StartTiltRange);
  const int count = static_cast<int>(houses.size());
  const std::vector<Vec2> positions =
      Extensions::Shuffled(random, CreateGridPositions(random, std::max(16, 8 * count), 4, 0.5f));
  for (std::size_t i = 0; i < houses.size(); ++i) houses[i].lies.at = positions.at(i);
}

// ---- The houses

std::vector<House> BreadTags_LevelRandomizer::CreateBreadTagsDetails(Random& random, int count) const {
  constexpr int sizes = 4, noNeighbour = -1;
  Slots all(MID_NOTCH_VERTICAL_SLOT_COUNT);
  std::iota(all.begin(), all.end(), 0);
  std::vector<Slots> leftSlots(sizes, all), rightSlots(sizes, all);

  std::vector<House> houses(static_cast<std::size_t>(count));
  for (int i = 0; i < count; ++i)
    houses[i].size = i == count / 2 ? Size::Huge : static_cast<Size>(random.Int(0, static_cast<int>(Size::Huge)));
  auto sizeAt = [&](int i) { return i < 0 || i >= count ? noNeighbour : static_cast<int>(houses[i].size); };
  bool leftHasMidNotch = false;
  for (int i = 0; i < count; ++i) {
    House& house = houses[i];
    house.name = "House " + std::to_string(i + 1);
    house.color = LevelColors.at(i + 1);
    house.hands = CreateRandomBreadTagFeatures(random, leftHasMidNotch, house.size, sizeAt(i - 1), sizeAt(i + 1),
                                               leftSlots[sizeAt(i)], rightSlots[sizeAt(i)]);
    leftHasMidNotch = sizeAt(i + 1) >= sizeAt(i) &&
                      std::ranges::any_of(house.hands, [](const Hand& hand) { return hand.side == Side::Right; });
  }
  return houses;
}

std::vector<Hand> BreadTags_LevelRandomizer::CreateRandomBreadTagFeatures(Random& random, bool leftHasMidNotch,
                                                                          Size tagSize, int leftSize, int rightSize,
                                                                          Slots& leftSlotsAvailable,
                                                                          Slots& rightSlotsAvailable) const {
  const int size = static_cast<int>(tagSize);
  std::vector<Hand> hands;
  auto isHeads = [&] { return random.Unit() > 0.5f; };
  auto add = [&](Height height, Side side) {
    AddNotch(random, tagSize, height, side, side == Side::Left ? leftSlotsAvailable : rightSlotsAvailable, hands);
  };
  // All heights of a side are drawn before what stands there.
  std::vector<Height> heights;
  if (leftSize >= size && !leftHasMidNotch) heights.push_back(Height::Mid);
  else if (isHeads()) heights.push_back(Height::Bot);
  if (leftSize < size && isHeads()) heights.push_back(Height::Top);
  for (const Height height : heights) add(height, Side::Left);

  heights.clear();
  if (rightSize >= size) heights.push_back(Height::Mid);
  else {
    if (isHeads()) heights.push_back(Height::Bot);
    if (isHeads()) heights.push_back(Height::Top);
  }
  for (const Height height : heights) add(height, Side::Right);
  return hands;
}

void BreadTags_LevelRandomizer::AddNotch(Random& random, Size size, Height height, Side side, Slots& slots,
                                         std::vector<Hand>& hands) const {
  const BreadTagsRandomizerData::NotchSet* set = RngData->GetTagsNotchSet(size, height, side);
  if (!set) return;
  auto [prefab, offset] = Extensions::RandomElement(random, set->offsetSprites);
  if (height == Height::Mid) {
    if (slots.empty()) return;
    const auto slot = slots.begin() + random.Int(0, static_cast<int>(slots.size()));
    constexpr float perSlot = MID_NOTCH_TAG_HEIGHT_RANGE / MID_NOTCH_VERTICAL_SLOT_COUNT;
    offset.y += set->reach * (1 - MID_NOTCH_TAG_HEIGHT_RANGE + perSlot * static_cast<float>(*slot));
    slots.erase(slot);
  }
  hands.push_back({.prefab = prefab, .offset = offset, .side = side});
}

// ---- What is only seen

void BreadTags_LevelRandomizer::Decorate(Random& random, Neighbourhood& street) const {
  for (House& house : street.houses) {
    std::vector<BreadTagsRandomizerData::Front> fronts = RngData->fronts;
    std::erase_if(fronts, [&](const auto& front) { return front.size != house.size; });
    const BreadTagsRandomizerData::Front& front = Extensions::RandomElement(random, fronts);
    house.picture = front.wall;
    house.carved = front.carved;
  }
  ShareOutGifts(random, street.houses);
  street.clothColor = BackgroundColor();
  street.cloth = Extensions::RandomElement(random, RngData->cloths);
  street.bread = Extensions::RandomElement(random, RngData->breads);
  street.dweller = Extensions::RandomElement(random, RngData->dwellers);
}

float BreadTags_LevelRandomizer::HeightOf(const House& house, const Hand& hand) const {
  const SceneObject& clip = *RngData->BreadTagPrefabs.at(static_cast<std::size_t>(house.size));
  return clip.Need<BoxCollider>().WorldBounds().centre.y + hand.offset.y;
}

// Two want the same, if hands can be told apart by their height: so what looks right at first may reach too high.
void BreadTags_LevelRandomizer::ShareOutGifts(Random& random, std::vector<House>& houses) const {
  constexpr float clearly = 0.7f;
  const std::vector<BreadTagsRandomizerData::Gift> gifts = Extensions::Shuffled(random, RngData->gifts);
  struct Held {
    Hand* hand;
    float height;
  };
  std::vector<Held> held;
  for (House& house : houses) {
    const Asset<Sprite>& skin = Extensions::RandomElement(random, RngData->hands);
    for (Hand& hand : house.hands) {
      const BreadTagsRandomizerData::Gift& gift = Helpers::InTurn(gifts, held.size());
      hand.skin = skin, hand.good = gift.good, hand.taker = gift.taker;
      held.push_back({&hand, HeightOf(house, hand)});
    }
  }
  float farthest = clearly;
  std::pair<Hand*, Hand*> alike;
  for (const Held& one : held)
    for (const Held& other : held) {
      const float apart = std::abs(one.height - other.height);
      if (one.hand->side == other.hand->side && apart > farthest) farthest = apart, alike = {one.hand, other.hand};
    }
  if (!alike.first) return;
  alike.second->good = alike.first->good;
  alike.second->taker = alike.first->taker;
}
