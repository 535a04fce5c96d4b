#pragma once
#include <string>
#include <vector>

// Rows of stamps: a letter for each place, the same for the same stamp, counted from the right end of a letter.
namespace StampRows {

std::string TranslateToAlphabeticSequence(const std::string& row);  // as a rule names it: CAAC is ABBA

// Each way to put back what has come off `removed` that follows one of the rules again, with the letters of `row`.
std::vector<std::string> CalcLegalAnswers(const std::string& row, const std::vector<int>& removed,
                                          const std::vector<std::string>& rules);

// Which of those that have come off can stay away until the others stick: whoever doesn't see it finds no other rule.
int HiddenStamp(const std::string& row, const std::vector<int>& removed, const std::vector<std::string>& rules);

// The middles of its stamps, from the right end towards the left, for the widths of A, B and so on.
std::vector<float> Middles(const std::string& row, const std::vector<float>& widths, float apart);

// Without those for which a stamp that still sticks would have to make room.
std::vector<std::string> PruneLegalAnswersOnSize(std::vector<std::string> answers, const std::string& row,
                                                 const std::vector<int>& removed, const std::vector<float>& widths,
                                                 float apart);

}  // namespace StampRows
