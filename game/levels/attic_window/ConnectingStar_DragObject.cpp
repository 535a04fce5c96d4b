#include "game/levels/attic_window/ConnectingStar_DragObject.h"

#include "engine/core/SceneObject.h"
#include "engine/render/LineRenderer.h"
#include "game/levels/attic_window/VectorImageData.h"

REGISTER_COMPONENT(ConnectingStar_DragObject)

void ConnectingStar_DragObject::Created() {
  DragObject::Created();
  for (int i = 0; Line && i < MaxLineSegments; ++i)
    m_lineSegments.push_back(Instantiate(*Line, &object())->Get<LineRenderer>());
  for (LineRenderer* line : m_lineSegments) line->worldSpace = true;
  ClearConnectingLines();
}

void ConnectingStar_DragObject::UpdateConnectingLines(Vec2 lineLengthNormalRange, float lineWidth, float distNormal,
                                                      const std::vector<Vec2>& worldConnectionPoints) {
  for (std::size_t i = 0; i < m_lineSegments.size(); ++i) {
    LineRenderer& line = *m_lineSegments[i];
    line.object().SetActive(i < worldConnectionPoints.size());
    if (i >= worldConnectionPoints.size()) continue;
    const auto [from, to] =
        VectorImageData::DrawnPart(object().Position().xy(), worldConnectionPoints[i], lineLengthNormalRange);
    line.points = {Vec3(from), Vec3(to)};
    line.startWidth = line.endWidth = lineWidth;
    line.color.a = 1 - distNormal * distNormal;
  }
}
