#pragma once
#include "game/objects/DragObject.h"

class LineRenderer;

// A loose star. In the hand, it reaches out with threads of light to the stars that it would join.
class ConnectingStar_DragObject : public DragObject {
 public:
  int MaxLineSegments = 4;  // threads at once
  Template Line;            // with a LineRenderer
  SETTINGS(DragObject, MaxLineSegments, Line)

  // Fainter with the distance, which is 1 where they end.
  void UpdateConnectingLines(Vec2 lineLengthNormalRange, float lineWidth, float distNormal,
                             const std::vector<Vec2>& worldConnectionPoints);
  void ClearConnectingLines() { UpdateConnectingLines({}, 0, 1, {}); }

 protected:
  void Created() override;

 private:
  std::vector<Ref<LineRenderer>> m_lineSegments;
};
