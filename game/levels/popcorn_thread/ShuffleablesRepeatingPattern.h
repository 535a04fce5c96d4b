#pragma once
#include <string>

#include "game/mechanics/rows/Shuffleables.h"

// A row of two kinds that is in order once they follow each other in a pattern that repeats. A thing's kind is the
// first letter of its object's name.
class ShuffleablesRepeatingPattern : public Shuffleables {
 public:
  bool RequirePalindrome = true;  // it also has to read the same backwards
  int MinNumRepeats = 0;          // whole ones, of each pattern that fits; 0: any number
  SETTINGS(Shuffleables, RequirePalindrome, MinNumRepeats)

  int GetSolutionId() override;

 protected:
  std::string Kinds() const;  // as they stand
  bool IsInOrder(const std::string& kinds) const;

  static bool IsPalindrome(const std::string& kinds);
  static bool HasPatternOfLength(int length, const std::string& kinds);  // the last one may be cut short
};
