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
