#include "game/levels/coat_pockets/SortingItems_LevelRandomizer.h"

#include <algorithm>

#include "game/helpers/Extensions.h"
#include "game/helpers/Lists.h"
#include "game/levels/coat_pockets/SortingItem_DragObject.h"
#include "game/levels/coat_pockets/SortingItemsLevel.h"

REGISTER_COMPONENT(SortingItemsRandomizerData)
REGISTER_COMPONENT(SortingItems_LevelRandomizer)

std::vector<int> SortingItemsRandomizerData::GetRandomIndexesInRange(Random& random, int count, int range) {
  std::vector<int> indexes;
  const auto draw = [&] { return random.Int(0, range); };
  const auto isNew = [&](int index) { return !Helpers::Contains(indexes, index); };
  for (int i = 0; i < std::min(count, range); ++i) indexes.push_back(DrawLegal("kind of things", draw, isNew));
  return indexes;
}

std::vector<SortingItemsRandomizerData::SortingItemsDetails> SortingItemsRandomizerData::GetRandomSortingItems(
    Random& random, int count) const {
  const int kinds = static_cast<int>(SpriteSets.at(0).sprites.size());
  const std::vector<int> chosen = GetRandomIndexesInRange(random, count, kinds);
  std::vector<SortingItemsDetails> items;
  for (int color = 0; color < count; ++color)
    for (const int kind : chosen) items.push_back({color, kind});
  return items;
}

static Vec2 PlaceOf(std::size_t item, const std::vector<Vec2>& places) {
  const Vec2 place = Helpers::InTurn(places, item);
  return item < places.size() ? place : (place + Helpers::InTurn(places, item + 1)) * 0.5f;
}

SortingItems SortingItems_LevelRandomizer::Draw(Random& random) {
  SelectLevelColors(random, SORTING_ITEM_TYPE_COUNT);
  SortingItems found;
  const auto& design = object().Need<SortingItemsLevel>().Item->Need<SortingItem_DragObject>();
  for (const auto& [color, kind] : RngData->GetRandomSortingItems(random, SORTING_ITEM_TYPE_COUNT)) {
    SortingItems::Item& item = found.items.emplace_back();
    item.ItemIndex = kind;
    item.ColorIndex = color;
    item.sprite = RngData->SpriteSets.at(color).sprites.at(kind);
    item.material = RngData->Materials.at(kind);
    item.degrees = 360 * random.Unit();
    item.Flip(random, design);  // the level does so once more: a day that somebody has begun stays as it is
    item.at = PlaceOf(found.items.size() - 1, RngData->Places);
  }

  Random whim = random;  // a copy: what is only seen takes no draw
  found.coat = {.floor = BackgroundColor(),
                .cloth = LevelColors.at(1),
                .nets = LevelColors.at(2),
                .lining = Extensions::RandomElement(whim, RngData->Linings),
                .lodger = Extensions::RandomElement(whim, RngData->Lodgers)};
  return found;
}
