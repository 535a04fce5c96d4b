#pragma once
#include "engine/core/Component.h"

// A spider's web about its object's position: rings of thread between spokes. Flies sit on its nodes, which lie along
// the threads.
class WebModel : public Component {
 public:
  struct WebSegmentAdjustDetails {                   // of the thread between two spokes
    int id = 0;                                      // which
    float angleStartAdjust = 0, angleEndAdjust = 0;  // radians
    float radiusStartAdjust = 0, radiusEndAdjust = 0;
    float taughtness = 0;  // more than its ring has
    RECORD(id, angleStartAdjust, angleEndAdjust, radiusStartAdjust, radiusEndAdjust, taughtness)
  };
  struct WebRingDetails {
    float radius = 0;
    float taughtness = 0;  // 0: it sags; 1: it is straight from spoke to spoke
    std::vector<WebSegmentAdjustDetails> segmentsDetails;
    RECORD(radius, taughtness, segmentsDetails)
  };
  struct WebNode {
    int segment = 0, ring = 0, node = 0;
    Vec2 localPos;
  };

  Vec2 WebOffset;
  int WebRingCount = 6, WebSegmentCount = 8;
  float WebSegmentsStartAngle = 22.5f;   // of the first spoke: degrees by the clock, from the top
  int WebLinePointCount = 32;            // nodes of a segment of the outermost ring
  std::vector<WebRingDetails> WebRings;  // from the inside out
  Template Thread;                       // a LineRenderer for each ring; may be empty
  SETTINGS(Component, WebOffset, WebRingCount, WebSegmentCount, WebSegmentsStartAngle, WebLinePointCount, WebRings,
           Thread)

  const std::vector<WebNode>& Nodes() const;                  // ring by ring, there by the clock
  WebNode GetClosestWebNodePosition(Vec2 localPos) const;     // all 0 without any
  WebNode GetWebNode(int ring, int segment, int node) const;  // likewise
  int GetRingSegmentNodeCount(int ring, int segment) const;

 protected:
  void Started() override;

 private:
  void BuildWebNodes() const;
  void BuildSegment(int ring, int segment) const;

  mutable std::vector<WebNode> m_webNodes;  // as first asked for
};
