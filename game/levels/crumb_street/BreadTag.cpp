#include "game/levels/crumb_street/BreadTag.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/SpriteRenderer.h"
#include "game/helpers/Hierarchy.h"
#include "game/helpers/Sorting.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(BreadTag)

using Side = BreadTag::FeatureSideType;
using Height = BreadTag::FeatureHeightType;

SpriteRenderer* BreadTag::Image() const { return object().Get<SpriteRenderer>(); }
BoxCollider& BreadTag::Outline() const { return object().Need<BoxCollider>(); }

namespace {
// Upright as long as it lives: a turned tag's bounds say nothing about its sides.
class Upright {
 public:
  explicit Upright(SceneObject& tag) : m_tag(tag), m_rotation(tag.LocalRotation()) { tag.SetLocalRotation(0); }
  ~Upright() { m_tag.SetLocalRotation(m_rotation); }
  Upright(const Upright&) = delete;
  Upright& operator=(const Upright&) = delete;

 private:
  SceneObject& m_tag;
  float m_rotation;
};
}  // namespace

static void RemoveChildren(const Ref<SceneObject>& holder) {
  if (!holder) return;
  for (SceneObject* child : std::vector(holder->Children())) Helpers::DestroyContextual(child);
}

void BreadTag::Init(const SetupDetails& settings, const BreadTagsRandomizerData& setupData) {
  const Upright upright(object());
  m_settings = settings;
  m_setupData = &setupData;
  object().SetActive(true);
  if (SpriteRenderer* image = Image()) {
    image->color = settings.color;
    Helpers::SetRendererSortOrder(*image, settings.index, image->sortingLayer, true);  // with all that is in it
  }
  SetupFeatures();
  if (auto* dragObject = object().Get<DragObject>())
    dragObject->snapEvent = settings.size == BreadTagsRandomizerData::BreadTagSizeType::Huge
                                ? DragObject::SnapType::Hover
                                : DragObject::SnapType::Drop;
}

// ---- What sticks out

void BreadTag::SetupFeatures() {
  m_features.clear();
  m_neighboursNotches.clear();
  m_cuts.clear();
  RemoveChildren(Notches);
  RemoveChildren(Indents);
  for (const Feature& feature : m_settings.features) SetupFeature(feature);
}

void BreadTag::SetupFeature(Feature feature) {
  auto isThere = [&](const Feature& other) { return other.HashKey() == feature.HashKey(); };
  SceneObject* holder = feature.IsIndent() ? Indents : Notches;
  if (!holder || !feature.offsetPrefab.prefab || std::ranges::any_of(m_features, isThere)) return;
  SceneObject& made = *Instantiate(*feature.offsetPrefab.prefab, holder);
  feature.gameObject = &made;
  made.SetLayer("LocalCollision1");
  made.SetActive(true);
  static constexpr const char *heights[] = {"Top", "Mid", "Bot"}, *sides[] = {"Left", "Right"};
  made.name = object().name + ": " + heights[static_cast<int>(feature.height)] + "-" +
              sides[static_cast<int>(feature.side)] + "-" + (feature.IsNotch() ? "Notch" : "Indent");
  if (auto* picture = made.Get<SpriteRenderer>(); picture && feature.IsNotch()) picture->color = m_settings.color;
  PositionFeature(feature);
  m_features.push_back(feature);
}

// A notch stands outside the tag's edge, an indent just inside.
void BreadTag::PositionFeature(const Feature& feature) {
  SceneObject& made = *feature.gameObject;
  const Bounds tag = Outline().WorldBounds();
  const Vec2 centre = tag.centre.xy() - object().Position().xy(), half = tag.extents.xy();
  const auto* box = made.Get<BoxCollider>();
  const Vec2 own = box ? box->WorldBounds().extents.xy() : Vec2();
  const float outwards = feature.side == Side::Right ? 1 : -1;
  const float x = outwards * (feature.IsNotch() ? half.x + own.x : half.x - own.x);
  const float y = feature.height == Height::Mid ? 0 : (half.y - own.y) * (feature.height == Height::Top ? 1 : -1);
  made.SetLocalPosition(Vec3(centre + Vec2(x, y) + feature.Offset(), 0));

  const bool flip = (feature.side == Side::Right) == feature.IsNotch();
  if (feature.IsIndent()) made.SetLocalScale(GetIndentScale(flip));
  else if (auto* picture = made.Get<SpriteRenderer>(); picture && flip) picture->flipX = !picture->flipX;
}

std::vector<BreadTag::Feature> BreadTag::GetNotchesOnSide(Side side) const {
  std::vector<Feature> notches = m_features;
  std::erase_if(notches, [side](const Feature& feature) { return feature.side != side || !feature.IsNotch(); });
  return notches;
}

// ---- What is cut out

void BreadTag::SetNeighboursIndentations(const BreadTag* tagToLeft, const BreadTag* tagToRight) {
  m_neighboursNotches.clear();
  if (tagToLeft) m_neighboursNotches = tagToLeft->GetNotchesOnSide(Side::Right);
  if (tagToRight)
    for (const Feature& notch : tagToRight->GetNotchesOnSide(Side::Left)) m_neighboursNotches.push_back(notch);
  CreateNeighboursIndents();
}

void BreadTag::CreateNeighboursIndents() {
  const Upright upright(object());
  for (SceneObject* cut : m_cuts)
    if (cut) Helpers::DestroyContextual(cut);
  m_cuts.clear();
  for (const Feature& notch : m_neighboursNotches) {
    const SceneObject* mask = m_setupData->GetNotchMaskPrefab(notch.offsetPrefab);
    if (!mask || !Indents || !notch.gameObject) continue;
    SceneObject& cut = *Instantiate(*mask, Indents);
    cut.SetLayer("LocalCollision1");
    cut.SetLocalPosition(notch.gameObject->Position() - object().Position());
    cut.SetLocalScale(GetIndentScale(notch.side == Side::Right));
    m_cuts.push_back(&cut);
  }
}

SceneObject* BreadTag::CutAt(Vec2 place) const {
  constexpr float kNear = 0.01f;
  for (SceneObject* cut : m_cuts)
    if (cut && Length(cut->Position().xy() - place) < kNear) return cut;
  return nullptr;
}

Vec3 BreadTag::GetIndentScale(bool xFlip) const {
  const float scale = m_setupData->IndentScale;
  return {xFlip ? -scale : scale, scale, 1};
}
