#include "game/behaviours/scenery/AreaPopulator.h"

#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "game/helpers/Extensions.h"
#include "game/helpers/Sorting.h"

REGISTER_COMPONENT(AreaPopulator)

void AreaPopulator::Created() {
  if (object().Children().empty()) Build(object().Position().xy());
}

Random& AreaPopulator::Chance() const { return IsDecoration() ? TheWhim : TheRandom; }

void AreaPopulator::CleanUp() {
  for (SceneObject* element : std::vector(object().Children())) DestroyAtFrameEnd(element);
}

void AreaPopulator::Build(Vec2 position, const PlotPredicate& plotPredicate) {
  CleanUp();
  for (const AreaElement& element : CreatePopulationData(Chance(), position, FieldDimensions(), plotPredicate)) {
    const std::string name = "[" + std::to_string(element.x) + ", " + std::to_string(element.y) + "]";
    auto& picture = *NewObject(name, &object())->Add<SpriteRenderer>();
    Helpers::SetRendererSortOrder(picture, SpriteLayer, LayerName);
    picture.maskInteraction = SpriteMaskInteraction;
    Show(element, picture);
  }
}

void AreaPopulator::RandomizePopulation(Vec2 position, Vec2 fieldDimensions) {
  const AreaPopulationData elements = CreatePopulationData(Chance(), position, fieldDimensions, {});
  const std::vector<SceneObject*>& children = object().Children();
  for (std::size_t i = 0; i < std::min(elements.size(), children.size()); ++i)
    if (auto* picture = children[i]->Get<SpriteRenderer>()) Show(elements[i], *picture);
}

void AreaPopulator::Show(const AreaElement& element, SpriteRenderer& picture) {
  picture.sprite = element.sprite;
  picture.color = element.spriteColor;
  SceneObject& object = picture.object();
  object.SetLocalPosition(element.position);
  object.SetLocalRotation(element.rotation);
  object.SetLocalScale({element.scale, element.scale, element.scale});
}

AreaPopulator::AreaPopulationData AreaPopulator::CreatePopulationData(Random& random, Vec2 position,
                                                                      Vec2 fieldDimensions,
                                                                      const PlotPredicate& plotPredicate) const {
  const std::vector<Color> colors = Extensions::Shuffled(random, Colors);
  const std::vector<Asset<Sprite>> sprites = Extensions::Shuffled(random, Sprites);
  const Vec2 step = fieldDimensions / Vec2{static_cast<float>(GridSize.x), static_cast<float>(GridSize.y)};
  auto within = [&](Vec2 range) { return Lerp(range.x, range.y, random.Unit()); };
  auto drawn = [&](const auto& list) {  // also where there is nothing to choose, so that what follows stays the same
    const int index = random.Int(0, std::max(static_cast<int>(list.size()), 1));
    return list.empty() ? typename std::decay_t<decltype(list)>::value_type() : list[index];
  };

  AreaPopulationData elements;
  for (int y = 0; y < GridSize.y; ++y)
    for (int x = 0; x < GridSize.x; ++x) {
      AreaElement element{x, y};
      element.position.x = step.x * (x + within(GridPointOffsetRangeNormal)) - fieldDimensions.x / 2;
      element.position.y = step.y * (y + within(GridPointOffsetRangeNormal)) - fieldDimensions.y / 2;
      if (plotPredicate && !plotPredicate(position + element.position)) continue;
      element.rotation = within(RotateRange);
      element.scale = within(ScaleRange);
      element.sprite = drawn(sprites);
      element.spriteColor = drawn(colors);
      element.spriteColor.a = within(AlphaRange);
      elements.push_back(std::move(element));
    }
  return elements;
}
