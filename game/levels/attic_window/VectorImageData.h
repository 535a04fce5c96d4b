#pragma once
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Settings.h"
#include "engine/maths/Vector.h"
#include "engine/render/Sprite.h"

// A picture made of stars and of straight lines between them, as constellations are. Some of its stars may be missing,
// and with them all lines that lead there.
struct VectorImageData {
  struct Node {  // a star
    int id = 0;  // its own in this picture
    Vec2 pos;
    bool displace = false;  // it is missing
    int spriteSize = 0;     // which of the view's StarSets it is from
    RECORD(id, pos, displace, spriteSize)

    float look = 0;  // which of that set, from 0 to 1
  };
  struct Line {
    int startNodeID = 0, endNodeID = 0;
    RECORD(startNodeID, endNodeID)
  };
  struct Drawing {  // what one may see in these stars
    Asset<Sprite> sprite;
    Vec2 at;
    float light = 0;            // how far it shines; units
    bool isSeenAtOnce = false;  // and not only once all stars are there
    Asset<Sprite> turned;       // what it is upside down; empty for what stays the same
    RECORD(sprite, at, light, isSeenAtOnce, turned)
  };

  std::string ImageName;
  std::vector<Node> Nodes;
  std::vector<Line> Lines;
  std::vector<Drawing> Drawings;
  RECORD(ImageName, Nodes, Lines, Drawings)

  const Node* GetNodeByID(int id) const;  // null when there is none
  std::pair<const Node*, const Node*> EndsOf(const Line& line) const;
  std::vector<const Node*> GetConnectedNodes(const Node& node) const;
  bool IsNodeOnVisibleLine(const Node& node) const;           // neither the star nor one beside it is missing
  bool CanNodeConnectToVisibleLines(const Node& node) const;  // put there, it would touch a line that can be seen
  void SetNodePlaced(int id);                                 // neither it nor any beside it is missing any more

  // A line leaves the same gap at both its stars. How much of it is drawn lies in that range, from 0 to 1.
  static std::pair<Vec2, Vec2> DrawnPart(Vec2 from, Vec2 to, Vec2 lineLengthNormalRange);
};
