#include "game/levels/attic_window/VectorImageView.h"

#include <algorithm>

#include "engine/physics/CircleCollider.h"
#include "engine/render/LineRenderer.h"
#include "engine/render/SpriteRenderer.h"
#include "game/behaviours/looks/Lamp.h"
#include "game/helpers/Lists.h"
#include "game/levels/attic_window/ConnectingStar_DragObject.h"

REGISTER_COMPONENT(VectorImageView)

void VectorImageView::Build(const VectorImageData& image, Vec2 lineLengthNormalRange, float targetRadius) {
  Image = image;
  auto show = [this](const Asset<Sprite>& sprite, Vec2 at) {
    SceneObject& shown = *NewObject("Drawing", DrawingsContainer);
    shown.SetLocalPosition(Vec3(at));
    auto& picture = *shown.Add<SpriteRenderer>();
    picture.sprite = sprite;
    picture.sortingLayer = SortingLayer::Background;
    return &picture;
  };
  for (const VectorImageData::Drawing& drawing : Image.Drawings) {
    m_drawings.push_back(show(drawing.sprite, drawing.at));
    m_drawings.back()->object().Add<Lamp>();
    m_turnedDrawings.push_back(drawing.turned ? show(drawing.turned, drawing.at) : nullptr);
    if (drawing.turned) m_turnedDrawings.back()->object().SetLocalRotation(180);
  }
  for (const VectorImageData::Line& line : Image.Lines) {
    const auto [start, end] = Image.EndsOf(line);
    const auto [from, to] = VectorImageData::DrawnPart(start->pos, end->pos, lineLengthNormalRange);
    m_lines.push_back(Instantiate(*Line, LinesContainer));
    auto& thread = m_lines.back()->Need<LineRenderer>();
    thread.points = {Vec3(from), Vec3(to)};
    thread.startWidth = thread.endWidth = LineWidth;
  }
  for (const VectorImageData::Node& node : Image.Nodes) {
    SceneObject& star = *Instantiate(*Star, StarsContainer);
    star.name = "Star";
    star.SetLocalPosition(Vec3(node.pos));
    if (!StarSets.empty()) {
      const auto& looks = StarSets[Clamp(node.spriteSize, 0, static_cast<int>(StarSets.size()) - 1)].stars;
      const int look = static_cast<int>(node.look * static_cast<float>(looks.size()));
      star.Need<SpriteRenderer>().sprite = looks.at(std::min(look, static_cast<int>(looks.size()) - 1));
    }
    m_stars.push_back(&star);

    SceneObject* target = nullptr;
    if (node.displace) {
      const long number = std::ranges::count_if(m_targets, [](SceneObject* other) { return other; }) + 1;
      target = NewObject("Target_" + std::to_string(number), DragTargetsContainer);
      target->SetLayer("Ignore Raycast");
      target->SetLocalPosition(Vec3(node.pos));
      auto& place = *target->Add<CircleCollider>();
      place.SetRadius(targetRadius);
      place.SetTrigger(true);
    }
    m_targets.push_back(target);
  }
  UpdateView();
}

void VectorImageView::AddPlaceableStar(const SceneObject& original, Vec2 at) {
  SceneObject& star = *Instantiate(original, StarsContainer);
  star.SetLocalPosition(Vec3(at));
  auto& loose = star.Need<ConnectingStar_DragObject>();
  loose.targets = DragTargetsContainer->AllInChildren<Collider>(Inactive::Included);
  PlaceableStars.push_back(&loose);
  star.name = Image.ImageName + " Star " + std::to_string(PlaceableStars.size());
}

void VectorImageView::UpdateView() {
  for (std::size_t i = 0; i < m_stars.size(); ++i) {
    const VectorImageData::Node& node = Image.Nodes[i];
    m_stars[i]->SetActive(Image.IsNodeOnVisibleLine(node));
    if (m_targets[i]) m_targets[i]->SetActive(node.displace && Image.CanNodeConnectToVisibleLines(node));
  }
  for (std::size_t i = 0; i < m_lines.size(); ++i) {
    const auto [start, end] = Image.EndsOf(Image.Lines[i]);
    m_lines[i]->SetActive(!start->displace && !end->displace);
  }
}

void VectorImageView::SetNodePlaced(const SceneObject& target) {
  const int node = Helpers::IndexOf(m_targets, &target);
  if (node < 0) return;
  Image.SetNodePlaced(Image.Nodes[node].id);
  UpdateView();
}

bool VectorImageView::IsComplete() const {
  return OpenTargets().empty() &&
         std::ranges::none_of(PlaceableStars, [](const DragObject* star) { return star->IsSnapping(); });
}

std::vector<SceneObject*> VectorImageView::OpenTargets() const {
  std::vector<SceneObject*> open;
  for (SceneObject* target : m_targets)
    if (target && target->IsActiveItself()) open.push_back(target);
  return open;
}

std::vector<Vec2> VectorImageView::ConnectionsAt(const SceneObject& target) const {
  std::vector<Vec2> points;
  const VectorImageData::Node& missing = Image.Nodes.at(Helpers::IndexOf(m_targets, &target));
  for (const VectorImageData::Node* other : Image.GetConnectedNodes(missing))
    points.push_back(StarsContainer->ToWorld(Vec3(other->pos)).xy());
  return points;
}

bool VectorImageView::HasStarNear(Vec2 place, float distance) const {
  return std::ranges::any_of(m_stars, [&](const SceneObject* star) {
    return star->IsActive() && Length(star->Position().xy() - place) < distance;
  });
}

void VectorImageView::Turn(float degrees) {
  Carousel->SetLocalRotation(degrees);
  for (SceneObject* star : StarsContainer->Children()) star->SetLocalRotation(-degrees);
}

bool VectorImageView::ReadsBothWays() const {
  return std::ranges::any_of(m_turnedDrawings, [](const SpriteRenderer* drawing) { return drawing; });
}

void VectorImageView::SetVisible(float atOnce, float whenComplete, float turned) {
  for (std::size_t i = 0; i < m_drawings.size(); ++i) {
    const VectorImageData::Drawing& drawing = Image.Drawings[i];
    const float visible = drawing.isSeenAtOnce ? atOnce : whenComplete;
    m_drawings[i]->color.a = visible * (1 - turned);
    if (m_turnedDrawings[i]) m_turnedDrawings[i]->color.a = visible * turned;
    m_drawings[i]->object().Need<Lamp>().reach = drawing.light * visible;
  }
}

void VectorImageView::SetPlaceable(bool interactable, float size) {
  for (ConnectingStar_DragObject* star : PlaceableStars) {
    star->SetInteractable(interactable);
    star->object().SetLocalScale({size, size, 1});
    star->originObjectScale = {1, 1, 1};  // to which it returns when it is let go; it may have begun as a mere point
  }
}
