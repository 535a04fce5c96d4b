#include "game/levels/far_post/StampRows.h"

#include <algorithm>
#include <cmath>

#include "game/helpers/Lists.h"

std::string StampRows::TranslateToAlphabeticSequence(const std::string& row) {
  std::string seen, named;
  for (const char stamp : row) {
    if (seen.find(stamp) == seen.npos) seen += stamp;
    named += static_cast<char>('A' + seen.find(stamp));
  }
  return named;
}

// Each way to put back what has come off: the places of the first, the second and so on.
static std::vector<std::vector<int>> WaysBack(std::vector<int> removed) {
  std::vector<std::vector<int>> ways;
  std::ranges::sort(removed);
  do ways.push_back(removed);
  while (std::ranges::next_permutation(removed).found);
  return ways;
}

static std::string PutBack(const std::string& row, const std::vector<int>& removed, const std::vector<int>& way) {
  std::string answer = row;
  for (std::size_t i = 0; i < removed.size(); ++i) answer[way[i]] = row[removed[i]];
  return answer;
}

std::vector<std::string> StampRows::CalcLegalAnswers(const std::string& row, const std::vector<int>& removed,
                                                     const std::vector<std::string>& rules) {
  std::vector<std::string> answers;
  for (const std::vector<int>& way : WaysBack(removed)) {
    const std::string answer = PutBack(row, removed, way);
    if (Helpers::Contains(rules, TranslateToAlphabeticSequence(answer))) answers.push_back(answer);
  }
  return answers;
}

// Whether the others can also be put so that the row goes on by another rule, with a stamp that may be any.
static bool Misleads(const std::string& row, const std::vector<int>& removed, std::size_t hidden,
                     const std::vector<std::string>& rules) {
  auto without = [](std::string shown, int place) {
    shown[place] = ' ';
    return shown;
  };
  const std::vector<std::string> answers = StampRows::CalcLegalAnswers(row, removed, rules);
  auto looksOrderly = [&](const std::string& shown) {
    const std::string rule = StampRows::TranslateToAlphabeticSequence(shown);
    return Helpers::Contains(rules, rule) || rule == "ABABAB";  // which no letter follows, but anybody would try
  };
  for (const std::vector<int>& way : WaysBack(removed)) {
    std::string shown = PutBack(row, removed, way);
    const int gap = way[hidden];
    auto isShown = [&](const std::string& answer) { return without(answer, gap) == without(shown, gap); };
    if (std::ranges::any_of(answers, isShown)) continue;
    for (const char guess : row + ' ') {
      shown[gap] = guess;
      if (looksOrderly(shown)) return true;
    }
  }
  return false;
}

int StampRows::HiddenStamp(const std::string& row, const std::vector<int>& removed,
                           const std::vector<std::string>& rules) {
  const int last = static_cast<int>(removed.size()) - 1;
  for (int stamp = last; stamp >= 0; --stamp)
    if (!Misleads(row, removed, stamp, rules)) return stamp;
  return last;
}

std::vector<float> StampRows::Middles(const std::string& row, const std::vector<float>& widths, float apart) {
  std::vector<float> middles;
  float edge = 0;
  for (const char stamp : row) {
    const float width = widths.at(stamp - 'A');
    middles.push_back(edge - width / 2);
    edge -= width + apart;
  }
  return middles;
}

std::vector<std::string> StampRows::PruneLegalAnswersOnSize(std::vector<std::string> answers, const std::string& row,
                                                            const std::vector<int>& removed,
                                                            const std::vector<float>& widths, float apart) {
  constexpr float tolerance = 0.01f;
  const std::vector<float> now = Middles(row, widths, apart);
  std::erase_if(answers, [&](const std::string& answer) {
    const std::vector<float> then = Middles(answer, widths, apart);
    for (int place = 0; place < static_cast<int>(row.size()); ++place)
      if (!Helpers::Contains(removed, place) && std::abs(then[place] - now[place]) >= tolerance) return true;
    return false;
  });
  return answers;
}
