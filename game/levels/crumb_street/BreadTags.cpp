#include "game/levels/crumb_street/BreadTags.h"

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "game/helpers/Framing.h"
#include "game/helpers/Hierarchy.h"

REGISTER_COMPONENT(BreadTags)

static BreadTag* MakeTag(const BreadTagsRandomizerData& data, const BreadTag::SetupDetails& details, int number,
                         SceneObject& holder) {
  static constexpr const char* names[] = {"Small", "Medium", "Large", "Huge"};
  const auto size = static_cast<std::size_t>(details.size);
  const SceneObject* prefab = size < data.BreadTagPrefabs.size() ? data.BreadTagPrefabs[size] : nullptr;
  if (!prefab || !prefab->Get<BreadTag>() || !prefab->Get<BoxCollider>()) {
    LogError(std::string("There is no template with a BreadTag and a BoxCollider for the size ") + names[size]);
    return nullptr;
  }
  SceneObject* made = Instantiate(*prefab, &holder);
  made->name = "BreadTag " + std::to_string(number) + " (" + names[size] + ")";
  return made->Get<BreadTag>();
}

std::vector<BreadTag*> BreadTags::Init(const BreadTagsRandomizerData& rngData,
                                       const std::vector<BreadTag::SetupDetails>& breadTagsDetails) {
  for (SceneObject* before : std::vector(object().Children())) Helpers::DestroyContextual(before);
  std::vector<BreadTag*> tags;
  std::vector<const BreadTag::SetupDetails*> details;
  for (const BreadTag::SetupDetails& each : breadTagsDetails)
    if (BreadTag* tag = MakeTag(rngData, each, static_cast<int>(tags.size()) + 1, object()))
      tags.push_back(tag), details.push_back(&each);

  PositionTagsStacked(tags, rngData.RowPositionScreenNormal);
  for (std::size_t i = 0; i < tags.size(); ++i) tags[i]->Init(*details[i], rngData);
  for (std::size_t i = 0; i < tags.size(); ++i)
    tags[i]->SetNeighboursIndentations(i > 0 ? tags[i - 1] : nullptr, i + 1 < tags.size() ? tags[i + 1] : nullptr);
  return tags;
}

void BreadTags::PositionTagsStacked(const std::vector<BreadTag*>& breadTags, float rowPositionScreenNormal) {
  float total = 0;
  for (BreadTag* tag : breadTags) {
    tag->object().SetLocalRotation(0);
    total += tag->Outline().WorldBounds().Size().x;
  }
  const Bounds view = Helpers::WorldScreenBounds();
  const float row = view.Min().y + Clamp01(rowPositionScreenNormal) * view.Size().y;
  float x = view.centre.x - total / 2;
  for (BreadTag* tag : breadTags) {
    const Bounds bounds = tag->Outline().WorldBounds();
    const Vec2 toCentre = bounds.centre.xy() - tag->object().Position().xy(), size = bounds.Size().xy();
    tag->object().SetLocalPosition(Vec3(Vec2(x, row) + size * 0.5f - toCentre, 0));
    x += size.x;
  }
}
