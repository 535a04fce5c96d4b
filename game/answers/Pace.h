#pragma once
#include <cstddef>
#include <deque>

// How this hand plays: how long it usually rests between two moves, and how many of them were in vain. From that
// follows how long it may look on undisturbed before somebody thinks.
class Pace {
 public:
  void HasRested(double seconds);  // before it took something; the first look, too
  void HasLetGo() { ++m_inVain; }
  void HaveSettled(std::size_t withPlace, std::size_t loose);  // things, since it let go: any place will do
  void HasBeenTold() { m_inVain = 0; }                         // by a thought

  double UsualRest() const;                 // seconds
  double UntilThought(int thoughts) const;  // seconds of a rest in which there have been so many

 private:
  std::deque<double> m_rests;  // the last ones
  std::size_t m_mostWithPlace = 0;
  int m_inVain = 0;  // moves since more had a place than ever before
};
