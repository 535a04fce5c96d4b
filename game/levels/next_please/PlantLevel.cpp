#include "game/levels/next_please/PlantLevel.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>

#include "engine/animation/Animator.h"
#include "engine/core/Clock.h"
#include "engine/core/Tweens.h"
#include "engine/core/Waits.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/render/SpriteRenderer.h"
#include "game/audio/ObjectSFX.h"
#include "game/events/GameEventManager.h"
#include "game/helpers/Lists.h"
#include "game/levels/next_please/Plant_LevelRandomizer.h"
#include "game/levels/next_please/PotHead.h"
#include "game/mechanics/peeling/Pluckables.h"

REGISTER_COMPONENT(PlantLevel)

static void Place(SceneObject& leaf, const Plant::LeafPlace& place) {
  leaf.SetLocalPosition(Vec3(place.at, leaf.LocalPosition().z));
  leaf.SetLocalRotation(place.degrees);
  leaf.SetLocalScale({place.scale, place.scale});
}

void PlantLevel::Enabled() {
  Level::Enabled();
  GameEventManager::ListenWhileEnabled<GameEvent_ObjectPlucked>(this, &PlantLevel::Plucked);
}

Plant PlantLevel::Draw(Random& random) const {
  return layout.data ? layout : object().Need<Plant_LevelRandomizer>().Draw(random);
}

void PlantLevel::Init(const Plant& plant) {
  layout = plant;
  m_pluckables = object().GetInChildren<Pluckables>(Inactive::Included);
  wall->color = layout.wallColor;
  if (layout.pot >= 0) CreatePots();
  CreatePlant();
  m_growth = Grow();
}

void PlantLevel::CreatePots() {
  const TrimPlantRandomizerData& data = *layout.data;
  const int after = (layout.pot + 1) % static_cast<int>(data.PotVariants.size());
  for (PotHead* seen : {&*customer, &*reflection})
    seen->CreatePot(data, layout.pot, layout.pattern, layout.potColor, layout.patternColor);
  next->CreatePot(data, after, layout.pattern, layout.patternColor, layout.plantColor);
  hair->color = layout.potColor;
}

// ---- Its hair

void PlantLevel::CreatePlant() {
  const TrimPlantRandomizerData& data = *layout.data;
  SceneObject& container = *NewObject("Plant Stems", &m_pluckables->object());
  const Bounds pot = customer->PotRenderer->WorldBounds();
  container.SetPosition({pot.centre.x, pot.centre.y + pot.extents.y - data.rootDepth, 0});
  for (int i = 0; i < static_cast<int>(layout.stems.size()); ++i)
    for (std::size_t j = 0; j <= layout.stems[i].BranchDetails.size(); ++j) {
      const Shown shoot{Instantiate(*data.StemPrefab, &container)->Get<LineRenderer>(),
                        Instantiate(*data.EndLeafPrefab, &container)};
      shoot.line->color = layout.plantColor;
      auto& leaf = shoot.tip->NeedInChildren<SpriteRenderer>();
      leaf.sprite = layout.leafSet.EndLeaf;
      leaf.color = layout.plantColor;
      m_shoots.push_back(shoot);
    }
  CreatePluckLeaves(container);
}

// Lower ones lie in front, so that twins lie alike on both sides.
void PlantLevel::CreatePluckLeaves(SceneObject& container) {
  constexpr float ordersPerUnit = 10;
  const TrimPlantRandomizerData& data = *layout.data;
  for (const Plant::Leaf& drawn : layout.leaves) {
    auto& leaf = Instantiate(*data.LeafPrefab, &container)->Need<PluckLeaf>();
    leaf.Init(*this, "Leaf", layout.leafSet.MidLeaf, layout.plantColor, drawn.isValidPluckable,
              data.HighlightOnMouseOver);
    leaf.renderer->flipX = drawn.place->at.x > 0;
    leaf.renderer->sortingOrder -= static_cast<int>(drawn.place->at.y * ordersPerUnit);
    Place(leaf.object(), *drawn.place);
    m_leaves.push_back(&leaf);
  }
  m_pluckables->SetNewPluckObjects({m_leaves.begin(), m_leaves.end()});
}

// Whoever takes one of a pair sees the other one wave.
void PlantLevel::Plucked(GameEventData& details) {
  constexpr float degrees = 24, seconds = 1.1f;
  const int taken = Helpers::IndexOf(m_leaves, details.LevelObject.As<PluckLeaf>());
  if (taken < 0 || layout.leaves[taken].isValidPluckable) return;
  const Vec2 opposite = layout.leaves[taken].place->at * Vec2{-1, 1};
  const auto twin = std::ranges::min_element(m_leaves, {}, [&](const Ref<PluckLeaf>& leaf) {
    return leaf->isValidPluckable ? std::numeric_limits<float>::max()
                                  : Length(leaf->object().LocalPosition().xy() - opposite);
  });
  TheTweens.TurnBy((*twin)->renderer->object(), degrees, seconds, {.ease = Ease::Punch});
  (*twin)->objectSFX->Respawn();
}

void PlantLevel::RepositionPluckLeaf(PluckLeaf& leaf) {
  const int index = Helpers::IndexOf(m_leaves, &leaf);
  if (index >= 0) Place(leaf.object(), *layout.leaves[index].place);
  leaf.renderer->object().SetLocalRotation(0);
}

// ---- It grows

void PlantLevel::UpdateGeometry(float grown) {
  auto shown = m_shoots.begin();
  for (int i = 0; i < static_cast<int>(layout.stems.size()); ++i)
    for (const Plant::Shoot& shoot : layout.Shoots(i, grown)) {
      const std::vector<Vec2>& points = shoot.geometry.Points();
      shown->line->points.assign(points.begin(), points.end());
      Place(*shown->tip, shoot.tip);
      ++shown;
    }
}

Routine PlantLevel::Grow() {
  constexpr float beforeLeaves = 1.5f, betweenLeaves = 0.05f;
  const float seconds = layout.data->AnimationTime;
  for (float elapsed = 0; elapsed <= seconds;) {
    elapsed += TheClock.frame;
    const float part = std::sin(elapsed / seconds * std::numbers::pi_v<float> / 2);
    UpdateGeometry(seconds > 0 ? std::clamp(part, 0.0f, 1.0f) : 1);
    co_await NextFrame();
  }
  co_await Seconds(beforeLeaves);
  for (const Ref<PluckLeaf>& leaf : m_leaves) {
    co_await BeforeStarts();
    leaf->object().SetActive(true);
    co_await AfterStarts();  // by now it knows its full size
    leaf->object().NeedInChildren<Animator>(Inactive::Included).Play(leaf->AnimRegrowStateName);
    leaf->objectSFX->Respawn();
    co_await Seconds(betweenLeaves);
  }
}
