#include "game/levels/attic_window/VectorImageData.h"

#include <algorithm>

#include "engine/maths/Noise.h"
#include "engine/maths/Numbers.h"
#include "game/helpers/Lists.h"

const VectorImageData::Node* VectorImageData::GetNodeByID(int id) const {
  const auto found = std::ranges::find(Nodes, id, &Node::id);
  return found == Nodes.end() ? nullptr : &*found;
}

std::pair<const VectorImageData::Node*, const VectorImageData::Node*> VectorImageData::EndsOf(const Line& line) const {
  return {GetNodeByID(line.startNodeID), GetNodeByID(line.endNodeID)};
}

std::vector<const VectorImageData::Node*> VectorImageData::GetConnectedNodes(const Node& node) const {
  std::vector<const Node*> connected;
  for (const Line& line : Lines) {
    if (line.startNodeID != node.id && line.endNodeID != node.id) continue;
    const Node* other = GetNodeByID(line.startNodeID == node.id ? line.endNodeID : line.startNodeID);
    if (other && other != &node && !Helpers::Contains(connected, other)) connected.push_back(other);
  }
  return connected;
}

bool VectorImageData::IsNodeOnVisibleLine(const Node& node) const {
  return !node.displace && !std::ranges::all_of(GetConnectedNodes(node), &Node::displace);
}

bool VectorImageData::CanNodeConnectToVisibleLines(const Node& node) const {
  return std::ranges::any_of(GetConnectedNodes(node),
                             [this](const Node* other) { return IsNodeOnVisibleLine(*other); });
}

void VectorImageData::SetNodePlaced(int id) {
  const Node* placed = GetNodeByID(id);
  if (!placed) return;
  const std::vector<const Node*> beside = GetConnectedNodes(*placed);
  for (Node& node : Nodes)
    if (&node == placed || Helpers::Contains(beside, &node)) node.displace = false;
}

std::pair<Vec2, Vec2> VectorImageData::DrawnPart(Vec2 from, Vec2 to, Vec2 lineLengthNormalRange) {
  const float gap = Clamp01((1 - Lerp(lineLengthNormalRange.x, lineLengthNormalRange.y, Noise(from))) / 2);
  return {Lerp(from, to, gap), Lerp(to, from, gap)};
}
