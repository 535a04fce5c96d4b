#pragma once
#include <vector>

#include "engine/core/Settings.h"
#include "engine/maths/Geometry.h"
#include "engine/maths/Random.h"

// How a way winds over the notes on a wall.
struct LineGeneratorData {
  int maxLineSegments = 30;               // bows, from which on it goes on until it has been everywhere
  int maxLineGenAttempts = 4000;          // bows that are tried
  int minimumLegalStickiesCount = 10;     // it crosses more notes than that
  float oddsForceNewSection = 1;          // above 0 each bow heads for a note where it hasn't been, or else for any
  float pointWidth = 9, pointHeight = 9;  // of a note, in the units in which it is drawn
  float gap = 0.2f;                       // between two notes, where no way leads
  bool minDistanceOn = true;              // the points that bend a bow are apart...
  bool includeBCinMinDistance = true;     // ...all of them...
  float minDistance = 0.5f;               // ...by so much
  bool allowSpikes = false;               // it may turn on the spot, and go back over itself
  RECORD(maxLineSegments, maxLineGenAttempts, minimumLegalStickiesCount, oddsForceNewSection, pointWidth, pointHeight,
         gap, minDistanceOn, includeBCinMinDistance, minDistance, allowSpikes)
};

// Draws one line over several notes, bow by bow. Each goes on as the one before it has ended, and none leaves the
// notes.
class SquareSetBezierManager {
 public:
  SquareSetBezierManager(const LineGeneratorData& data, std::vector<Vec2> notes);  // by their middles

  bool SetLine(Random& random);  // a new one; false when it has crossed too few of them

  std::vector<Vec2> linePoints;  // from its start to its end

 private:
  enum class LineDirection { CENTER, LEFT, RIGHT };
  struct Bow {
    Vec2 points[4];
    std::vector<Vec2> Samples() const;
    float GetEndpointTangent() const;
  };

  int NoteAt(Vec2 point) const;  // -1 between notes, and beyond
  bool ShouldContinueLineGeneration(int attempts, int segments) const;
  Vec2 SelectNewAreaFocus(Random& random) const;
  Vec2 SelectFocus(Random& random) const;
  Vec2 CalcPointB(Random& random, Vec2 start, float slope) const;
  Bow FirstBow(Random& random, Vec2 focus) const;
  Bow NextBow(Random& random, Vec2 focus, const Bow& last) const;
  bool IsLegal(const Bow& bow) const;
  void Take(const Bow& bow);

  const LineGeneratorData& m_data;
  std::vector<Vec2> m_notes;
  std::vector<int> m_remaining;  // where it hasn't been
  Rect m_all;
  LineDirection m_direction = LineDirection::CENTER;
};
