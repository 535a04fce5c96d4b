#include "game/levels/attic_window/ThinksOfGap.h"

#include <algorithm>

#include "engine/render/LineRenderer.h"
#include "game/levels/attic_window/TelescopeLevel.h"
#include "game/levels/attic_window/VectorImageView.h"
#include "game/objects/DragObject.h"

REGISTER_COMPONENT(ThinksOfGap)

void ThinksOfGap::Update() {
  for (const DragObject* star : level->View().PlaceableStars) {
    if (!star->isBeingHeld) continue;
    m_begun = &level->View();
    m_letGoAt = star->object().Position().xy();
  }
}

bool ThinksOfGap::Holds() const { return m_begun == &level->View() && !m_begun->OpenTargets().empty(); }

void ThinksOfGap::Show() {
  const VectorImageView& view = level->View();
  const std::vector<SceneObject*> open = view.OpenTargets();
  const auto way = [this](const SceneObject* gap) { return Length(gap->Position().xy() - m_letGoAt); };
  const VectorImageData::Node& gap = view.MissingAt(**std::ranges::min_element(open, {}, way));
  VectorImageData image = view.Image;
  image.SetNodePlaced(gap.id);

  Vec2 least = gap.pos, most = gap.pos;
  for (const VectorImageData::Node& star : image.Nodes) {
    if (!image.IsNodeOnVisibleLine(star)) continue;
    least = {std::min(least.x, star.pos.x), std::min(least.y, star.pos.y)};
    most = {std::max(most.x, star.pos.x), std::max(most.y, star.pos.y)};
  }
  const Vec2 size = most - least, middle = (least + most) * 0.5f;
  const float scale = std::min({room.x / size.x, room.y / size.y, largest});
  const auto place = [&](const VectorImageData::Node& star) { return Vec3((star.pos - middle) * scale); };

  missing->SetLocalPosition(place(gap));
  for (std::size_t i = 0; i < stars->Children().size(); ++i) {
    const bool isThere =
        i < image.Nodes.size() && image.Nodes[i].id != gap.id && image.IsNodeOnVisibleLine(image.Nodes[i]);
    stars->Children()[i]->SetActive(isThere);
    if (isThere) stars->Children()[i]->SetLocalPosition(place(image.Nodes[i]));
  }
  for (std::size_t i = 0; i < threads->Children().size(); ++i) {
    const VectorImageData::Node *from = nullptr, *to = nullptr;
    if (i < image.Lines.size()) {
      from = image.GetNodeByID(image.Lines[i].startNodeID);
      to = image.GetNodeByID(image.Lines[i].endNodeID);
    }
    const bool isThere = from && !from->displace && !to->displace;
    threads->Children()[i]->SetActive(isThere);
    if (isThere) threads->Children()[i]->Get<LineRenderer>()->points = {place(*from), place(*to)};
  }
}
