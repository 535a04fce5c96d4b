#include "game/levels/dewy_web/WebModel.h"

#include <algorithm>
#include <cmath>

#include "engine/core/SceneObject.h"
#include "engine/maths/Numbers.h"
#include "engine/render/LineRenderer.h"

REGISTER_COMPONENT(WebModel)

static Vec2 ByTheClock(float radians, float radius) { return {radius * std::sin(radians), radius * std::cos(radians)}; }

void WebModel::Started() {
  for (int ring = 0; Thread && ring < WebRingCount; ++ring) {
    auto& line = Instantiate(*Thread, &object())->Need<LineRenderer>();
    line.points.clear();
    for (const WebNode& node : Nodes())
      if (node.ring == ring) line.points.push_back(Vec3(node.localPos));
  }
}

const std::vector<WebModel::WebNode>& WebModel::Nodes() const {
  if (m_webNodes.empty()) BuildWebNodes();
  return m_webNodes;
}

void WebModel::BuildWebNodes() const {
  const int rings = std::min(WebRingCount, static_cast<int>(WebRings.size()));
  for (int ring = 0; ring < rings; ++ring)
    for (int segment = 0; segment < WebSegmentCount; ++segment) BuildSegment(ring, segment);
}

// A slack thread sags inwards as far as the arc through its ends would bulge outwards.
void WebModel::BuildSegment(int ring, int segment) const {
  const WebRingDetails& details = WebRings[ring];
  const auto found = std::ranges::find(details.segmentsDetails, segment, &WebSegmentAdjustDetails::id);
  const WebSegmentAdjustDetails adjust = found == details.segmentsDetails.end() ? WebSegmentAdjustDetails() : *found;

  const float width = 2 * kPi / static_cast<float>(WebSegmentCount);
  const float base = WebSegmentsStartAngle * kPi / 180 + static_cast<float>(segment) * width;
  const float from = base + adjust.angleStartAdjust, to = base + width + adjust.angleEndAdjust;
  const Vec2 start = ByTheClock(from, details.radius + adjust.radiusStartAdjust);
  const Vec2 end = ByTheClock(to, details.radius + adjust.radiusEndAdjust);

  int count = static_cast<int>(details.radius / WebRings.back().radius * static_cast<float>(WebLinePointCount));
  if (count < 3) count = 2;
  count += count % 2 == 0;  // so that one lies in the middle
  const float slack = 1 - (details.taughtness + adjust.taughtness);
  for (int node = 0; node < count; ++node) {
    const float part = static_cast<float>(node) / static_cast<float>(count - 1);
    const Vec2 chord = Lerp(start, end, part);
    const float radius = details.radius - Lerp(adjust.radiusStartAdjust, adjust.radiusEndAdjust, part);
    const Vec2 arc = ByTheClock(Lerp(from, to, part), radius);
    m_webNodes.push_back({segment, ring, node, WebOffset + chord - (arc - chord) * slack});
  }
}

WebModel::WebNode WebModel::GetClosestWebNodePosition(Vec2 localPos) const {
  const auto distance = [&](const WebNode& node) {
    return Vec2::Dot(node.localPos - localPos, node.localPos - localPos);
  };
  const auto nearest = std::ranges::min_element(Nodes(), {}, distance);
  return nearest == Nodes().end() ? WebNode() : *nearest;
}

WebModel::WebNode WebModel::GetWebNode(int ring, int segment, int node) const {
  const auto found = std::ranges::find_if(Nodes(), [&](const WebNode& other) {
    return other.ring == ring && other.segment == segment && other.node == node;
  });
  return found == Nodes().end() ? WebNode() : *found;
}

int WebModel::GetRingSegmentNodeCount(int ring, int segment) const {
  return static_cast<int>(std::ranges::count_if(
      Nodes(), [&](const WebNode& node) { return node.ring == ring && node.segment == segment; }));
}
