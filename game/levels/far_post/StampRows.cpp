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

std::vector<std::string> StampRows::CalcLegalAnswers(const std::string& row, const std::vector<int>& removed,
                                                     const std::vector<std::string>& rules) {
  std::vector<std::string> answers;
  std::vector<int> order = removed;
  std::ranges::sort(order);
  do {
    std::string answer = row;
    for (std::size_t i = 0; i < removed.size(); ++i) answer[order[i]] = row[removed[i]];
    if (Helpers::Contains(rules, TranslateToAlphabeticSequence(answer))) answers.push_back(answer);
  } while (std::ranges::next_permutation(order).found);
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
  std::vector<int> order = removed;
  std::ranges::sort(order);
  do {
    std::string shown = row;
    for (std::size_t i = 0; i < removed.size(); ++i) shown[order[i]] = row[removed[i]];
    const int gap = order[hidden];
    auto isShown = [&](const std::string& answer) { return without(answer, gap) == without(shown, gap); };
    if (std::ranges::any_of(answers, isShown)) continue;
    for (const char guess : row + ' ') {
      shown[gap] = guess;
      if (looksOrderly(shown)) return true;
    }
  } while (std::ranges::next_permutation(order).found);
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
